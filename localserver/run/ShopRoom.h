#pragma once

#include "game/model/records/RoomRecords.h"

class Run;

// The shop on the run's way: cards, relics, and the services of removing and upgrading a card.
class ShopRoom {
public:
    explicit ShopRoom(Run& run) : run(run) {}

    void Open();
    void Receive(const BuyGoodsData2Server& request);
    void Receive(const LeaveShop2Server& request);
    void RewardAdvert();

private:
    int Price(int price) const;

    Run& run;
};
