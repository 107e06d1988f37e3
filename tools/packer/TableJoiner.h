#pragma once

#include <map>
#include <string>
#include <vector>

// One table of the game written in several files, each with the rows and columns that its part of the code
// cares about. Joined they give the tab-separated text that the game reads. A row key that stands in two
// files, and words on a column that contradict each other, are errors.
class TableJoiner {
public:
    void Add(const std::string& file, const std::string& text);
    std::string Join() const;

    // For language files: the table of one language out of a file with a column a language.
    std::string JoinLanguage(const std::string& column) const;
    // All columns but the key.
    std::vector<std::string> GetColumns() const { return {columns.begin() + 1, columns.end()}; }
    const std::vector<std::string>& GetKeys() const { return order; }

private:
    struct Row {
        std::string file;
        std::map<std::string, std::string> cells;  // by column
    };
    void AddRow(const std::string& file, const std::vector<std::string>& keys, const std::string& line,
                int number);

    std::vector<std::string> columns;  // the first is the key
    std::vector<std::string> order;    // of the rows
    std::map<std::string, Row> rows;
    std::map<std::string, Row> headers;  // "type", "note", "default"
};
