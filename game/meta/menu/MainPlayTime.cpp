// The law's limits on play time: a dialog that leads to the real-name check or ends the game.

#include "framework/data/language/LanguageManager.h"
#include "game/dialogs/NetErrorCodeWindow.h"
#include "game/flow/services/RealNameManager.h"
#include "game/meta/menu/MainStatus.h"
#include "platform/sdk/SDKManager.h"

void MainStatus::OnRealNameLimit(const Ptr<RealNameLimitEvent>& e) {
    Logger::Log("=======OnRealNameLimit " + EnumName(e->realNameLimitType));
    // While one dialog is open, further limits are dropped and not queued, so dialogs don't pile
    // up.
    if (isOpenRealNameWindow || e->realNameData.canPlay || e->realNameLimitType == RealNameLimitType::NoLimit)
        return;
    isOpenRealNameWindow = true;
    // Copied for the callbacks, which run long after this method has returned.
    const RealNameLimitType type = e->realNameLimitType;
    const NetErrorCodeWindow::ButtonCallBack ok = [this, type] { CloseRealNameLimit(type, true); };
    const NetErrorCodeWindow::ButtonCallBack cancel = [this, type] { CloseRealNameLimit(type, false); };
    NetErrorCodeWindow::OpenWindow(Localize("UI/Public/Hint"), e->describ,
                                   {Localize("UI/Public/Ok"), Localize("UI/Public/Cancel")}, {ok, cancel});
}

// Cancel quits whatever the limit is. Ok starts the real-name check for NoRealNameMaxTimeLimit and
// quits for the two child limits; for another type it just closes. The flag is cleared in each
// case, so that a later event can open the dialog again.
void MainStatus::CloseRealNameLimit(RealNameLimitType type, bool isOk) {
    using enum RealNameLimitType;
    if (isOk && type == NoRealNameMaxTimeLimit) RealNameManager::GetInstance().StartRealNameAttestation();
    if (!isOk || type == ChildNightLimit || type == ChildTimeLimit) SDKManager::QuitApplication();
    isOpenRealNameWindow = false;
}
