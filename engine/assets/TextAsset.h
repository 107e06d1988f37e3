#pragma once

#include "engine/assets/PackedAsset.h"

// A text as it was written, line ends included: tables, language files, configurations, JSON.
class TextAsset : public PackedAsset {
public:
    std::string GetText() const { return std::string(GetData().GetBytes()); }
    size_t GetMemorySize() const override { return sizeof(*this) + GetData().GetSize(); }

private:
    BOOST_DESCRIBE_CLASS(TextAsset, (PackedAsset), (), (), ())
};
