#pragma once

#include "framework/data/tables/TableRow.h"

// One line of a dialogue, from the table "CommenDialogConfigData". A dialogue is the run of rows from a start
// point to the next end point.
struct CommenDialogConfigDataGenerate : TableRow<CommenDialogConfigDataGenerate> {
    std::string m_key;
    bool m_StartPoint = false;
    bool m_EndPoint = false;
    std::string m_Content;
    std::string m_CharacterName;
    std::string m_HeadIcon;
    bool m_ShowLeft = false;
    std::vector<std::string> m_Multi_content;
    std::string m_BgTexture;
    std::string m_Prefab;
    std::string m_AudioGroupKeyName;
};
BOOST_DESCRIBE_STRUCT(CommenDialogConfigDataGenerate, (DataGenerateBase),
                      (m_key, m_StartPoint, m_EndPoint, m_Content, m_CharacterName, m_HeadIcon, m_ShowLeft,
                       m_Multi_content, m_BgTexture, m_Prefab, m_AudioGroupKeyName))
