/*
 * Gives an input event its time and key and writes its registered fields as JSON. Reset stamps it
 * anew for another use.
 */
#include "framework/util/IInputEventBase.h"

#include "framework/util/ClassName.h"
#include "framework/util/JsonWriter.h"
#include "framework/util/ObjectTree.h"

IInputEventBase::IInputEventBase() : m_t(s_recorderTime) {}

const std::string& IInputEventBase::EventKey() {
    // The key is worked out once and kept until Reset, so an override of GetEventKey isn't asked
    // each time.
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
    const ClassInfo* info = Types::OfObject(*this);
    if (!info) throw Error("The event class has not been registered: " + ClassName(typeid(*this)));
    // The cast yields the address of the whole object, which the class's field positions count
    // from, not that of this base.
    return JsonWriter::Write(ObjectTree::ToTree(*info, dynamic_cast<const void*>(this), TreeRules()),
                             JsonForm::fields);
}
