/*
 * Runs a chest from the closed lid to the sending of the picks. OnOpen creates the relics,
 * OpenChest plays the lid, and RevealRelics sends them to their places a second later. ChoiceRelic
 * collects keys in choiceRelic and sends them when selectTimes is reached; the window then waits
 * for the answer, which either enters GameStatus or, on an error, empties the picks. The relics
 * stay in their map until Release, since flights ask it for their positions.
 */
#include "game/run/chest/TreasureChestWindow.h"

#include <algorithm>

#include "engine/anim/Animator.h"
#include "framework/ui/Window.h"
#include "framework/ui/audio/AudioGroupSystem.h"
#include "game/fight/stage/GameSceneManager.h"
#include "game/flow/run/GameStatus.h"
#include "game/model/player/Player.h"
#include "game/model/records/RoomRecords.h"
#include "game/model/records/SendRecord.h"
#include "game/model/rows/FightRows.h"
#include "game/run/chest/ChestItem.h"
#include "platform/sdk/SDKManager.h"

namespace {

constexpr float c_lidTime = 1;
constexpr const char* c_burst = "EFX_Chest_Uibaoxiang_01";

bool Contains(const std::vector<std::string>& keys, const std::string& key) {
    return std::find(keys.begin(), keys.end(), key) != keys.end();
}

std::string GetInstruction(size_t relics, size_t picks) {
    if (relics == 0) return Localize("UI/TreasureChestWindow/Empty");
    if (picks == 1) return Localize("UI/TreasureChestWindow/ChooseOne");
    return Localize("UI/TreasureChestWindow/ChooseSeveral", {int(picks)});
}

}  // namespace

void TreasureChestWindow::OnOpen() {
    AddOnClickListener("Button_close", {this, &TreasureChestWindow::Button_CloseWindow});
    AddOnClickListener("Close", {this, &TreasureChestWindow::OpenChest});
    AddEventListener<TreasureChestSelect2Client>({this, &TreasureChestWindow::OnPicksTaken});
    AddEventListener<ErrorMessage>({this, &TreasureChestWindow::DropPicks});
    chestAim = GetGameObject()->GetComponent<Animator>();
    choiceRelic.clear();
    isOpenChest = false;
    SetButtonInteractable("Button_close", true);
    SetActive(c_burst, false);
    SetActive("Button_AD", false);
    SetText("Title", Localize("UI/TreasureChestWindow/TapToOpen"));
    AudioGroupSystem::Play("Map", 1);  // a boss leaves his chest, and his music

    // The run and its chest have to exist here; TreasureChestStatus::OpenChest checks both before
    // it opens the window.
    const GameData& run = *Player::GetGameData();
    GameSceneManager::isRefresh = false;
    GameSceneManager::ShowScene(run.level);
    const TreasureChestStart2Client& chest = *run.treasureChestData;
    // At least one pick: a negative number would turn into a huge size_t, and with 0 the first tap
    // would count as enough without adding a relic.
    selectTimes = size_t(std::max(1, chest.selectTimes));
    advert.Attach(*this, chest.adPlayData);
    CreateItems(chest.goodsKeys);
}

void TreasureChestWindow::OnClose() {
    Release();
    GameSceneManager::DisposeScene();
}

// The map is emptied together with the items, so that it keeps no references to removed ones.
void TreasureChestWindow::Release() {
    CleanItem();
    relics.clear();
    chestAim->Play("Close");
}

void TreasureChestWindow::CreateItems(const std::vector<std::string>& goodsKeys) {
    std::vector<std::string> keys;
    for (const std::string& key : goodsKeys) {
        // An unknown key has no row to show, and a repeated one would replace the first item in
        // the map and leave it without an entry.
        if (Contains(keys, key) || !DataGenerateManager<RelicDataGenerate>::GetExistKey(key))
            Logger::Error("The chest holds an unknown or repeated relic: " + key);
        else
            keys.push_back(key);
    }
    int pos = 0;
    for (const std::string& key : keys) {
        relics[key] = CreateItem<ChestItem>("ChestItem", "RelicChild");
        // Counts the accepted keys and not goodsKeys, so that the row stays centred and without
        // gaps when some were dropped.
        relics[key]->InitItem(key, this, pos++, int(keys.size()));
    }
}

void TreasureChestWindow::OpenChest() {
    // Only the first tap opens the lid; later ones would start the timer again.
    if (std::exchange(isOpenChest, true)) return;
    chestAim->Play("Open");
    AudioPlayManager::PlaySFX2D("Earth_2");
    SetButtonInteractable("Button_close", false);  // nobody leaves what is about to be seen
    // RevealRelics makes the close button usable again.
    Timer::DelayCallBack(this, c_lidTime, {this, &TreasureChestWindow::RevealRelics});
}

void TreasureChestWindow::RevealRelics() {
    const Ptr<GameData> run = Player::GetGameData();
    if (!run || !run->treasureChestData) return;  // the player has left
    SetButtonInteractable("Button_close", true);
    SetActive(c_burst, true);
    for (const auto& [key, item] : relics) {
        item->PlayOpenAnim();
        AudioPlayManager::PlaySFX2D("magicExplosion");
    }
    SetText("Title", GetInstruction(relics.size(), selectTimes));
    // Without an allowance there are no other relics.
    SetActive("Button_AD", run->inBossTreasureChestReward && run->treasureChestData->adPlayData);
}

void TreasureChestWindow::ChoiceRelic(const std::string& key) {
    // A tap on a chosen relic takes it out, and only when there was nothing to erase is the key
    // added. With selectTimes 2, tapping A, A, B leaves just B, and a further tap on A completes
    // the picks.
    if (choiceRelic.size() < selectTimes && std::erase(choiceRelic, key) == 0) choiceRelic.push_back(key);
    ShowPicks();
    if (choiceRelic.size() < selectTimes) return;
    SDKManager::Log("GameTreasureChestGetRelic", {{"GetRelic", choiceRelic.front()}});
    Button_CloseWindow();
}

void TreasureChestWindow::ShowPicks() {
    // Sets each mark from choiceRelic, so it suits a single toggle as well as a full reset.
    for (const auto& [offered, item] : relics)
        item->SetActive("Picked", Contains(choiceRelic, offered));
}

// The server has refused them, and the player chooses again.
void TreasureChestWindow::DropPicks() {
    choiceRelic.clear();
    ShowPicks();
}

void TreasureChestWindow::Button_CloseWindow() {
    // Sending doesn't close the window; OnPicksTaken moves on when the answer arrives.
    SendRecord(TreasureChestSelect2Server{choiceRelic});
}

// Also after a refusal, which the common error dialog reports.
void TreasureChestWindow::OnPicksTaken() {
    // Hidden until the window closes: the relic's flight still asks where it lay.
    for (const auto& [key, item] : relics)
        item->SetActive("btn_Select", false);
    choiceRelic.clear();
    ApplicationStatusManager::EnterStatus<GameStatus>();
}

// Finds the relic by its icon, not by its key. If two share an icon, the first in key order
// counts.
Vector3 TreasureChestWindow::GetRelicPos(const std::string& icon) {
    for (const auto& [key, item] : relics)
        if (item->data->m_Icon == icon)
            return WorldPosToUIPos(item->GetPosition("Relic", false) - m_uiRoot->GetPosition(), cameraKey);
    return Vector3(0);
}

std::optional<FlightSource::FlightStart> TreasureChestWindow::GetRelicFlightStart(const std::string& icon) {
    // Returns a start even for a relic that isn't here, which is then the zero point.
    return FlightStart{GetRelicPos(icon)};
}
