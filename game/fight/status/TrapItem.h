#pragma once

#include "framework/ui/UIBase.h"

struct TrapAnimEvent;

// One of the player's traps with its bait. The item is an arm that turns to its place in the fan; the plate
// "bg" sits at its end, and what is on the plate stays upright.
class TrapItem : public UIBase {
public:
    int trapID = 0;
    int bait = 0;

    void UpdateItem(const TrapAnimEvent& e);
    void ChangeNum(int num);
    void ChangeAimRotate(const Quaternion& rotation) { aimRotate = rotation; }

private:
    void OnInit() override;
    void OnUIDestroy() override;
    void EachFrame() override;
    void Arrive();
    void Leave(const Vector3& plateTo);

    Quaternion aimRotate{1, 0, 0, 0};
    Ref<GameObject> go_num;
    Ref<GameObject> go_icon;
};
BOOST_DESCRIBE_STRUCT(TrapItem, (UIBase), ())
