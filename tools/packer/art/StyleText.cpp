/*
 * Turns a style's text into picture source. Expander copies plain text and follows the ${...}
 * blocks, while Scope evaluates the expressions in them by recursive descent. Every value is a
 * text; arithmetic reads it as a number and writes the result back as text. One Scope serves the
 * style and all the drawings it pulls in, so a name set in one place can be read by whatever is
 * expanded later.
 */
#include "tools/packer/art/StyleText.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <cstdio>
#include <cstdlib>
#include <functional>
#include <sstream>
#include <vector>

#include "base/Error.h"
#include "tools/packer/art/PathData.h"
#include "tools/packer/art/Scenery.h"

namespace {

using Texts = std::vector<std::string>;

// Cuts to three decimals and drops what is not needed: 2.500 becomes 2.5, 3.000 becomes 3 and
// -0.0001 becomes 0. A single spelling of zero matters because conditions compare with the text
// "0".
std::string WriteNumber(double value) {
    char text[40];
    std::snprintf(text, sizeof text, "%.3f", value);
    std::string result = text;
    while (result.back() == '0')
        result.pop_back();
    if (result.back() == '.') result.pop_back();
    return result == "-0" ? "0" : result;
}

bool IsNumber(const std::string& text) {
    // strtod would stop at the terminating zero of an empty text, which would then pass as a
    // number.
    if (text.empty()) return false;
    char* end = nullptr;
    std::strtod(text.c_str(), &end);
    return *end == 0;
}

double ToNumber(const std::string& text) {
    if (!IsNumber(text)) throw Error("\"" + text + "\" is not a number");
    return std::strtod(text.c_str(), nullptr);
}

uint32_t ToSeed(const std::string& text) {
    // Rounds to the nearest whole number; a negative one wraps round, so -1 gives 4294967295.
    return uint32_t(std::lround(ToNumber(text)));
}

std::string WrapPath(const std::string& data) {
    return "<path d=\"" + data + "\"/>";
}

// One number of several in a text.
std::string PartOf(const std::string& text, int index) {
    std::istringstream parts(text);
    std::string part;
    // Counts from 0 and splits at white space: part 1 of "10 20 30" is 20.
    for (int i = 0; i <= index; ++i)
        if (!(parts >> part)) throw Error("\"" + text + "\" has too few parts");
    return part;
}

// How high the icon is drawn when its longer side is 100.
double HeightOf(const std::string& data) {
    PathBounds box = GetPathBounds(ParsePath(data));
    double width = box.right - box.left, height = box.bottom - box.top;
    // The 1.0 keeps an icon without any extent from dividing by zero. An icon 200 wide and 100
    // high gives 50.
    return 100 * height / std::max({1.0, width, height});
}

// The icon centred on the origin, its longer side 100 units.
std::string DrawIcon(const std::string& data, bool solid) {
    std::vector<PathCommand> commands = ParsePath(data);
    PathBounds box = GetPathBounds(commands);
    double scale = 100 / std::max(1.0, std::max(box.right - box.left, box.bottom - box.top));
    // SVG applies the right-hand step first, so the icon is centred in its own units and then
    // scaled. A box from 0 to 512 gives scale(0.195) translate(-256 -256).
    std::string text = "<g transform=\"scale(" + WriteNumber(scale) + ") translate(" +
                       WriteNumber(-(box.left + box.right) / 2) + " " +
                       WriteNumber(-(box.top + box.bottom) / 2) + ")\">";
    // As one path the icon keeps its holes; below, each outline becomes a path of its own and
    // fills them.
    if (!solid) return text + WrapPath(data) + "</g>";
    for (const auto& outline : SplitOutlines(commands))
        text += WrapPath(WritePath(outline));
    return text + "</g>";
}

// Evaluate goes through Compare, Sum, Product and Single, from the loosest binding to the
// tightest. They share the position at, which each moves past what it has read.
class Scope {
public:
    Scope(const Palette& palette, const IconLibrary& icons, const StyleText::Parameters& parameters)
        : palette(palette), icons(icons), names(parameters) {}

    std::string Evaluate(const std::string& expression) {
        at = expression.c_str();
        std::string result = Compare();
        Skip();
        // Whatever is left over is an error, so "1 2" does not pass as 1.
        if (*at != 0) throw Error("unexpected \"" + std::string(at) + "\" in ${" + expression + "}");
        return result;
    }

    void Set(const std::string& name, const std::string& value) { names[name] = value; }

private:
    void Skip() {
        while (*at == ' ')
            ++at;
    }
    bool Take(char c) {
        Skip();
        if (*at != c) return false;
        ++at;
        return true;
    }

    std::string Compare() {
        std::string left = Sum();
        // Compares texts, not numbers. A literal 1.0 has already become "1", but a parameter given
        // as "1.0" keeps its spelling and does not equal 1.
        if (Take('=')) return left == Sum() ? "1" : "0";
        if (Take('<')) return ToNumber(left) < ToNumber(Sum()) ? "1" : "0";
        if (Take('>')) return ToNumber(left) > ToNumber(Sum()) ? "1" : "0";
        return left;
    }

    // Works from left to right, so 10 - 2 - 3 is 5. A value with no operator after it passes
    // through unchecked, which lets colours and path data through. Each step rounds to three
    // decimals: 1 / 3 * 3 gives 0.999.
    std::string Sum() {
        std::string left = Product();
        while (true) {
            if (Take('+'))
                left = WriteNumber(ToNumber(left) + ToNumber(Product()));
            else if (Take('-'))
                left = WriteNumber(ToNumber(left) - ToNumber(Product()));
            else
                return left;
        }
    }

    std::string Product() {
        std::string left = Single();
        while (true) {
            if (Take('*'))
                left = WriteNumber(ToNumber(left) * ToNumber(Single()));
            else if (Take('/'))
                left = WriteNumber(ToNumber(left) / ToNumber(Single()));
            else
                return left;
        }
    }

    std::string Single() {
        Skip();
        if (Take('(')) {
            std::string inner = Compare();
            if (!Take(')')) throw Error("a ) is missing");
            return inner;
        }
        // Binds to the next single value, before any product.
        if (Take('-')) return WriteNumber(-ToNumber(Single()));
        // There is no escape for a quote inside, and a text without a closing quote runs to the
        // end of the expression.
        if (*at == '\'') {
            const char* start = ++at;
            while (*at != 0 && *at != '\'')
                ++at;
            std::string text(start, at);
            if (*at != 0) ++at;
            return text;
        }
        if (std::isdigit(static_cast<unsigned char>(*at)) || *at == '.') {
            char* end = nullptr;
            double value = std::strtod(at, &end);
            at = end;
            return WriteNumber(value);
        }
        const char* start = at;
        while (std::isalnum(static_cast<unsigned char>(*at)) || *at == '_')
            ++at;
        std::string name(start, at);
        if (name.empty()) throw Error("a value is missing before \"" + std::string(at) + "\"");
        // The arguments are fully evaluated before the function is looked up.
        return Take('(') ? Call(name, Arguments()) : Value(name);
    }

    Texts Arguments() {
        Texts arguments;
        // Allows an empty list; otherwise Compare would complain about a missing value.
        if (Take(')')) return arguments;
        do
            arguments.push_back(Compare());
        while (Take(','));
        if (!Take(')')) throw Error("a ) is missing");
        return arguments;
    }

    // A recipe's name goes before a colour of the same name. Its value may in turn name a colour:
    // if tint is "gold" and the palette has gold, the result is the colour's text. This is looked
    // up once, not repeatedly.
    std::string Value(const std::string& name) {
        auto found = names.find(name);
        std::string value = found != names.end() ? found->second : name;
        auto colour = palette.find(value);
        if (colour != palette.end()) return WriteColour(colour->second);
        if (found == names.end())
            throw Error("the recipe gives no \"" + name + "\", and the palette has no such colour");
        return value;
    }

    Colour ToColour(const std::string& text) const {
        // A quoted name arrives here unresolved, while a bare one has already been turned into
        // colour text by Value.
        auto found = palette.find(text);
        return found != palette.end() ? found->second : ParseColour(text);
    }

    std::string Call(const std::string& name, const Texts& a) {
        // at() throws when a value is missing, which the catch below turns into a message with the
        // function's name. Surplus values are ignored.
        auto number = [&](size_t i) { return ToNumber(a.at(i)); };
        using Function = std::function<std::string()>;
        // The entries capture by reference and are valid during this call only. Just the one that
        // is looked up runs, so the others never touch their missing arguments.
        const std::map<std::string, Function> functions{
            {"dark",
             [&] {
                 return WriteColour(MixColours(ToColour(a.at(0)), {0.05, 0.03, 0.09, 1}, number(1)));
             }},
            {"light",
             [&] {
                 return WriteColour(MixColours(ToColour(a.at(0)), {1, 0.96, 0.86, 1}, number(1)));
             }},
            {"mix", [&] { return WriteColour(MixColours(ToColour(a.at(0)), ToColour(a.at(1)), number(2))); }},
            {"icon", [&] { return DrawIcon(icons.GetPath(a.at(0)), false); }},
            {"solid", [&] { return DrawIcon(icons.GetPath(a.at(0)), true); }},
            {"part", [&] { return PartOf(a.at(0), int(number(1))); }},
            {"high", [&] { return WriteNumber(HeightOf(icons.GetPath(a.at(0)))); }},
            {"has",
             [&] {
                 // Expects the name as a quoted text, since a bare name would be replaced by its
                 // value first. A missing, empty or "0" parameter counts as no.
                 auto found = names.find(a.at(0));
                 return std::string(
                     found != names.end() && !found->second.empty() && found->second != "0" ? "1" : "0");
             }},
            {"rand",
             [&] {
                 // The values are seed, index, low and high. With low 10 and high 20 a noise of
                 // 0.25 gives 12.5, and the same seed and index give the same noise again.
                 return WriteNumber(number(2) + (number(3) - number(2)) *
                                                    Scenery::Noise(ToSeed(a.at(0)), int(number(1))));
             }},
            {"mod", [&] { return WriteNumber(std::fmod(number(0), number(1))); }},
            {"min", [&] { return WriteNumber(std::min(number(0), number(1))); }},
            {"max", [&] { return WriteNumber(std::max(number(0), number(1))); }},
            {"sin", [&] { return WriteNumber(std::sin(number(0) * 0.017453293)); }},
            {"cos", [&] { return WriteNumber(std::cos(number(0) * 0.017453293)); }},
            {"ridge",
             [&] {
                 return Scenery::Ridge(ToSeed(a.at(0)), number(1), number(2), number(3), number(4),
                                       number(5));
             }},
            {"pines",
             [&] {
                 return Scenery::Pines(ToSeed(a.at(0)), number(1), number(2), number(3), number(4),
                                       int(number(5)));
             }},
            {"tree", [&] { return Scenery::DeadTree(ToSeed(a.at(0)), number(1), number(2), number(3)); }},
            {"castle", [&] { return Scenery::Castle(ToSeed(a.at(0)), number(1), number(2), number(3)); }},
            {"torn",
             [&] {
                 return Scenery::Torn(ToSeed(a.at(0)), number(1), number(2), number(3), number(4), number(5));
             }},
            {"blob",
             [&] { return Scenery::Blob(ToSeed(a.at(0)), number(1), number(2), number(3), number(4)); }},
            {"star",
             [&] { return Scenery::Star(number(0), number(1), number(2), number(3), int(number(4))); }},
        };
        auto found = functions.find(name);
        if (found == functions.end()) throw Error("there is no function " + name + "()");
        try {
            return found->second();
        } catch (const std::out_of_range&) {
            throw Error(name + "() needs more values");
        }
    }

    const Palette& palette;
    const IconLibrary& icons;
    // A copy, so ${set} and loop counters leave the caller's parameters unchanged.
    StyleText::Parameters names;
    const char* at = nullptr;
};

// Walks the text once; a block that is skipped is walked without output.
class Expander {
public:
    Expander(const std::string& text, Scope& scope, const StyleText::Drawings& drawings)
        : text(text), scope(scope), drawings(drawings) {}

    std::string Run() {
        std::string out;
        if (!Block(&out).empty()) throw Error("an ${end} has no beginning");
        return out;
    }

private:
    // Gives the word that ended the block: "end", "else" or nothing.
    std::string Block(std::string* out) {
        // With no out, nothing is written or evaluated, but inner blocks are still walked so that
        // their ends are not taken for this one's.
        while (true) {
            size_t start = text.find("${", at);
            if (out) out->append(text, at, start == std::string::npos ? start : start - at);
            if (start == std::string::npos) {
                at = text.size();
                return "";
            }
            // The first } ends the code, even inside a quoted text.
            size_t end = text.find('}', start);
            if (end == std::string::npos) throw Error("a ${ is not closed");
            std::string code = text.substr(start + 2, end - start - 2);
            at = end + 1;
            // The word goes back to whoever opened the block: If looks for "else", and Run rejects
            // both.
            if (code == "end" || code == "else") return code;
            if (code.rfind("if ", 0) == 0)
                If(code.substr(3), out);
            else if (code.rfind("for ", 0) == 0)
                For(code.substr(4), out);
            else if (code.rfind("set ", 0) == 0)
                Set(code.substr(4), out);
            else if (code.rfind("draw ", 0) == 0)
                Draw(code.substr(5), out);
            else if (out)
                *out += scope.Evaluate(code);
        }
    }

    void If(const std::string& condition, std::string* out) {
        // Everything but "0" holds, even an empty text; has() is the test that also treats empty
        // as no.
        bool holds = out && scope.Evaluate(condition) != "0";
        // Both branches are walked so that the position ends up after the ${end}; at most one of
        // them gets the output.
        if (Block(holds ? out : nullptr) == "else") Block(out && !holds ? out : nullptr);
    }

    void For(const std::string& code, std::string* out) {
        // FROM ends at the next space and so cannot contain one, while TO is the whole rest: "i 0
        // n - 1" works.
        size_t name = code.find(' '), from = code.find(' ', name + 1);
        if (from == std::string::npos) throw Error("${for NAME FROM TO} needs three parts");
        size_t body = at;
        if (out) {
            // Worked out once before the first pass and not included: 0 to 5 runs from 0 to 4.
            int last = int(ToNumber(scope.Evaluate(code.substr(from + 1))));
            for (int i = int(ToNumber(scope.Evaluate(code.substr(name + 1, from - name - 1)))); i < last;
                 ++i) {
                // The counter is kept in i, so a ${set} of the same name in the body does not
                // change the number of passes. The name keeps its last value after the loop.
                scope.Set(code.substr(0, name), std::to_string(i));
                at = body;
                Block(out);
            }
        }
        // One silent walk moves past the ${end}, which is also needed when the loop ran no pass at
        // all.
        at = body;
        Block(nullptr);
    }

    void Set(const std::string& code, std::string* out) {
        size_t name = code.find(' ');
        if (out) scope.Set(code.substr(0, name), scope.Evaluate(code.substr(name + 1)));
    }

    void Draw(const std::string& expression, std::string* out) {
        // A skipped ${draw} stops here, so a drawing may draw itself inside an ${if} that turns
        // false at some point.
        if (!out) return;
        const std::string name = scope.Evaluate(expression);
        // The drawing is expanded with its own position but in the same scope, so it sees the
        // current names and what it sets remains. Its blocks must open and close within its own
        // text.
        const auto found = drawings.find(name);
        if (found == drawings.end()) throw Error("there is no drawing \"" + name + "\"");
        *out += Expander(found->second, scope, drawings).Run();
    }

    const std::string& text;
    Scope& scope;
    const StyleText::Drawings& drawings;
    size_t at = 0;
};

}  // namespace

std::string StyleText::Expand(const std::string& text, const Parameters& parameters) const {
    Scope scope(palette, icons, parameters);
    return Expander(text, scope, drawings).Run();
}
