#pragma once

#include <string>

#include "base/Ptr.h"
#include "base/Types.h"

class DataTable;

// The base of the row classes: one class a table, named after it, whose fields hold one row as typed values.
class DataGenerateBase {
public:
    virtual ~DataGenerateBase() = default;

    // Fills the object from the row of that key in the class's own table, which is loaded by name.
    virtual void LoadData(const std::string& key);
    // The same from a given table. Classes whose tables never come from elsewhere don't have this form.
    virtual void LoadData(const Ptr<DataTable>& table, const std::string& key);
};
BOOST_DESCRIBE_STRUCT(DataGenerateBase, (), ())
