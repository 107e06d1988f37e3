/*
 * Shows short messages as rows of one shared window. Each message takes a row from itemCaches, or
 * a new copy of the template, and places it low and faint. Rise then brings it up, the end of that
 * move starts Fade, and the end of the fade hands the row to RecycleItem for a later message. Rows
 * run independently, so several can be on their way at once.
 */
#include "framework/ui/dialogs/MiniHintWindow.h"

#include "framework/ui/Window.h"
#include "framework/ui/audio/AudioPlayManager.h"

namespace {

constexpr float c_startHeight = -800;
constexpr float c_faint = 0.2f;

void SetAlpha(Graphic& graphic, float alpha) {
    Color color = graphic.GetColor();
    color.a = alpha;
    graphic.SetColor(color);
}

}  // namespace

void MiniHintWindow::ShowHint(const std::string& langKey, const Values& pars, const std::string& sound) {
    GetWindow().ShowContent(langKey, pars, sound);
}

void MiniHintWindow::ShowHint2(const std::string& content) {
    GetWindow().ShowContent(content);
}

// It may have been closed together with all others since the last hint.
MiniHintWindow& MiniHintWindow::GetWindow() {
    // A hidden window comes back with its cached rows. A new one is opened for the first hint, or
    // when UIManager no longer has the old one.
    if (win && win->windowStatus == WindowStatus::Hide)
        UIManager::ShowUI(win);
    else if (!win || !UIManager::GetIsExits(win))
        win = UIManager::OpenUIWindow<MiniHintWindow>();
    return *win;
}

void MiniHintWindow::OnOpen() {
    Items = GetGameObject("Items");
    MiniHintItem = GetGameObject("MiniHintItem");
    MiniHintItem->SetActive(false);
}

void MiniHintWindow::ShowContent(const std::string& langKey, const Values& pars, const std::string& sound) {
    ShowContent(LanguageManager::GetContentByKey(langKey, pars), sound);
}

void MiniHintWindow::ShowContent(const std::string& content, const std::string& sound) {
    Ref<GameObject> item;
    // Rows are cloned only when none is free: with three still moving and an empty cache, a fourth
    // hint makes a fourth row.
    if (itemCaches.empty()) {
        item = MiniHintItem->Clone(Items);
    } else {
        item = itemCaches.front();
        itemCaches.erase(itemCaches.begin());
    }
    item->SetActive(true);
    item->SetAsLastSibling();
    RectTransform& rect = RectTransform::Of(*item);
    // A recycled row was left at height 0, so it has to go back down; x stays as it is.
    rect.SetAnchoredPosition3D({rect.GetAnchoredPosition().x, c_startHeight, 0});
    Ref<Text> text = item->GetComponentBelow<Text>(true);
    text->SetText(content);
    SetAlpha(*text, c_faint);
    SetAlpha(*item->GetComponent<Image>(), c_faint);
    Rise(item);
    AudioPlayManager::PlaySFX2D(sound);
}

void MiniHintWindow::Rise(const Ref<GameObject>& item) {
    AnimSystem::TguiAlpha(item, c_faint, 1, {.IsIgnoreTimeScale = true});
    Vector3 end(RectTransform::Of(*item).GetAnchoredPosition().x, 0, 0);
    // The callback holds its own copy of the Ref, since the parameter is gone by the time the move
    // ends.
    AnimSystem::TguiMove(item, {}, end,
                         {.interp = InterpType::OutCubic,
                          .IsIgnoreTimeScale = true,
                          .callBack = AnimCallBack::Owned(this, [=, this] { Fade(item); })});
}

void MiniHintWindow::Fade(const Ref<GameObject>& item) {
    // Stops at 0.2, not at 0; RecycleItem then hides the row altogether.
    AnimSystem::TguiAlpha(item, 1, c_faint,
                          {.delayTime = 1.2f,
                           .IsIgnoreTimeScale = true,
                           .callBack = AnimCallBack::Owned(this, [=, this] { RecycleItem(item); })});
}

void MiniHintWindow::RecycleItem(const Ref<GameObject>& item) {
    item->SetActive(false);
    itemCaches.push_back(item);
}
