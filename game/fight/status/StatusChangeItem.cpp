#include "game/fight/status/StatusChangeItem.h"

#include "framework/ui/Window.h"
#include "framework/util/random/EffectRandom.h"
#include "game/fight/status/CharacterStatusWindow.h"

namespace {

constexpr Vector3 c_landing{0, -150, 0};
constexpr float c_jumpTime = 0.5f;
constexpr float c_stayTime = 0.5f;

}  // namespace

void StatusChangeItem::InitWin(const Ref<CharacterStatusWindow>& window) {
    characterStatusWindow = window;
}

void StatusChangeItem::PlayAnim(const Ref<GameObject>& character, const std::string& text, const Color& color,
                                float delayTime) {
    SetStyle(color);
    go_text->GetComponent<Text>()->SetText(text);
    go_text->SetLocalPosition(Vector3(0));
    GetGameObject()->SetActive(false);
    GetGameObject()->SetLocalScale(Vector3(0));
    Timer::DelayCallBack(this, delayTime, [this, from = character->GetPosition(), delayTime] {
        if (characterStatusWindow) Jump(from, delayTime);
    });
}

void StatusChangeItem::SetStyle(const Color& color) {
    for (const char* style : {"text_Green", "text_Red", "text_Yellow", "text_Break"})
        SetActive(style, false);
    go_text = GetGameObject(color == c_green   ? "text_Green"
                            : color == c_red   ? "text_Red"
                            : color == c_black ? "text_Break"
                                               : "text_Yellow");
    go_text->SetActive(true);
}

void StatusChangeItem::Jump(const Vector3& from, float delayTime) {
    const Ref<GameObject> object = GetGameObject();
    const Vector3 scatter(EffectRandom::Range(-150, 150), EffectRandom::Range(-100, 50), 0);
    object->SetActive(true);
    object->SetPosition(from);
    AnimSystem::Scale(object, Vector3(0), Vector3(1), {.time = c_jumpTime, .interp = InterpType::OutQuad});
    AnimSystem::TguiMove(object, std::nullopt, c_landing + scatter,
                         {.time = c_jumpTime, .delayTime = delayTime, .interp = InterpType::OutBack});
    Timer::DelayCallBack(this, delayTime + c_jumpTime + c_stayTime, [this] {
        if (characterStatusWindow) characterStatusWindow->DestroyItem(this);
    });
}

void StatusChangeItem::OnUIDestroy() {
    characterStatusWindow = nullptr;
    AnimSystem::StopAnim(GetGameObject());
}
