/*
 * Turns a JsonValue tree into text by one recursive walk that appends to a single string. Append
 * picks the spelling by kind and hands containers to AppendItems, which calls back into Append for
 * each child. The JsonForm stays the same for the whole walk, while indentation rises and falls
 * with the depth.
 */
#include "framework/util/json/JsonWriter.h"

#include <charconv>
#include <cmath>

#include "base/Utf8.h"
#include "base/Value.h"
#include "framework/util/json/RoundTrip.h"

const JsonForm JsonForm::server{};
const JsonForm JsonForm::device{.isAscii = true};
const JsonForm JsonForm::fields{.isAscii = true, .isRoundTrip = true, .nullText = "undefined"};

std::string JsonWriter::Write(const JsonValue& value, const JsonForm& form) {
    std::string text;
    JsonWriter(text, form).Append(value);
    return text;
}

static void AppendUnit(std::string& text, unsigned unit) {
    static const char digits[] = "0123456789abcdef";
    text += "\\u";
    for (int shift = 12; shift >= 0; shift -= 4)
        text += digits[(unit >> shift) & 15];
}

static void AppendEscaped(std::string& text, char c, bool isAscii) {
    switch (c) {
        case '"':
            text += "\\\"";
            break;
        case '\\':
            text += "\\\\";
            break;
        case '\b':
            text += "\\b";
            break;
        case '\f':
            text += "\\f";
            break;
        case '\n':
            text += "\\n";
            break;
        case '\r':
            text += "\\r";
            break;
        case '\t':
            text += "\\t";
            break;
        default:
            if (isAscii)
                AppendUnit(text, static_cast<unsigned char>(c));
            else
                text += c;
    }
}

// Copies runs of plain characters in one go and stops only where something needs another spelling.
// Each round consumes at least one character, so the loop ends.
void JsonWriter::AppendQuoted(std::string& text, std::string_view content, bool isAscii) {
    // The cast matters where char is signed: bytes from 0x80 up would otherwise be negative and
    // fail the test against 0x20.
    auto isPlain = [&](char c) {
        return static_cast<unsigned char>(c) >= 0x7F ? !isAscii : c >= 0x20 && c != '"' && c != '\\';
    };
    text += '"';
    for (size_t i = 0; i < content.size();) {
        size_t start = i;
        while (i < content.size() && isPlain(content[i]))
            i++;
        text.append(content, start, i - start);
        start = i;
        while (i < content.size() && static_cast<unsigned char>(content[i]) >= 0x80)
            i++;
        if (i > start) {
            for (char16_t unit : ToUtf16(content.substr(start, i - start)))
                AppendUnit(text, unit);
        } else if (i < content.size()) {
            AppendEscaped(text, content[i++], isAscii);
        }
    }
    text += '"';
}

template <class T>
static void AppendInteger(std::string& text, T value) {
    // The longest 64-bit number, -9223372036854775808, takes 20 characters, so to_chars can't run
    // out of room.
    char digits[24];
    text.append(digits, std::to_chars(digits, digits + sizeof digits, value).ptr);
}

void JsonWriter::Append(const JsonValue& value) {
    if (auto* content = value.As<std::string>()) {
        AppendQuoted(text, *content, form.isAscii);
    } else if (auto* number = value.As<int64_t>()) {
        AppendInteger(text, *number);
    } else if (auto* number = value.As<uint64_t>()) {
        AppendInteger(text, *number);
    } else if (auto* truth = value.As<bool>()) {
        text += *truth ? "true" : "false";
    } else if (auto* number = value.As<float>()) {
        if (!std::isfinite(*number))
            text += form.nullText;  // no reader knows a text for it
        else
            text += form.isRoundTrip ? RoundTripText(*number) : NumberText(*number, 7);
    } else if (auto* number = value.As<double>()) {
        // Doubles take the round-trip text in every form; isRoundTrip concerns single floats only.
        text += std::isfinite(*number) ? RoundTripText(*number) : form.nullText;
    } else if (auto* items = value.AsList()) {
        AppendItems('[', *items, ']', [this](const JsonValue& item) { Append(item); });
    } else if (auto* members = value.AsDictionary()) {
        AppendItems('{', *members, '}', [this](const JsonMember& member) {
            // Such a key goes out without quotes or escapes, so the flag belongs only on keys
            // whose text is a number.
            if (member.isNumber)
                text += member.key;
            else
                AppendQuoted(text, member.key, form.isAscii);
            text += ':';
            if (form.isPretty) text += ' ';
            Append(member.value);
        });
    } else {
        text += form.nullText;
    }
}

template <class Items, class AppendItem>
void JsonWriter::AppendItems(char open, const Items& items, char close, AppendItem appendItem) {
    text += open;
    indentation += 2;
    // With the break below, an empty container in the pretty form spans three lines, the middle
    // one blank; the compact form gives just the two brackets.
    if (items.empty() && form.isPretty) text += '\n';
    for (const auto& item : items) {
        // Recognises the first item by its address, which needs a container with contiguous
        // storage.
        if (&item != items.data()) text += ',';
        BreakLine();
        appendItem(item);
    }
    // Lowered before the last break, so that the closing bracket lines up with the line that
    // opened it.
    indentation -= 2;
    BreakLine();
    text += close;
}

void JsonWriter::BreakLine() {
    if (!form.isPretty) return;
    text += '\n';
    text.append(indentation, ' ');
}
