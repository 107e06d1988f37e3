#pragma once

#include "base/OrderedMap.h"
#include "base/Vectors.h"
#include "engine/assets/Asset.h"

class Texture;

// A named look that a renderer or a UI graphic takes over: "MAT_Gray" makes it grey. It holds nothing but
// values, so renderers with different materials still share a draw call. Its settings have the names under
// which the game sets them: "_Color", "_AddColor", "_MainTex", "_Grey", "_Additive", "_TexAlpha", "_Angle"
// and so on.
class Material : public Asset {
public:
    Material() = default;

    // Multiplied with the renderer's own colour.
    const Color& GetTint() const { return tint; }
    // Light put on top.
    const Color& GetAdded() const { return added; }
    // 0 keeps the colours, 1 takes them away.
    float GetGrey() const { return grey; }
    // 1 adds to what is behind instead of covering it.
    float GetAdditive() const { return additive; }

    // An unknown number reads as 0, "_TexAlpha" as 1.
    float GetFloat(const std::string& setting) const;
    void SetFloat(const std::string& setting, float value);
    void SetColor(const std::string& setting, const Color& color);
    // The picture that replaces the renderer's own, or null.
    const Ptr<Texture>& GetTexture() const { return texture; }
    void SetTexture(const std::string& setting, const Ptr<Texture>& newTexture);

    // Changes with every setting.
    int GetVersion() const { return version; }

private:
    BOOST_DESCRIBE_CLASS(Material, (Asset), (), (), (tint, added, grey, additive, numbers))

    Color tint;
    Color added{0, 0, 0, 0};
    float grey = 0;
    float additive = 0;
    OrderedMap<std::string, float> numbers;
    Ptr<Texture> texture;
    int version = 1;
};

// A way of drawing that the content refers to by name. The renderer has one for everything; the name only
// keeps loads and releases in balance and may carry a look.
class Shader : public Asset {
public:
    Ptr<Material> look;

private:
    BOOST_DESCRIBE_CLASS(Shader, (Asset), (look), (), ())
};
