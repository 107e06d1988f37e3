#pragma once

#include <string>

#include "framework/ui/UIBase.h"

// Shows one effect in the raw image "Root", through a camera of its own.
class FullScreenEFXItem : public UIBase {
public:
    void InitItem(const std::string& name);    // in perspective, on the cards' layer
    void InitItemUI(const std::string& name);  // orthographic
    void ClearEFXs();

    void OnUIDestroy() override { ClearEFXs(); }

private:
    Ptr<UIModelShowTool::UIModelShowData> EFX;
};
BOOST_DESCRIBE_STRUCT(FullScreenEFXItem, (UIBase), ())
