/*
 * Picks the login rows to offer: names given by the channel come first, and without them the table
 * is filtered by device.
 */
#include "game/meta/start/OfferedLogins.h"

#include <algorithm>

#include "base/Logger.h"
#include "base/PlainText.h"
#include "framework/data/tables/DataGenerateManager.h"
#include "framework/util/Platform.h"
#include "platform/sdk/SDKManager.h"

template <class Row>
static std::vector<Ptr<Row>> GetLoginsOfDevice() {
    std::vector<Ptr<Row>> rows = DataGenerateManager<Row>::GetAllDataList();
    // A row is dropped only if both tests fail, so m_UseItem keeps it on a device that its list
    // doesn't name.
    std::erase_if(rows, [device = EnumName(Platform::Get())](const Ptr<Row>& row) {
        return !row->m_UseItem &&
               std::ranges::find(row->m_SupportPlatform, device) == row->m_SupportPlatform.end();
    });
    return rows;
}

template <class Row>
std::vector<Ptr<Row>> GetOfferedLogins() {
    const std::string wanted = SDKManager::GetProperties("LoginPlatform", "");
    if (wanted.empty()) return GetLoginsOfDevice<Row>();
    std::vector<Ptr<Row>> offered;
    for (std::string_view name : PlainText::Split(wanted, '|')) {
        const std::string key(name);
        // Each name is looked up under its own guard, whose message carries the key.
        Guard("获取登录配置失败：" + key + " ",
              [&] { offered.push_back(DataGenerateManager<Row>::GetData(key)); });
    }
    return offered;
}

// The template's body is visible only here, so each row class that other sources use needs its own
// line.
template std::vector<Ptr<LoginConfigData>> GetOfferedLogins<LoginConfigData>();
template std::vector<Ptr<LoginConfigDataGenerate>> GetOfferedLogins<LoginConfigDataGenerate>();
