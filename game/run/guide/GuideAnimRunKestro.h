#pragma once

#include <string>

#include "engine/scene/Component.h"

// Animates a picture of the guide window, from the frame after it was placed. "UpDown" makes it bob; any
// other name leaves it still.
class GuideAnimRunKestro : public Component {
public:
    void Init(const std::string& name);
    void Clear();

private:
    void EachFrame() override;

    std::string animName;
    bool runOnce = false;
};
BOOST_DESCRIBE_STRUCT(GuideAnimRunKestro, (Component), ())
