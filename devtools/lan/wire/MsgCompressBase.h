#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include <boost/describe.hpp>

namespace SimpleNetCore {

// A way to compress message bodies. Every registered class derived from this one is known to a configuration,
// by its type byte, which travels in the packets.
class MsgCompressBase {
public:
    virtual ~MsgCompressBase() = default;
    virtual uint8_t GetCompressType() const = 0;
    virtual std::string GetCompressTypeName() const = 0;
    virtual void Init() {}
    virtual std::string Compress(std::string_view datas) = 0;
    virtual std::string Decompress(std::string_view datas) = 0;
    virtual void Release() {}
};
BOOST_DESCRIBE_STRUCT(MsgCompressBase, (), ())

}  // namespace SimpleNetCore
