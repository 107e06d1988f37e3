#include "framework/util/input/IInputEventBase.h"

#include "base/ClassName.h"
#include "framework/data/records/Serializer.h"

IInputEventBase::IInputEventBase() : m_t(s_recorderTime) {}

const std::string& IInputEventBase::EventKey() {
    if (!m_eventKey) m_eventKey = GetEventKey();
    return *m_eventKey;
}

void IInputEventBase::Reset() {
    m_eventKey.reset();
    m_t = s_recorderTime;
}

std::string IInputEventBase::GetEventKey() {
    return m_eventKey ? *m_eventKey : ClassName(typeid(*this));
}

std::string IInputEventBase::Serialize() {
    // Of an unknown class only the fields of this base would be written.
    if (!Types::OfObject(*this))
        throw Error("The event class is not registered: " + ClassName(typeid(*this)));
    return Serializer::Serialize(*this);
}
