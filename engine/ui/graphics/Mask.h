#pragma once

#include "engine/scene/Component.h"

// Shows what stands below it only inside the shape of the graphic on the same object.
class Mask : public Component {
public:
    // Whether the graphic itself is seen too.
    bool GetShowMaskGraphic() const { return showMaskGraphic; }
    void SetShowMaskGraphic(bool isShown) { showMaskGraphic = isShown; }

private:
    BOOST_DESCRIBE_CLASS(Mask, (Component), (), (), (showMaskGraphic))

    void WhenEnabled() override;
    void WhenDisabled() override;

    bool showMaskGraphic = true;
};
