/*
 * Turns the words of the command line into ClientOptions with one table, which serves both the
 * parser and the help text. Each row names an option, the value it expects and a setter; for most
 * rows the setter is Set, which picks a Read overload by the type of the member. A new option of a
 * known type therefore needs only a member and a row. What goes wrong while reading is thrown as
 * an Error that ends with the usage text.
 */
#include "app/ClientOptions.h"

#include <algorithm>
#include <cstdio>

#include "base/Types.h"

namespace {

struct Option {
    std::string name;
    std::string value;  // what must stand behind it; empty when it stands alone
    std::string help;
    // An option that stands alone gets an empty text here.
    void (*set)(ClientOptions& options, const std::string& value);
};

template <class E>
void Read(std::optional<E>& member, const std::string& name) {
    member = ParseEnum<E>(name);
    if (!member) throw Error("there is no " + name);
}
void Read(std::string& member, const std::string& value) {
    member = value;
}
void Read(bool& member, const std::string&) {
    member = true;
}

// The member is a template argument, not a captured value, so each instance is an ordinary
// function whose address fits Option::set.
template <auto Member>
void Set(ClientOptions& options, const std::string& value) {
    Read(options.*Member, value);
}

void SetSize(ClientOptions& options, const std::string& value) {
    char rest = 0;
    // The trailing %c catches leftovers: 1920x1080 reads two items, 1920x1080p reads three and is
    // refused. At most five characters are taken for a number, which keeps it within an int;
    // 123456x100 stops at the 6 and reads one item.
    const int read = std::sscanf(value.c_str(), "%5dx%5d%c", &options.width, &options.height, &rest);
    if (read != 2 || options.width <= 0 || options.height <= 0) throw Error("a size is written 1920x1080");
}

const Option c_table[] = {
    {"--mode", "NAME", "Release (as players get it), QA or Developing", &Set<&ClientOptions::mode>},
    {"--status", "NAME", "the screen to start in, such as LogoStatus", &Set<&ClientOptions::status>},
    {"--server", "URL", "table of the regions and their game servers", &Set<&ClientOptions::serverTable>},
    {"--language", "NAME", "ChineseSimplified or English, from now on", &Set<&ClientOptions::language>},
    {"--size", "WxH", "of the window", &SetSize},
    {"--full-screen", "", "over the whole screen", &Set<&ClientOptions::fullScreen>},
    {"--bundles", "", "load from bundles and bring them up to date", &Set<&ClientOptions::useBundles>},
    {"--menu", "", "development builds: choose recording or replay first", &Set<&ClientOptions::showMenu>},
    {"--authoring", "", "the developers' keys", &Set<&ClientOptions::isAuthoring>},
    {"--log", "", "keep a log file", &Set<&ClientOptions::openLog>},
    {"--content", "FOLDER", "packed content", &Set<&ClientOptions::contentFolder>},
    {"--data", "FOLDER", "what the game stores", &Set<&ClientOptions::dataFolder>},
    {"--help", "", "this list", &Set<&ClientOptions::showHelp>},
};

}  // namespace

std::string ClientOptions::Usage() {
    std::string text = "client [options]\n";
    for (const Option& option : c_table) {
        std::string line = "  " + option.name + " " + option.value;
        // Pads the left column to 20 characters: "  --size WxH" has 12 and gets 8 spaces. A longer
        // one would be cut, so name and value may have 16 characters together if a space is to
        // remain before the help.
        line.resize(20, ' ');
        text += line + option.help + "\n";
    }
    return text;
}

ClientOptions ClientOptions::Read(int count, const char* const* words) {
    ClientOptions options;
    // Word 0 is the program's name. When an option with a value is repeated, the last one counts.
    for (int i = 1; i < count; ++i) {
        const std::string word = words[i];
        const Option* option = std::find_if(std::begin(c_table), std::end(c_table),
                                            [&](const Option& one) { return one.name == word; });
        if (option == std::end(c_table)) throw Error("there is no option " + word + "\n" + Usage());
        const bool hasValue = !option->value.empty();
        if (hasValue && i + 1 == count) throw Error(word + " lacks its value\n" + Usage());
        try {
            // The increment also moves the loop past the value. The value is taken whatever it
            // looks like: "--status --log" asks for a status named --log and opens no log.
            option->set(options, hasValue ? words[++i] : "");
        } catch (const Error& problem) {
            // Puts the option in front of the setter's message, as in "--mode: there is no Foo".
            throw Error(word + ": " + problem.what() + "\n" + Usage());
        }
    }
    return options;
}
