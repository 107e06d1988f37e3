#pragma once

#include <set>
#include <string>
#include <vector>

#include "tools/packer/Catalogue.h"

// Reads a joined table as the game will, and looks at every cell: whether it fits the type of its column, and
// whether the picture, template or text that it names exists. What is wrong here would be an error in the
// player's hands.
class TableCheck {
public:
    // The language keys have the form "UI_Tips/NeedReboot".
    TableCheck(const Catalogue& catalogue, const std::set<std::string>& languageKeys)
        : catalogue(catalogue), languageKeys(languageKeys) {}

    // Throws with all mistakes, a line each.
    void Run(const std::string& text, const std::string& where) const;

private:
    std::string FindMistake(const class DataTable& table, const std::string& column,
                            const std::string& cell) const;
    std::string FindMissing(const class DataTable& table, const std::string& column,
                            const std::string& cell) const;

    const Catalogue& catalogue;
    const std::set<std::string>& languageKeys;
};
