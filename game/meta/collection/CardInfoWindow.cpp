/*
 * Draws one card large and lists the keywords found in its text. InitCard keeps the given card in
 * gameCardInfo; stepping the level builds another GameCardInfo for the preview and draws that one.
 * Both ways end in UpdateCard, which makes the large item on first use, reuses it afterwards and
 * then refills the keyword list from what the item shows. Keyword list and legend take turns,
 * switched by isShowExplain. The keyword items go when the window closes, the large card only when
 * the window is destroyed.
 */
#include "game/meta/collection/CardInfoWindow.h"

#include <algorithm>
#include <set>

#include "engine/ui/layout/Layout.h"
#include "framework/data/tables/DataManager.h"
#include "framework/resources/GameObjectManager.h"
#include "framework/ui/Window.h"
#include "game/cards/lists/CardUIItem.h"
#include "game/meta/collection/UICardKeyItem.h"
#include "game/model/fight/FightCardInfo.h"
#include "game/model/rows/CardRows.h"
#include "game/run/guide/GuideSyetem.h"

namespace {

const Vector3 CardAnimFromPos(0, 1520, 0);
const Vector3 CardKeyAnimFromPos(-1000, 44, 0);
// EnterAnim moves each part from this place to zero, ExitAnim back to it.
const std::pair<const char*, Vector3> c_slidingParts[] = {
    {"CardUIItem", CardAnimFromPos}, {"Explain_OBJ", CardAnimFromPos}, {"CardKeyRoot", CardKeyAnimFromPos}};
constexpr float c_fadeTime = 0.3f;
constexpr int c_describeSize = 46;

}  // namespace

void CardInfoWindow::OnInit() {
    GetGameObject("CardUIItem")->SetLocalPosition(CardAnimFromPos);
}

void CardInfoWindow::OnOpen() {
    AddOnClickListener("Button_Up", [this] { StepLevel(1); });
    AddOnClickListener("Button_Down", [this] { StepLevel(-1); });
    AddOnClickListener("Button_ShowExplain", [this] { ShowCardExplain(!isShowExplain); });
    AddOnClickListener("Close", [this] { Close(); });
    Button_ShowExplain_Text = GetGameObject("Button_ShowExplain")->GetComponentBelow<Text>(true);
    // Needs the text fetched above. While the guide is on, the window opens with the legend
    // instead of the keywords.
    ShowCardExplain(GuideSyetem::GetInstance().IsStart());
}

void CardInfoWindow::OnClose() {
    isOpen = false;
    CleanAnim();
    ClearCardKey();
}

void CardInfoWindow::OnUIDestroy() {
    // There is no item if InitCard was never called.
    if (!cardUIItem) return;
    cardUIItem->Dispose();
    GameObjectManager::DestroyGameObject(cardUIItem->GetGameObject());
}

// --- The card and its levels

void CardInfoWindow::InitCard(const Ptr<GameCardInfo>& card) {
    gameCardInfo = card;
    SetNowLevel(card->level);
    const CardDataGenerate& row = *card->GetData();
    SetActive("Levels", row.m_CardType != CardType::Disturb);  // a curse stays as it is
    // The legend explains only what this card has.
    SetActive("Cost", row.m_CanPut);
    SetActive("Tag", !row.m_Tag.empty());
    UpdateCard(card);
}

void CardInfoWindow::SetNowLevel(int level) {
    // Level -1 becomes 0 here and reads as 1 in the text; at either end the button that would lead
    // further disappears.
    nowLevel = std::clamp(level, 0, GameCardInfo::CardMaxLevel);
    SetActive("Button_Down", nowLevel > 0);
    SetActive("Button_Up", nowLevel < GameCardInfo::CardMaxLevel);
    SetText("Text_Level", Concat(Localize("UI/Public/LV"), " ", nowLevel + 1));
}

void CardInfoWindow::StepLevel(int step) {
    SetNowLevel(nowLevel + step);
    ChangeCardLevel();
}

void CardInfoWindow::ChangeCardLevel() {
    UpdateCard(MakePtr<GameCardInfo>(gameCardInfo->key, nowLevel, gameCardInfo));
    // The lock follows the level that the card really has, not the previewed one.
    cardUIItem->ChangeLock(gameCardInfo->level);
}

void CardInfoWindow::UpdateCard(const Ptr<GameCardInfo>& card) {
    if (!cardUIItem)
        cardUIItem = CardUIItem::CreateInHolder(*this, "CardUIItem", GetUIID() + 1, c_describeSize);
    cardUIItem->InitCard(card, nullptr, nullptr);
    // Read after InitCard, since the list must match the text of the card just drawn.
    InitCardKey(*cardUIItem->fightCardInfo);
}

// --- Keywords and the legend

void CardInfoWindow::InitCardKey(const GameCardInfo& card) {
    ClearCardKey();
    DataTable& keywords = *DataManager::GetData("CardKey");
    std::set<std::string> listed;
    for (const std::string& id : keywords.TableIDs) {
        const std::string name = Localize(keywords[id].GetString("Name").value_or(""));
        // The localized name is searched as plain text in the description. An empty name would be
        // found in every text, so it is ruled out first. A name enters the set only once it is
        // found, and a second row with the same name is then skipped.
        if (name.empty() || card.describes.find(name) == std::string::npos || !listed.insert(name).second)
            continue;
        uICardKeyItems.push_back(CreateItem<UICardKeyItem>("UICardKeyItem", "CardKeys"));
        uICardKeyItems.back()->InitItem(name + Localize("UI/Public/Colon") +
                                        Localize(keywords[id].GetString("Description").value_or("")));
    }
    Layout::RebuildNow(*GetGameObject("CardKeys"));
}

void CardInfoWindow::ClearCardKey() {
    CleanItem();
    uICardKeyItems.clear();
}

void CardInfoWindow::ShowCardExplain(bool show) {
    isShowExplain = show;
    SetActive("Explain_OBJ", show);
    SetActive("CardKeyRoot", !show);
    Button_ShowExplain_Text->SetText(Localize(show ? "UI/Tips/CloseShowExplain" : "UI/Tips/ShowExplain"));
    // The keywords may have changed while CardKeyRoot was hidden.
    Layout::RebuildNow(*GetGameObject("CardKeys"));
}

// --- Animations

Routine CardInfoWindow::EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    AudioPlayManager::PlaySFX2D("UI_Paper0");
    for (const auto& [part, outside] : c_slidingParts)
        AddAnimData(AnimSystem::TguiMove(GetGameObject(part), outside, Vector3(0),
                                         {.time = 0.31f, .interp = InterpType::OutCubic}));
    // The callback hangs on the one fade rather than on the three slides, so it is not called
    // several times.
    const AnimCallBack done = [=, this] { animComplete(this, callBack, objs); };
    AddAnimData(
        AnimSystem::TguiAlpha(GetGameObject("Close"), 0.f, 1, {.time = c_fadeTime, .callBack = done}));
    co_return;
}

Routine CardInfoWindow::ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    AudioPlayManager::PlaySFX2D("UI_Paper1");
    // Drops enter animations that may still run, so that they do not pull against the exit.
    CleanAnim();
    for (const auto& [part, outside] : c_slidingParts)
        AddAnimData(AnimSystem::TguiMove(GetGameObject(part), std::nullopt, outside));
    const AnimCallBack done = [=, this] { animComplete(this, callBack, objs); };
    AddAnimData(AnimSystem::TguiAlpha(GetGameObject("Close"), std::nullopt, 0,
                                      {.time = c_fadeTime, .callBack = done}));
    co_return;
}
