#pragma once

#include <boost/describe.hpp>
#include <string>

#include "base/Ptr.h"

namespace TarvoRemoteConsole {

// The console's port and credentials, from a built-in text: JSON, plain or encrypted with the settings key.
// There is no built-in key or password, and the text never reaches the log.
struct TRCSettingData {
    static constexpr const char* FileName = "TarvoRemoteConsoleSettingData";
    static constexpr const char* SourceFolder = "content/texts/devtools";
    // From the build setting CONSOLE_SETTINGS_KEY. While it is empty, only plain settings are read.
    static std::string KeyBase64;
    inline static Ptr<TRCSettingData> configData;

    // Read at the first call.
    static const TRCSettingData& GetCofig();
    // The defaults, when the text can't be read.
    static TRCSettingData Parse(const std::string& text);
    // For the packer: writes them among the content's sources, encrypted if the build has a settings key. False
    // when the file can't be written.
    static bool SaveConfig(const TRCSettingData& config, const std::string& folder = SourceFolder);
    // Changes the key and the password there.
    static bool SaveLogin(const std::string& key, const std::string& password,
                          const std::string& folder = SourceFolder);
    static bool CreateTextFile(const std::string& path, const std::string& text) {
        return CreateFile(path, text);
    }
    static bool CreateFile(const std::string& path, std::string_view bytes);

    bool HasCredentials() const { return !loginKey.empty() && !loginPassword.empty(); }

    int netPort = 9123;
    std::string loginKey;
    std::string loginPassword;  // its digest, by MD5Tool::GetObjectMD5
};
BOOST_DESCRIBE_STRUCT(TRCSettingData, (), (netPort, loginKey, loginPassword))

}  // namespace TarvoRemoteConsole
