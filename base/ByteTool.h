#pragma once

#include <string>
#include <string_view>

// Turns a text into the binary object stream that the server takes its digests over. The stream fills a
// buffer that grows by doubling, and the unused rest of that buffer belongs to the result.
class ByteTool {
public:
    static std::string Object2Bytes(std::string_view text);
};
