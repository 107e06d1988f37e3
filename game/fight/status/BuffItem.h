#pragma once

#include <string>
#include <vector>

#include "framework/ui/UIBase.h"

struct BuffDataGenerate;
struct FightBuffInfo;

// The icon of a buff below a life bar, with its stacks and the turns it still lasts.
class BuffItem : public UIBase {
public:
    Ptr<BuffDataGenerate> data;  // null until the first UpdateItem
    int count = 0;               // the sum of the changes shown so far
    int time = 0;

    static std::string CreatBuffIconName(const BuffDataGenerate& row);

    void UpdateItem(const FightBuffInfo& buff, int countChange);
    void UpdateIcon(const std::string& iconName) { SetImageSprite("Img", iconName); }
    void ClearNum() { count = time = 0; }
    void ReleaseItem();
    // Its name and what it does, with the present numbers.
    std::string GetDescription() const;

    // --- Pulses of the picture, the turns and the stacks
    void Trigger();
    void TimeChange();
    void CountChange();

private:
    void OnInit() override;
    void OnUIDestroy() override { ReleaseItem(); }

    bool isInit = false;
    Ref<GameObject> go_img;
    Ref<GameObject> go_time;
    Ref<GameObject> go_count;
    std::vector<std::string> descriptionArray;
};
BOOST_DESCRIBE_STRUCT(BuffItem, (UIBase), ())
