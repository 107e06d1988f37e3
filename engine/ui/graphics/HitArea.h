#pragma once

#include "engine/ui/graphics/Graphic.h"

// Catches the pointer inside its rectangle and draws nothing; no fade ever shows it.
class HitArea : public Graphic {
    BOOST_DESCRIBE_CLASS(HitArea, (Graphic), (), (), ())

    void Build(std::vector<Vertex>&, const Camera&) override {}
};
