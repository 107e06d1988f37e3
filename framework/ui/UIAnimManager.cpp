/*
 * Takes a window through its enter or exit animation and on to the status that follows. Each start
 * announces itself by an event, then a routine awaits the window's own animation and hands it an
 * end callback. The end dispatches the completion event, calls the window's hook, sets the status
 * and finally runs the caller's callback. The end may come from the animation or from the error
 * path, so both get the same wrapped callback, which takes effect once.
 */
#include "framework/ui/UIAnimManager.h"

#include "base/Logger.h"
#include "framework/ui/UISystemEvent.h"
#include "framework/ui/UIWindowBase.h"

using WindowStatus = UIWindowBase::WindowStatus;

// An end that counts once, and only for the opening it belongs to: a late one does nothing to a window that
// has been opened again or destroyed.
static UIAnimCallBack Once(const Ref<UIWindowBase>& ui, const UIAnimCallBack& end) {
    const Lease opening(ui);
    // Shared by all copies of the callback, so a call through one copy turns off the others. It is
    // set before the end runs, so a repeated call from inside the end returns at once.
    const Ptr<bool> isOver = MakePtr<bool>(false);
    return [=](const Ref<UIWindowBase>& window, const UICallBack& callBack, const Values& objs) {
        if (*isOver || !opening.Holds()) return;
        *isOver = true;
        end(window, callBack, objs);
    };
}

static void CallHook(const Ref<UIWindowBase>& ui, const char* name, void (UIWindowBase::*hook)()) {
    Guard(ui->GetGameObject()->GetName() + " " + name + " Exception: ", [&] { (ui.Get()->*hook)(); });
}

// Works only inside a catch block, where there is a current error to describe. The window may have
// gone while its animation ran, hence the test before its name is read.
static void LogAnimError(const Ref<UIWindowBase>& ui, const char* name) {
    Logger::Error((ui ? ui->GetGameObject()->GetName() : "") + " " + name +
                  " Exception: " + CurrentErrorText());
}

void UIAnimManager::StartEnterAnim(const Ref<UIWindowBase>& UIbase, const UICallBack& callBack,
                                   const Values& objs) {
    UISystemEvent::Dispatch(UIbase, UIEvent::OnStartEnterAnim);
    StartRoutine(RunEnter(UIbase, callBack, objs));
}

// The parameters are values because the routine outlives the call that started it; references
// could dangle after the first suspension.
Routine UIAnimManager::RunEnter(Ref<UIWindowBase> ui, UICallBack callBack, Values objs) {
    const UIAnimCallBack end = Once(ui, {this, &UIAnimManager::EndEnterAnim});
    bool hasFailed = false;
    try {
        co_await ui->EnterAnim(end, callBack, objs);
    } catch (...) {
        LogAnimError(ui, "EnterAnim");
        hasFailed = true;
    }
    // A normal return does not count as the end: the animation has to call it. If it had already
    // done so before it threw, this call does nothing.
    if (hasFailed) end(ui, callBack, objs);
}

void UIAnimManager::EndEnterAnim(const Ref<UIWindowBase>& UIbase, const UICallBack& callBack,
                                 const Values& objs) {
    // A window that was hidden meanwhile enters too, and stays hidden. One that closes has not entered.
    const WindowStatus status = UIbase->windowStatus;
    if (status == WindowStatus::CloseAnim || status == WindowStatus::Close) return;
    UISystemEvent::Dispatch(UIbase, UIEvent::OnCompleteEnterAnim);
    CallHook(UIbase, "OnCompleteEnterAnim", &UIWindowBase::OnCompleteEnterAnim);
    // The status is read again because the event or the hook may have changed it. Only OpenAnim
    // becomes Open, so a window hidden or closed by now keeps its status, though callBack still
    // runs.
    if (UIbase->windowStatus == WindowStatus::OpenAnim) UIbase->windowStatus = WindowStatus::Open;
    callBack(UIbase, objs);
}

void UIAnimManager::StartExitAnim(const Ref<UIWindowBase>& UIbase, const UICallBack& callBack,
                                  const Values& objs) {
    UISystemEvent::Dispatch(UIbase, UIEvent::OnStartExitAnim);
    StartRoutine(RunExit(UIbase, callBack, objs));
}

Routine UIAnimManager::RunExit(Ref<UIWindowBase> ui, UICallBack callBack, Values objs) {
    const UIAnimCallBack end = Once(ui, {this, &UIAnimManager::EndExitAnim});
    bool hasFailed = false;
    try {
        co_await ui->ExitAnim(end, callBack, objs);
    } catch (...) {
        LogAnimError(ui, "ExitAnim");
        hasFailed = true;
    }
    if (hasFailed) end(ui, callBack, objs);
}

void UIAnimManager::EndExitAnim(const Ref<UIWindowBase>& UIbase, const UICallBack& callBack,
                                const Values& objs) {
    UISystemEvent::Dispatch(UIbase, UIEvent::OnCompleteExitAnim);
    CallHook(UIbase, "OnCompleteExitAnim", &UIWindowBase::OnCompleteExitAnim);
    // The event and the hook above still see the earlier status, while callBack finds the window
    // closed.
    UIbase->windowStatus = WindowStatus::Close;
    callBack(UIbase, objs);
}
