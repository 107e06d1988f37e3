#pragma once

#include <optional>
#include <string>

#include "engine/scene/Routine.h"
#include "framework/resources/TarvoWebRequestTool.h"

// Asks a selection service on the web for game servers, again and again until it answers or somebody clears
// IsRequesting. The callback gets the server's row as text, or std::nullopt for each failure. Nothing in the
// game calls it.
class SelectNetworkController {
public:
    using AnswerCallBack = CallBack<const std::optional<std::string>&>;

    // From the configuration "URLConfig", unless the platform's properties name another.
    static const std::string& GetURL();
    static bool GetIsRequesting() { return isRequesting; }
    // False stops the requests. Only a new request starts them, so true changes nothing.
    static void SetIsRequesting(bool value) { isRequesting = isRequesting && value; }

    static void GetAllSupportServers(const AnswerCallBack& callBack);
    static void GetSupportServer(int platform, const std::string& group, const AnswerCallBack& callBack);

private:
    static void Request(const char* path, const TarvoWebRequestTool::Fields& fields,
                        const AnswerCallBack& callBack);
    static Routine LoopRequest(std::string uri, TarvoWebRequestTool::Fields fields, AnswerCallBack callBack);

    inline static std::string url;
    inline static bool isRequesting = false;
};
