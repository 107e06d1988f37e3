/*
 * Keeps a table of callable functions by class, describes it to viewers and runs what they
 * request. OnStart fills the table, and a login sends one message for each method, so a method
 * added later is not announced to those already logged in. A request is looked up by class and
 * method name, its JSON arguments are put in order, and the outcome goes back to the session that
 * asked.
 */
#include "devtools/remote/RemoteInvokingService.h"

#include <algorithm>

#include "devtools/remote/RemoteFunctions.h"

namespace TarvoRemoteConsole {

void RemoteInvokingService::OnStart() {
    // Without this, a second start would list each function twice.
    invokeMothodsInfos.Clear();
    AddRemoteFunctions(*this);
    msgManager->RegisterMsgEvent<UseMethod2Server>({this, &RemoteInvokingService::OnRemoteInvokingEvent});
}

void RemoteInvokingService::AddMethodInfo(const std::string& classFullName, RemoteMethod method) {
    invokeMothodsInfos[classFullName].push_back(std::move(method));
}

static MethodData Describe(const std::string& classFullName, const RemoteMethod& method) {
    MethodData data;
    data.methodType = method.mark.GetMethodType();
    data.showName = method.mark.name;
    data.description = method.mark.description;
    data.classFullName = classFullName;
    data.methodName = method.methodName;
    for (size_t i = 0; i < method.types.size(); ++i) {
        // The constructor of RemoteMethod has checked that there are as many descriptions as
        // types, so one index serves both.
        const ParamsDescriptionAttribute& description = method.descriptions[i];
        ParamsData& parameter = data.paramsDatas.emplace_back();
        parameter.descriptionName = description.paramsDescriptionName;
        parameter.paraName = description.paramName;
        parameter.paraTypeFullName = method.types[i].name;
        parameter.defaultValueStr =
            RemoteInvokingService::GetDefaultValueString(classFullName, method.types[i], description);
        parameter.selectItemValues =
            RemoteInvokingService::GetTypeSelectItemValues(*method.types[i].type, description);
    }
    return data;
}

void RemoteInvokingService::OnPlayerLogin(const Ptr<Player>& player) {
    MethodData2Client message;
    for (const auto& [classFullName, methods] : invokeMothodsInfos) {
        for (const RemoteMethod& method : methods) {
            // The description is built anew for each login, which runs the default value getters
            // again.
            message.data = Describe(classFullName, method);
            netManager->Send(player->session, message);
        }
    }
}

std::string RemoteInvokingService::GetDefaultValueString(const std::string& classFullName,
                                                         const RemoteMethod::ParameterType& type,
                                                         const ParamsDescriptionAttribute& description) {
    Value value;
    // Without a getter the value stays None, which raises no error below and becomes the default
    // of the parameter's type.
    if (description.getDefaultValue) Guard("", [&] { value = description.getDefaultValue(); });
    // A wrong type is only logged. If a getter returns a text for an int parameter, toJson finds
    // no int in the value and sends the default int, so the viewer still gets a usable entry.
    if (!value.IsNone() && type.type->type != value.GetType())
        Logger::Error("GetDefaultValueString Method:" + classFullName + "." + description.paramName +
                      " ReturnType(" + TypeNameOf(value.GetType()) + ") is different from parameterType(" +
                      type.name + ")");
    return type.toJson(value);
}

std::vector<std::string> RemoteInvokingService::GetTypeSelectItemValues(
    const ValueType& type, const ParamsDescriptionAttribute& description) {
    // A list of bools thus offers \"true\" and \"false\", the choices for one element.
    return GetSimpleTypeSelectItem(type.kind == ValueKind::List ? type.GetElement() : type, description);
}

std::vector<std::string> RemoteInvokingService::GetSimpleTypeSelectItem(
    const ValueType& type, const ParamsDescriptionAttribute& description) {
    if (type.kind == ValueKind::Bool) return {"true", "false"};
    if (type.kind == ValueKind::Text) return description.selectItemValues;
    std::vector<std::string> names;
    // Kinds other than Bool, Text and Enumeration have no choices, and the list stays empty.
    if (type.kind != ValueKind::Enumeration) return names;
    std::vector<EnumInfo::Member> members = type.GetEnum().GetMembers();
    // Sorted by number, with equal numbers left in the order they came: A=2, B=0, C=2 gives B, A,
    // C.
    std::ranges::stable_sort(members, {}, &EnumInfo::Member::number);
    for (const EnumInfo::Member& member : members)
        names.push_back(member.name);
    return names;
}

const RemoteMethod* RemoteInvokingService::Find(const UseMethod2Server& request) const {
    // The first method of that name is taken, so names must be unique within a class; overloads
    // can't be told apart.
    if (const std::vector<RemoteMethod>* methods = invokeMothodsInfos.Find(request.classFullName))
        for (const RemoteMethod& method : *methods)
            if (method.methodName == request.methodName) return &method;
    return nullptr;
}

static void Call(const RemoteMethod& method, const UseMethod2Server& request) {
    std::vector<std::string> arguments;
    // Follows the order of the descriptions, which is that of the function's parameters. The
    // request's own order does not matter, and names that no description has are ignored.
    for (const ParamsDescriptionAttribute& parameter : method.descriptions) {
        const std::string* json = request.paramNameValues.Find(parameter.paramName);
        if (!json) throw Error("the parameter " + parameter.paramName + " is missing");
        arguments.push_back(*json);
    }
    method.call(arguments);
}

void RemoteInvokingService::OnRemoteInvokingEvent(const NetMessageData& message) {
    const auto request = message.GetMessage<UseMethod2Server>();
    UseMethod2Client answer;
    try {
        // On success the code is left as UseMethod2Client sets it by default.
        if (const RemoteMethod* method = Find(*request))
            Call(*method, *request);
        else
            answer.code = UseMethod2Client::NotFound;
    } catch (const std::exception& error) {
        // Missing arguments, unreadable JSON and standard exceptions from the function itself all
        // end here, so the viewer gets an answer and the server's loop goes on.
        Logger::Error(error.what());
        answer.code = UseMethod2Client::Failed;
        // The message and the stack are cut separately, so a long message can't push out the
        // stack.
        answer.error = Cut(ClassName(typeid(error)) + ": " + error.what(), LongestText) + "\n" +
                       Cut(Logger::Stack(), LongestStack);
    }
    netManager->Send(message.session, answer);
}

}  // namespace TarvoRemoteConsole
