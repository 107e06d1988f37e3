#include "tools/packer/art/PathData.h"

#include <algorithm>
#include <cctype>
#include <cstdio>
#include <cstdlib>
#include <cstring>

#include "base/Error.h"

namespace {

class PathReader {
public:
    explicit PathReader(const std::string& text) : at(text.c_str()) {}

    std::vector<PathCommand> Read() {
        std::vector<PathCommand> commands;
        char letter = 0;
        while (Skip()) {
            if (std::isalpha(static_cast<unsigned char>(*at))) {
                letter = *at++;
            } else if (letter == 'm') {
                letter = 'l';
            } else if (letter == 'M') {
                letter = 'L';
            }
            ReadOne(letter, commands);
        }
        return commands;
    }

private:
    bool Skip() {
        while (*at == ' ' || *at == ',' || *at == '\n' || *at == '\t' || *at == '\r')
            ++at;
        return *at != 0;
    }

    double Number() {
        Skip();
        char* end = nullptr;
        double value = std::strtod(at, &end);
        if (end == at)
            throw Error(std::string("path data: a number is missing before \"") +
                        std::string(at).substr(0, 20) + "\"");
        at = end;
        return value;
    }

    // The two flags of an arc may be written without a space after them.
    double Flag() {
        Skip();
        return *at++ == '1' ? 1 : 0;
    }

    void ReadOne(char letter, std::vector<PathCommand>& out) {
        bool relative = std::islower(static_cast<unsigned char>(letter)) != 0;
        double baseX = relative ? x : 0, baseY = relative ? y : 0;
        PathCommand command;
        auto& v = command.values;
        char kind = static_cast<char>(std::toupper(static_cast<unsigned char>(letter)));
        command.type = kind;
        auto point = [&](int i) {
            v[i] = baseX + Number();
            v[i + 1] = baseY + Number();
        };
        int last = 0;
        switch (kind) {
            case 'M':
            case 'L':
                point(0);
                break;
            case 'H':
                command.type = 'L';
                v[0] = baseX + Number();
                v[1] = y;
                break;
            case 'V':
                command.type = 'L';
                v[0] = x;
                v[1] = baseY + Number();
                break;
            case 'C':
                point(0);
                point(2);
                point(4);
                last = 4;
                break;
            case 'S':
                command.type = 'C';
                Mirror('C', v);
                point(2);
                point(4);
                last = 4;
                break;
            case 'Q':
                point(0);
                point(2);
                last = 2;
                break;
            case 'T':
                command.type = 'Q';
                Mirror('Q', v);
                point(2);
                last = 2;
                break;
            case 'A':
                v[0] = Number();
                v[1] = Number();
                v[2] = Number();
                v[3] = Flag();
                v[4] = Flag();
                point(5);
                last = 5;
                break;
            case 'Z':
                out.push_back(command);
                x = startX;
                y = startY;
                previous = 'Z';
                return;
            default:
                throw Error(std::string("path data: unknown command \"") + letter + "\"");
        }
        x = v[last];
        y = v[last + 1];
        if (kind == 'M') {
            startX = x;
            startY = y;
        }
        if (last >= 2 && command.type != 'A') {
            controlX = v[last - 2];
            controlY = v[last - 1];
        }
        previous = command.type;
        out.push_back(command);
    }

    void Mirror(char after, std::array<double, 7>& v) const {
        bool has = previous == after;
        v[0] = has ? 2 * x - controlX : x;
        v[1] = has ? 2 * y - controlY : y;
    }

    const char* at;
    double x = 0, y = 0, startX = 0, startY = 0, controlX = 0, controlY = 0;
    char previous = 0;
};

int CountValues(char type) {
    switch (type) {
        case 'C':
            return 6;
        case 'Q':
            return 4;
        case 'A':
            return 7;
        case 'Z':
            return 0;
        default:
            return 2;
    }
}

}  // namespace

std::vector<PathCommand> ParsePath(const std::string& text) {
    return PathReader(text).Read();
}

std::string WritePath(const std::vector<PathCommand>& commands) {
    std::string text;
    char number[32];
    for (const PathCommand& command : commands) {
        text += command.type;
        for (int i = 0; i < CountValues(command.type); ++i) {
            bool isFlag = command.type == 'A' && (i == 3 || i == 4);
            std::snprintf(number, sizeof number, isFlag ? " %.0f" : " %.2f", command.values[i]);
            text += number;
        }
    }
    return text;
}

PathBounds GetPathBounds(const std::vector<PathCommand>& commands) {
    PathBounds bounds{1e9, 1e9, -1e9, -1e9};
    for (const PathCommand& command : commands) {
        int first = command.type == 'A' ? 5 : 0;
        for (int i = first; i + 1 < first + std::max(0, CountValues(command.type) - first); i += 2) {
            bounds.left = std::min(bounds.left, command.values[i]);
            bounds.right = std::max(bounds.right, command.values[i]);
            bounds.top = std::min(bounds.top, command.values[i + 1]);
            bounds.bottom = std::max(bounds.bottom, command.values[i + 1]);
        }
    }
    return bounds;
}

std::vector<std::vector<PathCommand>> SplitOutlines(const std::vector<PathCommand>& commands) {
    std::vector<std::vector<PathCommand>> outlines;
    for (const PathCommand& command : commands) {
        if (command.type == 'M' || outlines.empty()) outlines.emplace_back();
        outlines.back().push_back(command);
    }
    return outlines;
}
