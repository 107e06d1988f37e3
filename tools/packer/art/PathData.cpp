/*
 * Reads path text into absolute commands, writes them back, measures them and splits them into
 * outlines. PathReader folds relative letters and the short forms H, V, S and T into the six types
 * M, L, C, Q, A and Z, so the functions after it need to handle just those. CountValues tells them
 * how many of a command's seven slots are in use. Except for Z, the end point stands in the last
 * two of these.
 */
#include "tools/packer/art/PathData.h"

#include <algorithm>
#include <cctype>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <numbers>

#include "base/Error.h"

namespace {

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

// Keeps a pointer into the caller's text, so that text must outlive the reader.
class PathReader {
public:
    explicit PathReader(const std::string& text) : at(text.c_str()) {}

    std::vector<PathCommand> Read() {
        std::vector<PathCommand> commands;
        char letter = 0;
        while (Skip()) {
            // A number where a letter could stand repeats the last command, but after a move it
            // draws a line: "M0 0 10 0" gives M 0 0 and L 10 0. If the text begins with a number,
            // letter is still 0 and TypeOf throws.
            if (std::isalpha(static_cast<unsigned char>(*at))) {
                letter = *at++;
            } else if (letter == 'm') {
                letter = 'l';
            } else if (letter == 'M') {
                letter = 'L';
            } else if (letter == 'z' || letter == 'Z') {
                throw Error("path data: a number follows the end of an outline");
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
        // Stops at the first character that cannot belong to the number, so "1-2" gives 1 and -2
        // without a separator.
        double value = std::strtod(at, &end);
        if (end == at)
            throw Error(std::string("path data: a number is missing before \"") +
                        std::string(at).substr(0, 20) + "\"");
        at = end;
        return value;
    }

    // The two flags of an arc may be written without a space after them.
    double Flag() {
        // Takes one character, since Number() would read "0110" as a single value; here it gives 0
        // and 1 and leaves 10 for the end point.
        Skip();
        if (*at != '0' && *at != '1') throw Error("path data: an arc's flag is missing");
        return *at++ == '1' ? 1 : 0;
    }

    void ReadOne(char letter, std::vector<PathCommand>& out) {
        const bool relative = std::islower(static_cast<unsigned char>(letter)) != 0;
        const char kind = char(std::toupper(static_cast<unsigned char>(letter)));
        PathCommand command{TypeOf(kind), {}};
        // Closing moves the current point back to the outline's start, from where a relative
        // command that follows is counted.
        if (kind == 'Z')
            x = startX, y = startY;
        else
            ReadValues(kind, relative ? x : 0, relative ? y : 0, command);
        if (kind == 'M') startX = x, startY = y;
        previous = command.type;
        out.push_back(command);
    }

    // The base is fixed for the whole command: in a relative curve the control points and the end
    // all count from the point where the curve begins.
    void ReadValues(char kind, double baseX, double baseY, PathCommand& command) {
        auto& v = command.values;
        // 0 for M and L, 2 for Q, 4 for C and 5 for A.
        const int last = CountValues(command.type) - 2;  // where the end point stands
        int next = 0;
        // Radii, rotation and flags are not positions, so the base is not added to them.
        if (kind == 'A') {
            for (; next < 5; ++next)
                v[next] = next < 3 ? Number() : Flag();
        } else if (kind == 'S' || kind == 'T') {
            Mirror(command.type, v);
            next = 2;
        }
        for (; next <= last; next += 2) {
            // H and V carry one number; the other coordinate is the current one. From 10, 20 "h5"
            // becomes L 15 20.
            v[next] = kind == 'V' ? x : baseX + Number();
            v[next + 1] = kind == 'H' ? y : baseY + Number();
        }
        x = v[last];
        y = v[last + 1];
        if (last < 2 || kind == 'A') return;
        controlX = v[last - 2];
        controlY = v[last - 1];
    }

    // What the short forms stand for.
    static char TypeOf(char kind) {
        if (kind == 'H' || kind == 'V') return 'L';
        if (kind == 'S') return 'C';
        if (kind == 'T') return 'Q';
        // strchr also finds the terminating zero, so a kind of 0 has to be ruled out first.
        if (kind != 0 && std::strchr("MLCQAZ", kind)) return kind;
        throw Error(std::string("path data: unknown command \"") + kind + "\"");
    }

    // Reflects the last control point through the current point: with x at 10 and the control at 7
    // it gives 13. This holds only straight after a curve of the same type; otherwise the control
    // point falls on the current point.
    void Mirror(char after, std::array<double, 7>& v) const {
        bool has = previous == after;
        v[0] = has ? 2 * x - controlX : x;
        v[1] = has ? 2 * y - controlY : y;
    }

    const char* at;
    double x = 0, y = 0, startX = 0, startY = 0, controlX = 0, controlY = 0;
    char previous = 0;
};

// Points on an elliptic arc from x, y to the end that its values name. A path gives both ends, the radii and
// which of the possible arcs is meant; the centre and the angles are found from these.
template <class Add>
void FollowArc(double x, double y, const std::array<double, 7>& v, Add&& add) {
    double turn = v[2] * std::numbers::pi / 180, cosine = std::cos(turn), sine = std::sin(turn);
    double halfX = (x - v[5]) / 2, halfY = (y - v[6]) / 2;
    // Half the line between the ends, turned into the ellipse's own axes.
    double nearX = cosine * halfX + sine * halfY, nearY = cosine * halfY - sine * halfX;
    double rx = std::abs(v[0]), ry = std::abs(v[1]);
    // With a zero radius the arc is a straight line, and the caller adds its end itself.
    if (rx == 0 || ry == 0) return;
    double reach = nearX * nearX / (rx * rx) + nearY * nearY / (ry * ry);
    if (reach == 0) return;
    // The radii are too short to span the ends, so they grow until they just do. Radii of 5 with
    // ends 20 apart give a reach of 4 and become 10, with the centre halfway.
    if (reach > 1) rx *= std::sqrt(reach), ry *= std::sqrt(reach);
    // Two ellipses fit through both ends; whether the flags are equal decides on which side the
    // centre lies.
    double away = std::sqrt(std::max(0.0, 1 / std::min(reach, 1.0) - 1)) * (v[3] == v[4] ? -1 : 1);
    double middleX = away * rx * nearY / ry, middleY = -away * ry * nearX / rx;
    double start = std::atan2((nearY - middleY) / ry, (nearX - middleX) / rx);
    double end = std::atan2((-nearY - middleY) / ry, (-nearX - middleX) / rx);
    // atan2 stays within half a turn either way, so a full turn is added or taken off to go round
    // in the flag's direction: 170 to -170 degrees becomes 170 to 190.
    if (v[4] == 1 && end < start) end += 2 * std::numbers::pi;
    if (v[4] == 0 && end > start) end -= 2 * std::numbers::pi;
    double centreX = cosine * middleX - sine * middleY + (x + v[5]) / 2;
    double centreY = sine * middleX + cosine * middleY + (y + v[6]) / 2;
    for (int step = 1; step < 16; ++step) {
        double angle = start + (end - start) * step / 16;
        double px = rx * std::cos(angle), py = ry * std::sin(angle);
        add(centreX + cosine * px - sine * py, centreY + sine * px + cosine * py);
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
            // Flags are written as one digit, because Flag() would read "0.00" as 0 and leave
            // ".00" for the next number.
            std::snprintf(number, sizeof number, isFlag ? " %.0f" : " %.2f", command.values[i]);
            text += number;
        }
    }
    return text;
}

// Control points may lie far outside, so the curves themselves are followed.
PathBounds GetPathBounds(const std::vector<PathCommand>& commands) {
    // Starts inside out so that the first point sets all four sides. An empty path returns this
    // box as it is, with a negative width and height.
    PathBounds bounds{1e9, 1e9, -1e9, -1e9};
    double x = 0, y = 0;
    auto add = [&](double px, double py) {
        bounds.left = std::min(bounds.left, px);
        bounds.right = std::max(bounds.right, px);
        bounds.top = std::min(bounds.top, py);
        bounds.bottom = std::max(bounds.bottom, py);
    };
    for (const PathCommand& command : commands) {
        const auto& v = command.values;
        int count = CountValues(command.type);
        if (count == 0) continue;
        for (int step = 1; step <= 12; ++step) {
            double t = step / 12.0, u = 1 - t;
            if (command.type == 'C')
                add(u * u * u * x + 3 * u * u * t * v[0] + 3 * u * t * t * v[2] + t * t * t * v[4],
                    u * u * u * y + 3 * u * u * t * v[1] + 3 * u * t * t * v[3] + t * t * t * v[5]);
            if (command.type == 'Q')
                add(u * u * x + 2 * u * t * v[0] + t * t * v[2], u * u * y + 2 * u * t * v[1] + t * t * v[3]);
        }
        double endX = v[size_t(count - 2)], endY = v[size_t(count - 1)];
        // Needs x and y still at the arc's start, so it runs before they move on.
        if (command.type == 'A') FollowArc(x, y, v, add);
        x = endX;
        y = endY;
        add(x, y);
    }
    return bounds;
}

std::vector<std::vector<PathCommand>> SplitOutlines(const std::vector<PathCommand>& commands) {
    std::vector<std::vector<PathCommand>> outlines;
    for (const PathCommand& command : commands) {
        // Absolute commands keep their place when split apart. The empty() test covers a path that
        // does not begin with M, where back() would have no outline to return.
        if (command.type == 'M' || outlines.empty()) outlines.emplace_back();
        outlines.back().push_back(command);
    }
    // A fill needs no last command to close it, but a line drawn round it does.
    for (std::vector<PathCommand>& outline : outlines)
        if (outline.back().type != 'Z') outline.push_back({'Z', {}});
    return outlines;
}
