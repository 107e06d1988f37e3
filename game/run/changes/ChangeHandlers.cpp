// What ShowEffectWindow shows and plays for each record.
#include <algorithm>

#include "framework/ui/Window.h"
#include "framework/ui/camera/CameraShaker.h"
#include "framework/ui/camera/CameraShakerManager.h"
#include "game/meta/collection/LevelUpCardWindow.h"
#include "game/meta/store/StoreWindow.h"
#include "game/model/records/CollectionRecords.h"
#include "game/model/records/RunChangeRecords.h"
#include "game/model/rows/FightRows.h"
#include "game/run/bar/GamePlayerStateWindow.h"
#include "game/run/changes/ShowEffectWindow.h"

namespace {

using Bar = GamePlayerStateWindow;

// The upper bound that FlyIcons passes on unless the caller names another.
constexpr int c_mostIcons = 100;
// Further cards of the same record get neither a picture nor a sound.
constexpr size_t c_mostCards = 9;
constexpr int c_valueOfAnIcon = 5;  // gold and fragments
// From this amount on, 50 icons fly instead of 5.
constexpr int c_manyCoins = 300;

void Play(const std::string& sound, float pitch = 1) {
    AudioPlayManager::PlaySFX2D(sound, 1, 0, pitch);
}

// The count and its bounds go to the window as they are; nothing is clamped here.
void FlyIcons(ShowEffectWindow& window, const std::string& icon, int count, const Vector3& target,
              int least = 0, int most = c_mostIcons) {
    window.AddShowEffect(icon, count, target, ShowEffectType::Normal, least, most);
}

// --- The pet

void OnPetLevelUp(ShowEffectWindow&, const GeneralPetLevelUp2Client& e) {
    Logger::Log(Concat("Pet level: ", e.newLevel));
    Play("SFX_Game_LevelUpCard");
}

// Serves both the remaining uses and their maximum. A change of 2 sends 2 icons to the pet's place
// in the bar, while 0 or less is only logged.
void ShowPetUses(ShowEffectWindow& window, int change) {
    Logger::Log(Concat("Pet uses change: ", change));
    if (change <= 0) return;
    FlyIcons(window, "CLT_UI_PetRemain", change, Bar::GetUIPos_Pet());
    Play("SFX_Game_PetMagicRecover");
}

void OnPetRemainChnage(ShowEffectWindow& window, const GeneralPetRemainChange2Client& e) {
    ShowPetUses(window, e.changeValue);
}

void OnPetMaxRemainChnage(ShowEffectWindow& window, const GeneralPetMaxRemainChange2Client& e) {
    ShowPetUses(window, e.changeValue);
}

// --- Life, attributes and gold

void ShowLife(ShowEffectWindow& window, int change, GameCauseChangeType cause,
              const std::string& gainEffect) {
    Logger::Log(Concat("Life change: ", change));
    // What the end of a fight changes is logged but gets no effect and no sound.
    if (cause == GameCauseChangeType::FightFinish) return;
    window.PlayShowEffect(change < 0 ? "EFX_UI_LoseLife" : gainEffect, Bar::GetUIPos_HP());
    Play(change <= 0 ? "SFX_Game_LoseLife" : "SFX_Game_Heal");
    // Only a loss caused by an event shakes the picture: -6 from an event does, +6 or a loss from
    // another cause doesn't.
    if (change >= 0 || cause != GameCauseChangeType::Event) return;
    // The interface's camera moves in UI units, and a full tilt would bare the screen's corners.
    CameraShake bump = CameraShake::Bump();
    bump.positionInfluence = {5, 5, 0};
    bump.rotationInfluence = {0, 0, 0.1f};
    // The shaker is looked up by name, and without one the shake is simply left out.
    if (const auto shaker = CameraShakerManager::GetCameraShaker("UICamera")) shaker->ShakeOnce(bump);
}

void OnGeneralHPChange(ShowEffectWindow& window, const GeneralHPChange2Client& e) {
    ShowLife(window, e.changeHP, e.causeChangeType, "EFX_UI_GetLife");
}

// Differs from the current health only in the effect for a gain.
void OnGeneralMaxHPChange(ShowEffectWindow& window, const GeneralMaxHPChange2Client& e) {
    ShowLife(window, e.changeHP, e.causeChangeType, "EFX_UI_MaxLife");
}

// The icon's name is built from the buff, so "SkillBuff" needs a picture called
// "CLT_buff_SkillBuff". The icons fly to the health in the bar, whichever attribute it is.
void ShowAttribute(ShowEffectWindow& window, const std::string& buff, int change, float pitch = 1) {
    Logger::Log(Concat(buff, " change: ", change));
    FlyIcons(window, "CLT_buff_" + buff, change, Bar::GetUIPos_HP());
    Play("SFX_Game_Buff", pitch);
}

void OnGeneralStrengthChange(ShowEffectWindow& window, const GeneralStrengthChange2Client& e) {
    ShowAttribute(window, "StrengthBuff", e.changeValue, 1.5f);
}

void OnGeneralSkillChange(ShowEffectWindow& window, const GeneralSkillChange2Client& e) {
    ShowAttribute(window, "SkillBuff", e.changeValue);
}

void OnWisdomChange(ShowEffectWindow& window, const GeneralWisdomChange2Client& e) {
    ShowAttribute(window, "WisdomBuff", e.changeValue);
}

void OnGeneralMoneyChange(ShowEffectWindow& window, const GeneralMoneyChange2Client& e) {
    // A gain plays at normal pitch, spending at one and a half times that.
    Play("SFX_Game_Coin", e.changeMoney > 0 ? 1 : 1.5f);
    // The division drops the remainder: 48 gold ask for 9 icons. A gain of 12 asks for only 2, and
    // the 5 goes along as the lower bound.
    FlyIcons(window, "CLT_UI_Money", e.changeMoney / c_valueOfAnIcon, Bar::GetUIPos_Money(), 5);
    if (e.changeMoney > 0) window.PlayShowEffect("EFX_UI_Iuminescence_Money", Bar::GetUIPos_Money());
}

// --- Relics and the deck

void OnGeneralRelicChange(ShowEffectWindow& window, const GeneralRelicChange2Client& e) {
    // Relics named "Effect" are rules of the run, not things that the player finds.
    if (e.causeChangeType == GameCauseChangeType::None ||
        e.relicInfo->key.find("Effect") != std::string::npos)
        return;
    const RelicDataGenerate& row = *e.relicInfo->GetData();
    const Vector3 target = Bar::GetUIPos_Relic();
    // A loss plays no sound here, because ShowEffectItem::Drop plays one when the icon fades.
    if (!e.addRelic)
        return window.AddShowEffect(row.m_Icon, 1, target, ShowEffectType::RelicDec, 1, 1,
                                    "EFX_UI_LoseRelic");
    // Only a gain carries the explanation and the name, as it is held in the middle long enough to
    // be read.
    window.AddShowEffect(row.m_Icon, 1, target, ShowEffectType::RelicAdd, 1, 1, "EFX_UI_Iuminescence_Relic",
                         row.m_explain, row.m_name);
    Play("SFX_Game_GetRelic");
}

void OnGeneralCardsChange(ShowEffectWindow& window, const GeneralCardsChange2Client& e) {
    // Changes without a cause stay silent, as they do for relics.
    if (e.causeChangeType == GameCauseChangeType::None) return;
    // Cards that a card's effect removes are not shown, but those that it adds are.
    if (!e.addCard && e.causeChangeType == GameCauseChangeType::CardEffect) return;
    // A record with 12 cards shows the first 9, each with its own sound.
    for (size_t i = 0; i < std::min(e.cardInfos.size(), c_mostCards); ++i) {
        window.AddShowEffect(e.cardInfos[i], e.addCard ? ShowEffectType::CardAdd : ShowEffectType::CardDec);
        Play(e.addCard ? "SFX_Game_CardSelect" : "SFX_Game_CardBurn");
    }
}

void OnGeneralUpgradeCard(ShowEffectWindow& window, const GeneralUpgradeCard2Client& e) {
    // The open LevelUpCardWindow counts whatever the cause is.
    const bool isShownElsewhere = e.causeChangeType == GameCauseChangeType::Store ||
                                  e.causeChangeType == GameCauseChangeType::Fight ||
                                  UIManager::GetUI<LevelUpCardWindow>();
    if (isShownElsewhere) return;
    for (const Ptr<GameCardInfo>& card : e.cardInfos)
        window.AddShowEffect(card, ShowEffectType::CardLevelUp);
    // One sound serves the whole batch, and an empty record plays none.
    if (!e.cardInfos.empty()) Play("SFX_Game_LevelUpCard");
}

// --- The account

// Opened packs and the settlement list their gains themselves.
bool IsListedElsewhere(UserCauseChangeType cause) {
    return cause == UserCauseChangeType::OpenCardPackage || cause == UserCauseChangeType::Settlement;
}

void OnUserCoinChange(ShowEffectWindow& window, const UserCoinChange2Client& e) {
    Logger::Log(Concat("Coin change: ", e.changeValue));
    // Spending is only logged. The same test guards fragments and card packs.
    if (IsListedElsewhere(e.causeChangeType) || e.changeValue <= 0) return;
    // The number of icons has two steps and doesn't grow with the amount: 299 coins send 5, 300
    // send 50.
    FlyIcons(window, "CLT_UI_Coin", e.changeValue < c_manyCoins ? 5 : 50, Bar::GetUIPos_Coin());
    Play("SFX_Game_Diamond");
}

void OnUserDebrisChange(ShowEffectWindow& window, const UserDebrisChange2Client& e) {
    Logger::Warning(Concat("Fragment change: ", e.changeValue));
    if (IsListedElsewhere(e.causeChangeType) || e.changeValue <= 0) return;
    // 3 fragments would give 0 icons by integer division, so at least 1 is asked for. 60 give 12.
    // The bounds 5 and 50 are passed along as well.
    const int count = std::max(1, e.changeValue / c_valueOfAnIcon);
    FlyIcons(window, "CLT_UI_Debris", count, Bar::GetUIPos_Debris(), 5, 50);
    Play("SFX_Game_Debris");
}

void OnUserCardPackageChange(ShowEffectWindow& window, const UserCardPackage2Client& e) {
    if (IsListedElsewhere(e.causeChangeType) || e.changeValue <= 0) return;
    Play("SFX_Game_Diamond");
    const auto store = UIManager::GetUI<StoreWindow>();
    // With the store open, the packs fly to their place in it, otherwise to the gold in the bar.
    FlyIcons(window, "CLT_" + e.packageID + "_1", e.changeValue,
             store ? store->GetCardPackagePos(e.packageID) : Bar::GetUIPos_Money());
}

void OnUserGeneralUnlockCard(ShowEffectWindow& window, const UserGeneralUnlockCard2Client& e) {
    Logger::Warning("Card unlocked: " + e.cardKey);
    // Two more causes are left out here than for coins, fragments and packs.
    if (IsListedElsewhere(e.causeChangeType) || e.causeChangeType == UserCauseChangeType::CardBagStore ||
        e.causeChangeType == UserCauseChangeType::Handbook)
        return;
    // Only a key is taken from the record, so a card is made just for the picture.
    const auto card = MakePtr<GameCardInfo>();
    card->key = e.cardKey;
    card->newCard = true;
    card->Init();
    // ShowEffectItem::ShowUp asks the open windows for a starting place only for CardAdd and
    // RelicAdd, so a CardGet pops up in the middle.
    window.AddShowEffect(card, ShowEffectType::CardGet);
    Play("SFX_Game_Diamond");
}

// The level-up window shows it.
void OnUserCardLevelUp(ShowEffectWindow&, const UserCardLevelUp2Client& e) {
    Logger::Log("Card levelled up: " + e.card->key);
}

// Calls the handler that takes the record's class, if there is one.
template <class... Records>
void CallHandler(ShowEffectWindow& window, const MessageClassInterface& data,
                 void (*... handlers)(ShowEffectWindow&, const Records&)) {
    ((typeid(data) == typeid(Records) ? handlers(window, static_cast<const Records&>(data)) : void()), ...);
}

}  // namespace

// CallHandler compares the exact class of the record with the parameter of each handler. A record
// of a derived class therefore matches none of them, and a record without a handler is dropped
// without a message. To support a new record, write a handler and add it to this list. Two
// handlers for the same class would both run, from left to right.
void ShowEffectWindow::StartQueueAnim(const MessageClassInterface& data) {
    CallHandler(*this, data, OnPetLevelUp, OnPetRemainChnage, OnPetMaxRemainChnage, OnGeneralHPChange,
                OnGeneralMaxHPChange, OnGeneralStrengthChange, OnGeneralSkillChange, OnWisdomChange,
                OnGeneralMoneyChange, OnGeneralRelicChange, OnGeneralCardsChange, OnGeneralUpgradeCard,
                OnUserCoinChange, OnUserDebrisChange, OnUserCardPackageChange, OnUserGeneralUnlockCard,
                OnUserCardLevelUp);
}
