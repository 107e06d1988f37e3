#pragma once

#include "framework/ui/UIBase.h"

class SelectDifficultyWindow;
struct ProfessionDataGenerate;

// The card of one profession in the run setup. Without a key it is the placeholder for those still to come.
class ProfessionInfoItem : public UIBase {
public:
    std::string key;
    Ptr<ProfessionDataGenerate> data;
    Vector2 bigSize{0, 0};
    Vector2 smallSize{0, 0};  // folded away, while another card is chosen

    void InitItem(const std::string& professionKey, const Ref<SelectDifficultyWindow>& window);
    void UpdateItem();
    void SelectProfession();
    void Fold(bool isFolded);

private:
    Ref<SelectDifficultyWindow> selectDifficultyWindow;
};
BOOST_DESCRIBE_STRUCT(ProfessionInfoItem, (UIBase), ())
