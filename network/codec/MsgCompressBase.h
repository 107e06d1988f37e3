#pragma once

#include <string>

// Shrinks long payloads. A packed one says so itself: two digits for the length of the method's name, the
// name, then Base64. All others pass through untouched, so both kinds can travel on one connection.
class MsgCompressBase {
public:
    static constexpr size_t compressLimit = 5120;  // bytes; shorter payloads stay as they are

    virtual ~MsgCompressBase() = default;
    virtual std::string GetCompressType() const = 0;
    virtual std::string CompressBytes(const std::string& bytes) const = 0;
    virtual std::string DecompressBytes(const std::string& bytes) const = 0;

    std::string CompressString(const std::string& text) const;
    // Throws Error when a packed payload can't be unpacked.
    std::string DecompressString(const std::string& text) const;
};

class MsgCompressGzip : public MsgCompressBase {
public:
    std::string GetCompressType() const override { return "gzip"; }
    std::string CompressBytes(const std::string& bytes) const override;
    std::string DecompressBytes(const std::string& bytes) const override;
};
