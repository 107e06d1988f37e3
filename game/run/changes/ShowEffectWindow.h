#pragma once

#include "framework/ui/UIManager.h"
#include "game/model/records/MessageClassInterface.h"

// Shows what the player gains and loses: numbers and pictures that fly to the bar at the top, one after the
// other.
class ShowEffectWindow : public UIWindowBase {
public:
    static Ref<ShowEffectWindow> GetOrOpen() {
        const Ref<ShowEffectWindow> open = UIManager::GetUI<ShowEffectWindow>();
        return open ? open : UIManager::OpenUIWindow<ShowEffectWindow>();
    }
    void AddQueueData(const Ptr<MessageClassInterface>& /*change*/) {}
};
BOOST_DESCRIBE_STRUCT(ShowEffectWindow, (UIWindowBase), ())
