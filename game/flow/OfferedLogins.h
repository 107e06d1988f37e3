#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "base/Logger.h"
#include "framework/data/DataGenerateManager.h"
#include "framework/util/PlainText.h"
#include "framework/util/Platform.h"
#include "game/flow/LoginConfigData.h"
#include "platform/sdk/SDKManager.h"

// The ways to sign in that this device offers: those that the channel names, in its order, or else all that
// fit the device.
template <class Row>
std::vector<Ptr<Row>> GetOfferedLogins() {
    using Rows = DataGenerateManager<Row>;
    std::vector<Ptr<Row>> offered;
    const std::string wanted = SDKManager::GetProperties("LoginPlatform", "");
    if (wanted.empty()) {
        const std::string device = EnumName(Platform::Get());
        for (const Ptr<Row>& row : Rows::GetAllDataList())
            if (row->m_UseItem ||
                std::ranges::find(row->m_SupportPlatform, device) != row->m_SupportPlatform.end())
                offered.push_back(row);
        return offered;
    }
    for (std::string_view name : PlainText::Split(wanted, '|')) {
        const std::string key(name);
        if (Rows::GetExistKey(key))
            offered.push_back(Rows::GetData(key));
        else
            Logger::Error("获取登录配置失败：" + key);
    }
    return offered;
}
