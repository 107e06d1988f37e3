#pragma once

#include <functional>
#include <utility>

#include "framework/util/json/JsonUtils.h"
#include "game/model/records/MessageClassInterface.h"

// Where the rules put the records for the player. The connection turns them into text; a scripted player
// reads them as they are.
class Outbox {
public:
    struct Letter {
        Ptr<MessageClassInterface> record;

        const std::string& GetType() const { return Types::OfObject(*record)->GetName(); }
        std::string GetContent() const { return JsonUtils::ToJson(*record); }
        template <class T>
        const T* As() const {
            return dynamic_cast<const T*>(record.get());
        }
    };

    std::function<void(const Letter&)> OnSend;

    template <class T>
    void Send(T record) const {
        static_assert(std::is_base_of_v<MessageClassInterface, T>, "derive it: struct T : Published<T>");
        if (OnSend) OnSend({MakePtr<T>(std::move(record))});
    }
    // The answer to a request that only tells whether it was granted.
    template <class T>
    void SendCode(int code, T record = {}) const {
        record.code = code;
        Send(std::move(record));
    }
};
