#pragma once

#include <cstddef>
#include <functional>
#include <string>
#include <string_view>

// How payloads travel in the game's byte stream: each ends with one '&'. Those inside a payload are spelled
// out, so that nothing else can be taken for an end.
class Frames {
public:
    static constexpr char c_endChar = '&';
    static constexpr std::string_view c_endCharReplaceString = "<FCP:AND>";

    // Far more than any answer of a server takes. One of this size takes fifty times the memory to read.
    static constexpr size_t LongestAnswer = 4 << 20;

    explicit Frames(size_t longest = LongestAnswer) : longest(longest) {}

    static std::string Escape(std::string_view text);
    static std::string Unescape(std::string_view text);

    // Takes bytes as they come and gives every whole payload, still escaped, in order; empty ones are left
    // out. A payload that doesn't end in time throws an Error instead of filling the memory.
    void Append(std::string_view bytes, const std::function<void(std::string payload)>& take);
    void Clear() { tail.clear(); }

private:
    const size_t longest;
    std::string tail;
};
