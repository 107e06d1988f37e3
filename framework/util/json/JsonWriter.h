#pragma once

#include <string>
#include <string_view>

#include "framework/util/json/JsonValue.h"

// How the members of a JSON text are spelled. The system has three readers to please: the game server, the
// configurations and records on the device, and the host application.
struct JsonForm {
    bool isAscii = false;      // everything beyond ASCII as \u and four digits
    bool isRoundTrip = false;  // single floats with 9 digits where 7 lose something
    bool isPretty = false;     // a line for each member, indented by two blanks
    const char* nullText = "null";

    static const JsonForm server;
    static const JsonForm device;
    static const JsonForm fields;
};

// Writes a tree as text, compact unless the form says otherwise.
class JsonWriter {
public:
    static std::string Write(const JsonValue& value, const JsonForm& form = JsonForm::server);

    static void AppendQuoted(std::string& text, std::string_view content, bool isAscii);

private:
    JsonWriter(std::string& text, const JsonForm& form) : text(text), form(form) {}
    void Append(const JsonValue& value);
    template <class Items, class AppendItem>
    void AppendItems(char open, const Items& items, char close, AppendItem appendItem);
    void BreakLine();

    std::string& text;
    const JsonForm& form;
    size_t indentation = 0;
};
