#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "framework/data/tables/DataTable.h"

// Reads the text of one table, and remembers where it is for the message of an error.
class DataTableReader {
public:
    explicit DataTableReader(std::string content);
    Ptr<DataTable> Read();

    // The header rows. `column` follows the cell being read, for the message of an error.
    static void ReadTexts(const DataTable& table, const std::vector<std::string_view>& cells,
                          OrderedMap<std::string, std::string>& texts, size_t& column);
    static void ReadTypes(DataTable& table, const std::vector<std::string_view>& cells, size_t& column);

private:
    void ReadLines();
    bool NextLine(std::string_view& line);
    void ReadKeys(std::string_view line);
    bool ReadHeader(std::string_view line);
    static void ReadType(DataTable& table, std::string_view cell, const std::string& key);
    void StartRows(std::string_view firstLine);
    void ReadRow(std::string_view line);
    std::string DescribePlace() const;

    std::shared_ptr<SingleData::Source> source;
    const std::string& text;
    Ptr<DataTable> table;
    std::vector<std::string_view> keys;  // lying in the text, for the cells of all rows

    size_t position = 0;
    bool isAtEnd = false;
    int lineIndex = -1;

    const char* stage = "解析Key";
    size_t column = 0;
    std::string_view rowKey;
    std::string_view lastKey;
};
