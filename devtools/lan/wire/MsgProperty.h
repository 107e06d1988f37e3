#pragma once

#include <cstdint>

namespace SimpleNetCore::MsgProperty {

// The second byte of a packet chooses the plug-in that takes it.
constexpr uint8_t Data = 0;
constexpr uint8_t HeartBeat = 1;
constexpr uint8_t HeartBeatReply = 2;
constexpr uint8_t Ping = 3;
constexpr uint8_t PingEcho = 4;
constexpr uint8_t Reconnect = 99;  // never on the wire, only the plug-in's key

}  // namespace SimpleNetCore::MsgProperty
