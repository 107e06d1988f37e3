/*
 * Compares digests, Base64, ciphers and packed data with fixed outputs or with their own inverse,
 * and settles how each helper reports bad input: some throw an Error, others return a special
 * text. No test needs another to run first. The keychain test alone works on stored files, so it
 * points the persistent data path at a fresh folder before its first call; that path is shared by
 * the whole program and stays set afterwards.
 */
#include <gtest/gtest.h>

#include "base/ByteTool.h"
#include "base/Encoding.h"
#include "base/Error.h"
#include "base/Folders.h"
#include "base/MD5Utils.h"
#include "base/WholeFile.h"
#include "framework/util/crypto/CryptoTool.h"
#include "framework/util/crypto/DESservice.h"
#include "framework/util/crypto/Keychain.h"
#include "framework/util/crypto/MD5Tool.h"
#include "framework/util/crypto/RSAService.h"
#include "framework/util/files/ZipUtils.h"
#include "tests/Folders.h"
#include "tests/SigningKey.h"

namespace {

TEST(MD5, DigestsHaveTheFormsThatPeersExpect) {
    // The digest has 31 digits instead of 32, because GetMD5 writes a byte below 16 without its
    // leading zero.
    EXPECT_EQ(MD5Utils::GetMD5("27"), "2e74f10e0327ad868d138f2b4fdd6f0");  // a short first byte
    EXPECT_EQ(MD5Utils::GetObjectMD5("abc"), "c833985e302e39f0c772d5e4c97a23c3");
    EXPECT_EQ(MD5Tool::GetObjectMD5("123456"), "86749e9b9f5c3880e46cd82af5813ec2");
    EXPECT_EQ(MD5Utils::GetObjectMD5(std::nullopt), "");
    EXPECT_EQ(MD5Tool::GetMD5FromString("hello"), "5D41402ABC4B2A76B9719D911017C592");
    EXPECT_EQ(MD5Utils::GetMD5Base64("hello"), "XUFAKrxLKna5cZ2REBfFkg==");
    EXPECT_EQ(MD5Utils::GetHashMD5("hello"), 1550249275);
    // One more character takes the size from 256 to 512, so the result has the length of a buffer
    // that grows in steps, not that of its content.
    EXPECT_EQ(ByteTool::Object2Bytes(std::string(231, 'x')).size(), 256u);
    EXPECT_EQ(ByteTool::Object2Bytes(std::string(232, 'x')).size(), 512u);
    EXPECT_EQ(MD5Tool::GetFileMD5("/no/such/file"), "");
}

TEST(Encoding, RefusesWhatIsNoBase64) {
    EXPECT_EQ(Encoding::FromBase64("YQ=="), "a");
    // Line breaks inside the text are skipped, but missing or misplaced padding and foreign
    // characters are refused below.
    EXPECT_EQ(Encoding::FromBase64("YW\r\nJj"), "abc");
    EXPECT_EQ(Encoding::FromBase64(""), "");
    for (const char* text : {"YQ", "YQ=", "Y===", "Y!==", "===="})
        EXPECT_THROW(Encoding::FromBase64(text), Error);
}

TEST(CryptoTool, EncryptsAsAnyOtherAesDoes) {
    CryptoTool crypto("password of 20 chars", "salt-of-20-character");
    EXPECT_EQ(Encoding::ToUpperHex(crypto.Encrypt("secret text")), "F5F088FB7BE697C0D38C9BF361050FB1");
    EXPECT_EQ(crypto.Decrypt(crypto.Encrypt("")), "");
    // These are exactly 16 bytes, a whole AES block, so the length alone can't be what gives the
    // text away.
    EXPECT_THROW(crypto.Decrypt("not encrypted at"), Error);
    EXPECT_THROW(CryptoTool("password", "salt-of-19-characte"), Error);
}

TEST(DESservice, AnErrorHasItsOwnTexts) {
    std::string text = "{\"a\":\"中\"}";
    std::string code = DESservice::Encode(text, "12345678 and more");
    EXPECT_EQ(code, "7056484795690BC7B5DCE3E3D8EE8EDA");
    // Only the first eight characters of the key count, and a single hex digit left over at the
    // end is ignored.
    EXPECT_EQ(DESservice::Decode(code + "7", "12345678"), text);
    EXPECT_EQ(DESservice::Encode(text, "1234567"), "xxxx");
    EXPECT_EQ(DESservice::Decode(code, "87654321"), "");
    EXPECT_EQ(DESservice::Decode("no code", "12345678"), "");
}

TEST(RSAService, EncryptsDecryptsAndVerifies) {
    std::string key = c_privateKey;
    std::string code = RSAService::encriptByPublicKey("12345678", key);
    EXPECT_EQ(RSAService::decriptByPrivateKey(code, key), "12345678");
    EXPECT_TRUE(RSAService::VerifySignedHash("signed text", c_signature, key));
    EXPECT_FALSE(RSAService::VerifySignedHash("other text", c_signature, key));
    EXPECT_FALSE(RSAService::VerifySignedHash("signed text", c_signature, "<RSAKeyValue/>"));
    // A signature that isn't Base64 throws, while one that doesn't fit the text or the key is just
    // false.
    EXPECT_THROW(RSAService::VerifySignedHash("signed text", "!", key), Error);
    EXPECT_EQ(RSAService::encriptByPublicKey(std::string(200, 'x'), key), "");
}

TEST(ZipUtils, UnpacksWhatItPacksAndNothingElse) {
    std::string text(100000, 'a');
    text += "中文";
    EXPECT_EQ(ZipUtils::DecompressString(ZipUtils::CompressString(text)), text);
    EXPECT_EQ(ZipUtils::DecompressString(ZipUtils::CompressString("")), "");
    std::string packed = ZipUtils::CompressBytes(text);
    EXPECT_THROW(ZipUtils::DecompressBytes(packed.substr(0, packed.size() / 2)), Error);
    EXPECT_THROW(ZipUtils::DecompressBytes("plain text"), Error);
    // 65 MiB of zeros pack into very little, so the limit has to act on the unpacked size.
    EXPECT_THROW(ZipUtils::DecompressBytes(ZipUtils::CompressBytes(std::string(65 << 20, '\0'))), Error);
}

TEST(Keychain, KeepsTextsThatOnlyThisInstallationReads) {
    std::string folder = FreshFolder("keychain");
    Folders::SetPersistentDataPath(folder);
    WriteWholeFile(folder + "/keychain.secret", "");  // damaged: it is replaced
    EXPECT_EQ(Keychain::GetValue("token"), "");
    Keychain::SetValue("token", "密码");
    EXPECT_EQ(Keychain::GetValue("token"), "密码");
    EXPECT_EQ(ReadWholeFile(folder + "/keychain-token.dat")->find("密码"), std::string::npos);
    EXPECT_EQ(std::filesystem::status(folder + "/keychain.secret").permissions(),
              std::filesystem::perms(0600));
    // With other secrets the stored file is still there but can no longer be read as the old text.
    Keychain::SetSecrets("12345678901234567890", "12345678901234567890");
    EXPECT_NE(Keychain::GetValue("token"), "密码");  // now and then a wrong key leaves valid padding
    Keychain::DeleteValue("token");
    EXPECT_FALSE(std::filesystem::exists(Keychain::GetPath("token")));
}

}  // namespace
