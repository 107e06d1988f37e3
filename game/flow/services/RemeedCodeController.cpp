/*
 * Sends each code to the server as a record and subscribes once, in Init, to the answers, which
 * reach OnUserRemeedCode.
 */
#include "game/flow/services/RemeedCodeController.h"

#include "base/GlobalEvent.h"
#include "game/model/records/SendRecord.h"

void RemeedCodeController::Init() {
    GlobalEvent::AddTypeEvent<RemeedCodeUse2Client>(&OnRemeedCodeUse);
}

void RemeedCodeController::UseRemeedCode(const std::string& code) {
    SendRecord(RemeedCodeUse2Server{code});
}
