#pragma once

#include "devtools/lan/core/IMessageHandler.h"
#include "devtools/lan/wire/WireRecord.h"

namespace SimpleNetManager {

// The names of the message library that services and controllers use all the time.
using SimpleNetCore::IMessageHandler;
using SimpleNetCore::INetSerializable;
using SimpleNetCore::MessageHandlerDelegate;
using SimpleNetCore::NetDataReader;
using SimpleNetCore::NetDataWriter;
using SimpleNetCore::NetMessageData;
using SimpleNetCore::Session;
using SimpleNetCore::WireRecord;

}  // namespace SimpleNetManager
