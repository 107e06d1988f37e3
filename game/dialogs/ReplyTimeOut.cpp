#include "game/dialogs/ReplyTimeOut.h"

#include "framework/ui/UIBase.h"
#include "framework/ui/dialogs/MiniHintWindow.h"
#include "framework/util/time/Timer.h"
#include "game/model/records/LoginRecords.h"

void ReplyTimeOut::Attach(UIBase& owner) {
    owner.AddEventListener<ErrorMessage>({this, &ReplyTimeOut::GiveUp});
    owner.AddEventListener<UserData2Client>({this, &ReplyTimeOut::GiveUp});
    // Only for the removal: when the owner drops its listeners, this takes GiveUp out of `waiting`, and an empty
    // `waiting` means that no reply is due. Stop undoes the adding.
    owner.ListenTo(waiting, {this, &ReplyTimeOut::GiveUp});
    Stop();
}

void ReplyTimeOut::Start(const CallBack<>& callBack) {
    waiting = {this, &ReplyTimeOut::GiveUp};
    onNoReply = callBack;
    Timer::DelayCallBack(this, c_seconds, [this, start = ++starts] {
        if (start != starts || !IsRunning()) return;
        MiniHintWindow::ShowHint("UI/Tips/NoAnswer");
        waiting();
    });
}

void ReplyTimeOut::GiveUp() {
    if (!IsRunning()) return;
    Stop();
    onNoReply();
}
