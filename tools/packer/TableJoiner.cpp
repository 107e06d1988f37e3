#include "tools/packer/TableJoiner.h"

#include <algorithm>

#include "base/Error.h"
#include "base/PlainText.h"

namespace {

std::vector<std::string> Split(const std::string& line) {
    const std::vector<std::string_view> cells = PlainText::Split(line, '\t');
    return {cells.begin(), cells.end()};
}

constexpr const char* c_headerNames[] = {"type", "note", "default"};

}  // namespace

void TableJoiner::Add(const std::string& file, const std::string& text) {
    std::vector<std::string> keys;
    int number = 0;
    size_t start = text.rfind("\xEF\xBB\xBF", 0) == 0 ? 3 : 0;
    while (start < text.size()) {
        size_t end = std::min(text.find('\n', start), text.size());
        std::string line = text.substr(start, end - start);
        start = end + 1;
        ++number;
        if (!line.empty() && line.back() == '\r') line.pop_back();
        if (line.find_first_not_of('\t') == std::string::npos) continue;
        if (!keys.empty()) {
            AddRow(file, keys, line, number);
            continue;
        }
        keys = Split(line);
        while (keys.back().empty())
            keys.pop_back();
        if (columns.empty()) columns.push_back(keys[0]);
        if (keys[0] != columns[0])
            throw Error(file + ": its key column is \"" + keys[0] + "\", elsewhere it is \"" + columns[0] +
                        "\"");
        for (size_t i = 1; i < keys.size(); ++i)
            if (!std::count(columns.begin(), columns.end(), keys[i])) columns.push_back(keys[i]);
    }
}

void TableJoiner::AddRow(const std::string& file, const std::vector<std::string>& keys,
                         const std::string& line, int number) {
    const std::string where = file + ":" + std::to_string(number);
    std::vector<std::string> cells = Split(line);
    while (cells.size() > keys.size() && cells.back().empty())
        cells.pop_back();
    if (cells.size() > keys.size())
        throw Error(where + ": " + cells[0] + " has more cells than the table has columns");
    bool isHeader = std::count(std::begin(c_headerNames), std::end(c_headerNames), cells[0]) > 0;
    Row& row = isHeader ? headers[cells[0]] : rows[cells[0]];
    if (!isHeader) {
        if (!row.file.empty())
            throw Error(where + ": the row \"" + cells[0] + "\" already stands in " + row.file);
        order.push_back(cells[0]);
    }
    row.file = where;
    for (size_t i = 1; i < cells.size(); ++i) {
        auto [cell, isNew] = row.cells.emplace(keys[i], cells[i]);
        if (isNew || cells[i].empty() || cell->second == cells[i]) continue;
        if (!cell->second.empty())
            throw Error(where + ": the " + cells[0] + " of column " + keys[i] + " is \"" + cell->second +
                        "\" in another file");
        cell->second = cells[i];
    }
}

std::string TableJoiner::Join() const {
    std::string text;
    for (const std::string& column : columns)
        text += (text.empty() ? "" : "\t") + column;
    auto write = [&](const std::string& key, const Row& row) {
        text += "\r\n" + key;
        for (size_t i = 1; i < columns.size(); ++i) {
            auto cell = row.cells.find(columns[i]);
            text += "\t" + (cell == row.cells.end() ? "" : cell->second);
        }
    };
    for (const char* name : c_headerNames)
        if (auto header = headers.find(name); header != headers.end()) write(name, header->second);
    for (const std::string& key : order)
        write(key, rows.at(key));
    return text;
}

std::string TableJoiner::JoinLanguage(const std::string& column) const {
    std::string text = "key\tvalue\r\ndefault\t";
    for (const std::string& key : order) {
        auto cell = rows.at(key).cells.find(column);
        if (cell == rows.at(key).cells.end() || cell->second.empty())
            throw Error(rows.at(key).file + ": \"" + key + "\" has no text in " + column);
        text += "\r\n" + key + "\t" + cell->second;
    }
    return text;
}
