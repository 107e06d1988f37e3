#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "framework/data/DataTable.h"

// Reads the text of one table, and remembers where it is for the message of an error.
class DataTableReader {
public:
    explicit DataTableReader(std::string content);
    Ptr<DataTable> Read();

private:
    void ReadLines();
    bool NextLine(std::string_view& line);
    void ReadKeys(std::string_view line);
    bool ReadHeader(std::string_view line);
    void ReadTexts(const std::vector<std::string_view>& cells, OrderedMap<std::string, std::string>& texts);
    void ReadTypes(const std::vector<std::string_view>& cells);
    void ReadType(std::string_view cell, const std::string& key);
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
