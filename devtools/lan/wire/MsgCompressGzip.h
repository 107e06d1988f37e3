#pragma once

#include "devtools/lan/wire/MsgCompressBase.h"
#include "framework/util/files/ZipUtils.h"

namespace SimpleNetCore {

class MsgCompressGzip : public MsgCompressBase {
public:
    static constexpr size_t MaxUnpackedSize = 1 << 20;

    uint8_t GetCompressType() const override { return 0; }
    std::string GetCompressTypeName() const override { return "gzip"; }
    std::string Compress(std::string_view datas) override { return ZipUtils::CompressBytes(datas); }
    std::string Decompress(std::string_view datas) override {
        return ZipUtils::DecompressBytes(datas, MaxUnpackedSize);
    }
};
BOOST_DESCRIBE_STRUCT(MsgCompressGzip, (MsgCompressBase), ())

}  // namespace SimpleNetCore
