/*
 * Plays one talk row by row. OpenThisWindow collects the rows with the given id, opens the window,
 * adds the monster and calls InitTalk. From then on an accepted tap runs NextSentence, and
 * UpdateTalk shows the next row or, after the last one, ends the talk. The rows, the id and the
 * window reference are static, so there is one current talk at a time; the callback, the position
 * and the monster belong to the window.
 */
#include "game/run/story/StoryTalkWindow.h"

#include "base/GameTime.h"
#include "engine/anim/SkeletonPlayer.h"
#include "engine/input/Collider.h"
#include "framework/resources/GameObjectManager.h"
#include "framework/ui/Window.h"
#include "framework/ui/text/TypewriteEffect.h"
#include "framework/util/random/EffectRandom.h"
#include "game/model/player/Player.h"
#include "game/model/rows/FightRows.h"
#include "game/model/rows/RunRows.h"

namespace {

// Where a speaker stands while talking, and outside the screen.
struct Side {
    const char* head;
    const char* picture;
    Vector3 inside, outside;
};
// The sides mirror each other: the left head slides in from x -175 to 175, the right one from 175
// to -175.
constexpr Side c_left{"Head_left", "Head_left_hand", {175, 18, 0}, {-175, 18, 0}};
constexpr Side c_right{"Head_right", "Head_right_hand", {-175, 18, 0}, {175, 18, 0}};

constexpr Vector3 c_panelShown{0, 120, 0};
constexpr Vector3 c_panelHidden{0, -120, 0};

}  // namespace

void StoryTalkWindow::OpenThisWindow(int id, const CallBack<int>& l_callBack,
                                     const std::string& randomMonsterKey) {
    // The table is fetched once and kept. The filter below works on a copy, so the full list is
    // still there for the next talk.
    if (allTalkData.empty()) allTalkData = DataGenerateManager<StoryTalkDataGenerate>::GetAllDataList();
    Rows lines = allTalkData;
    std::erase_if(lines, [id](const Ptr<StoryTalkDataGenerate>& row) { return row->m_ID != id; });
    if (lines.empty()) {
        Logger::Error(Concat(id, "号剧情对话为空"));
        l_callBack(id);  // the run must go on
        return;
    }
    nowTalkID = id;
    oneTalkData = std::move(lines);
    storyTalkWindow = ApplicationStatusManager::GetCurrentAppStatus()->OpenUI<StoryTalkWindow>();
    storyTalkWindow->callBack = l_callBack;
    // A monster that can't be created costs the talk its picture, not its lines.
    Guard("The talk can't show its monster: ", [&] { storyTalkWindow->CreatMonster(randomMonsterKey); });
    // This comes last because it shows the first row at once, which needs the typewriters from
    // OnOpen and the monster.
    storyTalkWindow->InitTalk();
}

std::string StoryTalkWindow::GetFatherHead(const std::string& name) {
    const Ptr<GameData>& run = Player::GetGameData();
    const bool isMage = run && run->roleInfo->professionType == ProfessionType::Mage;
    // Only a mage turns "Father" into "FatherMage". Other names come back unchanged, and so does
    // "Father" for other professions or without a run.
    return name == "Father" && isMage ? "FatherMage" : name;
}

// --- Opening and closing

void StoryTalkWindow::OnOpen() {
    m_nameTyper = GetPart<TypewriteEffect>("Name");
    m_contentTyper = GetPart<TypewriteEffect>("Info");
    m_nameTyper->Clear();  // the last talk's speaker is still there
    m_contentTyper->Clear();
    AddOnClickListener("BG", {this, &StoryTalkWindow::NextSentence});
}

// A status change may close the window in the middle of a talk.
void StoryTalkWindow::OnClose() {
    // A talk that is cut short doesn't report its end: the callback is dropped here.
    callBack = nullptr;
    CleanAnim();
    ClearSpeakers();
}

Routine StoryTalkWindow::EnterAnim(UIAnimCallBack animComplete, UICallBack done, Values objs) {
    SetActive("Click", false);
    // "Click" appears only when the panel has arrived, and then swings between y 35 and 30 for as
    // long as the animation is kept.
    const auto end = [=, this] {
        SetActive("Click", true);
        AddAnimData(AnimSystem::TguiMove(GetGameObject("Click"), Vector3(-35, 35, 0), {-35, 30, 0},
                                         {.interp = InterpType::InQuad, .repeatType = RepeatType::PingPang}));
        animComplete(this, done, objs);
    };
    AddAnimData(AnimSystem::TguiMove(GetGameObject("TextBg"), c_panelHidden, c_panelShown,
                                     {.interp = InterpType::OutBack, .callBack = end}));
    co_return;
}

Routine StoryTalkWindow::ExitAnim(UIAnimCallBack animComplete, UICallBack done, Values objs) {
    CleanAnim();
    AnimSystem::TguiMove(
        GetGameObject("TextBg"), c_panelShown, c_panelHidden,
        {.interp = InterpType::InQuad, .callBack = [=, this] { animComplete(this, done, objs); }});
    co_return;
}

// --- The lines

void StoryTalkWindow::InitTalk() {
    talkIndex = 0;
    // The wait applies to the first row too, so a tap in the first half second can't skip it.
    ReSetSentenceTimer();
    UpdateTalk();
}

void StoryTalkWindow::UpdateSentenceTimer() {
    if (nextSentenceTimer > 0) nextSentenceTimer -= GameTime::GetDeltaTime();
}

void StoryTalkWindow::NextSentence() {
    // Taps within 0.5 seconds of the last accepted one are dropped, not queued, and they don't
    // prolong the wait.
    if (nextSentenceTimer > 0) return;
    ReSetSentenceTimer();
    ++talkIndex;
    UpdateTalk();
}

void StoryTalkWindow::UpdateTalk() {
    // With three rows, the third accepted tap raises the index to 3, which equals the size and
    // ends the talk.
    if (talkIndex >= oneTalkData.size()) return EndTalk();
    const StoryTalkDataGenerate& line = *oneTalkData[talkIndex];
    ShowSpeaker(line);
    HideSpeaker(!line.m_IsLeft);
    TypeLine(line);
}

void StoryTalkWindow::TypeLine(const StoryTalkDataGenerate& line) {
    m_nameTyper->OnStart(Localize(line.m_Name));
    // One of the row's contents is drawn by chance, so the same talk can read differently each
    // time. A row needs at least one, since at() throws otherwise.
    const int choice = EffectRandom::Range(0, int(line.m_Content.size()));
    const std::string key = "UI/StoryTalk/" + line.m_Content.at(size_t(choice));
    const std::string text = Localize(key);
    Logger::Log("显示地图对话:Path:" + key + " ->" + text);
    m_contentTyper->OnStart(Localize("UI/StoryTalk/Line", {text}));
}

// The callback may open the next talk.
void StoryTalkWindow::EndTalk() {
    // OnClose clears the member, so the callback is taken out before Close. It is called last,
    // when the old speakers are gone and can't be mixed up with those of a following talk.
    const CallBack<int> ended = std::exchange(callBack, nullptr);
    Close();
    ClearSpeakers();
    ended(nowTalkID);
}

// --- The speakers

void StoryTalkWindow::ShowSpeaker(const StoryTalkDataGenerate& line) {
    const Side& side = line.m_IsLeft ? c_left : c_right;
    const Ref<GameObject> head = GetGameObject(side.head);
    head->SetActive(true);
    AddAnimData(
        AnimSystem::TguiMove(head, side.outside, side.inside, {.time = 0.3f, .interp = InterpType::OutQuad}));

    const bool hasHead = !line.m_HeadIcon.empty();
    GetImage(side.picture)->SetEnabled(hasHead);
    if (hasHead) SetImageSprite(side.picture, GetFatherHead(line.m_HeadIcon), line.m_IsLeft);
    // A line without a head icon belongs to the monster: the side's picture is turned off above
    // and the monster, if there is one, shown instead. A line with an icon hides it.
    if (monsterHead) monsterHead->SetActive(!hasHead);
}

void StoryTalkWindow::HideSpeaker(bool isLeft) {
    const Side& side = isLeft ? c_left : c_right;
    const Ref<GameObject> head = GetGameObject(side.head);
    // A head that is already off stays alone; otherwise it would slide out again from the inside
    // position. One that is shown is switched off only at the end of its slide.
    if (!head->IsActiveSelf()) return;
    AddAnimData(AnimSystem::TguiMove(head, side.inside, side.outside,
                                     {.time = 0.2f, .callBack = [head] { head->SetActive(false); }}));
}

void StoryTalkWindow::ClearSpeakers() {
    ClearMonster();
    SetActive(c_left.head, false);
    SetActive(c_right.head, false);
}

void StoryTalkWindow::CreatMonster(const std::string& randomMonsterKey) {
    if (randomMonsterKey.empty()) return;
    const auto group = DataGenerateManager<RandomMonsterDataGenerate>::GetData(randomMonsterKey);
    const auto monster = DataGenerateManager<MonsterDataGenerate>::GetData(group->m_mosterArray.at(0));
    Logger::Warning(monster->m_PerfabName + " randomMonsterKey " + randomMonsterKey);

    // As a child of the right head, the figure slides in and out with it. Scale and position come
    // from the monster's own row.
    monsterHead = GameObjectManager::CreateGameObject(monster->m_PerfabName, GetGameObject(c_right.head));
    monsterHead->SetAsFirstSibling();
    monsterHead->SetLayerOfTree(GetGameObject()->GetLayer());
    monsterHead->SetLocalScale(monster->m_TalkScale);
    RectTransform& rect = RectTransform::Of(*monsterHead);
    rect.SetAnchors({1, 0}, {1, 0});
    rect.SetAnchoredPosition3D(monster->m_TalkPosition);
    if (const Ref<GameObject> marker = monsterHead->FindBelow("go_select")) marker->SetActive(false);

    for (const Ref<Collider>& collider : monsterHead->GetComponentsBelow<Collider>(true))
        collider->SetEnabled(false);  // a tap on the speaker goes on, too

    const Ref<SkeletonPlayer> figure = monsterHead->GetComponentBelow<SkeletonPlayer>(true);
    figure->Stop();
    figure->SetSortingOrder(-1);  // behind the text panel
}

void StoryTalkWindow::ClearMonster() {
    // EndTalk and OnClose both lead here. The exchange empties the member, so the figure is
    // destroyed only once.
    if (monsterHead) GameObjectManager::DestroyGameObject(std::exchange(monsterHead, nullptr));
}
