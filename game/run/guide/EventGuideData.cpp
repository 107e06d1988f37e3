/*
 * Packs a guide request into one shared object and dispatches it by its type, which is how
 * GuideSyetem::OnGuideEvent receives it.
 */
#include "game/run/guide/EventGuideData.h"

#include "base/GlobalEvent.h"

void EventGuideData::Raise(const std::string& startKey, const Ref<UIWindowBase>& window,
                           const Objects& stageObjects, const Objects& windowObjects) {
    GlobalEvent::DispatchTypeEvent(
        MakePtr<EventGuideData>(EventGuideData{startKey, window, stageObjects, windowObjects}));
}
