/*
 * Maps setting names to the values of a material. Names with a field of their own go there, other
 * numbers into a map, and each setter raises the version.
 */
#include "engine/assets/Material.h"

#include "base/Logger.h"

float Material::GetFloat(const std::string& setting) const {
    if (setting == "_Grey") return grey;
    if (setting == "_Additive") return additive;
    const float* number = numbers.Find(setting);
    // A number that was set wins over these defaults, even for "_TexAlpha".
    return number ? *number : setting == "_TexAlpha" ? 1 : 0;
}

void Material::SetFloat(const std::string& setting, float value) {
    ++version;
    if (setting == "_Grey")
        grey = value;
    else if (setting == "_Additive")
        additive = value;
    else
        numbers[setting] = value;
}

void Material::SetColor(const std::string& setting, const Color& color) {
    // Raised before the name is checked, so an unknown name changes the version too.
    ++version;
    if (setting == "_Color")
        tint = color;
    else if (setting == "_AddColor")
        added = color;
    else
        Logger::Warning("Material " + GetName() + " has no colour " + setting);
}

void Material::SetTexture(const std::string& setting, const Ptr<Texture>& newTexture) {
    ++version;
    if (setting == "_MainTex")
        texture = newTexture;
    else
        Logger::Warning("Material " + GetName() + " has no texture " + setting);
}
