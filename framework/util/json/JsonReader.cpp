#include "framework/util/json/JsonReader.h"

#include <charconv>
#include <unordered_map>

#include "base/Error.h"
#include "base/Utf8.h"

JsonValue JsonReader::Parse(std::string_view text) {
    return JsonReader(text, false).ReadValue(0);
}

JsonValue JsonReader::ParseWithBareWords(std::string_view text) {
    return JsonReader(text, true).ReadValue(0);
}

void JsonReader::Fail() {
    throw Error("Invalid JSON string");
}

void JsonReader::SkipBlanks() {
    while (cursor != end && (*cursor == ' ' || *cursor == '\n' || *cursor == '\r' || *cursor == '\t'))
        cursor++;
}

bool JsonReader::Take(char c) {
    SkipBlanks();
    if (cursor == end || *cursor != c) return false;
    cursor++;
    return true;
}

static bool IsNumberCharacter(char c) {
    return (c >= '0' && c <= '9') || c == '-' || c == '+' || c == '.' || c == 'e' || c == 'E';
}

static bool IsWordCharacter(char c) {
    return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '_' || c == '$';
}

JsonValue JsonReader::ReadValue(int depth) {
    if (depth > maximumDepth) throw Error("The JSON text is nested too deeply");
    SkipBlanks();
    if (cursor == end) Fail();
    switch (*cursor) {
        case '"':
            return ReadText();
        case '{':
            return ReadDictionary(depth);
        case '[':
            return ReadList(depth);
        default:
            break;
    }
    if ((*cursor >= '0' && *cursor <= '9') || *cursor == '-') return ReadNumber();
    return ReadWord(depth);
}

// Few members are compared one by one; many, as in the tables of records, go through a map.
static void MergeRepeatedKeys(JsonValue::Dictionary& members) {
    auto merge = [&](auto findEarlier) {
        size_t kept = 0;
        for (size_t i = 0; i < members.size(); i++) {
            if (JsonMember* earlier = findEarlier(i, kept)) {
                earlier->value = std::move(members[i].value);
                continue;
            }
            if (kept != i) members[kept] = std::move(members[i]);
            kept++;
        }
        members.resize(kept);
    };
    if (members.size() <= 32) {
        merge([&](size_t i, size_t kept) -> JsonMember* {
            for (size_t k = 0; k < kept; k++) {
                if (members[k].key == members[i].key) return &members[k];
            }
            return nullptr;
        });
        return;
    }
    std::unordered_map<std::string, size_t> places;
    merge([&](size_t i, size_t kept) -> JsonMember* {
        auto [place, isNew] = places.try_emplace(members[i].key, kept);
        return isNew ? nullptr : &members[place->second];
    });
}

JsonValue JsonReader::ReadDictionary(int depth) {
    cursor++;
    JsonValue::Dictionary members;
    if (Take('}')) return members;
    members.reserve(8);  // saves most records the first moves
    do {
        SkipBlanks();
        if (cursor == end) Fail();
        JsonMember& member = members.emplace_back();
        if (*cursor == '"') {
            member.key = ReadText();
        } else {
            const char* start = cursor;
            ReadNumber();
            member.key.assign(start, cursor);
            member.isNumber = true;
        }
        if (!Take(':')) Fail();
        member.value = ReadValue(depth + 1);
    } while (Take(','));
    if (!Take('}')) Fail();
    MergeRepeatedKeys(members);
    return members;
}

JsonValue JsonReader::ReadList(int depth) {
    cursor++;
    JsonValue::List items;
    if (Take(']')) return items;
    do {
        items.push_back(ReadValue(depth + 1));
    } while (Take(','));
    if (!Take(']')) Fail();
    return items;
}

template <class T>
static T Convert(const char* start, const char* end) {
    T value{};
    auto [rest, problem] = std::from_chars(start, end, value);
    if (problem == std::errc::result_out_of_range)
        throw Error("A JSON number does not fit: " + std::string(start, end));
    if (problem != std::errc() || rest != end) throw Error("Invalid JSON string");
    return value;
}

JsonValue JsonReader::ReadNumber() {
    const char* start = cursor;
    bool isWhole = true;
    for (; cursor != end && IsNumberCharacter(*cursor); cursor++) {
        if (*cursor == '.' || *cursor == 'e' || *cursor == 'E') isWhole = false;
    }
    if (!isWhole) return Convert<double>(start, cursor);
    // Up to 18 digits always fit the signed range.
    if (cursor - start > 18 && *start != '-') return Convert<uint64_t>(start, cursor);
    return Convert<int64_t>(start, cursor);
}

JsonValue JsonReader::ReadWord(int depth) {
    const char* start = cursor;
    while (cursor != end && IsWordCharacter(*cursor))
        cursor++;
    std::string_view word(start, size_t(cursor - start));
    if (word == "true") return true;
    if (word == "false") return false;
    if (word == "null") return nullptr;
    // At the top of a text only the one word that is written there: any other text is no JSON at all.
    if (takesBareWords && (word == "undefined" || (depth > 0 && !word.empty()))) return nullptr;
    Fail();
}

std::string JsonReader::ReadText() {
    cursor++;
    std::string text;
    for (;;) {
        const char* start = cursor;
        while (cursor != end && *cursor != '"' && *cursor != '\\')
            cursor++;
        text.append(start, cursor);
        if (cursor == end) Fail();
        if (*cursor++ == '"') return text;
        ReadEscape(text);
    }
}

void JsonReader::ReadEscape(std::string& text) {
    if (cursor == end) Fail();
    char c = *cursor++;
    switch (c) {
        case 'b':
            text += '\b';
            return;
        case 'f':
            text += '\f';
            return;
        case 'n':
            text += '\n';
            return;
        case 'r':
            text += '\r';
            return;
        case 't':
            text += '\t';
            return;
        case 'u':
            break;
        case '"':
        case '\\':
        case '/':
            text += c;
            return;
        default:
            Fail();
    }
    char32_t point = ReadUnit();
    bool isFirstHalf = point >= 0xD800 && point < 0xDC00;
    if (isFirstHalf && end - cursor >= 6 && cursor[0] == '\\' && cursor[1] == 'u') {
        const char* before = cursor;
        cursor += 2;
        unsigned second = ReadUnit();
        if (second >= 0xDC00 && second < 0xE000)
            point = 0x10000 + ((point - 0xD800) << 10) + (second - 0xDC00);
        else
            cursor = before;
    }
    AppendCharacter(text, point);
}

unsigned JsonReader::ReadUnit() {
    unsigned unit = 0;
    if (end - cursor < 4) Fail();
    auto [rest, problem] = std::from_chars(cursor, cursor + 4, unit, 16);
    if (problem != std::errc() || rest != cursor + 4) Fail();
    cursor = rest;
    return unit;
}
