#pragma once

#include "base/Types.h"
#include "framework/util/json/JsonUtils.h"
#include "game/model/ModelHooks.h"

// Sends a record to the server, from the model's own code. The client holds back some requests while an answer
// is due: see RunRequests.
template <class T>
void SendRecord(const T& record) {
    if (ModelHooks::SendMessage) ModelHooks::SendMessage(Types::NameOf<T>(), JsonUtils::ToJson(record));
}
