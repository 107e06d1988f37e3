/*
 * Fills one room of the map from its node and passes taps on to the owner's callback. Init may run
 * again on the same item, so it first undoes the last run: Release drops the boss's figure and the
 * old listeners go. A boss takes another path than the rest, with a model shown through its own
 * camera and tinted by its material. OnItemClick decides whether a tap counts before the callback
 * sees it.
 */
#include "game/run/map/MapNode_UI_Item.h"

#include <algorithm>

#include "engine/anim/SkeletonPlayer.h"
#include "framework/ui/Window.h"
#include "framework/util/ApplicationCallbacks.h"
#include "game/flow/run/GameStatus.h"
#include "game/model/map/MapDataUtils.h"
#include "game/model/player/Player.h"
#include "game/model/rows/FightRows.h"
#include "game/run/map/MapWindow.h"
#include "platform/sdk/SDKManager.h"

namespace {

const Color c_bossColor{1, 0.8f, 0.494f, 1};
// The share of that colour that is added to the grey figure. All of it would leave a blank silhouette.
constexpr float c_bossColorShare = 0.2f;
const Color c_bossShade{0.65f, 0.65f, 0.65f, 1};

// Room types that are missing from this table are entered without a log event.
const std::map<MapItemType, std::string> c_entryEvents = {
    {MapItemType::TreasureChest, "GameIntoTreasureChest"},
    {MapItemType::Shop, "GameIntoShop"},
    {MapItemType::Bonfire, "GameIntoBonfire"}};

}  // namespace

void MapNode_UI_Item::Init(const Ptr<MapNode>& node, Vector2 nomalItemSize, Vector2 bossItemSize,
                           const ClickCallBack& callBack) {
    // Without these two calls a second Init would leave the old figure behind and keep the old
    // click listener beside the new one.
    Release();
    RemoveAllListener();
    mapNode = node;
    clickItemCallBack = callBack;
    imageIcon = GetImage("Button_Click");
    passIcon_Obj = GetGameObject("Image_Pass");
    Image_CanClick = GetGameObject("Image_CanClick");
    AddOnClickListener("Button_Click", {this, &MapNode_UI_Item::OnItemClick});

    const MapRuntimeData& map = *Player::GetGameData()->mapRuntimeData;
    isPass = std::ranges::count(map.passNodeIDs, node->id) > 0;
    passIcon_Obj->SetActive(isPass);
    ShowCanClickAnim(false);
    // The pin marks the room being played, or the last one passed if there is none. With
    // currentPlayNode -1 and topPassNode 12 it stands on room 12.
    SetActive("Image_Here", node->id == (map.currentPlayNode >= 0 ? map.currentPlayNode : map.topPassNode));

    GetRectTransform()->SetSizeDelta(IsBoss() ? bossItemSize : nomalItemSize);
    SetActive("Image_BG", !IsBoss());
    SetActive("Boss", IsBoss());
    // The seal of a boss is only made transparent and not deactivated, because the same object is
    // the button that takes the tap.
    imageIcon->SetColor(IsBoss() ? Color{0, 0, 0, 0} : Color{1, 1, 1, 1});
    if (IsBoss())
        Guard("The map can't show its boss: ", [this] { CreatBoss(); });
    else
        MapWindow::SetMapItemIcon(*this, imageIcon, node->mapItemType);
}

void MapNode_UI_Item::OnItemClick() {
    // Rooms show the map only to be looked at.
    const Ptr<GameData>& run = Player::GetGameData();
    if (!run || isPass || !ApplicationStatusManager::IsCurrent<GameStatus>()) return;
    // In Developing mode the check of the paths is left out, so each room that isn't passed yet
    // can be entered.
    if (ApplicationCallbacks::GetAppMode() != AppMode::Developing &&
        !MapDataUtils::CanPlayerEnterMapNode(*mapNode, run->mapRuntimeData->topPassNode))
        return;
    ReportEntry();
    AudioPlayManager::PlaySFX2D("Button_12");
    clickItemCallBack(this);
}

void MapNode_UI_Item::ReportEntry() const {
    const auto event = c_entryEvents.find(mapNode->mapItemType);
    if (event == c_entryEvents.end()) return;
    const int layer = MapDataUtils::GetMapItemLayer(*Player::GetGameData()->mapRuntimeData, mapNode->id);
    SDKManager::Log(event->second, {{"Layer", std::to_string(layer)}});
}

void MapNode_UI_Item::ShowCanClickAnim(bool isOn) {
    const bool pulses = isOn && !IsBoss();
    Image_CanClick->SetActive(pulses);
    SetActive("Blaze", isOn && IsBoss());
    CleanAnim();
    // CleanAnim can stop a pulse halfway, say at 1.1, so the size is set back before a new one
    // starts.
    GetGameObject()->SetLocalScale(Vector3(1));
    if (pulses)
        AddAnimData(AnimSystem::Scale(GetGameObject(), Vector3(1), Vector3(1.2f),
                                      {.time = 0.7f, .repeatType = RepeatType::PingPang}));
}

// --- The boss

void MapNode_UI_Item::CreatBoss() {
    const std::string& groupKey = Player::GetGameData()->mapRuntimeData->levelBossKey;
    const auto group = DataGenerateManager<RandomMonsterDataGenerate>::GetData(groupKey);
    // The level's key names a group of monsters, and the first of the group stands for it on the
    // map. An empty group makes at() throw.
    const auto boss = DataGenerateManager<MonsterDataGenerate>::GetData(group->m_mosterArray.at(0));
    SetTextByLanguagePath("Text_Boss", boss->m_Name);
    monsterHead = SetRawImageByModelShowCamera("Raw_boss", boss->m_PerfabName,
                                               {.orthographicSize = 4.21f,
                                                .localPosition = Vector3(boss->m_MapPos, 2.8f),
                                                .eulerAngles = Vector3(0),
                                                .localScale = Vector3(boss->m_MapScale)});
    if (const Ref<GameObject> marker = monsterHead->model->FindBelow("go_select")) marker->SetActive(false);
    monsterHead->model->GetComponentBelow<SkeletonPlayer>()->SetClip("idle01", true);

    const Ptr<Material>& material = GetBossFigure()->GetMaterial();
    material->SetFloat("_Grey", 1);
    material->SetColor("_Color", c_bossShade);
    // The added colour is a fifth of c_bossColor: 1, 0.8 and 0.494 become 0.2, 0.16 and about 0.1.
    material->SetColor("_AddColor", {c_bossColor.r * c_bossColorShare, c_bossColor.g * c_bossColorShare,
                                     c_bossColor.b * c_bossColorShare, 1});
}

Ref<Drawable> MapNode_UI_Item::GetBossFigure() const {
    // Null for an ordinary room, and for a boss whose figure isn't made yet or has been removed.
    if (!monsterHead || !monsterHead->model) return nullptr;
    return monsterHead->model->GetComponentBelow<SkeletonPlayer>(true);
}

void MapNode_UI_Item::Release() {
    // This has to come before ClearBoss, after which GetBossFigure finds nothing to reset.
    if (const Ref<Drawable> figure = GetBossFigure()) figure->SetMaterial(nullptr);
    ClearBoss();
}

void MapNode_UI_Item::ClearBoss() {
    // The member is null afterwards, so a repeated Release, by Init and then by OnUIDestroy, does
    // nothing.
    if (monsterHead) RemoveModelShowCamera(std::exchange(monsterHead, nullptr));
}
