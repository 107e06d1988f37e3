#pragma once

#include "framework/ui/UIBase.h"

class BonfireWindow;
struct BonfireEventConfigDataGenerate;
struct BonfireEventData;

// One thing that the player can do at a bonfire. A tap sends the choice, after asking for a card if it needs
// one.
class BonfireItem : public UIBase {
public:
    Ptr<BonfireEventData> bonfireEventData;
    Ptr<BonfireEventConfigDataGenerate> data;

    void Init(const Ref<BonfireWindow>& window, const Ptr<BonfireEventData>& option);
    using UIBase::Init;
    bool IsUsedUp() const;
    // The key of a hint that tells why the option would do nothing, or null.
    const char* FindRefusal() const;
    void OnButton_Item();

private:
    Ref<BonfireWindow> win;
};
BOOST_DESCRIBE_STRUCT(BonfireItem, (UIBase), ())
