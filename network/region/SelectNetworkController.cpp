/*
 * Posts a query to a web service and repeats it until one succeeds or isRequesting is cleared.
 * Both public queries go through Request, which needs a service address and starts LoopRequest as
 * a routine. The loop wakes once a frame while the answer comes back through a callback. The two
 * meet in isRequesting, which ends the loop, and in canSend, which lets it post again.
 */
#include "network/region/SelectNetworkController.h"

#include <utility>

#include "base/Logger.h"
#include "base/Types.h"
#include "framework/core/KestroBehaviourRuntime.h"
#include "framework/data/config/URLManager.h"
#include "framework/util/Platform.h"
#include "framework/util/SDKServices.h"

const std::string& SelectNetworkController::GetURL() {
    // An empty result is not kept: the next call looks the address up again.
    if (url.empty())
        url =
            SDKServices::GetProperties("SelectServerURL", URLManager::GetURL("SelectServerURL").value_or(""));
    return url;
}

void SelectNetworkController::GetAllSupportServers(const AnswerCallBack& callBack) {
    Request("/getAllServers", {}, callBack);
}

void SelectNetworkController::GetSupportServer(int platform, const std::string& group,
                                               const AnswerCallBack& callBack) {
    Request("/getServer",
            {{"ClientVersion", Platform::GetApplicationVersion()},
             {"ClientPlatform", EnumName(static_cast<RuntimePlatform>(platform))},
             {"Group", group}},
            callBack);
}

void SelectNetworkController::Request(const char* path, const TarvoWebRequestTool::Fields& fields,
                                      const AnswerCallBack& callBack) {
    if (GetURL().empty()) {
        Logger::Error("URI is null!");
        callBack(std::nullopt);
        return;
    }
    // The check above went through GetURL, which has filled url by now.
    KestroBehaviourRuntime::GetInstance().StartRoutine(LoopRequest(url + path, fields, callBack));
}

// Takes its arguments by value, because the routine goes on after Request has returned and
// references would dangle.
Routine SelectNetworkController::LoopRequest(std::string uri, TarvoWebRequestTool::Fields fields,
                                             AnswerCallBack callBack) {
    isRequesting = true;
    const auto canSend = MakePtr<bool>(true);
    while (isRequesting) {
        // Lowered before the post and raised by its answer, so this loop has at most one post
        // under way and a failure leads to another on a later frame.
        if (std::exchange(*canSend, false)) {
            TarvoWebRequestTool::Post(uri, fields,
                                      [uri, canSend, callBack](const std::string& error,
                                                               const TarvoWebRequestTool::Fields& answer) {
                                          Logger::Log("返回 http post");
                                          *canSend = true;
                                          if (!error.empty()) {
                                              Logger::Error(uri + " GetSupportServers :" + error);
                                              callBack(std::nullopt);
                                              return;
                                          }
                                          isRequesting = false;
                                          const std::string* server = answer.Find("SelectNetworkData");
                                          // An answer without the field still counts as a success
                                          // and gives an empty text, not std::nullopt.
                                          callBack(server ? *server : "");
                                      });
        }
        co_await WaitEndOfFrame();
    }
}
