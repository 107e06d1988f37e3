/*
 * Copies one row of the LoginConfigData table, found by its key, into the fields that the login
 * controller reads.
 */
#include "game/meta/start/LoginConfigData.h"

#include "framework/data/tables/DataManager.h"
#include "framework/data/tables/DataTable.h"

void LoginConfigData::LoadData(const std::string& key) {
    const Ptr<DataTable> table = DataManager::GetData("LoginConfigData");
    // Checked before the first assignment, so an unknown key throws and leaves the fields
    // unchanged.
    if (!table->ContainsKey(key))
        throw Error("LoginConfigDataGenerate LoadData Exception Not Fond key ->" + key + "<-");
    const SingleData& line = (*table)[key];
    m_key = key;
    m_loginName = line.GetEnum<LoginPlatform>("loginName");
    // A text without a value becomes an empty string.
    m_UIIcon = line.GetString("UIIcon").value_or("");
    m_UseItem = line.GetBool("UseItem");
    m_Description = line.GetString("Description").value_or("");
    m_LoginClassName = line.GetString("LoginClassName").value_or("");
    m_SupportPlatform = line.GetStringArray("SupportPlatform");
    m_CustomInfo = line.GetString("CustomInfo").value_or("");
}
