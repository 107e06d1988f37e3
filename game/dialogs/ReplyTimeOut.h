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

    // The wait then also ends when the server refuses a request, or sends the account anew after a reconnection,
    // both without the hint, and stops when the window closes or the item is destroyed. Call it first in OnOpen:
    // some windows ask again as soon as the account has come.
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
