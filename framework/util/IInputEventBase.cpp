#include "framework/util/IInputEventBase.h"

#include "framework/util/ClassName.h"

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
