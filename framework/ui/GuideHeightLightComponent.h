#pragma once

#include <string>

#include "engine/scene/Component.h"

// Lifts a control above the tutorial's dark cover, from the first frame on: by then its layout has settled.
// It gives the control a drawing layer of its own, or changes the one it has, and puts everything back later.
class GuideHeightLightComponent : public Component {
public:
    int order = 1;

    void SetHeightLight();
    void ClearGuide();

private:
    // What the lift changed.
    struct GuideChangeData {
        bool isCreateCanvas = false;
        bool isCreateGraphic = false;
        std::string oldSortingLayerName;
        int OldSortingOrder = 0;
        bool OldOverrideSorting = false;
    };

    void WhenEnabled() override { RunGuide = true; }
    void EachFrame() override;

    GuideChangeData status;
    bool RunGuide = false;
    bool isLifted = false;
};
BOOST_DESCRIBE_STRUCT(GuideHeightLightComponent, (Component), (order))
