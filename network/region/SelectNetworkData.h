#pragma once

#include <optional>
#include <string>
#include <vector>

#include "framework/data/tables/TableRow.h"

// A game server, and the builds that may play on it: lists of whole version and channel texts.
struct SelectNetworkData : TableRow<SelectNetworkData> {
    std::string m_key;
    std::string m_serverIP;  // or a host name
    std::string m_description;
    int m_port = 0;
    std::vector<std::string> m_androidVersion;
    std::vector<std::string> m_iosVersion;
    std::vector<std::string> m_channel;
    // std::nullopt in tables that lack the column: no desktop build then.
    std::optional<std::vector<std::string>> m_standaloneVersion;

    void LoadData(const std::string& key) override;
    void LoadData(const Ptr<DataTable>& table, const std::string& key) override;
};
BOOST_DESCRIBE_STRUCT(SelectNetworkData, (DataGenerateBase),
                      (m_key, m_serverIP, m_description, m_port, m_androidVersion, m_iosVersion, m_channel))

// The same row with every column required.
struct SelectNetworkDataGenerate : TableRow<SelectNetworkDataGenerate> {
    std::string m_key;
    std::string m_serverIP;
    std::string m_description;
    int m_port = 0;
    std::vector<std::string> m_androidVersion;
    std::vector<std::string> m_iosVersion;
    std::vector<std::string> m_channel;
    std::vector<std::string> m_standaloneVersion;
};
BOOST_DESCRIBE_STRUCT(SelectNetworkDataGenerate, (DataGenerateBase),
                      (m_key, m_serverIP, m_description, m_port, m_androidVersion, m_iosVersion, m_channel,
                       m_standaloneVersion))
