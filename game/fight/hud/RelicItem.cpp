#include "game/fight/hud/RelicItem.h"

#include "engine/ui/layout/LayoutElement.h"
#include "framework/ui/Window.h"
#include "game/fight/hud/FightWindow.h"
#include "game/fight/hud/Pulse.h"
#include "game/fight/hud/RelicsInfoWindow.h"
#include "game/model/SafeAdd.h"
#include "game/model/fight/FightData.h"
#include "game/model/fight/FightEvents.h"
#include "game/model/rows/FightRows.h"

static constexpr float c_width = 123;

void RelicItem::InitItem(const std::string& key) {
    InitItem(DataGenerateManager<RelicDataGenerate>::GetData(key), 0, nullptr);
}

void RelicItem::InitItem(const Ptr<RelicDataGenerate>& row, int newCount,
                         const Ref<RelicsInfoWindow>& window) {
    data = row;
    relicsInfoWindow = window;
    UpdateItem(newCount, Localize(row->m_name));
    SetImageSprite("Img", row->m_Icon);
    AnimSystem::TguiAlpha(GetGameObject(), std::nullopt, 1, {.time = 0.1f});
    SetActive("Light", !window);
    SelectState(false);
    // A stand-alone item must not take the taps meant for the figure behind it.
    GetImage("Img")->SetRaycastTarget(bool(window));
    RemoveAllListener();
    if (window) AddOnClickListener("Img", [this] { relicsInfoWindow->ShowRelicInfo(this); });
}

void RelicItem::UpdateItem(int newCount, const std::string& name) {
    count = newCount;
    SetActive("Num", data->m_ShowNum && relicsInfoWindow);  // a stand-alone item doesn't know the count
    SetText("Num", std::to_string(count));
    SetText("Name", name);
    SetActive("Name", true);
}

void RelicItem::UpdateInFight(const RelicAnimEvent& event) {
    // The list was filled from the fight's data, which may have been ahead of this event.
    const Ptr<GameRelicInfo> relic =
        relicsInfoWindow && FightWindow::fightData ? FightWindow::fightData->GetRelic(event.key) : nullptr;
    count = relic ? relic->count : SafeAdd(count, event.countChange);
    SetText("Num", std::to_string(count));
    Pulse(GetGameObject(event.relicAnimType == RelicAnimType::Trigger ? "Img" : "Num"), 1.2f, 0.2f, 0.2f);
}

// In a row, an item that grows pushes its neighbours.
void RelicItem::EachFrame() {
    if (!layoutElement) layoutElement = GetGameObject()->GetComponent<LayoutElement>();
    layoutElement->SetPreferredWidth(GetGameObject()->GetLocalScale().x * c_width);
}

void RelicItem::OnUIDestroy() {
    AnimSystem::StopAnim(GetGameObject());
    for (const char* part : {"Num", "Img"}) {
        AnimSystem::StopAnim(GetGameObject(part));
        SetScale(part, 1, 1, 1);
    }
}
