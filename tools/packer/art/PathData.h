#pragma once

#include <array>
#include <string>
#include <vector>

// Reads the outline language of vector pictures (the "d" of a path) into
// absolute commands. Art styles need it to centre an icon by what it really
// covers and to fill its holes.

struct PathCommand {
    char type = 'M';  // M L C Q A Z, always absolute
    std::array<double, 7> values{};
};

struct PathBounds {
    double left = 0, top = 0, right = 0, bottom = 0;
};

std::vector<PathCommand> ParsePath(const std::string& text);
std::string WritePath(const std::vector<PathCommand>& commands);

// What the path covers.
PathBounds GetPathBounds(const std::vector<PathCommand>& commands);

// Each closed outline on its own: filled one by one they leave no holes.
std::vector<std::vector<PathCommand>> SplitOutlines(const std::vector<PathCommand>& commands);
