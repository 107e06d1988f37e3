#pragma once

#include "base/Delegate.h"
#include "game/model/records/NoticeRecords.h"

// Asks the server to send a text message from one of its templates. The server checks the number; every
// answer goes to SendResult. Nothing in the game calls it.
class SMSController {
public:
    inline static CallBack<const Ptr<ReplySendSMS2Client>&> SendResult;

    static void Init();
    // The international code has no plus sign.
    static void SendByTemplate(const std::string& internationalTelephoneCode, const std::string& phoneNumber,
                               const std::string& templateID, const std::vector<std::string>& parameters);
    // To a number in China.
    static void SendByTemplate(const std::string& phoneNumber, const std::string& templateID,
                               const std::vector<std::string>& parameters);

private:
    static void OnReplySendSMS(const Ptr<ReplySendSMS2Client>& e) { SendResult(e); }

    inline static bool isInit = false;
};
