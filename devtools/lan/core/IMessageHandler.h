#pragma once

#include <string>

#include "base/Delegate.h"
#include "base/Types.h"
#include "devtools/lan/core/Session.h"
#include "devtools/lan/transport/TransportEventData.h"
#include "devtools/lan/wire/INetSerializable.h"

namespace SimpleNetCore {

// What a handler of one message type gets.
struct NetMessageData {
    // The message as its class; null when there is none, an error when it is another.
    template <class T>
    Ptr<T> GetMessage() const {
        Ptr<T> message = CastPtr<T>(msgData);
        if (msgData && !message) throw Error("the message is no " + Types::NameOf<T>());
        return message;
    }

    std::string msgType;
    Ptr<Session> session;
    Ptr<INetSerializable> msgData;
};

using MessageHandlerDelegate = Delegate<void(const NetMessageData&)>;

// How received messages and connection events reach the application, on the main thread. Messages of a class
// unknown here come as null with their type's name.
class IMessageHandler {
public:
    explicit IMessageHandler(bool isServer) : isServer(isServer) {}
    virtual ~IMessageHandler() = default;

    // Asked before a message is built from its bytes; false drops it.
    virtual bool MayUse(const Ptr<Session>& /*session*/, const std::string& /*msgType*/) { return true; }
    virtual void DispatchMessage(const Ptr<Session>& session, const std::string& msgType,
                                 const Ptr<INetSerializable>& msgData) = 0;
    virtual void OnConnectedEvent(const Ptr<Session>&) {}
    virtual void OnDisconnectedEvent(const Ptr<Session>&, const EDisconnectInfo&) {}

    template <class T>
    void RegisterMsgEvent(const MessageHandlerDelegate& handlerDelegate) {
        RegisterMsgEvent(ClassOf<T>(), handlerDelegate);
    }
    template <class T>
    void UnregisterMsgEvent(const MessageHandlerDelegate& handlerDelegate) {
        UnregisterMsgEvent(ClassOf<T>(), handlerDelegate);
    }
    virtual void RegisterMsgEvent(const ClassInfo& /*msgType*/, const MessageHandlerDelegate&) {}
    virtual void UnregisterMsgEvent(const ClassInfo& /*msgType*/, const MessageHandlerDelegate&) {}

protected:
    const bool isServer;
};

}  // namespace SimpleNetCore
