#pragma once

#include <optional>
#include <string>
#include <vector>

#include "framework/data/tables/TableRow.h"

// A region of the world with servers of its own: whom it serves and where its tables are.
struct GameServerAreaData : TableRow<GameServerAreaData> {
    std::string m_key;
    std::string m_Description;
    std::string m_ClientHotUpdateURL;
    std::string m_SelectServerURL;  // of the table of its game servers
    std::vector<std::string> m_CountryCode;
    std::string m_SpecialServerHost;  // to measure how near it is
    // std::nullopt in tables that lack the column; the region is then never chosen by continent.
    std::optional<std::vector<std::string>> m_ContinentName;

    void LoadData(const std::string& key) override;
    void LoadData(const Ptr<DataTable>& table, const std::string& key) override;
};
BOOST_DESCRIBE_STRUCT(GameServerAreaData, (DataGenerateBase),
                      (m_key, m_Description, m_ClientHotUpdateURL, m_SelectServerURL, m_CountryCode,
                       m_SpecialServerHost))

// The same row with every column required.
struct GameServerAreaDataGenerate : TableRow<GameServerAreaDataGenerate> {
    std::string m_key;
    std::string m_Description;
    std::string m_ClientHotUpdateURL;
    std::string m_SelectServerURL;
    std::vector<std::string> m_CountryCode;
    std::string m_SpecialServerHost;
    std::vector<std::string> m_ContinentName;
};
BOOST_DESCRIBE_STRUCT(GameServerAreaDataGenerate, (DataGenerateBase),
                      (m_key, m_Description, m_ClientHotUpdateURL, m_SelectServerURL, m_CountryCode,
                       m_SpecialServerHost, m_ContinentName))
