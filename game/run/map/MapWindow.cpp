/*
 * Shows the level's map and turns a tap on a room into the message that enters it. Opening only
 * sets flags, and EachFrame builds the map over several frames, since the layout must run between
 * placing the rooms and drawing the paths. A tap goes through OnClickEnterMapItem and Walk to
 * SendEnterItemMessage. At the start of a level AnimScroll, ShowLevelNameAnim and FoldBanner start
 * one another by callback and finish in EndBanner, which leads to the story talk. When that window
 * closes, the guides begin.
 */
#include "game/run/map/MapWindow.h"

#include <algorithm>

#include "framework/ui/UISystemEvent.h"
#include "framework/ui/Window.h"
#include "game/fight/FightStatus.h"
#include "game/flow/run/GameStatus.h"
#include "game/meta/menu/MainStatus.h"
#include "game/model/map/MapDataUtils.h"
#include "game/model/player/Player.h"
#include "game/model/records/RunRecords.h"
#include "game/model/records/SendRecord.h"
#include "game/model/rows/RunRows.h"
#include "game/run/guide/EventGuideData.h"
#include "game/run/guide/GuideSyetem.h"
#include "game/run/map/MapNode_UI_Item.h"
#include "game/run/map/MapShowCutlineDescription.h"
#include "game/run/minigames/MiniGameStatus.h"

namespace {

constexpr MapItemType c_legendTypes[] = {MapItemType::Shop,           MapItemType::Bonfire,
                                         MapItemType::Event,          MapItemType::TreasureChest,
                                         MapItemType::LittleMonsters, MapItemType::LittleBoss};
constexpr float c_footstepTime = 0.12f;
constexpr Vector2 c_bannerFolded{3000, 0};
constexpr Vector2 c_bannerOpen{3000, 200};
constexpr Vector3 c_titlePlace{50, 0, 0};

// Needs a run: callers have to check Player::GetGameData() first.
const MapRuntimeData& GetMap() {
    return *Player::GetGameData()->mapRuntimeData;
}

std::string GetLevelName() {
    return Localize(Concat("UI/MapWindow/Level_Name_", Player::GetGameData()->level));
}

Vector2 GetPlace(const MapWindow::Item& item) {
    return item->GetRectTransform()->GetAnchoredPosition();
}

// A map that is wrong in places is still shown.
void GuardWithRun(const CallBack<>& step) {
    // Whatever the step throws is logged together with the whole run as JSON, and the caller goes
    // on with its next step.
    try {
        step();
    } catch (...) {
        Logger::Error(" GameData:" + JsonUtils::ToJson(Player::GetGameData()) + "\n" + CurrentErrorText());
    }
}

}  // namespace

void MapWindow::SetMapItemIcon(UIBase& uIBase, const Ref<Image>& image, MapItemType mapItemType) {
    // The test relies on the order of the enumerators. Types outside the range get the bare name
    // "MapItem_Icon_".
    const bool isKnown =
        mapItemType >= MapItemType::LittleMonsters && mapItemType <= MapItemType::TreasureChest;
    uIBase.SetImageSprite(image, "MapItem_Icon_" + (isKnown ? EnumName(mapItemType) : ""));
}

// --- Opening and closing

void MapWindow::OnOpen() {
    UISystemEvent::RegisterEvent("StoryTalkWindow", UIEvent::OnClosed, {this, &MapWindow::OnStoryTalkClosed});
    strip.Open(this);
    scrollRect = GetScrollRect("Scroll View");
    Text_Level_Hit = GetGameObject("Text_Level_Hit");
    Text_LevelName_Hit = GetGameObject("Text_LevelName_Hit");
    Level_Hit_ObJ = GetGameObject("Level_Hit_ObJ");
    ShowDescription = GetPart<MapShowCutlineDescription>("ShowDescription");
    AddButtons();
    ResetAnims();
    // The cards of a fight or a mini-game are drawn above the usual camera.
    if (ApplicationStatusManager::IsCurrent<FightStatus>() ||
        ApplicationStatusManager::IsCurrent<MiniGameStatus>())
        UIManager::ChangeUICamera(this, "TopCamera");

    const Ptr<GameData>& run = Player::GetGameData();
    if (!run) return;
    // This flag starts the building in EachFrame. It is set only with a run, so without one the
    // window stays empty.
    isOpen = true;
    frameCount = 1;
    SetText("Text_Title", GetLevelName());
    if (ApplicationStatusManager::IsCurrent<GameStatus>() && GameStatus::IsStoryTalkDue()) AnimScroll();
    StartRelicGuide();
}

void MapWindow::AddButtons() {
    AddOnClickListener("Button_Return", {this, &MapWindow::OnButton_Return});
    AddOnClickListener("Button_Level_HintClose", {this, &MapWindow::EndBanner});
    AddOnClickListenerByCreate(ShowDescription->GetButton("Button_ShowDescriptionClose"),
                               "Button_ShowDescriptionClose", [this] { ShowDescription->Hide(); });
    for (const MapItemType type : c_legendTypes)
        AddOnClickListener("Button_Cutline_" + EnumName(type), [this, type] { ShowLegend(type); });
}

// The last opening may have ended in the middle of any animation.
void MapWindow::ResetAnims() {
    isAnimFinish = true;
    m_uiRoot->SetActive(true);
    SetActive("Image_title", true);
    SetAnchoredPosition("Image_title", c_titlePlace.x, c_titlePlace.y);
    SetAnchoredPosition("Scroll", 0, 0);
    SetScale("Scroll", 1, 1, 1);
    Level_Hit_ObJ->SetActive(false);
    ShowDescription->CleanAnim();
    ShowDescription->GetGameObject()->SetActive(false);
}

void MapWindow::OnClose() {
    UISystemEvent::RemoveEvent("StoryTalkWindow", UIEvent::OnClosed, {this, &MapWindow::OnStoryTalkClosed});
    // Closing can end a walk before SendEnterItemMessage clears nowIsEnteringItem. If the flag
    // stayed set, the next opening would ignore all taps on rooms.
    isAnim = nowIsEnteringItem = false;
    isOpen = createItemOther = updateItemData = false;
    // Both lists refer to items that CleanItem is about to take away.
    showCanClick.clear();
    mapNode_UI_ItemsList.clear();
    CleanAnim();
    CleanItem();
    strip.Clear();
}

void MapWindow::OnButton_Return() {
    // Between rooms the map is the run's main screen, so returning leaves for the menu. Elsewhere
    // it lies over another screen and just closes.
    if (ApplicationStatusManager::IsCurrent<GameStatus>())
        ApplicationStatusManager::EnterStatus<MainStatus>();
    else
        Close();
}

void MapWindow::ShowLegend(MapItemType type) {
    ShowDescription->Show();
    ShowDescription->Init(type);
}

// --- Building

// The later stages come first, so that each runs a frame after the one before it.
void MapWindow::EachFrame() {
    // HideElement clears isAnimFinish, which holds the building back until ScrollAnim shows the
    // map again.
    if (!isAnimFinish || !scrollRect || !Player::GetGameData()) return;
    if (frameCount > 0) {
        --frameCount;
        return;
    }
    // With a frameCount of 1 the first call only counts down, the second creates the rooms, and
    // the third draws the strip and then marks the rooms. MarkReachable has to follow DrawStrip,
    // because GetStartScroll expects the places to contain the surface offset.
    if (std::exchange(createItemOther, false)) DrawStrip();
    if (std::exchange(updateItemData, false)) MarkReachable();
    if (std::exchange(isOpen, false)) CreateItems();
    // The roll at the right gets thinner as the paper comes off it.
    SetScale("Image_Map_End2", 1 - 0.3f * (scrollRect->GetHorizontalNormalizedPosition() - 0.5f), 1, 1);
}

void MapWindow::CreateItems() {
    currentMapNodes = GetMap().mapNodes;
    // The paper comes before the places, as GetSize is only valid after it.
    strip.LayPaper(currentMapNodes.size());
    const std::vector<Vector2> places =
        MapStrip::PlaceNodes(currentMapNodes, strip.GetSize().y, GetMap().randomSeed);
    for (const auto& layer : currentMapNodes)
        for (const Ptr<MapNode>& node : layer) {
            const Item item = CreateItem<MapNode_UI_Item>("MapItem", strip.GetSurface());
            item->GetGameObject()->SetLocalScale(Vector3(1));
            // The list's size before push_back is the index of this room, which holds because
            // OnClose leaves the list empty. The place is still in strip coordinates until
            // DrawStrip shifts it.
            item->GetRectTransform()->SetAnchoredPosition3D(Vector3(places[mapNode_UI_ItemsList.size()], 0));
            mapNode_UI_ItemsList.push_back(item);
            InitItem(item, node);
        }
    // The hero's pin stands above its room, where the next room up would cover it.
    for (const Item& item : mapNode_UI_ItemsList)
        if (item->GetGameObject("Image_Here")->IsActiveSelf()) item->GetGameObject()->SetAsLastSibling();
    // Both steps wait for the next frame, when the layout has moved the end piece that carries the
    // rooms.
    createItemOther = updateItemData = true;
}

void MapWindow::InitItem(const Item& item, const Ptr<MapNode>& node) {
    item->Init(node, MapStrip::nomalItemSize, MapStrip::bossItemSize,
               {this, &MapWindow::OnClickEnterMapItem});
}

void MapWindow::UpdateMapItem(const Ptr<MapNode>& node) {
    // A null node is ignored. Init also switches off the sign that a room can be entered, which
    // MarkReachable sets.
    if (const Item item = node ? GetMapNode_UI_Item(node->id) : nullptr) InitItem(item, node);
}

void MapWindow::DrawStrip() {
    // This must run exactly once per building, and before DrawPaths, which takes the ends of the
    // paths from the items.
    for (const Item& item : mapNode_UI_ItemsList)
        item->GetRectTransform()->SetAnchoredPosition(GetPlace(item) + strip.GetSurfaceOffset());
    strip.FixWidth();
    GuardWithRun([this] { DrawPaths(); });
    // The backgrounds come last and put themselves beneath the rooms and paths. They are laid even
    // if DrawPaths failed.
    strip.LayLevelBackgrounds(Player::GetGameData()->chapter, Player::GetGameData()->level);
}

void MapWindow::DrawPaths() {
    const auto isPassed = [](int id) { return std::ranges::count(GetMap().passNodeIDs, id) > 0; };
    for (const Item& from : mapNode_UI_ItemsList) {
        const int fromID = from->mapNode->id;
        for (const int toID : from->mapNode->toIDs) {
            const Item to = GetMapNode_UI_Item(toID);
            // An unknown target ends the drawing of the remaining paths. GuardWithRun catches the
            // error, and its log then holds both ids.
            if (!to) throw Error(Concat("temp :", fromID, " id: ", toID));
            // Footprints need both ends passed. A path from a passed room to one that wasn't
            // chosen keeps its dashes.
            strip.DrawPath(fromID, toID, GetPlace(from), GetPlace(to), isPassed(fromID) && isPassed(toID));
        }
    }
}

void MapWindow::MarkReachable() {
    for (const Item& item : std::exchange(showCanClick, {}))
        item->ShowCanClickAnim(false);
    // If the search throws, the list stays empty, no room is marked and the scroll starts at 0.
    GuardWithRun([this] { showCanClick = GetCanEnterItem(); });
    for (const Item& item : showCanClick)
        item->ShowCanClickAnim(true);
    // Leftover momentum would carry the scroll away from the position set next.
    scrollRect->StopMovement();
    // During the opening animation the view waits at the far end, where AnimScroll starts.
    SetScroll(isAnim ? 1 : GetStartScroll());
}

float MapWindow::GetStartScroll() const {
    if (showCanClick.empty() || GetMap().topPassNode == -1) return 0;
    const Item& first = showCanClick.front();
    if (showCanClick.size() == 1 && MapDataUtils::IsMapItemFinalItemByID(first->mapNode->id)) return 1;
    // The first reachable room comes near the left edge, with a twentieth of the scroll range to
    // spare. At 1300 on a strip of 3390 this is 0.383 - 0.05 = 0.333. SetScroll clamps the result.
    return (GetPlace(first) - strip.GetSurfaceOffset()).x / strip.GetSize().x - 0.05f;
}

void MapWindow::SetScroll(float f) {
    scrollRect->SetHorizontalNormalizedPosition(std::clamp(f, 0.f, 1.f));
}

// --- Entering a room

MapWindow::Item MapWindow::GetMapNode_UI_Item(int id) const {
    // Inactive items don't count as found. A miss is logged and gives null.
    for (const Item& item : mapNode_UI_ItemsList)
        if (item->mapNode->id == id && item->GetGameObject()->IsActiveSelf()) return item;
    Logger::Error(Concat("没找到节点： ", id));
    return nullptr;
}

std::vector<MapWindow::Item> MapWindow::GetCanEnterItem() const {
    if (mapNode_UI_ItemsList.empty()) return {};
    const MapRuntimeData& map = GetMap();
    std::vector<int> ids;
    // At the start, or with free paths, the whole next layer is open: after a room in layer 4,
    // each room of layer 5. Behind the last layer the list stays empty.
    if (map.topPassNode == -1 || Player::GetGameData()->gameSettingData->mapSelectWithFreePath) {
        const auto next = size_t(MapDataUtils::GetMapItemLayer(map, map.topPassNode) + 1);
        if (next < currentMapNodes.size())
            for (const Ptr<MapNode>& node : currentMapNodes[next])
                ids.push_back(node->id);
    } else {
        // Otherwise only the rooms that a path from the last passed one leads to.
        ids = MapDataUtils::GetMapNode(map.topPassNode)->toIDs;
    }
    std::vector<Item> items;
    for (const int id : ids)
        if (const Item item = GetMapNode_UI_Item(id)) items.push_back(item);
    return items;
}

void MapWindow::OnClickEnterMapItem(const Item& item) {
    // Further taps are ignored until the message is sent or the window closes, so two walks can't
    // run at once.
    if (std::exchange(nowIsEnteringItem, true)) return;
    const Ptr<MapNode> top = MapDataUtils::GetMapNode(GetMap().topPassNode);
    // With no passed room, or no path from it to this one, there is nothing to walk along and the
    // room is entered at once.
    if (!top || std::ranges::count(top->toIDs, item->mapNode->id) == 0)
        return SendEnterItemMessage(item->mapNode);

    const MapStrip::Marks footprints =
        strip.LayFootprints(GetPlace(GetMapNode_UI_Item(top->id)), GetPlace(item));
    // The strip records the footprints as the path already, while the old dashes are handed to the
    // walk, which recycles them bit by bit.
    const MapStrip::Marks dashes = std::exchange(strip.GetPath(top->id, item->mapNode->id), footprints);
    // Walk takes its arguments by value, because the coroutine runs on after these locals are
    // gone.
    StartRoutine(Walk(dashes, footprints, item->mapNode));
}

// Footprint by footprint the dashes give way. Closing the window ends the walk, and nothing is sent.
Routine MapWindow::Walk(MapStrip::Marks dashes, MapStrip::Marks footprints, Ptr<MapNode> target) {
    // The footprints are all laid already. They are hidden first and then shown one by one.
    for (const Ref<GameObject>& footprint : footprints)
        footprint->SetActive(false);
    auto nextDash = dashes.begin();
    for (size_t i = 0; i < footprints.size(); ++i) {
        // With 20 dashes and 8 footprints each step removes 2, and the last 4 go after the loop.
        // With 5 dashes the quotient is 0, so the first five steps remove one each and the rest
        // none.
        const ptrdiff_t perFootprint = std::max<ptrdiff_t>(std::ssize(dashes) / std::ssize(footprints), 1);
        const auto end = nextDash + std::min(perFootprint, dashes.end() - nextDash);
        MapStrip::Recycle(MapStrip::Marks(std::exchange(nextDash, end), end));
        footprints[i]->SetActive(true);
        // Every second footprint makes a sound, so the steps are heard 0.24 seconds apart.
        if (i % 2 == 0) AudioPlayManager::PlaySFX2D("UI_footstep");
        co_await WaitSeconds(c_footstepTime);
    }
    MapStrip::Recycle(MapStrip::Marks(nextDash, dashes.end()));
    co_await WaitEndOfFrame();
    SendEnterItemMessage(target);
}

void MapWindow::SendEnterItemMessage(const Ptr<MapNode>& node) {
    // Cleared before sending, so the map takes taps again if it stays open.
    nowIsEnteringItem = false;
    SendRecord(GameEnterMapNode2Server{.nodeID = node->id});
}

// --- The start of a run and of a level

void MapWindow::HideElement() {
    // The opening may have started the way to the banner, whose end would show the map again.
    CleanAnim();
    Level_Hit_ObJ->SetActive(false);
    // This also stops EachFrame, so the map isn't built while it is hidden.
    isAnimFinish = false;
    m_uiRoot->SetActive(false);
    SetActive("Image_title", false);
}

// A room that was entered now would cut off the level's talk and the guides after it. So the banner's button,
// which covers the screen, takes all taps from the start, while the banner itself is still folded.
void MapWindow::CoverUntilTalk() {
    RectTransform::Of(*GetGameObject("Image_BG")).SetSizeDelta(c_bannerFolded);
    Level_Hit_ObJ->SetActive(true);
}

// Brings the map back after HideElement. Moving and scaling both take 0.8 seconds, and only the
// scaling carries the callback, so that AnimScroll starts once.
void MapWindow::ScrollAnim() {
    m_uiRoot->SetActive(true);
    CoverUntilTalk();
    const Ref<GameObject> scroll = GetGameObject("Scroll");
    AddAnimData(AnimSystem::TguiMove(scroll, Vector3(0, -1000, 0), Vector3(0),
                                     {.time = 0.8f, .interp = InterpType::OutBack}));
    AddAnimData(AnimSystem::Scale(
        scroll, Vector3(1.2f), Vector3(1),
        {.time = 0.8f, .interp = InterpType::OutQuad, .callBack = [this] { AnimScroll(); }}));
    // The first flag lets EachFrame build the map during the move, the second makes MarkReachable
    // leave the view at the far end.
    isAnimFinish = isAnim = true;
}

void MapWindow::AnimScroll() {
    // Set again because OnOpen can start this animation without ScrollAnim.
    isAnim = true;
    CoverUntilTalk();
    // The view runs from the end of the level back to its start, and then the banner opens.
    AddAnimData(AnimSystem::CustomMethodToFloat(
        {this, &MapWindow::SetScroll}, 1, 0,
        {.time = 3, .delayTime = 0.5f, .interp = InterpType::OutQuad, .callBack = [this] {
             ShowLevelNameAnim();
         }}));
    SetActive("Image_title", true);
    AddAnimData(AnimSystem::TguiMove(GetGameObject("Image_title"), Vector3(-100, 0, 0), c_titlePlace,
                                     {.interp = InterpType::OutBack}));
}

void MapWindow::ShowLevelNameAnim() {
    const Ptr<GameData>& run = Player::GetGameData();
    // The run may have ended during the three seconds of scrolling.
    if (!run) return;
    Level_Hit_ObJ->SetActive(true);
    SetText("Text_LevelName_Hit", GetLevelName());
    SetTextByLanguagePath(
        "Text_Level_Hit",
        DataGenerateManager<ChapterGenerate>::GetData(std::to_string(run->chapter))->m_Name);
    // FoldBanner has faded both texts to 0 if the banner was shown before.
    for (const Ref<GameObject>& text : {Text_Level_Hit, Text_LevelName_Hit})
        text->GetComponent<Text>()->SetAlpha(1);
    AddAnimData(AnimSystem::TguiSizeDelta(
        GetGameObject("Image_BG"), c_bannerFolded, c_bannerOpen,
        {.time = 1, .interp = InterpType::OutCubic, .callBack = [this] { FoldBanner(); }}));
}

void MapWindow::FoldBanner() {
    // The texts and the banner both wait a second, which is how long the open banner can be read.
    // Only the folding carries the callback to EndBanner.
    for (const Ref<GameObject>& text : {Text_Level_Hit, Text_LevelName_Hit})
        AddAnimData(AnimSystem::TguiAlpha(text, 1.f, 0,
                                          {.time = 0.3f, .delayTime = 1, .interp = InterpType::InCubic}));
    AddAnimData(AnimSystem::TguiSizeDelta(
        GetGameObject("Image_BG"), std::nullopt, c_bannerFolded,
        {.delayTime = 1, .interp = InterpType::InCubic, .callBack = [this] { EndBanner(); }}));
}

// A tap gets here early, and skips what is left of the scrolling and the banner.
void MapWindow::EndBanner() {
    // Stopping the animations first keeps their callbacks from starting the next stage after a
    // tap. ResetAnims then puts the parts that were still moving in their final places.
    CleanAnim();
    ResetAnims();
    isAnim = false;
    // A tap may have come in the middle of the scrolling, so the view is set to the start, where
    // the animation would have ended.
    SetScroll(0);
    GameStatus::AfterCardChoice(this, [] {
        // The status is checked when the callback runs, so the talk doesn't open over a screen
        // that has replaced the map.
        if (ApplicationStatusManager::IsCurrent<GameStatus>()) GameStatus::OpenStoryTalkWindow();
    });
}

// --- The tutorial

void MapWindow::StartRelicGuide() {
    GuideSyetem& guides = GuideSyetem::GetInstance();
    const std::vector<std::string>& passed = Player::GetUserData()->GetNetGuideData()->guidePassData;
    // The relic guide needs three things: the guide for choosing a room is passed, no other guide
    // is running, and the hero owns a relic.
    if (std::ranges::count(passed, guides.GetConfigKeyByStartKey(GuideEventConst::MapCanSelectItems)) == 0 ||
        guides.IsStart() || Player::GetGameData()->roleInfo->relicInfos.empty())
        return;
    Logger::Log("触发神器引导------------------");
    guides.StartGuideByStartKey("RelicLook");
}

// Starts the introduction and then raises the event for choosing a room, with the rooms that can
// be entered as its objects. StartRelicGuide looks for the guide of that same event among the
// passed ones.
void MapWindow::OnStoryTalkClosed() {
    if (!Player::GetGameData()) return;
    GuideSyetem::GetInstance().StartGuideByStartKey("MapIntroduce");
    guideObjs.clear();
    for (const Item& item : GetCanEnterItem())
        guideObjs.push_back(item->GetGameObject());
    // With no room to point at, the event isn't raised.
    if (!guideObjs.empty()) EventGuideData::Raise(GuideEventConst::MapCanSelectItems, this, {}, guideObjs);
}
