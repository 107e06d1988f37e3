/*
 * Plays a story page by page. InitAnim hooks the window to CommenDialogSystem and starts it. For a
 * page it hands over, the screen fades to black, RefreshShow swaps picture and line behind the
 * black, the screen clears and the line is typed. Taps then step through the page's lines and,
 * after the last, ask the dialog system to go on. When the dialog ends or is skipped, the window
 * closes, and the callback given to InitAnim runs after the final fade.
 */
#include "game/run/setup/StartAnimWindow.h"

#include "framework/resources/GameObjectManager.h"
#include "framework/ui/Window.h"
#include "framework/ui/audio/AudioGroupSystem.h"
#include "framework/ui/dialogs/CommenDialogSystem.h"
#include "framework/ui/text/TypewriteEffect.h"
#include "game/meta/menu/MainStatus.h"
#include "game/run/setup/SelectDifficultyWindow.h"
#include "platform/sdk/SDKManager.h"

static constexpr Vector3 c_barShown{0, 0.19f, 0};
static constexpr Vector3 c_barHidden{0, -274, 0};

void StartAnimWindow::OnOpen() {
    isFirst = true;
    toSelectDifficultyWindow = false;
    typewriteEffect = GetPart<TypewriteEffect>("TalkText");
    typewriteEffect->Clear();
    GetText("TalkText")->SetBestFit(!LanguageManager::CurrentLanguageIsChinese());
    AddOnClickListener("PageTexture", {this, &StartAnimWindow::Btn_Next});
    AddOnClickListener("Skip", {this, &StartAnimWindow::Btn_Skip});
}

void StartAnimWindow::InitAnim(const std::string& startID, bool l_toSelectDifficultyWindow,
                               const CallBack<const std::string&>& l_callBack) {
    toSelectDifficultyWindow = l_toSelectDifficultyWindow;
    animCallBack = l_callBack;
    pageID = startID;
    talkIndex = 0;
    SetSkipType(SkipType::None);
    SetImageColor("Black", {0, 0, 0, 1});
    SetActive("TalkBg", false);
    // Both handlers have to be in place before Start, which may show the first page at once.
    CommenDialogSystem::OnEnd = {this, &StartAnimWindow::OnDialogEnd};
    CommenDialogSystem::OnDialogShow = {this, &StartAnimWindow::OnDialogShow};
    CommenDialogSystem::Start(startID);
}

// --- Pages and lines

void StartAnimWindow::OnDialogShow(const Ptr<CommenDialogConfigDataGenerate>& t) {
    AudioGroupSystem::Play(t->m_AudioGroupKeyName, 0.6f);
    talkData = t;
    // InitAnim has already made the screen black, so the first page needs only 0.3 s here instead
    // of 2 s.
    const float time = std::exchange(isFirst, false) ? 0.3f : c_ToBlackTime;
    AddAnimData(AnimSystem::TguiAlpha(GetGameObject("Black"), std::nullopt, 1,
                                      {.time = time, .callBack = [this] { RefreshShow(); }}));
    AddAnimData(AnimSystem::TguiMove(GetGameObject("TalkBg"), c_barShown, c_barHidden,
                                     {.interp = InterpType::InCubic}));
}

void StartAnimWindow::RefreshShow() {
    // A page without a prefab name keeps the picture of the page before.
    if (!talkData->m_Prefab.empty()) ShowPicture(talkData->m_Prefab);
    const std::vector<std::string>& lines = talkData->m_Multi_content;
    // A page without lines gives an empty key: the bar is switched off, and TypeLine lets the next
    // tap lead straight on.
    const std::string key = talkIndex < lines.size() ? lines[talkIndex] : "";
    SetActive("TalkBg", !key.empty());
    typewriteEffect->Clear();
    SetSkipType(SkipType::None);
    AddAnimData(AnimSystem::TguiAlpha(GetGameObject("Black"), 1.f, 0,
                                      {.time = c_ToWhiteTime, .callBack = [this, key] { TypeLine(key); }}));
    AddAnimData(AnimSystem::TguiMove(GetGameObject("TalkBg"), c_barHidden, c_barShown,
                                     {.interp = InterpType::OutCubic}));
}

// An empty name leaves no picture.
void StartAnimWindow::ShowPicture(const std::string& name) {
    // The same picture on the next page stays as it is, so its movement isn't restarted.
    if (picture && picture->GetName() == name) return;
    if (picture) GameObjectManager::DestroyGameObjectByPool(std::exchange(picture, nullptr));
    if (name.empty()) return;
    picture = GameObjectManager::CreateGameObjectByPool(name, GetGameObject("Anim"));
    picture->SetLocalScale(Vector3(1));
    picture->GetRect()->Stretch();
}

// The arrow invites a tap only when that leads on.
void StartAnimWindow::SetSkipType(SkipType type) {
    skipType = type;
    SetActive("Next", type == SkipType::WriterEnd);
}

void StartAnimWindow::TypeLine(const std::string& key) {
    SetSkipType(key.empty() ? SkipType::WriterEnd : SkipType::Writer);
    if (!key.empty()) typewriteEffect->OnStart(Localize(key), [this] { SetSkipType(SkipType::WriterEnd); });
}

void StartAnimWindow::Btn_Next() {
    if (skipType == SkipType::Writer) return typewriteEffect->Stop();
    // Taps during a fade are dropped; otherwise they would skip a line that was never shown.
    if (skipType == SkipType::None) return;
    SetSkipType(SkipType::None);
    // With two lines, the first tap makes the index 1 and shows the second line; the next makes it
    // 2, which ends the page. The index must be 0 again before Next, since the new page starts
    // reading from it.
    if (++talkIndex < talkData->m_Multi_content.size()) return RefreshShow();
    talkIndex = 0;
    CommenDialogSystem::Next();
}

// --- The end

void StartAnimWindow::OnDialogEnd() {
    Close();
    if (const Ref<MainStatus> status = MainStatus::GetIfCurrent()) status->PlayAudioGroup("");
}

Routine StartAnimWindow::ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    CleanAnim();  // the end of a running fade would go on with the story
    // The id and the callback are copied, so nothing that animComplete sets off can change them
    // before the last call.
    const auto end = [=, this, ended = animCallBack, id = pageID] {
        animComplete(this, callBack, objs);
        ended(id);
    };
    AnimSystem::TguiAlpha(GetGameObject("Black"), std::nullopt, 1, {.callBack = end});
    co_return;
}

void StartAnimWindow::OnClose() {
    CleanAnim();
    ShowPicture("");
    SDKManager::Log("act_end_cutscene");
    if (toSelectDifficultyWindow) SelectDifficultyWindow::OpenInMainMenu();
}
