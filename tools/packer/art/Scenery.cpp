/*
 * Builds path data for scenery out of straight lines, with y growing downwards. Each shape
 * collects its commands in an Outline and hands over the text with Take(). The seeded shapes get
 * their irregularity from Noise, a hash of seed and index that keeps no state. Most of them count
 * an index up as they go, so an added, removed or reordered Noise call shifts the numbers after it
 * and changes pictures that already exist.
 */
#include "tools/packer/art/Scenery.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <vector>

namespace Scenery {
namespace {

constexpr double c_pi = 3.14159265358979;

class Outline {
public:
    Outline& Move(double x, double y) { return Add('M', x, y); }
    Outline& Line(double x, double y) { return Add('L', x, y); }
    Outline& Close() {
        text += 'Z';
        return *this;
    }
    Outline& Box(double left, double top, double right, double bottom) {
        return Move(left, top).Line(right, top).Line(right, bottom).Line(left, bottom).Close();
    }
    // Moves the text out, so it has to be the last call on an outline.
    std::string Take() { return std::move(text); }

private:
    Outline& Add(char command, double x, double y) {
        char buffer[64];
        // One decimal rounds every point to a tenth of a unit, which shows in very small shapes.
        std::snprintf(buffer, sizeof buffer, "%c%.1f %.1f", command, x, y);
        text += buffer;
        return *this;
    }
    std::string text;
};

double Signed(uint32_t seed, int index) {
    return Noise(seed, index) * 2 - 1;
}

// Draws one tapering piece and then calls itself for two or three forks at its end. The index is
// shared by reference, so every fork goes on with fresh numbers instead of repeating its
// neighbour's.
void Branch(Outline& out, uint32_t seed, int& index, double x, double y, double angle, double length,
            double width) {
    // Ends the recursion, as length and width both shrink at each level. A width of 15 falls to
    // 0.53 after seven forks.
    if (length < 6 || width < 0.6) return;
    // Subtracting the sine makes a quarter turn point up the picture.
    double endX = x + std::cos(angle) * length, endY = y - std::sin(angle) * length;
    double nx = std::sin(angle) * width / 2, ny = std::cos(angle) * width / 2;
    // Used for the tip and for the width of the forks, so they join without a step: a piece 10
    // wide ends 6.2 wide and its forks start at 6.2.
    double thin = 0.62;
    out.Move(x - nx, y - ny)
        .Line(endX - nx * thin, endY - ny * thin)
        .Line(endX + nx * thin, endY + ny * thin)
        .Line(x + nx, y + ny)
        .Close();
    int forks = Noise(seed, index++) > 0.55 ? 3 : 2;
    for (int i = 0; i < forks; ++i) {
        // Two forks lean 0.375 radians to either side, three lean -0.75, 0 and 0.75; noise shifts
        // each by up to 0.28.
        double spread = (i - (forks - 1) / 2.0) * 0.75 + Signed(seed, index++) * 0.28;
        double shorter = 0.62 + 0.2 * Noise(seed, index++);
        Branch(out, seed, index, endX, endY, angle + spread, length * shorter, width * thin);
    }
}

}  // namespace

double Noise(uint32_t seed, int index) {
    uint32_t h = seed * 0x9E3779B1u + uint32_t(index) * 0x85EBCA77u + 0x27D4EB2Fu;
    h = (h ^ (h >> 15)) * 0x2C1B3C6Du;
    h = (h ^ (h >> 12)) * 0x297A2D39u;
    // Dividing by 2 to the power of 32 gives 0 up to just under 1. The unsigned products above
    // wrap round, which the hash relies on.
    return (h ^ (h >> 15)) / 4294967296.0;
}

std::string Ridge(uint32_t seed, double width, double bottom, double y, double height, double roughness) {
    std::vector<double> line{Signed(seed, 0), Signed(seed, 1)};
    double swing = 1;
    int index = 2;
    // Each round puts a point between every two neighbours: 2, 3, 5 and so on up to 129.
    while (line.size() < 128) {
        std::vector<double> finer;
        for (size_t i = 0; i + 1 < line.size(); ++i) {
            finer.push_back(line[i]);
            // The middle is moved by a swing that roughness scales each round, so 0.5 gives a calm
            // line and values near 1 a jagged one. The shifts add up, so height is a scale and not
            // a limit.
            finer.push_back((line[i] + line[i + 1]) / 2 + Signed(seed, index++) * swing);
        }
        finer.push_back(line.back());
        line = std::move(finer);
        swing *= roughness;
    }
    Outline out;
    out.Move(0, bottom);
    for (size_t i = 0; i < line.size(); ++i)
        out.Line(width * double(i) / double(line.size() - 1), y - line[i] * height / 2);
    return out.Line(width, bottom).Close().Take();
}

std::string Pines(uint32_t seed, double width, double bottom, double y, double size, int count) {
    Outline out;
    int index = 0;
    for (int i = 0; i < count; ++i) {
        // Each tree may leave the middle of its slot by 0.6 of a slot, so trees can overlap or
        // pass the edge. With a width of 100 and 4 trees, the first stands at 12.5, give or take
        // 15.
        double x = width * (i + 0.5 + Signed(seed, index++) * 0.6) / count;
        double tall = size * (0.55 + 0.6 * Noise(seed, index++));
        double wide = tall * 0.2;
        int tiers = 6;
        out.Move(x, y - tall);
        // One closed outline: down the right side from the tip, round the trunk, then up the left
        // side. The second pass therefore counts the tiers backwards and swaps the inner and outer
        // points.
        for (int side = 0; side < 2; ++side) {
            double sign = side == 0 ? 1 : -1;
            for (int k = 1; k <= tiers; ++k) {
                int tier = side == 0 ? k : tiers + 1 - k;
                double down = y - tall + tall * 0.92 * tier / tiers;
                double reach = wide * (0.25 + 0.75 * tier / tiers) * (0.85 + 0.3 * Noise(seed, index++));
                double inner = reach * 0.5;
                if (side == 0)
                    out.Line(x + sign * reach, down + tall * 0.02).Line(x + sign * inner, down - tall * 0.01);
                else
                    out.Line(x + sign * inner, down - tall * 0.01).Line(x + sign * reach, down + tall * 0.02);
            }
            if (side == 0)
                out.Line(x + wide * 0.1, y - tall * 0.06)
                    .Line(x + wide * 0.12, bottom)
                    .Line(x - wide * 0.12, bottom)
                    .Line(x - wide * 0.1, y - tall * 0.06);
        }
        out.Close();
    }
    return out.Take();
}

std::string DeadTree(uint32_t seed, double x, double y, double size) {
    Outline out;
    int index = 0;
    // index++ takes effect before Branch begins, so the lean uses number 0 and the branches start
    // at 1.
    Branch(out, seed, index, x, y, c_pi / 2 + Signed(seed, index++) * 0.15, size * 0.33, size * 0.075);
    return out.Take();
}

std::string Castle(uint32_t seed, double x, double y, double size) {
    Outline out;
    int index = 0;
    int towers = 5;
    for (int i = 0; i < towers; ++i) {
        // 0.6, 0.8, 1, 0.8 and 0.6 from left to right, so the middle tower tends to be the
        // tallest.
        double middle = 1 - std::abs(i - (towers - 1) / 2.0) / towers;
        double wide = size * (0.09 + 0.07 * Noise(seed, index++));
        double tall = size * middle * (0.55 + 0.45 * Noise(seed, index++));
        double cx = x + (i - (towers - 1) / 2.0) * size * 0.19;
        out.Box(cx - wide / 2, y - tall, cx + wide / 2, y);
        out.Move(cx - wide * 0.68, y - tall)
            .Line(cx, y - tall - wide * (1.3 + Noise(seed, index++)))
            .Line(cx + wide * 0.68, y - tall)
            .Close();
    }
    out.Box(x - size * 0.45, y - size * 0.22, x + size * 0.45, y);
    for (int i = 0; i < 9; ++i) {
        double left = x - size * 0.45 + i * size * 0.1;
        // Reaches slightly below the wall's top at 0.22 so that no gap shows. All parts run the
        // same way round, so overlaps stay filled under SVG's default nonzero rule.
        out.Box(left, y - size * 0.25, left + size * 0.055, y - size * 0.21);
    }
    return out.Take();
}

std::string Torn(uint32_t seed, double x, double y, double width, double height, double depth) {
    Outline out;
    int index = 0;
    bool first = true;
    auto edge = [&](double x0, double y0, double x1, double y1) {
        // The steps divide by this length, so width and height must not be zero.
        double length = std::hypot(x1 - x0, y1 - y0);
        int steps = std::max(2, int(length / 9));
        double nx = (y1 - y0) / length, ny = -(x1 - x0) / length;
        double slow = 0;
        for (int i = 0; i < steps; ++i) {
            // A running average gives long waves, and the second noise value below adds fine
            // jitter.
            slow = slow * 0.7 + Signed(seed, index++) * 0.3;
            // The normal points outwards, so a negative value cuts into the sheet, by half the
            // depth on average. This depends on the four edges being walked clockwise.
            double in = -(0.5 + slow * 0.8 + Signed(seed, index++) * 0.25) * depth;
            double px = x0 + (x1 - x0) * i / steps + nx * in, py = y0 + (y1 - y0) * i / steps + ny * in;
            if (first)
                out.Move(px, py);
            else
                out.Line(px, py);
            first = false;
        }
    };
    edge(x, y, x + width, y);
    edge(x + width, y, x + width, y + height);
    edge(x + width, y + height, x, y + height);
    edge(x, y + height, x, y);
    return out.Close().Take();
}

std::string Blob(uint32_t seed, double x, double y, double radius, double depth) {
    Outline out;
    int steps = 72;
    for (int i = 0; i < steps; ++i) {
        double angle = 2 * c_pi * i / steps;
        double wave = 0;
        // Whole numbers of waves fit the circle, so the end meets the start. The sum stays under
        // 1.6, so a depth up to about 0.6 keeps the radius positive.
        for (int k = 2; k < 8; ++k)
            wave += std::sin(angle * k + Noise(seed, k) * 6.28) * Noise(seed, k + 20) / k;
        double r = radius * (1 + wave * depth);
        double px = x + std::cos(angle) * r, py = y + std::sin(angle) * r;
        if (i == 0)
            out.Move(px, py);
        else
            out.Line(px, py);
    }
    return out.Close().Take();
}

std::string Star(double x, double y, double outer, double inner, int points) {
    Outline out;
    for (int i = 0; i < points * 2; ++i) {
        // Starts at the top and alternates the radii; 5 points give 10 corners, 36 degrees apart.
        double angle = c_pi * i / points - c_pi / 2, r = i % 2 == 0 ? outer : inner;
        if (i == 0)
            out.Move(x + std::cos(angle) * r, y + std::sin(angle) * r);
        else
            out.Line(x + std::cos(angle) * r, y + std::sin(angle) * r);
    }
    return out.Close().Take();
}

}  // namespace Scenery
