#pragma once

#include <string>
#include <string_view>

#include "framework/util/json/JsonValue.h"

// Reads the first JSON value of a text; what follows it is ignored. Beside plain JSON it takes what the
// system's own writers and the server produce: control characters inside texts, keys that are bare numbers
// and, where asked for, bare words such as undefined, which read as null.
//
// Numbers with a point or an exponent become doubles, all others integers. A repeated key keeps its first
// place and its last value. Throws Error for anything malformed, and for texts nested too deeply.
class JsonReader {
public:
    static constexpr int maximumDepth = 256;

    static JsonValue Parse(std::string_view text);
    static JsonValue ParseWithBareWords(std::string_view text);

private:
    JsonReader(std::string_view text, bool takesBareWords)
        : cursor(text.data()), end(text.data() + text.size()), takesBareWords(takesBareWords) {}

    JsonValue ReadValue(int depth);
    JsonValue ReadDictionary(int depth);
    JsonValue ReadList(int depth);
    JsonValue ReadNumber();
    JsonValue ReadWord(int depth);
    std::string ReadText();
    void ReadEscape(std::string& text);
    unsigned ReadUnit();
    void SkipBlanks();
    bool Take(char c);
    [[noreturn]] static void Fail();

    const char* cursor;
    const char* end;
    bool takesBareWords;
};
