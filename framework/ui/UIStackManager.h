#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "framework/ui/UITypes.h"

// Remembers in which order the windows of a layer were opened, so that the last one can be closed first.
class UIStackManager : public Component {
public:
    void OnUIOpen(const Ref<UIWindowBase>& ui);
    void OnUIClose(const Ref<UIWindowBase>& ui);
    // Null when the layer has no open window. The layers GameUI and Upper keep no order: an error.
    Ref<UIWindowBase> GetLastUI(UIType uiType);
    void CloseLastUIWindow(UIType uiType);

    int GetCount(UIType uiType);

private:
    using Stack = std::vector<Ref<UIWindowBase>>;
    Stack* FindStack(UIType uiType);

    Stack m_normalStack;
    Stack m_fixedStack;
    Stack m_popupStack;
    Stack m_topBarStack;
};
BOOST_DESCRIBE_STRUCT(UIStackManager, (Component), ())
