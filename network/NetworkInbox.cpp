#include "network/NetworkInbox.h"

#include "base/Logger.h"
#include "network/InputNetworkEventProxy.h"
#include "network/PublicText.h"

void NetworkInbox::Dispatch() {
    // Listeners run outside the locks: they may connect, disconnect and send. What they bring about by that
    // is dispatched too, but not for ever.
    constexpr int maximumRounds = 10;
    for (int round = 0; round < maximumRounds; round++) {
        // The states are taken first, so that all messages that came before them are dispatched before them.
        std::vector<NetworkState> states;
        std::vector<NetWorkMessage> messages;
        s_statusList.TryDequeueAll(states);
        s_messageList.TryDequeueAll(messages);
        for (const NetWorkMessage& message : messages)
            DispatchMessage(message);
        for (NetworkState status : states)
            Guard("Status Error: ", [&] { InputNetworkEventProxy::DispatchStatusEvent(status); });
        if (states.empty()) break;
    }
}

void NetworkInbox::DispatchMessage(const NetWorkMessage& msg) {
    try {
        InputNetworkEventProxy::DispatchMessageEvent(msg.m_MessageType, msg.m_data);
    } catch (...) {
        const std::string problem = CurrentErrorText();
        Logger::Error("Message Error: MessageType is ->" + msg.m_MessageType + "<- MessageContent is ->" +
                      PublicText::OfEnvelope(msg.m_data) + "<-\n" + problem);
    }
}

void NetworkInbox::Clear() {
    s_messageList.Clear();
    s_statusList.Clear();
}
