#pragma once

#include "framework/data/tables/TableRow.h"

// The row of a distribution channel in the table beside the server list: where its updates lie.
class HotUpdatePathData : public TableRow<HotUpdatePathData> {
public:
    std::string m_key;
    std::string m_HotupdatePath;
    std::string m_Description;
};
BOOST_DESCRIBE_STRUCT(HotUpdatePathData, (DataGenerateBase), (m_key, m_HotupdatePath, m_Description))
