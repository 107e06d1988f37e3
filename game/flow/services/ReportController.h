#pragma once

#include <string>

#include "game/flow/services/ReportData.h"
#include "platform/sdk/SDKTypes.h"

// Sends analytics events, and builds the parameters of those about adverts.
class ReportController {
public:
    enum class ADState { Play, Load, Click };
    BOOST_DESCRIBE_NESTED_ENUM(ADState, Play, Load, Click)

    static void ReportEvent(const std::string& eventName, const TextMap& data = {});
    // eventName is like "AD_GoblinStore"; one without "ad_" logs an error and gives no parameters. source is
    // the name of the advert SDK.
    static TextMap BuildADEventData(const std::string& eventName, ADState name, bool result,
                                    const std::string& source);
};
