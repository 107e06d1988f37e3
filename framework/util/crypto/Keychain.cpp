/*
 * Stores each text in an encrypted file of its own, with one CryptoTool that is made when first
 * needed. Unless SetSecrets ran before, GetCrypto reads or makes the secrets and passes them to
 * it. Reading, writing and deleting run inside Guard, which logs failures.
 */
#include "framework/util/crypto/Keychain.h"

#include <filesystem>
#include <memory>

#include "base/Encoding.h"
#include "base/Folders.h"
#include "base/Logger.h"
#include "base/WholeFile.h"
#include "framework/util/crypto/CryptoTool.h"
#include "framework/util/crypto/RandomBytes.h"

static const int c_secretLength = 20;
static std::unique_ptr<CryptoTool> cryptoInstance;

static std::string ReadOrMakeSecrets(const std::string& path) {
    if (std::optional<std::string> stored = ReadWholeFile(path)) {
        // 20 random bytes make 40 hexadecimal digits: the first 20 serve as password, the last 20
        // as salt.
        if (stored->size() == 2 * c_secretLength) return *stored;
        Logger::Error("The secret of the key store is damaged and was set aside as " +
                      SetDamagedFileAside(path));
    }
    std::string secrets = Encoding::ToUpperHex(RandomBytes(c_secretLength));
    WriteWholeFile(path, secrets, true);
    return secrets;
}

static CryptoTool& GetCrypto() {
    if (cryptoInstance) return *cryptoInstance;
    std::string path = Folders::GetPersistentDataPath() + "/keychain.secret";
    std::string secrets = ReadOrMakeSecrets(path);
    Keychain::SetSecrets(secrets.substr(0, c_secretLength), secrets.substr(c_secretLength));
    return *cryptoInstance;
}

void Keychain::SetSecrets(const std::string& password, const std::string& salt) {
    // Replaces the tool in use; values stored under other secrets do not decrypt with the new one.
    cryptoInstance = std::make_unique<CryptoTool>(password, salt);
}

std::string Keychain::GetPath(const std::string& key) {
    // The key becomes part of a file name, so it is checked before the path is built.
    CheckFileName(key);
    return Folders::GetPersistentDataPath() + "/keychain-" + key + ".dat";
}

std::string Keychain::GetValue(const std::string& key) {
    std::string value;
    Guard("Keychain ", [&] {
        if (std::optional<std::string> content = ReadWholeFile(GetPath(key)))
            value = GetCrypto().Decrypt(*content);
    });
    return value;
}

void Keychain::SetValue(const std::string& key, const std::string& value) {
    Guard("Keychain ", [&] { WriteWholeFile(GetPath(key), GetCrypto().Encrypt(value), true); });
}

void Keychain::DeleteValue(const std::string& key) {
    // Removing a file that does not exist is no error here.
    Guard("Keychain ", [&] { std::filesystem::remove(GetPath(key)); });
}
