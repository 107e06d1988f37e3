#pragma once

#include <string>
#include <vector>

#include "base/Types.h"
#include "framework/util/json/JsonUtils.h"
#include "game/model/records/LoginRecords.h"
#include "network/InputNetworkEvents.h"

// Requests that must reach the server, also across disconnections and restarts: each is kept on the device
// for its user and sent again every two seconds until the expected answer comes.
//
//     ResendMessageManager::AddResendMessage(request, "BuyGoods2Client");
class ResendMessageManager {
public:
    struct ResendMessage {
        std::string removeMT;  // the type of the answer that confirms it
        std::string mt;
        std::string content;
        bool noSend = false;  // only kept
        BOOST_DESCRIBE_CLASS(ResendMessage, (), (removeMT, mt, content, noSend), (), ())
    };
    static constexpr const char* ResendMsgFile = "ResendMsgFile";
    static constexpr float resendTime = 2;  // seconds, in game time

    // As AutoReconnectController::Init. Whoever handles the login calls OnUserLogin at each answer to one.
    static void Init();
    static void OnUserLogin(const Ptr<UserLogin2Client>& msg);

    // A request that is already kept is replaced.
    template <class M>
    static void AddResendMessage(const M& data, const std::string& removeMT, bool noSend = false) {
        AddResendMessage({removeMT, Types::NameOf<M>(), JsonUtils::ToJson(data), noSend});
    }
    static void AddResendMessage(const ResendMessage& message);
    static const std::vector<ResendMessage>& GetMessages() { return msgs; }

    inline static bool startResend = false;
    // Told each confirming record.
    inline static CallBack<const Ptr<MessageClassInterface>&> ReceiveMsgCallBack;

private:
    static void Update();
    static void OnMessage(const Ptr<InputNetworkMessageEvent>& e);
    static void LoadRecord();
    static void SaveRecord();

    inline static Ptr<User> user;
    inline static float tempResendTime = 0;
    inline static std::vector<ResendMessage> msgs;
};
