#pragma once

#include <optional>
#include <string>

#include "base/Delegate.h"
#include "base/Ptr.h"
#include "base/Types.h"

// Something that the player or the network did, on its way through InputManager. Its public fields are what a
// recording keeps of it, so handlers get along with them.
class IInputEventBase {
public:
    IInputEventBase();
    virtual ~IInputEventBase() = default;

    float m_t = 0;  // when it was made, on the recorder's clock

    // Listeners register under this key. It is computed once; a given one stays until Reset.
    const std::string& EventKey();
    void SetEventKey(const std::string& key) { m_eventKey = key; }

    virtual void Reset();
    // Computes the key. Events that don't say otherwise are keyed by their class's name.
    virtual std::string GetEventKey();
    // The public fields as JSON.
    virtual std::string Serialize();

    // Seconds on the recorder's clock; the recorder moves it while it records.
    inline static float s_recorderTime = 0;

protected:
    std::optional<std::string> m_eventKey;
};
BOOST_DESCRIBE_STRUCT(IInputEventBase, (), (m_t))

template <class T>
using InputEventHandle = CallBack<const Ptr<T>&>;
// The event class's name and the event.
using InputEventCallBack = CallBack<const std::string&, const Ptr<IInputEventBase>&>;
