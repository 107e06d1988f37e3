/*
 * Decides a login by comparing the message with the stored settings, and creates the player only
 * on success. The message must carry the password in the form that SaveLogin stores, which is its
 * digest.
 */
#include "devtools/remote/SimplePlayerLoginHandler.h"

#include <openssl/crypto.h>

#include "base/Encoding.h"
#include "base/PlainText.h"
#include "devtools/remote/TRCSettingData.h"
#include "framework/util/crypto/RandomBytes.h"

namespace TarvoRemoteConsole {

using namespace SimpleNetManager;

// In a time that does not tell how much of it was right.
static bool IsSame(const std::string& a, const std::string& b) {
    // The lengths must agree first, as the comparison reads a.size() bytes from both.
    return a.size() == b.size() && CRYPTO_memcmp(a.data(), b.data(), a.size()) == 0;
}

static std::string NewGuid() {
    std::string guid = PlainText::ToLower(Encoding::ToUpperHex(RandomBytes(16)));
    // The positions count the dashes already inserted, so 32 digits become groups of 8-4-4-4-12.
    for (int at : {8, 13, 18, 23})
        guid.insert(size_t(at), "-");
    return guid;
}

uint32_t SimplePlayerLoginHandler::LoginLogic(const Login2Server& msg, const Ptr<Session>& session,
                                              Ptr<SimpleNetManager::Player>& player) {
    const TRCSettingData& settings = TRCSettingData::GetCofig();
    // Both are compared before either result is used.
    const bool isKey = IsSame(settings.loginKey, msg.key);
    const bool isPassword = IsSame(settings.loginPassword, msg.password);
    player = nullptr;
    if (!settings.HasCredentials() || !isKey || !isPassword) return LoginCode::Refused;
    player = MakePtr<SimpleNetManager::Player>(session, NewGuid());
    return LoginCode::Success;
}

}  // namespace TarvoRemoteConsole
