#pragma once

#include <string>
#include <vector>

#include "framework/data/tables/TableRow.h"
#include "game/model/Enumerations.h"

// A way to sign in: one button of the login screen.
struct LoginConfigDataGenerate : TableRow<LoginConfigDataGenerate> {
    std::string m_key;
    LoginPlatform m_loginName = LoginPlatform::AccountLogin;
    std::string m_UIIcon;
    bool m_UseItem = false;  // on every device
    std::string m_Description;
    std::string m_LoginClassName;
    std::vector<std::string> m_SupportPlatform;  // names of the devices that have it anyway
    std::string m_CustomInfo;                    // handed to the platform's login
};
BOOST_DESCRIBE_STRUCT(LoginConfigDataGenerate, (DataGenerateBase),
                      (m_key, m_loginName, m_UIIcon, m_UseItem, m_Description, m_LoginClassName,
                       m_SupportPlatform, m_CustomInfo))

// The same row for the login controller. It splits the list of devices at '|', whatever type the table
// declares.
struct LoginConfigData : LoginConfigDataGenerate {
    using LoginConfigDataGenerate::LoadData;
    void LoadData(const std::string& key) override;
};
BOOST_DESCRIBE_STRUCT(LoginConfigData, (LoginConfigDataGenerate), ())
