/*
 * Cuts a byte stream into payloads at each '&', holds an unfinished end in tail between calls, and
 * swaps '&' for its replacement inside payloads.
 */
#include "network/codec/Frames.h"

#include "base/Error.h"
#include "base/PlainText.h"

std::string Frames::Escape(std::string_view text) {
    return PlainText::Replace(text, std::string_view(&c_endChar, 1), c_endCharReplaceString);
}

std::string Frames::Unescape(std::string_view text) {
    return PlainText::Replace(text, c_endCharReplaceString, std::string_view(&c_endChar, 1));
}

void Frames::Append(std::string_view bytes, const std::function<void(std::string payload)>& take) {
    // With "ab" in tail, "c&&d" gives "abc", skips the empty payload and leaves "d" for the next
    // call.
    for (size_t end; (end = bytes.find(c_endChar)) != std::string_view::npos; bytes.remove_prefix(end + 1)) {
        std::string payload = std::move(tail);
        tail.clear();
        payload.append(bytes.substr(0, end));
        if (!payload.empty()) take(std::move(payload));
    }
    if (tail.size() + bytes.size() > longest) {
        tail.clear();
        throw Error("a message of the game's protocol does not end");
    }
    tail.append(bytes);
}
