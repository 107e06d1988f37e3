#pragma once

#include <map>
#include <string>
#include <vector>

#include "framework/ui/FadingWindow.h"
#include "game/flow/services/AdvertOffer.h"
#include "game/run/changes/FlightSource.h"

class Animator;
class ChestItem;

// A treasure room, or the chest that a boss leaves. A tap opens the chest, the player picks from its relics,
// and the server's answer leads back to the map. An advert can refill a boss's chest.
class TreasureChestWindow : public FadingWindow, public FlightSource {
public:
    void OpenChest();
    // Toggles the pick, and sends the picks once there are enough.
    void ChoiceRelic(const std::string& key);
    // Sends the picks so far, even none.
    void Button_CloseWindow();
    // Removes the relics and shuts the lid.
    void Release();

    // Where the relic is shown, in UI units; zero if the chest doesn't have it.
    Vector3 GetRelicPos(const std::string& icon);
    std::optional<FlightStart> GetRelicFlightStart(const std::string& icon) override;

    void OnOpen() override;
    void OnClose() override;

private:
    void CreateItems(const std::vector<std::string>& goodsKeys);
    void RevealRelics();
    void ShowPicks();
    void DropPicks();
    void OnPicksTaken();

    Ref<Animator> chestAim;
    AdvertOffer advert{"refreshartifact", "AD_FightFinishSelectRelic", "UI/TreasureChestWindow/AD"};
    bool isOpenChest = false;
    size_t selectTimes = 1;
    std::vector<std::string> choiceRelic;  // in the order of picking
    std::map<std::string, Ref<ChestItem>> relics;
};
BOOST_DESCRIBE_STRUCT(TreasureChestWindow, (FadingWindow), ())
