/*
 * Chooses the rows of the login table to offer: those named by the "LoginPlatform" property or,
 * without one, those that fit the device.
 */
#include "game/flow/OfferedLogins.h"

#include <algorithm>

#include "base/Logger.h"
#include "base/PlainText.h"
#include "framework/data/DataGenerateManager.h"
#include "framework/util/Platform.h"
#include "platform/sdk/SDKManager.h"

using Rows = DataGenerateManager<LoginConfigData>;

static std::vector<Ptr<LoginConfigData>> GetLoginsOfDevice() {
    // A copy of the list, so the erasing below leaves the table's own list whole.
    std::vector<Ptr<LoginConfigData>> rows = Rows::GetAllDataList();
    std::erase_if(rows, [device = EnumName(Platform::Get())](const Ptr<LoginConfigData>& row) {
        // m_UseItem keeps a row on every device.
        return !row->m_UseItem &&
               std::ranges::find(row->m_SupportPlatform, device) == row->m_SupportPlatform.end();
    });
    return rows;
}

std::vector<Ptr<LoginConfigData>> GetOfferedLogins() {
    const std::string wanted = SDKManager::GetProperties("LoginPlatform", "");
    if (wanted.empty()) return GetLoginsOfDevice();
    std::vector<Ptr<LoginConfigData>> offered;
    // A name without a row is logged and skipped: "A|X|B" without X gives A and B.
    for (std::string_view name : PlainText::Split(wanted, '|')) {
        const std::string key(name);
        if (Rows::GetExistKey(key))
            offered.push_back(Rows::GetData(key));
        else
            Logger::Error("获取登录配置失败：" + key);
    }
    return offered;
}
