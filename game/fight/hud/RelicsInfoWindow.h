#pragma once

#include <map>
#include <vector>

#include "game/fight/hud/DroppingWindow.h"
#include "game/model/run/GameRelicInfo.h"

class FightWindow;
class RelicItem;
struct RelicAnimEvent;

// Lists the relics of the run with their counts; a tap on one tells what it does. In a fight all relic events
// pass through it, also while it is closed.
class RelicsInfoWindow : public DroppingWindow {
public:
    inline static bool isOpened = false;

    // A null window means the open fight window, if there is one.
    void InitRelics(const std::vector<Ptr<GameRelicInfo>>& relics, const Ref<FightWindow>& window);
    void UpdateRelic(const Ptr<RelicAnimEvent>& event);
    void ShowRelicInfo(const Ref<RelicItem>& item);

    void OnOpen() override;
    void OnClose() override;

private:
    void ShowRelicEvent(const Ptr<RelicAnimEvent>& event);
    void Deselect();
    void ReleaseItems();

    Ref<FightWindow> fightWindow;
    std::multimap<std::string, Ref<RelicItem>> allRelicItem;
    Ref<RelicItem> currentSelectItem;
};
BOOST_DESCRIBE_STRUCT(RelicsInfoWindow, (DroppingWindow), ())
