#pragma once

#include "engine/ui/controls/ScrollRect.h"
#include "framework/ui/UILifeCycleInterface.h"
#include "framework/ui/input/InputUIEventProxy.h"

// A scroll view whose content moves through input events, so that scrolling is recorded and played back like
// everything else. It belongs to the UI element above it and stands still until that has begun.
class ScrollRectInput : public ScrollRect, public UILifeCycleInterface {
public:
    std::string m_UIEventKey;

    void Init(const std::string& UIEventKey, int id) override;
    void Dispose() override;
    virtual void OnSetContentAnchoredPosition(const Ptr<InputUIOnScrollEvent>& e);

protected:
    void SetContentAnchoredPosition(Vector2 position) override;

private:
    Ptr<InputEventRegisterInfo<InputUIOnScrollEvent>> m_register;
};
BOOST_DESCRIBE_STRUCT(ScrollRectInput, (ScrollRect), ())
