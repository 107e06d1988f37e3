#pragma once

#include <functional>
#include <utility>

#include "framework/util/JsonUtils.h"
#include "game/model/records/MessageClassInterface.h"

// Where the rules put the records for the player. The connection turns them into text; a scripted player
// reads them as they are.
class Outbox {
public:
    struct Letter {
        const std::string* type = nullptr;  // the record's registered name
        Ptr<MessageClassInterface> record;
        std::string (*toJson)(const MessageClassInterface&) = nullptr;

        std::string GetContent() const { return toJson(*record); }
        template <class T>
        const T* As() const {
            return dynamic_cast<const T*>(record.get());
        }
    };

    std::function<void(const Letter&)> OnSend;

    template <class T>
    void Send(T record) const {
        static const std::string& type = Types::NameOf<T>();
        if (!OnSend) return;
        OnSend({&type, MakePtr<T>(std::move(record)), [](const MessageClassInterface& sent) {
                    return JsonUtils::ToJson(static_cast<const T&>(sent));
                }});
    }
    // The answer to a request that only tells whether it was granted.
    template <class T>
    void SendCode(int code, T record = {}) const {
        record.code = code;
        Send(std::move(record));
    }
};
