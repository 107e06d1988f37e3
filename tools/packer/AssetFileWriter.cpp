/*
 * Joins objects into one byte string: a mark, their count, then for each its four lengths before
 * its four texts, since nothing else separates them.
 */
#include "tools/packer/AssetFileWriter.h"

#include <cstdint>

namespace {

void AppendNumber(std::string& out, size_t number) {
    // Lowest byte first: 258 becomes 02 01 00 00.
    for (int shift = 0; shift < 32; shift += 8)
        out += char(uint32_t(number) >> shift);
}

}  // namespace

std::string WriteAssetFile(const std::vector<PackedObject>& objects) {
    std::string file = "ASSETS01";
    AppendNumber(file, objects.size());
    for (const PackedObject& object : objects) {
        for (const std::string* part : {&object.className, &object.name, &object.fields, &object.payload})
            AppendNumber(file, part->size());
        file += object.className + object.name + object.fields + object.payload;
    }
    return file;
}
