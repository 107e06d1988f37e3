#include "game/run/shop/ShopStatus.h"

#include "framework/ui/Window.h"
#include "game/flow/run/GameStatus.h"
#include "game/model/player/Player.h"
#include "game/model/records/LoginRecords.h"
#include "game/model/records/ResultCodes.h"
#include "game/model/records/RoomRecords.h"
#include "game/run/shop/ShopWindow.h"

static void OnBuyResult(const Ptr<BuyGoodsResult2Client>& e, const Values&) {
    if (e->code != 0 || !e->buyGoods) return;
    for (Ptr<GoodsInfo>& goods : Player::GetGameData()->shopInfo->shopList)
        if (goods->id == e->buyGoods->id) goods = e->buyGoods;
}

static void OnAcknowledged(const Ptr<GeneralReceiveMessage2Client>& e, const Values&) {
    if (e->state && e->returnMsgType == GeneralReceiveMsgConstant::LeaveShop2Server)
        ApplicationStatusManager::EnterStatus<GameStatus>();
}

// It subscribes before the window does, so the window finds the list already changed.
void ShopStatus::OnEnterStatus() {
    GlobalEvent::AddTypeEvent<GeneralReceiveMessage2Client>(&OnAcknowledged);
    GlobalEvent::AddTypeEvent<BuyGoodsResult2Client>(&OnBuyResult);
    OpenUI<ShopWindow>();
}

void ShopStatus::OnExitStatus() {
    GlobalEvent::RemoveTypeEvent<GeneralReceiveMessage2Client>(&OnAcknowledged);
    GlobalEvent::RemoveTypeEvent<BuyGoodsResult2Client>(&OnBuyResult);
}
