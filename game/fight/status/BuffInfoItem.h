#pragma once

#include "framework/ui/UIBase.h"

struct BuffDataGenerate;
struct FightBuffInfo;

// A buff as one compact row, for lists. The status windows show BuffItem icons instead.
class BuffInfoItem : public UIBase {
public:
    void UpdateInfo(const FightBuffInfo& buff);
    void ReleaseItem() { isInit = false; }

private:
    void OnUIDestroy() override { ReleaseItem(); }

    bool isInit = false;
    Ptr<BuffDataGenerate> data;
};
BOOST_DESCRIBE_STRUCT(BuffInfoItem, (UIBase), ())
