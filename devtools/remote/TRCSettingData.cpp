/*
 * Loads and saves the console's settings as JSON, encrypted when KeyBase64 is set. Loading falls
 * back to defaults rather than failing, and saving must use the same key as the build that loads
 * the result.
 */
#include "devtools/remote/TRCSettingData.h"

#include "base/Encoding.h"
#include "base/WholeFile.h"
#include "devtools/lan/login/AESUtils.h"
#include "devtools/lan/services/JsonReflectUtils.h"
#include "engine/assets/BuiltInResources.h"
#include "engine/assets/TextAsset.h"
#include "framework/util/crypto/MD5Tool.h"

namespace TarvoRemoteConsole {

using SimpleNetManager::AESUtils;
using SimpleNetManager::JsonReflectUtils;

std::string TRCSettingData::KeyBase64 = CONSOLE_SETTINGS_KEY;

const TRCSettingData& TRCSettingData::GetCofig() {
    // Read once and then kept, so saving a file does not change the settings already in use here.
    if (!configData) {
        const Ptr<TextAsset> text = BuiltInResources::Load<TextAsset>(FileName);
        configData = MakePtr<TRCSettingData>(Parse(text ? text->GetText() : ""));
    }
    return *configData;
}

// The errors' own texts are left out: they may quote what they could not read.
TRCSettingData TRCSettingData::Parse(const std::string& text) {
    // A missing or empty asset gives the defaults without an error in the log.
    if (text.empty()) return {};
    // Starts as the raw text, so a failed decryption leaves it in place to be read as plain JSON.
    std::string json = text;
    try {
        if (!KeyBase64.empty()) json = AESUtils::AESDecrypt(text, Encoding::FromBase64(KeyBase64));
    } catch (const Error&) {
        Logger::Error(Concat(FileName, " can't be decrypted, and is tried as plain JSON"));
    }
    try {
        return JsonReflectUtils::Read<TRCSettingData>(json);
    } catch (const Error&) {
        Logger::Error(Concat(FileName, " does not hold settings; the defaults are used"));
        return {};
    }
}

static std::string SourceIn(const std::string& folder) {
    return Concat(folder, "/", TRCSettingData::FileName, ".txt");
}

bool TRCSettingData::SaveConfig(const TRCSettingData& config, const std::string& folder) {
    std::string text = JsonReflectUtils::ToJson(config);
    if (!KeyBase64.empty()) text = AESUtils::AESEncrypt(text, Encoding::FromBase64(KeyBase64));
    return CreateTextFile(SourceIn(folder), text);
}

bool TRCSettingData::SaveLogin(const std::string& key, const std::string& password,
                               const std::string& folder) {
    if (key.empty() || password.empty()) throw Error("The console needs a key and a password");
    // The present file is read first so that its other settings, such as the port, survive;
    // without a file the defaults are taken.
    TRCSettingData config = Parse(ReadWholeFile(SourceIn(folder)).value_or(""));
    config.loginKey = key;
    // Only the digest is stored, and LoginLogic compares it directly with what the login message
    // carries.
    config.loginPassword = MD5Tool::GetObjectMD5(password);
    return SaveConfig(config, folder);
}

bool TRCSettingData::CreateFile(const std::string& path, std::string_view bytes) {
    if (path.empty()) return false;
    try {
        // Failures to write are logged and returned as false, so callers must check the result.
        WriteWholeFile(path, bytes);
    } catch (...) {
        Logger::Error("File written fail: " + path + "  ---:" + CurrentErrorText());
        return false;
    }
    Logger::Log("File written: " + path);
    return true;
}

}  // namespace TarvoRemoteConsole
