#pragma once

#include "base/Delegate.h"
#include "base/Ref.h"

class UIBase;

// Keeps a window or an item from waiting for the server for ever. If a reply stays out, the player gets a
// hint and the owner a callback.
//
//     void OnOpen() override {
//         reply.Attach(*this);
//         AddEventListener<ShopGoods2Client>({this, &Shop::OnGoods});  // there: reply.Stop();
//         reply.Start({this, &Shop::ShowNothing});
//         SendRecord(ShopGoods2Server());
//     }
class ReplyTimeOut : public Referable {
public:
    static constexpr float c_seconds = 15;

    // From then on a wait also ends, without the hint, when the server refuses a request or sends the account
    // anew after a reconnection. When the window closes or the item is destroyed, it stops without the callback.
    // Call this before you listen to UserData2Client yourself: if your handler asks again, a later Attach would
    // end that new wait at once.
    void Attach(UIBase& owner);
    // Replaces the wait for an earlier request. The callback is for a wait that ends without the reply.
    void Start(const CallBack<>& callBack = nullptr);
    void Stop() { waiting = nullptr; }
    bool IsRunning() const { return bool(waiting); }

private:
    void GiveUp();

    CallBack<> waiting;  // empty while no reply is due
    CallBack<> onNoReply;
    int starts = 0;
};
