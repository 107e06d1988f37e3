#pragma once

#include <string>
#include <vector>

// One object of an asset file as engine/assets/AssetBundle.cpp reads it.
struct PackedObject {
    std::string className;
    std::string name;
    std::string fields;  // what a FieldWriter finished
    std::string payload;
};

std::string WriteAssetFile(const std::vector<PackedObject>& objects);
