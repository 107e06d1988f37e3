/*
 * Lets a number jump from a figure to a free spot on the screen, stay briefly and vanish. InitWin
 * has to come before PlayAnim, whose timer does nothing without a window; Jump then picks the
 * landing, enters it in shownNumbers and starts the animations. That list is shared by the numbers
 * of all windows, so they avoid each other until OnUIDestroy takes an entry out.
 */
#include "game/fight/status/StatusChangeItem.h"

#include <algorithm>

#include "engine/render/Screen.h"
#include "framework/ui/Window.h"
#include "framework/util/random/EffectRandom.h"
#include "game/fight/status/CharacterStatusWindow.h"

namespace {

constexpr Vector3 c_landing{0, -150, 0};
constexpr int c_mostTries = 12;
constexpr float c_rowHeight = 64;  // of the largest style
constexpr float c_margin = 12;     // between a number and the edge of the screen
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
    // The start is captured now, so the number leaves from where the figure stood when PlayAnim
    // was called, even after a delay.
    Timer::DelayCallBack(this, delayTime, [this, from = character->GetPosition(), delayTime] {
        if (characterStatusWindow) Jump(from, delayTime);
    });
}

// Switches all four styles off before choosing one, so that only one text shows. A color that
// equals none of the tested constants gets the yellow style. It also sets go_text, which the
// measuring methods need.
void StatusChangeItem::SetStyle(const Color& color) {
    for (const char* style : {"text_Green", "text_Red", "text_Yellow", "text_Break"})
        SetActive(style, false);
    go_text = GetGameObject(color == c_green   ? "text_Green"
                            : color == c_red   ? "text_Red"
                            : color == c_black ? "text_Break"
                                               : "text_Yellow");
    go_text->SetActive(true);
}

// Corners are converted to the world because the numbers to compare may have different parents. A
// text 100 wide reaches 50 to each side and 32 up and down.
Rect StatusChangeItem::AreaAt(const Vector3& landing) const {
    const Vector3 half(go_text->GetComponent<Text>()->GetLayoutSize(0).preferred / 2, c_rowHeight / 2, 0);
    const Vector3 low = GetGameObject()->GetParent()->LocalToWorld(landing - half);
    const Vector3 high = GetGameObject()->GetParent()->LocalToWorld(landing + half);
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

// Figures stand close to the sides of a narrow screen.
Vector3 StatusChangeItem::KeepOnScreen(Vector3 landing) const {
    const RectTransform* place = GetGameObject()->GetParent()->GetRect();
    const float half = go_text->GetComponent<Text>()->GetLayoutSize(0).preferred / 2 + c_margin;
    // A text 76 wide needs 38 + 12 = 50 on each side, so on a place from -300 to 300 x stays
    // within -250 and 250. The left edge is applied last and wins if both can't be kept.
    landing.x = std::min(landing.x, place->FromScreenPoint({Screen::GetWidth(), 0}).x - half);
    landing.x = std::max(landing.x, place->FromScreenPoint({0, 0}).x + half);
    return landing;
}

// A random place that no other number covers. In a thick swarm it is above the others.
Vector3 StatusChangeItem::FindLanding() const {
    const auto isTaken = [this](const Vector3& landing) {
        const Rect wanted = AreaAt(landing);
        return std::ranges::any_of(shownNumbers, [&](const Ref<StatusChangeItem>& other) {
            // Strict comparisons: areas that merely touch don't count as overlapping, so a number
            // may sit exactly one row above another.
            return other && wanted.x < other->area.Right() && other->area.x < wanted.Right() &&
                   wanted.y < other->area.Top() && other->area.y < wanted.Top();
        });
    };
    Vector3 landing;
    int tries = 0;
    do {
        landing = KeepOnScreen(c_landing +
                               Vector3(EffectRandom::Range(-150, 150), EffectRandom::Range(-100, 50), 0));
    } while (isTaken(landing) && ++tries < c_mostTries);
    // Reached with a taken spot only after 12 failed draws. Each step rises by one row, so it ends
    // above the highest number at the latest.
    while (isTaken(landing))
        landing.y += c_rowHeight;
    return landing;
}

void StatusChangeItem::Jump(const Vector3& from, float delayTime) {
    const Ref<GameObject> object = GetGameObject();
    const Vector3 landing = FindLanding();
    // Stored before the item joins the list, as later numbers test against it. The search is over
    // by then, so the item can't block itself.
    area = AreaAt(landing);
    shownNumbers.push_back(this);
    object->SetActive(true);
    object->SetPosition(from);
    AnimSystem::Scale(object, Vector3(0), Vector3(1), {.time = c_jumpTime, .interp = InterpType::OutQuad});
    AnimSystem::TguiMove(object, std::nullopt, landing,
                         {.time = c_jumpTime, .delayTime = delayTime, .interp = InterpType::OutBack});
    // With a delay of 0 the number lives for 0.5 + 0.5 = 1 second.
    Timer::DelayCallBack(this, delayTime + c_jumpTime + c_stayTime, [this] {
        if (characterStatusWindow) characterStatusWindow->DestroyItem(this);
    });
}

void StatusChangeItem::OnUIDestroy() {
    characterStatusWindow = nullptr;
    std::erase(shownNumbers, Ref<StatusChangeItem>(this));
    AnimSystem::StopAnim(GetGameObject());
}
