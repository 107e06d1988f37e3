#pragma once

#include "base/Types.h"
#include "base/Vectors.h"
#include "framework/data/tables/DataGenerateBase.h"

class DataTable;
class SingleData;

// Fills a row object from a line of its table: the field m_Cost from the column "Cost". A cell that is
// missing or reads wrong throws the table's own error.
void FillRow(const ClassInfo& row, void* object, const SingleData& line);

// The base of the row classes: one class a table, named after it with "Generate" behind. A class needs only
// its described fields.
template <class Row>
struct TableRow : DataGenerateBase {
    void LoadData(const std::string& key) override;
    void LoadData(const Ptr<DataTable>& table, const std::string& key) override;
};

void LoadRow(const ClassInfo& row, void* object, const std::string& key);
void LoadRow(const ClassInfo& row, void* object, DataTable& table, const std::string& key);

template <class Row>
void TableRow<Row>::LoadData(const std::string& key) {
    LoadRow(ClassOf<Row>(), static_cast<Row*>(this), key);
}
template <class Row>
void TableRow<Row>::LoadData(const Ptr<DataTable>& table, const std::string& key) {
    LoadRow(ClassOf<Row>(), static_cast<Row*>(this), *table, key);
}
