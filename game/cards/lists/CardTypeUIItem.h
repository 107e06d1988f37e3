#pragma once

#include "framework/ui/UIBase.h"

class Material;
struct CardDataGenerate;

// The badge of one tag on a flat card. The badges of a card are centred on their parent.
class CardTypeUIItem : public UIBase {
public:
    float width = 70;  // the distance between two badges

    void InitItem(const CardDataGenerate& data, int index, int allNum);
    void SetMaterial(const Ptr<Material>& material);
};
BOOST_DESCRIBE_STRUCT(CardTypeUIItem, (UIBase), (width))
