#pragma once

#include "framework/ui/UIBase.h"

class CollectWindow;
struct ProfessionDataGenerate;

// The tab of one profession in the collection, with a badge that counts its new cards.
class ProfessionItem : public UIBase {
public:
    Ptr<ProfessionDataGenerate> professionDataGenerate;

    void InitItem(const Ptr<ProfessionDataGenerate>& row, const Ref<CollectWindow>& window);
    void SelectItem(bool isSelected);
    void ShowNewCardNum(int count);
    void Btn_Select();

private:
    Ref<CollectWindow> collectWindow;
};
BOOST_DESCRIBE_STRUCT(ProfessionItem, (UIBase), ())
