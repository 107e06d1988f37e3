/*
 * Sends a template message request to the server for a player who is logged in, and subscribes to
 * the replies at the first use.
 */
#include "game/flow/services/SMSController.h"

#include <utility>

#include "base/GlobalEvent.h"
#include "base/Logger.h"
#include "game/flow/LoginGameController.h"
#include "game/model/records/SendRecord.h"

void SMSController::Init() {
    // The exchange sets the flag and returns its old value, so the first call subscribes and later
    // ones do nothing.
    if (!std::exchange(isInit, true)) GlobalEvent::AddTypeEvent<ReplySendSMS2Client>(&OnReplySendSMS);
}

void SMSController::SendByTemplate(const std::string& internationalTelephoneCode,
                                   const std::string& phoneNumber, const std::string& templateID,
                                   const std::vector<std::string>& parameters) {
    // Makes sure that the reply has a listener before the request goes out, even if nobody called
    // Init.
    Init();
    // Without a login only an error is logged: no record is sent, so SendResult is not called for
    // this request.
    if (!LoginGameController::IsLogin()) return Logger::Error("请先登录");
    SendRecord(SendSMSData2Server{internationalTelephoneCode, phoneNumber, templateID, parameters});
}

void SMSController::SendByTemplate(const std::string& phoneNumber, const std::string& templateID,
                                   const std::vector<std::string>& parameters) {
    SendByTemplate("86", phoneNumber, templateID, parameters);
}
