#pragma once

#include "engine/assets/Asset.h"
#include "engine/assets/PackedData.h"

// An asset that carries bytes beside its described fields: pixels, samples, a font file, a text. They stay in
// the packed file until they are asked for.
class PackedAsset : public Asset {
public:
    const PackedData& GetData() const { return data; }
    // Called once by the loader, when the fields are set. Damaged bytes throw here or when they are used.
    virtual void SetData(PackedData newData) { data = std::move(newData); }

protected:
    PackedAsset() = default;

private:
    BOOST_DESCRIBE_CLASS(PackedAsset, (Asset), (), (), ())

    PackedData data;
};
