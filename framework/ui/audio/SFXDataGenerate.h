#pragma once

#include "framework/data/tables/TableRow.h"

// A row of the table "SFXData": one sound with how it is played.
struct SFXDataGenerate : TableRow<SFXDataGenerate> {
    std::string m_key;
    std::string m_Use;
    std::string m_Name;
    float m_Volume = 0;
    float m_Delay = 0;
    bool m_IsLoop = false;
    int m_Channel = 0;
};
BOOST_DESCRIBE_STRUCT(SFXDataGenerate, (DataGenerateBase),
                      (m_key, m_Use, m_Name, m_Volume, m_Delay, m_IsLoop, m_Channel))
