#pragma once

#include <map>

#include "devtools/lan/services/CoreNames.h"

namespace SimpleNetManager {

// Marks a message that a server takes from peers who have not logged in.
struct INoLoginMsg {};
BOOST_DESCRIBE_STRUCT(INoLoginMsg, (), ())

// Hands each message to the handlers of its type. A server refuses those that need a login from a session
// without one.
class MessageDispatcher : public IMessageHandler {
public:
    using IMessageHandler::IMessageHandler;
    using IMessageHandler::RegisterMsgEvent;
    using IMessageHandler::UnregisterMsgEvent;

    bool MayUse(const Ptr<Session>& session, const std::string& msgType) override;
    void DispatchMessage(const Ptr<Session>& session, const std::string& msgType,
                         const Ptr<INetSerializable>& msgData) override;
    void RegisterMsgEvent(const ClassInfo& msgType, const MessageHandlerDelegate& handler) override;
    void UnregisterMsgEvent(const ClassInfo& msgType, const MessageHandlerDelegate& handler) override;

private:
    using Handlers = std::map<std::string, MessageHandlerDelegate>;
    Handlers& TableOf(const ClassInfo& msgType);

    Handlers messageHandlers;
    Handlers noLoginMessageHandlers;
};

}  // namespace SimpleNetManager
