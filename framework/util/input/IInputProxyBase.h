#pragma once

#include <string>

#include "framework/util/HeapObjectPool.h"
#include "framework/util/input/IInputEventBase.h"

// Base of the sources of live input. While a recording is played back they are all switched off, so that
// nothing live mixes with it.
class IInputProxyBase {
public:
    static bool IsActive() { return s_isActive; }
    static void SetIsActive(bool isActive) { s_isActive = isActive; }

protected:
    template <class M>
    static Ptr<M> GetEvent(const std::string& eventKey) {
        const Ptr<M> inputEvent = HeapObjectPool<M>::GetObject();
        inputEvent->SetEventKey(eventKey);
        return inputEvent;
    }

private:
    inline static bool s_isActive = true;
};
