#pragma once

#include "platform/sdk/SDKInterfaceBase.h"

// The analytics service that forwards every event to the game server. Events that happen without a
// connection, such as those of the start screens, are dropped.
class ClientReportClass : public LogInterface {
public:
    void Log(const std::string& eventID, const TextMap& data) override;
};
BOOST_DESCRIBE_STRUCT(ClientReportClass, (LogInterface), ())
