#pragma once

#include "engine/ui/graphics/Image.h"

// An image that is seen only where the mask around it is not: the mask cuts a hole into it.
class HoleImage : public Image {
public:
    bool IsDrawnOutsideMask() const override { return true; }

private:
    BOOST_DESCRIBE_CLASS(HoleImage, (Image), (), (), ())
};
