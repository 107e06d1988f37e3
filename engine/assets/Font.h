#pragma once

#include "engine/assets/PackedAsset.h"

// A typeface: the bytes of a font file, one face of it. Text labels and signed-distance labels share it.
class Font : public PackedAsset {
public:
    int faceIndex = 0;

    size_t GetMemorySize() const override { return sizeof(*this) + GetData().GetSize(); }

private:
    BOOST_DESCRIBE_CLASS(Font, (PackedAsset), (faceIndex), (), ())
};
