#pragma once

#include "base/Vectors.h"
#include "engine/scene/Component.h"

// Keeps a root of the UI as large as the screen, in UI units, and puts it over the stage: its camera sees as
// much of the world as the stage camera does, and the root's scale turns UI units into the world's. So a
// place in the world is the same point of the screen to both, and dividing by this scale gives UI units.
class CanvasScaler : public Component {
public:
    // The size for which the UI is drawn. Narrower screens get more height, wider ones more width.
    static constexpr Vector2 designSize{1920, 1080};
    Vector2 GetReferenceResolution() const { return designSize; }

private:
    BOOST_DESCRIBE_CLASS(CanvasScaler, (Component), (), (), ())

    void WhenEnabled() override { Fit(); }
    void LateFrame() override { Fit(); }
    void Fit();
};
