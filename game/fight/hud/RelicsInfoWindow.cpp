/*
 * Fills the window with one item per relic, shows the text of the one tapped, and relays relic
 * events after a short delay. UpdateRelic waits, then ShowRelicEvent updates the matching items
 * and hands triggers on to the fight window. The items live from one InitRelics to the next or to
 * the close, and the selection is cleared with them.
 */
#include "game/fight/hud/RelicsInfoWindow.h"

#include "framework/ui/Window.h"
#include "game/fight/hud/FightWindow.h"
#include "game/fight/hud/RelicItem.h"
#include "game/model/fight/FightEvents.h"
#include "game/model/rows/FightRows.h"
#include "game/run/guide/GuideSyetem.h"

static constexpr float c_triggerRelicsTimer = 0.2f;

void RelicsInfoWindow::OnOpen() {
    isOpened = true;
    AddOnClickListener("Button_CloseRelics", [this] { Close(); });
    AddOnClickListener("Button_CloseSelectRelicInfo", {this, &RelicsInfoWindow::Deselect});
}

void RelicsInfoWindow::OnClose() {
    if (fightWindow) fightWindow->isShowRelics = false;
    ReleaseItems();
    isOpened = false;
}

void RelicsInfoWindow::InitRelics(const std::vector<Ptr<GameRelicInfo>>& relics,
                                  const Ref<FightWindow>& window) {
    ReleaseItems();
    fightWindow = window ? window : UIManager::GetUI<FightWindow>();
    for (const Ptr<GameRelicInfo>& relic : relics) {
        const Ref<RelicItem> item = CreateItem<RelicItem>("RelicItem", "RelicsC");
        item->InitItem(relic->GetData(), relic->count, this);
        allRelicItem.emplace(relic->key, item);
    }
}

void RelicsInfoWindow::ReleaseItems() {
    // Has to come first, while the selected item still exists to have its mark taken off.
    Deselect();
    CleanItem();
    allRelicItem.clear();
}

void RelicsInfoWindow::ShowRelicInfo(const Ref<RelicItem>& item) {
    Deselect();
    currentSelectItem = item;
    item->SelectState(true);
    const RelicDataGenerate& row = *item->data;
    // A relic without an explanation shows an empty text, not its name.
    SetText("RelicInfoInfo",
            row.m_explain.empty() ? "" : Localize(row.m_name) + ":\n" + Localize(row.m_explain));
    SetActive("RelicInfoBg", true);
}

void RelicsInfoWindow::Deselect() {
    if (currentSelectItem) currentSelectItem->SelectState(false);
    currentSelectItem = nullptr;
    SetActive("RelicInfoBg", false);
}

void RelicsInfoWindow::UpdateRelic(const Ptr<RelicAnimEvent>& event) {
    // No owner: the event must still be relayed when the window is opened in the meantime.
    Timer::DelayCallBack(c_triggerRelicsTimer, [window = Ref<RelicsInfoWindow>(this), event] {
        if (window) window->ShowRelicEvent(event);
    });
}

void RelicsInfoWindow::ShowRelicEvent(const Ptr<RelicAnimEvent>& event) {
    // Goes through all entries because the multimap can hold a key more than once. After a close
    // the map is empty and no item is updated.
    for (const auto& [key, item] : allRelicItem)
        if (key == event->key && item) item->UpdateInFight(*event);
    if (event->relicAnimType != RelicAnimType::Trigger) return;
    if (fightWindow) fightWindow->AddRelicAnimList(event);
    GuideSyetem::GetInstance().AddTriggerGuideByStartKey("DiscardPile");
}
