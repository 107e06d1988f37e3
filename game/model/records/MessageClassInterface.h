#pragma once

// What every record from the server can do: publish itself on the event bus under its own class. The
// network client makes a record from each envelope and calls DispatchMessage; the mirrors and the screens
// listen. Records to the server are plain structs.

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "base/GlobalEvent.h"
#include "base/Ptr.h"
#include "base/Types.h"

// Made with MakePtr, so that listeners can keep what they are given.
struct MessageClassInterface : std::enable_shared_from_this<MessageClassInterface> {
    virtual ~MessageClassInterface() = default;
    virtual void DispatchMessage() = 0;
};
BOOST_DESCRIBE_STRUCT(MessageClassInterface, (), ())

// An answer that says whether the request was granted. Any code but 0 is shown to the player.
struct CodeMessageBase : MessageClassInterface {
    int code = 0;
    std::string e;  // more about the error; may be empty
};
BOOST_DESCRIBE_STRUCT(CodeMessageBase, (MessageClassInterface), (code, e))

// Writes DispatchMessage for the record class T (in records/PublishedDispatch.h, for its registration).
template <class T, class Base = MessageClassInterface>
struct Published : Base {
    void DispatchMessage() override;
};

// A bare result code. Nobody listens to it; its effect is the error dialog.
struct ErrorMessage : Published<ErrorMessage, CodeMessageBase> {};
BOOST_DESCRIBE_STRUCT(ErrorMessage, (CodeMessageBase), ())
