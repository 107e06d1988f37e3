#pragma once

#include <typeinfo>

#include "base/Logger.h"
#include "base/OrderedMap.h"
#include "devtools/lan/services/CoreNames.h"

BOOST_DESCRIBE_ENUM(LogKind, Error, Assert, Warning, Log, Exception)

namespace TarvoRemoteConsole {

// What the remote console and its viewer say to each other once the viewer has logged in.

using SimpleNetCore::INetSerializable;
using SimpleNetCore::NetMessageData;
using SimpleNetCore::Session;
using SimpleNetCore::WireRecord;

// How a viewer is told the type of a value.
std::string TypeNameOf(const std::type_info& type);

// A text and a stack of this length fit one frame of the transport together, however badly they compress.
constexpr size_t LongestText = 12000;
constexpr size_t LongestStack = 4000;
// Not in the middle of a character.
std::string Cut(const std::string& text, size_t size);

struct FunctionSwitch2Server : WireRecord<FunctionSwitch2Server> {
    std::string functionName;
    bool isOpenFunction = false;
};
BOOST_DESCRIBE_STRUCT(FunctionSwitch2Server, (INetSerializable), (functionName, isOpenFunction))

struct FunctionSwitch2Client : WireRecord<FunctionSwitch2Client> {
    std::string functionName;
    bool isOpenFunction = false;
};
BOOST_DESCRIBE_STRUCT(FunctionSwitch2Client, (INetSerializable), (functionName, isOpenFunction))

// One log line. The index counts over the life of the process; the time is local, in ticks.
struct LogData : WireRecord<LogData> {
    std::string ToString() const;

    int index = 0;
    int64_t logTime = 0;
    std::string condition;
    std::string stackTrace;
    LogKind logType = LogKind::Log;
};
BOOST_DESCRIBE_STRUCT(LogData, (INetSerializable), (index, logTime, condition, stackTrace, logType))

struct LogData2Client : WireRecord<LogData2Client> {
    LogData logData;
};
BOOST_DESCRIBE_STRUCT(LogData2Client, (INetSerializable), (logData))

struct ClearLog2Server : WireRecord<ClearLog2Server> {};
BOOST_DESCRIBE_STRUCT(ClearLog2Server, (INetSerializable), ())

// One row of the information table: its group, section and name, and its value as JSON.
struct ShowInfoData : WireRecord<ShowInfoData> {
    std::string GetPath() const { return typeName + "/" + label + "/" + key; }
    std::string ToString() const { return GetPath() + " :" + value; }

    std::string typeName;
    std::string label;
    std::string key;
    std::string valueTypeStr;
    std::string value;
    std::string discription;
};
BOOST_DESCRIBE_STRUCT(ShowInfoData, (INetSerializable),
                      (typeName, label, key, valueTypeStr, value, discription))

struct AppInfoData2Client : WireRecord<AppInfoData2Client> {
    ShowInfoData data;
};
BOOST_DESCRIBE_STRUCT(AppInfoData2Client, (INetSerializable), (data))

// One parameter of a remote function.
struct ParamsData : WireRecord<ParamsData> {
    // For a viewer: null for a type that no remote function takes.
    const ValueType* GetParamValueType() const;
    Value GetDefaultValue() const;

    std::string descriptionName;
    std::string paraName;
    std::string paraTypeFullName;
    std::string defaultValueStr;
    std::vector<std::string> selectItemValues;
};
BOOST_DESCRIBE_STRUCT(ParamsData, (INetSerializable),
                      (descriptionName, paraName, paraTypeFullName, defaultValueStr, selectItemValues))

struct MethodData : WireRecord<MethodData> {
    std::string methodType;
    std::string showName;
    std::string description;
    std::string classFullName;
    std::string methodName;
    std::vector<ParamsData> paramsDatas;
};
BOOST_DESCRIBE_STRUCT(MethodData, (INetSerializable),
                      (methodType, showName, description, classFullName, methodName, paramsDatas))

struct MethodData2Client : WireRecord<MethodData2Client> {
    MethodData data;
};
BOOST_DESCRIBE_STRUCT(MethodData2Client, (INetSerializable), (data))

struct UseMethod2Server : INetSerializable {
    void Serialize(SimpleNetCore::NetDataWriter& writer) const override;
    void Deserialize(SimpleNetCore::NetDataReader& reader) override;

    std::string classFullName;
    std::string methodName;
    OrderedMap<std::string, std::string> paramNameValues;  // values as JSON
};
BOOST_DESCRIBE_STRUCT(UseMethod2Server, (INetSerializable), (classFullName, methodName, paramNameValues))

struct UseMethod2Client : WireRecord<UseMethod2Client> {
    static constexpr int Ran = 0;
    static constexpr int NotFound = 254;
    static constexpr int Failed = 255;

    int code = Ran;
    std::string error;
};
BOOST_DESCRIBE_STRUCT(UseMethod2Client, (INetSerializable), (code, error))

}  // namespace TarvoRemoteConsole
