#pragma once

#include <string>

// Writes a list of filtered words, separated by commas of either width, as one word a line, which is what
// people can read and compare. The game reads both forms.
class MaskWordMakeTool {
public:
    static std::string Convert(const std::string& maskDataBase);
    static void Convert(const std::string& sourcePath, const std::string& savePath);
};
