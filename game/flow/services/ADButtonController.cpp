/*
 * Listens to ADManager while the component is enabled and redraws two independent parts: the swap
 * between label and timer, driven by the cooldown events, and the counter, driven by confirmed
 * plays and by the server's records. What is subscribed on enabling is removed on disabling, so
 * the two lists have to stay in step.
 */
#include "game/flow/services/ADButtonController.h"

#include "base/GlobalEvent.h"
#include "engine/scene/GameObject.h"
#include "game/flow/services/ADManager.h"
#include "game/model/records/ShopRecords.h"

void ADButtonController::WhenEnabled() {
    ADManager::OnShowCoolingState += {this, &ADButtonController::ShowCooling};
    ADManager::playADFinished += {this, &ADButtonController::ShowTimes};
    // The server also sends counters that no advert has changed, such as that of a new day.
    GlobalEvent::AddTypeEvent<ADPlayData2Client>({this, &ADButtonController::ShowTimes});
    // Cooldown events come only while a cooldown runs or ends, so the button sets its own start
    // state. If one is running, the next update switches to the timer.
    ShowCooling(true, "");
    ShowTimes();
}

void ADButtonController::WhenDisabled() {
    ADManager::OnShowCoolingState -= {this, &ADButtonController::ShowCooling};
    ADManager::playADFinished -= {this, &ADButtonController::ShowTimes};
    GlobalEvent::RemoveTypeEvent<ADPlayData2Client>({this, &ADButtonController::ShowTimes});
}

void ADButtonController::ShowCooling(bool isFinishCooling, const std::string& timeText) {
    Text_Content->GetGameObject()->SetActive(isFinishCooling);
    Text_CoolingTimer->GetGameObject()->SetActive(!isFinishCooling);
    if (!isFinishCooling) Text_CoolingTimer->SetText(timeText);
}

void ADButtonController::ShowTimes() {
    constexpr int noAdverts = -1;
    if (!Text_Times) return;
    const Ptr<ADPlayData> counter = ADManager::FindCounter(adType);
    // A limit of -1 hides the counter. With 1 play of 3 it reads "1/3"; without a counter the text
    // stays visible and unchanged.
    Text_Times->GetGameObject()->SetActive(!counter || counter->maxPlayTimes != noAdverts);
    if (counter) Text_Times->SetText(Concat(counter->playTimes, "/", counter->maxPlayTimes));
}
