#pragma once

#include <string>

#include "framework/util/json/JsonValue.h"

// A received envelope: the record's type, its place in the server's count, and the whole dictionary.
struct NetWorkMessage {
    std::string m_MessageType;
    int m_MsgCode = 0;
    JsonValue m_data;
};
