/*
 * Runs the choice of a start present, from reading the list to bringing back the map. OnOpen
 * builds the options and hides the map's elements, and SlideIn shows the options half a second
 * later. The tap itself is handled by the option; this window waits for
 * StartPresentSelectItem2Client and then has GameStatus::AfterCardChoice call SlideOut, which
 * closes the window and scrolls the map. Meanwhile EachFrame locks the options for a moment when
 * the guide shows a new text.
 */
#include "game/run/story/StartPresentWindow.h"

#include <algorithm>

#include "base/GameTime.h"
#include "framework/resources/ResourceManager.h"
#include "framework/ui/Window.h"
#include "framework/util/json/JsonUtils.h"
#include "game/flow/run/GameStatus.h"
#include "game/model/dialog/DialogContainer.h"
#include "game/model/player/Player.h"
#include "game/model/records/RunRecords.h"
#include "game/run/guide/GuideSyetem.h"
#include "game/run/map/MapWindow.h"
#include "game/run/story/ChoosePresentItem.h"

// The run's data lists the drawn indices. Without a run or without that data, no index counts as
// offered.
static bool IsOffered(int index) {
    const Ptr<GameData>& run = Player::GetGameData();
    return run && run->startPresentData &&
           std::ranges::count(run->startPresentData->startPresentRandomIndex, index) > 0;
}

void StartPresentWindow::OnInit() {
    const std::optional<std::string> text = ResourceManager::LoadText(ConfigFileName);
    if (auto presents = text ? JsonUtils::FromJson<StartPresentDataContainer>(*text) : std::nullopt)
        container = MakePtr<StartPresentDataContainer>(std::move(*presents));
    else
        Logger::Error(Concat("The start presents can't be read from ", ConfigFileName));
}

void StartPresentWindow::OnUIDestroy() {
    // The exchange empties the container, so a second call can't give the asset back twice.
    if (std::exchange(container, nullptr)) ResourceManager::DestoryAssetsCounter(ConfigFileName);
}

void StartPresentWindow::OnOpen() {
    isConfirmed = false;
    guideStep.clear();
    readingTime = 0;
    AddEventListener<StartPresentSelectItem2Client>({this, &StartPresentWindow::OnConfirmed});
    m_uiRoot->SetActive(false);
    if (!container) return Close(false);  // leaves the map, with its way back to the menu

    CreateOptions();
    GuideSyetem::GetInstance().StartGuideByStartKey("StartPresent");
    if (const Ref<MapWindow> map = UIManager::GetUI<MapWindow>()) map->HideElement();
    Timer::DelayCallBack(this, 0.5f, {this, &StartPresentWindow::SlideIn});
}

void StartPresentWindow::CreateOptions() {
    const Ref<GameObject> model = GetGameObject("Button_ChoosePresentItem");
    model->SetActive(false);
    int index = 0;
    for (const StartPresentContentDataItem& present : container->contentDataItems) {
        if (!present.useRandomOption || IsOffered(index))
            CreateItem<ChoosePresentItem>(model, "ChooseItems")->Init(index, present);
        // Skipped presents are counted too, because the index is the position in the file and is
        // what the server gets: if present 1 isn't offered, the one after it is still 2.
        ++index;
    }
}

// A second tap on the guide's last text must not choose a present before the next text has been seen.
void StartPresentWindow::EachFrame() {
    constexpr float c_readingTime = 0.8f;
    const std::string step = GuideSyetem::GetInstance().GetShownStep();
    if (step != guideStep) {
        // A new text starts the 0.8 seconds afresh. When the guide's text goes away, the time that
        // is left isn't cut short but runs down in the other branch.
        guideStep = step;
        if (!step.empty()) readingTime = c_readingTime;
        EnableOptions(readingTime <= 0);
    } else if (readingTime > 0) {
        readingTime -= GameTime::GetDeltaTime();
        EnableOptions(readingTime <= 0);
    }
}

void StartPresentWindow::EnableOptions(bool isEnabled) {
    for (const Ref<UIBase>& option : GetItems())
        option->GetGameObject()->GetComponent<Button>()->SetEnabled(isEnabled);
}

void StartPresentWindow::SlideIn() {
    m_uiRoot->SetActive(true);
    AddAnimData(
        AnimSystem::TguiMove(m_uiRoot, Vector3(0, -1000, 0), Vector3(0), {.interp = InterpType::OutBack}));
    AddAnimData(AnimSystem::Scale(m_uiRoot, Vector3(1.2f), Vector3(1), {.interp = InterpType::OutQuad}));
}

void StartPresentWindow::OnConfirmed() {
    // A repeated answer finds the flag already set and starts no second timer, so the window
    // slides out once per opening.
    if (!std::exchange(isConfirmed, true))
        Timer::DelayCallBack(this, 1, [this] {
            GameStatus::AfterCardChoice(this, {this, &StartPresentWindow::SlideOut});
        });
}

void StartPresentWindow::SlideOut() {
    const auto showMap = [this] {
        if (!UIManager::GetIsExits(this)) return;  // the player has left the map meanwhile
        Close();
        if (const Ref<MapWindow> map = UIManager::GetUI<MapWindow>()) map->ScrollAnim();
    };
    // The move and the scaling run side by side; showMap hangs on just one of them, so that it is
    // called once.
    AddAnimData(AnimSystem::TguiMove(m_uiRoot, Vector3(0), {0, -1500, 0}, {.interp = InterpType::InBack}));
    AddAnimData(AnimSystem::Scale(m_uiRoot, Vector3(1), Vector3(1.2f),
                                  {.interp = InterpType::InQuad, .callBack = showMap}));
}
