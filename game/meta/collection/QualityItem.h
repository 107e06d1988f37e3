#pragma once

#include "framework/ui/UIBase.h"
#include "game/model/Enumerations.h"

class CollectWindow;

// A toggle that filters the collection by one quality. The window's template says which.
class QualityItem : public UIBase {
public:
    CardQualityType cardQualityType = CardQualityType::White;

    void InitItem(const Ref<CollectWindow>& window);
    void SelectQuality(bool isSelected);
    void SelectItem();
    void ReleaseItem() { RemoveAllListener(); }

private:
    Ref<CollectWindow> collectWindow;
};
BOOST_DESCRIBE_STRUCT(QualityItem, (UIBase), (cardQualityType))
