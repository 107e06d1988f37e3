#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <unordered_map>

#include <yaml-cpp/yaml.h>

#include "base/Types.h"

// Turns fields that a person wrote into the packed form that engine/assets/FieldReader.h describes. Whatever
// does not fit the described class is an error that names the place.
class FieldWriter {
public:
    void Number(uint64_t number);
    void Signed(int64_t number);
    void Real(float number);
    void Text(const std::string& text);

    // A map by field names, or a list in the order of the fields. `where` names the place in errors.
    void Fields(const YAML::Node& source, const ClassInfo& info, const std::string& where);
    void Value(const YAML::Node& source, const ValueType& type, const std::string& where);
    // A map's entry: the field's name and its value.
    void Field(const std::string& name, const YAML::Node& source, const ClassInfo& info,
               const std::string& where);

    std::string Finish() const;

    // The path of an asset by its logical name; throws when there is no such asset of that class.
    std::function<std::string(const std::string& name, const ClassInfo& info)> findAsset;
    // The number of an object of the template; throws when there is none.
    std::function<uint64_t(const std::string& name, const ValueType& type)> findObject;
    // "#RRGGBB" for a colour of the palette, or the text as it is.
    std::function<std::string(const std::string& name)> findColour;

private:
    void Structure(const YAML::Node& source, const ClassInfo& info, const std::string& where);
    void Pointer(const YAML::Node& source, const ValueType& type, const std::string& where);
    void Colour(const std::string& text);

    std::string body;
    std::string texts;
    std::unordered_map<std::string, uint64_t> textNumbers;
};
