#pragma once

#include "base/OrderedMap.h"
#include "base/Vectors.h"
#include "engine/assets/Asset.h"

// A named look that a renderer or a UI graphic takes over: "MAT_Gray" makes it grey. It holds nothing but
// values, so renderers with different materials still share a draw call.
class Material : public Asset {
public:
    Color tint;                              // multiplied with the renderer's own colour
    Color added{0, 0, 0, 0};                 // light put on top
    float grey = 0;                          // 0 keeps the colours, 1 takes them away
    float additive = 0;                      // 1 adds to what is behind instead of covering it
    OrderedMap<std::string, float> numbers;  // "_Angle" and the like, for renderers that know them

private:
    BOOST_DESCRIBE_CLASS(Material, (Asset), (tint, added, grey, additive, numbers), (), ())
};

// A way of drawing that the content refers to by name. The renderer has one for everything; the name only
// keeps loads and releases in balance and may carry a look.
class Shader : public Asset {
public:
    Ptr<Material> look;

private:
    BOOST_DESCRIBE_CLASS(Shader, (Asset), (look), (), ())
};
