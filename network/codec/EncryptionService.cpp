/*
 * Wraps outgoing text in an encrypted payload and checks the signature of incoming text. Encrypt
 * uses a fresh DES key for each message and sends that key along, encrypted with the RSA public
 * key. Decrypt deciphers nothing: it verifies a signed hash with the same public key and returns
 * the signed text. Neither loads the settings itself, so Init or IsSecret has to run first.
 */
#include "network/codec/EncryptionService.h"

#include <openssl/rand.h>

#include "base/Error.h"
#include "base/Logger.h"
#include "framework/data/config/ConfigManager.h"
#include "framework/util/crypto/DESservice.h"
#include "framework/util/crypto/RSAService.h"
#include "framework/util/json/JsonReader.h"
#include "framework/util/json/JsonWriter.h"

bool EncryptionService::isInit = false;
bool EncryptionService::isSecret = false;
bool EncryptionService::allowUnsigned = false;
std::string EncryptionService::publickey;

void EncryptionService::Init() {
    if (isInit) return;
    // Set before the settings are read, so a failed read is not repeated until Reset.
    isInit = true;
    if (!ConfigManager::GetIsExistConfig(c_EncryptionConfig)) return;
    // With a damaged setting or without a key nothing leaves, rather than everything in clear.
    isSecret = true;
    Guard("The encryption settings are damaged: ", [] {
        const Ptr<ConfigData> config = ConfigManager::GetData(c_EncryptionConfig);
        // Read first and optional; when absent, unsigned messages stay refused.
        if (const SingleField* allows = config->Find(c_allowUnsigned)) allowUnsigned = allows->GetBool();
        isSecret = ConfigManager::GetData(c_EncryptionConfig, c_isSecretKey).GetBool();
        publickey = ConfigManager::GetData(c_EncryptionConfig, c_publickey).GetString();
    });
}

bool EncryptionService::IsSecret() {
    Init();
    return isSecret;
}

// Eight digits: all that the server's cipher takes.
static std::string MakeMessageKey() {
    constexpr uint32_t first = 10000000, count = 99999999 - first;
    // The largest multiple of count that fits, 47 * 89999999 = 4229999953. Numbers from there up
    // are drawn again, since the remainder would otherwise favour low keys.
    constexpr uint32_t fair = UINT32_MAX - UINT32_MAX % count;
    uint32_t number = 0;
    do {
        if (RAND_bytes(reinterpret_cast<unsigned char*>(&number), sizeof number) != 1)
            throw Error("no random numbers for the message key");
    } while (number >= fair);
    // The remainder runs from 0 to 89999998, so keys run from 10000000 to 99999998 and have eight
    // digits without padding.
    return std::to_string(first + number % count);
}

std::string EncryptionService::Encrypt(const std::string& text) {
    const std::string messageKey = MakeMessageKey();
    const std::string data = DESservice::Encode(text, messageKey);
    const std::string key = RSAService::encriptByPublicKey(messageKey, publickey);
    // Either half failing stops the message, so no payload leaves with a part missing.
    if (data == "xxxx" || key.empty()) throw Error("the message could not be encrypted");
    JsonValue payload;
    payload.Set("securityKey", key);
    payload.Set("securityData", data);
    return JsonWriter::Write(payload, JsonForm::device);
}

std::string EncryptionService::Decrypt(const std::string& text) {
    const JsonValue payload = JsonReader::Parse(text);
    const JsonValue* sign = payload.Find("sign");
    if (!sign) {
        // An unsigned message is returned whole, a signed one as its "msg" alone. Heartbeats pass
        // without a signature whatever the setting.
        if (allowUnsigned || payload.GetText("MT") == "HB") return text;
        throw Error("签名验证失败 " + text);
    }
    const std::string message = payload.GetText("msg");
    if (!RSAService::VerifySignedHash(message, sign->ToText(), publickey))
        throw Error("签名验证失败 " + text);
    return message;
}

void EncryptionService::Reset() {
    isInit = isSecret = allowUnsigned = false;
    publickey.clear();
}
