#pragma once

#include <chrono>
#include <string>
#include <vector>

#include "base/Ptr.h"
#include "base/Types.h"
#include "framework/util/json/JsonUtils.h"

class InputNetworkMessageEvent;

// Keeps a run from waiting for the server for ever. It knows the requests that have an answer, and lets none
// of them out again before that answer has come, so a second tap does nothing. Only different rewards and goods
// can be asked for side by side. If the answer stays out while the connection stands, the client connects anew:
// the relogin brings the run as the server has it. If there is no answer after that either, a message leads to
// the main menu.
//
// A new request needs a row in the table of the source file.
class RunRequests {
public:
    // From then on it decides on what SendRecord sends.
    static void Init();
    static void SetPatience(std::chrono::milliseconds time) { patience = time; }
    // What was asked is no longer awaited.
    static void Forget();
    // Whether SendRecord would hold it back now. Ask this before the player picks a card for it.
    template <class T>
    static bool HoldsBack(const T& record) {
        return HoldsBack(Types::NameOf<T>(), JsonUtils::ToJson(record));
    }

private:
    using Clock = std::chrono::steady_clock;  // the server's time goes on while the game stalls

    struct Wait {
        std::string request;
        int subject;  // which reward or goods
        Clock::time_point since;
    };

    static bool HoldsBack(const std::string& type, const std::string& content);
    static bool MaySend(const std::string& type, const std::string& content);
    static void OnMessage(const Ptr<InputNetworkMessageEvent>& e);
    static void Update();
    static void GiveUp();

    inline static std::chrono::milliseconds patience{8000};  // longer than a dead line keeps the heartbeat
    inline static std::vector<Wait> waiting;                 // in the order of sending
    inline static bool hasReconnected = false;               // and had no answer since
};
