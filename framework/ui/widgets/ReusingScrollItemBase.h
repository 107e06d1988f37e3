#pragma once

#include <map>

#include "base/Value.h"
#include "framework/ui/UIBase.h"

// One row of a ReusingScrollRect. The object of a row that scrolls out of view shows another one next.
class ReusingScrollItemBase : public UIBase {
public:
    using Data = std::map<std::string, Value>;

    int m_index = 0;  // the row it shows

    // Taken into use again, and out of it.
    virtual void OnShow() {}
    virtual void OnHide() {}
    virtual void SetContent(int /*index*/, const Data& /*data*/) {}
    // Whenever the list has moved.
    virtual void OnDrag() {}
};
BOOST_DESCRIBE_STRUCT(ReusingScrollItemBase, (UIBase), ())
