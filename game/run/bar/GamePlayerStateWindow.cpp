/*
 * Fills the bar and switches it between its menu and run layouts. A status change picks the layout
 * and refills the labels from Player; between status changes, incoming records trigger the same
 * refills. While a fight is shown, the labels follow private counters instead: UpdateAllInfo
 * copies the run's values into them, then ChangeHp, ChangeMaxHp and ChangePetPower add the steps.
 * The static functions go through Instance, which stays set after closing, so they first ask
 * UIManager whether the window is open.
 */
#include "game/run/bar/GamePlayerStateWindow.h"

#include "engine/ui/layout/Layout.h"
#include "engine/ui/layout/LayoutElement.h"
#include "framework/ui/Window.h"
#include "game/cards/lists/DeckWindow.h"
#include "game/fight/FightStatus.h"
#include "game/fight/hud/RelicsInfoWindow.h"
#include "game/fight/show/ShowManager.h"
#include "game/flow/ScreenOpener.h"
#include "game/flow/run/GameStatus.h"
#include "game/meta/menu/CommunityShowWindow.h"
#include "game/meta/menu/MainStatus.h"
#include "game/meta/menu/OptionWindow.h"
#include "game/meta/progress/AchievementWindow.h"
#include "game/meta/progress/StatisticsWindow.h"
#include "game/meta/store/StoreWindow.h"
#include "game/model/SafeAdd.h"
#include "game/model/map/MapDataUtils.h"
#include "game/model/player/Player.h"
#include "game/model/records/CollectionRecords.h"
#include "game/model/records/LoginRecords.h"
#include "game/model/records/NoticeRecords.h"
#include "game/model/records/RunChangeRecords.h"
#include "game/model/records/RunRecords.h"
#include "game/model/rows/ProgressRows.h"
#include "game/run/bar/PlayerStateItem.h"
#include "game/run/map/MapWindow.h"

using StateWindow = GamePlayerStateWindow;

// Longer names shrink: the titles of the screens stand beside the name.
static constexpr float c_widestName = 372;

// OnOpen tests the result for null; UpdateUI and the button handlers need a status to be current.
static Ref<IApplicationStatus> GetStatus() {
    return ApplicationStatusManager::GetCurrentAppStatus();
}
// The bar, unless it is closed: a closed window is kept, but nothing lands on it.
static Ref<StateWindow> GetBar() {
    return UIManager::GetIsExits(StateWindow::Instance) ? StateWindow::Instance : nullptr;
}

// --- Static entry points

void GamePlayerStateWindow::OpenWindow() {
    if (!UIManager::GetUI<StateWindow>()) Instance = UIManager::OpenUIWindow<StateWindow>();
}

void GamePlayerStateWindow::CloseWinow() {
    if (UIManager::GetUI<StateWindow>()) UIManager::CloseUIWindow<StateWindow>();
}

// Takes the same path as a real status change, so both the layout and the values are renewed.
void GamePlayerStateWindow::UpdateUI() {
    if (const Ref<StateWindow> bar = GetBar()) bar->OnStatusChangeEvent(*GetStatus());
}

// The target must name an object of this window. With the target at (7, 4, 0) and the root at (2,
// 1, 0) the result is (5, 3, 0).
Vector3 GamePlayerStateWindow::GetUIPos(const char* target) {
    const Ref<StateWindow> bar = GetBar();
    if (!bar) return {0, 0, 0};
    return bar->GetGameObject(target)->GetPosition() - bar->m_uiRoot->GetPosition();
}

// --- Opening and closing

void GamePlayerStateWindow::OnOpen() {
    ListenToRecords();
    AddButtons();
    // Must run before the first status call below: within a run that call ends in
    // UpdatePlayerStates, whose at(0) throws on an empty list.
    CreateStateItems();
    if (const Ref<IApplicationStatus> status = GetStatus()) OnStatusChangeEvent(*status);
    ShowPlayerName(true);  // the last session may have ended in a window that hides it
    // The callback reports later changes; the direct call above covers the status that is current
    // already.
    ListenTo(ApplicationStatusManager::OnStatusChangeCallBack, {this, &StateWindow::OnStatusChangeEvent});
    EFX_Achievement =
        SetRawImageByModelShowCamera("raw_Achievement", "EFX_UI_Achievement", {.orthographicSize = 0.55f});
    // Without a single row in the community table the button stays hidden.
    SetActive("Btn_Community", !DataGenerateManager<CommunityURLDataGenerate>::GetAllDataList().empty());
}

// The items are dropped because OnOpen appends three new ones. If the same object were opened
// again with the old ones kept, indexes 0 to 2 would still reach those.
void GamePlayerStateWindow::OnClose() {
    playerStateItems.clear();
    ReleaseAchievementEFX();
    CleanUp();
}

// The member is set to null as the handle is passed on. A window may release the effect early, and
// the later call from OnClose then no longer passes the old handle.
void GamePlayerStateWindow::ReleaseAchievementEFX() {
    RemoveModelShowCamera(std::exchange(EFX_Achievement, nullptr));
}

// Apart from OnNickname, the handlers take no record: it is just a signal, and they show whatever
// Player holds at that moment. Attribute changes take the short way to the three items, while a
// passed map node refreshes all run values.
void GamePlayerStateWindow::ListenToRecords() {
    AddEventListener<ModifyNickname2Client>({this, &StateWindow::OnNickname});
    AddEventListener<UserData2Client>({this, &StateWindow::UpdateMainUIValue});
    AddEventListener<UserCoinChange2Client>({this, &StateWindow::UpdateMainUIValue});
    AddEventListener<UserDebrisChange2Client>({this, &StateWindow::UpdateMainUIValue});
    AddEventListener<GeneralPetRemainChange2Client>({this, &StateWindow::UpdateGameUIValue});
    AddEventListener<MapNodePass2Client>({this, &StateWindow::UpdateGameUIValue});
    AddEventListener<GeneralStrengthChange2Client>({this, &StateWindow::UpdatePlayerStates});
    AddEventListener<GeneralSkillChange2Client>({this, &StateWindow::UpdatePlayerStates});
    AddEventListener<GeneralWisdomChange2Client>({this, &StateWindow::UpdatePlayerStates});
}

void GamePlayerStateWindow::AddButtons() {
    AddOnClickListener("Button_Option", {this, &StateWindow::OnButton_Option});
    AddOnClickListener("Button_Add_Coin", [] { StoreWindow::OpenTab(ProductsType::Coin); });
    // Fragments have their plus button lead to the gift tab.
    AddOnClickListener("Button_Add_Debris", [] { StoreWindow::OpenTab(ProductsType::Gift); });
    AddOnClickListener("Button_Map", {this, &StateWindow::OnButton_Map});
    AddOnClickListener("Button_Cards", {this, &StateWindow::OnButton_Cards});
    AddOnClickListener("Button_Relics", {this, &StateWindow::OnButton_Relics});
    AddOnClickListener("Text_PlayerName", {this, &StateWindow::OnText_PlayerName});
    AddOnClickListener("Image_HP_BG", {this, &StateWindow::OnImage_HP_BG});
    AddOnClickListener("Btn_Achievement", {this, &StateWindow::OnBtn_Achievement});
    AddOnClickListener("Btn_Community", {this, &StateWindow::OnBtn_Community});
}

void GamePlayerStateWindow::CreateStateItems() {
    SetActive("PlayerStates", false);
    // The count must match UpdatePlayerStates, which uses index 0 for strength, 1 for wisdom and 2
    // for skill.
    for (int i = 0; i < 3; i++)
        playerStateItems.push_back(CreateItem<PlayerStateItem>("PlayerStateItem", "PlayerStates", false));
}

// --- The menu layout and the run layout

void GamePlayerStateWindow::OnStatusChangeEvent(IApplicationStatus& status) {
    // Whatever is not a MainStatus gets the run layout, even a status without a run;
    // UpdateGameUIValue then returns early and leaves the labels alone.
    const bool isMainMenu = dynamic_cast<MainStatus*>(&status) != nullptr;
    SetTopMainUI(isMainMenu);
    if (isMainMenu)
        UpdateMainUIValue();
    else
        UpdateGameUIValue();
    // Set on every change, so the level text that a fight hides comes back with the next status.
    ShowLevelState(!dynamic_cast<FightStatus*>(&status));
}

// Shows one layout and hides the other. The option button goes with the run layout, through its
// parent. Switching to the run layout leaves the attribute panel as it was.
void GamePlayerStateWindow::SetTopMainUI(bool active) {
    SetActive("Top_MainUI", active);
    SetActive("Top_GameUI", !active);
    GetGameObject("Button_Option")->GetParent()->SetActive(!active);
    if (active) SetActive("PlayerStates", false);  // the menu layout has no button that closes them
}

// Hides both layouts at once. The next status change or UpdateUI brings one of them back.
void GamePlayerStateWindow::SetAllClose() {
    SetActive("Top_MainUI", false);
    SetActive("Top_GameUI", false);
    SetActive("PlayerStates", false);
    GetGameObject("Button_Option")->GetParent()->SetActive(false);
}

void GamePlayerStateWindow::ShowPlayerName(bool active) {
    GetGameObject("Text_PlayerName")->GetParent()->SetActive(active);
}

void GamePlayerStateWindow::ShowLevelState(bool active) {
    GetGameObject("Text_LevelState")->GetParent()->SetActive(active);
}

// Both numbers are stored from zero and shown from one: level 1 with the top passed node on layer
// 4 gives "2-5". An endless run counts its levels in a field of its own. The run must have its map
// data.
static std::string GetLevelText(const GameData& run) {
    const int level = run.playModeType == GamePlayModeType::Endless ? run.endlessLevel : run.level;
    const MapRuntimeData& map = *run.mapRuntimeData;
    const int passed = MapDataUtils::GetMapItemLayer(map, map.topPassNode) + 1;
    return std::to_string(level + 1) + "-" + std::to_string(passed);
}

// The login screen, and the menu after the end of a run, have no run to show.
void GamePlayerStateWindow::UpdateGameUIValue() {
    const Ptr<GameData>& run = Player::GetGameData();
    if (!run) return;
    const GameRoleInfo& role = *run->roleInfo;
    // The enumerator's own name ends the text key, so renaming an enumerator also calls for a
    // renamed text entry. The play mode below works the same way.
    SetTextByLanguagePath("Text_Name", "Game/ProfessionName/" + EnumName(role.professionType));
    // Writes the player's data to the label that ShowHp fills from the counters, and leaves the
    // counters unchanged.
    SetText("Text_HP", std::to_string(role.currentHp) + "/" + std::to_string(role.maxHp));
    SetText("Text_Money", std::to_string(role.money));
    SetTextByLanguagePath("Text_PlayModeType", "UI/Public/GamePlayMode_" + EnumName(run->playModeType));
    SetTextByLanguagePath("Text_LevelState", "UI/Tips/LevelState", {GetLevelText(*run)});
    SetActive("Image_Pet_BG", role.pet != nullptr);
    if (role.pet)
        SetText("Text_PetMana",
                std::to_string(role.pet->remainCount) + "/" + std::to_string(role.pet->maxRemainCount));
    UpdatePlayerStates();
}

void GamePlayerStateWindow::UpdateMainUIValue() {
    // Both the user and the user's data are needed; until they exist the labels keep their text.
    if (!Player::user || !Player::GetUserData()) return;
    SetNickName(Player::user->nickName);
    SetText("Text_Coin", std::to_string(Player::GetUserData()->coin));
    SetText("Text_Debris", std::to_string(Player::GetUserData()->debris));
}

// The text is set before measuring, since the preferred width depends on it. A name that wants 410
// gets 372, one that wants 200 keeps 200. The parent is rebuilt at once so that its layout takes
// up the new width.
void GamePlayerStateWindow::SetNickName(const std::string& name) {
    const Ref<Text> label = GetText("Text_PlayerName");
    label->SetText(name);
    const float width = std::min(label->GetLayoutSize(0).preferred, c_widestName);
    label->GetGameObject()->GetComponent<LayoutElement>()->SetPreferredWidth(width);
    Layout::RebuildNow(*label->GetGameObject()->GetParent());
}

void GamePlayerStateWindow::OnNickname(const Ptr<ModifyNickname2Client>& e) {
    // With any other code the shown name stays. The new name is read from Player, not from the
    // record.
    if (e->code == 0) SetNickName(Player::user->nickName);
}

// Also runs while the panel is hidden. The texts are row keys of the buff table, and an item hides
// itself when its value is not above zero.
void GamePlayerStateWindow::UpdatePlayerStates() {
    const Ptr<GameData>& run = Player::GetGameData();
    if (!run) return;
    playerStateItems.at(0)->InitItem("StrengthBuff", run->roleInfo->strength);
    playerStateItems.at(1)->InitItem("WisdomBuff", run->roleInfo->wisdom);
    playerStateItems.at(2)->InitItem("SkillBuff", run->roleInfo->skill);
}

// --- The numbers of a fight

void GamePlayerStateWindow::UpdateAllInfo() {
    const GameRoleInfo& role = *Player::GetGameData()->roleInfo;
    currentHp = role.currentHp;
    currentHp_max = role.maxHp;
    if (role.pet) petPower = role.pet->remainCount;
}

// The argument is a difference, not a new total: at 50 of 80, a change of -7 shows "43/80".
void GamePlayerStateWindow::ChangeHp(int hp) {
    currentHp = SafeAdd(currentHp, hp);
    ShowHp();
}

// Moves the maximum alone; the current hit points need their own ChangeHp call.
void GamePlayerStateWindow::ChangeMaxHp(int hp) {
    currentHp_max = SafeAdd(currentHp_max, hp);
    ShowHp();
}

void GamePlayerStateWindow::ShowHp() {
    SetText("Text_HP", std::to_string(currentHp) + "/" + std::to_string(currentHp_max));
}

// Only the remaining uses are stepped; the maximum comes straight from the run's data.
void GamePlayerStateWindow::ChangePetPower(int power) {
    const Ptr<GameData>& run = Player::GetGameData();
    if (!run || !run->roleInfo->pet) return;
    petPower = SafeAdd(petPower, power);
    SetText("Text_PetMana",
            std::to_string(petPower) + "/" + std::to_string(run->roleInfo->pet->maxRemainCount));
}

// --- Buttons

void GamePlayerStateWindow::OnButton_Option() {
    // In a fight the answer depends on willFightEnd alone, elsewhere on whether the option window
    // is already open.
    const bool canOpen = ApplicationStatusManager::IsCurrent<FightStatus>()
                             ? !ShowManager::GetInsatnece().willFightEnd
                             : !GetStatus()->IsUIOpen<OptionWindow>();
    if (canOpen) OptionWindow::OpenWindow();
}

void GamePlayerStateWindow::OnButton_Map() {
    // In GameStatus the button does nothing; in other statuses it toggles the map.
    if (ApplicationStatusManager::IsCurrent<GameStatus>()) return;
    if (GetStatus()->IsUIOpen<MapWindow>())
        GetStatus()->CloseUI<MapWindow>();
    else
        GetStatus()->OpenUI<MapWindow>();
}

void GamePlayerStateWindow::OnButton_Cards() {
    const Ptr<GameData>& run = Player::GetGameData();
    // Unlike the map and relic buttons, a second tap does not close the window.
    if (!run || GetStatus()->IsUIOpen<DeckWindow>()) return;
    if (const Ref<DeckWindow> window = GetStatus()->OpenUI<DeckWindow>())
        window->InitCards(run->roleInfo->cardInfos, DeckWindow::CardsType::AllCard);
}

void GamePlayerStateWindow::OnButton_Relics() {
    const Ptr<GameData>& run = Player::GetGameData();
    if (!run) return;
    if (GetStatus()->IsUIOpen<RelicsInfoWindow>()) return GetStatus()->CloseUI<RelicsInfoWindow>();
    const Ptr<FightData>& fight = run->fightData;
    Logger::Log("神器界面打开 ：" + std::to_string(run->roleInfo->relicInfos.size()));
    if (fight)
        Logger::Log("神器界面 Player.GameData.fightData.endGameState :" + TextForm(fight->endGameState) +
                    "  Count:" + std::to_string(fight->relics.size()));
    // A running fight has its own relic list, which is shown until endGameState is set. After
    // that, or without a fight, the run's list is used.
    const bool isFighting = fight && !fight->endGameState;
    if (const Ref<RelicsInfoWindow> window = GetStatus()->OpenUI<RelicsInfoWindow>())
        window->InitRelics(isFighting ? fight->relics : run->roleInfo->relicInfos, nullptr);
}

void GamePlayerStateWindow::OnText_PlayerName() {
    const Ref<StatisticsWindow> window = GetStatus()->GetUI<StatisticsWindow>();
    // An open window that nothing covers is left alone. A covered one is closed and opened anew,
    // so that the tap has a visible result.
    const bool isCovered = ScreenOpener::IsCovered(window);
    if (StatisticsWindow::isOpen && !isCovered) return;
    if (isCovered) GetStatus()->CloseUI(window, false);
    GetStatus()->OpenUI<StatisticsWindow>();
}

void GamePlayerStateWindow::OnImage_HP_BG() {
    // Toggles the panel; the items are refreshed in both directions, so they are current when it
    // appears.
    SetActive("PlayerStates", !GetGameObject("PlayerStates")->IsActiveSelf());
    UpdatePlayerStates();
}

void GamePlayerStateWindow::OnBtn_Achievement() {
    ScreenOpener::Open<AchievementWindow>();
}

void GamePlayerStateWindow::OnBtn_Community() {
    GetStatus()->OpenUI<CommunityShowWindow>();
}
