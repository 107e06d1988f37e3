/*
 * Checks what happens to a message between the game and the line: compression, framing and
 * encryption. The encryption tests share a fixture that hands EncryptionService a made-up
 * configuration through TextResources. Settings are kept between calls in ConfigManager and
 * EncryptionService, so the fixture clears both whenever the configuration changes and again after
 * each test.
 */
#include <gtest/gtest.h>

#include "framework/data/config/ConfigManager.h"
#include "framework/data/config/TextResources.h"
#include "framework/data/records/JsonTool.h"
#include "framework/util/crypto/DESservice.h"
#include "framework/util/crypto/RSAService.h"
#include "framework/util/json/JsonReader.h"
#include "network/codec/EncryptionService.h"
#include "network/codec/Frames.h"
#include "network/codec/MsgCompressBase.h"
#include "tests/SigningKey.h"

TEST(MsgCompress, PacksOnlyLongPayloads) {
    const MsgCompressGzip gzip;
    // One byte below the limit and exactly at it: the limit itself is already packed.
    const std::string little(MsgCompressBase::compressLimit - 1, 'x'), big = little + "x";
    EXPECT_EQ(gzip.CompressString(little), little);
    const std::string packed = gzip.CompressString(big);
    EXPECT_TRUE(packed.starts_with("04gzip"));
    EXPECT_EQ(gzip.DecompressString(packed), big);
    // The four letters after 04 do not matter for unpacking: with "same" in place of "gzip" the
    // rest is still unpacked.
    EXPECT_EQ(gzip.DecompressString("04same" + packed.substr(6)), big);
    for (const char* plain : {"{\"MT\":\"A\"}", "", "9", "99 too short"})
        EXPECT_EQ(gzip.DecompressString(plain), plain);
    // A proper head with a damaged body is an error and is not passed through as plain text.
    EXPECT_THROW(gzip.DecompressString("04gzip?"), Error);
}

TEST(Frames, APayloadWithoutAnEndIsRefused) {
    Frames frames(1000);
    const std::string half(500, 'x');
    int count = 0;
    const auto take = [&](const std::string&) { ++count; };
    // With a limit of 1000, the first two parts make a payload of exactly 1000 bytes, which is
    // delivered. The last two leave 1000 bytes without an end, still allowed; the next byte makes
    // it 1001 and throws.
    for (const std::string& part : {half, half + "&", half, half})
        frames.Append(part, take);
    EXPECT_EQ(count, 1);
    EXPECT_THROW(frames.Append("x", take), Error);
}

class EncryptionTest : public testing::Test {
protected:
    static void UseConfig(const std::string& allowUnsigned) {
        // Only the encryption configuration exists in this source. The text is captured by copy
        // because the source is used after this call has returned.
        TextResources::SetSource(
            {[](const std::string& name) { return name == EncryptionService::c_EncryptionConfig; },
             [=](const std::string&) { return MakeConfig(allowUnsigned); }, [](const std::string&, int) {}});
        // Must follow the new source: what was read from the former one would otherwise stay in
        // force, and a second UseConfig in the same test would change nothing.
        ConfigManager::CleanCache();
        EncryptionService::Reset();
    }
    ~EncryptionTest() override {
        ConfigManager::CleanCache();
        EncryptionService::Reset();
        TextResources::SetSource({});
    }

private:
    static std::string MakeConfig(const std::string& allowUnsigned);
};

std::string EncryptionTest::MakeConfig(const std::string& allowUnsigned) {
    OrderedMap<std::string, SingleField> config;
    config["isSecret"] = SingleField(true);
    config["publickey"] = SingleField(std::string(c_privateKey));
    // An empty text leaves the setting out altogether, which is a different case from a value that
    // can't be understood.
    if (!allowUnsigned.empty()) config["allowUnsigned"] = SingleField(allowUnsigned);
    return JsonTool::Dictionary2Json(config);
}

TEST_F(EncryptionTest, OnlyTheServerCanReadWhatIsSent) {
    EXPECT_FALSE(EncryptionService::IsSecret()) << "without a configuration";
    UseConfig("");
    ASSERT_TRUE(EncryptionService::IsSecret());
    const JsonValue payload = JsonReader::Parse(EncryptionService::Encrypt("{\"MT\":\"汉\"}"));
    EXPECT_EQ(payload.AsDictionary()->at(0).key, "securityKey");
    // The text is encrypted with a DES key of eight bytes, which itself travels encrypted with
    // RSA. The test plays the server: it recovers the key first and then the text.
    const std::string key = RSAService::decriptByPrivateKey(payload.GetText("securityKey"), c_privateKey);
    EXPECT_EQ(key.size(), 8u);
    EXPECT_EQ(DESservice::Decode(payload.GetText("securityData"), key), "{\"MT\":\"汉\"}");
}

TEST_F(EncryptionTest, ADamagedSettingLetsNothingLeaveInClear) {
    UseConfig("perhaps");
    // Init does not throw on the damaged value, but the service stays secret and refuses to
    // encrypt, so nothing is sent at all.
    EXPECT_NO_THROW(EncryptionService::Init());
    EXPECT_TRUE(EncryptionService::IsSecret());
    EXPECT_THROW(EncryptionService::Encrypt("{}"), Error);
}

TEST_F(EncryptionTest, WhatIsReceivedMustBeSigned) {
    UseConfig("");
    const auto payload = [](const std::string& text) {
        // The signature is fixed and fits "signed text" alone; any other text beside it has to be
        // refused.
        return R"({"msg":")" + text + R"(","sign":")" + c_signature + "\"}";
    };
    ASSERT_TRUE(EncryptionService::IsSecret());
    EXPECT_EQ(EncryptionService::Decrypt(payload("signed text")), "signed text");
    EXPECT_THROW(EncryptionService::Decrypt(payload("other text")), Error);
    EXPECT_THROW(EncryptionService::Decrypt(R"({"MT":"A"})"), Error);
    // The heartbeat passes without a signature, while the unsigned message "A" passes only once
    // allowUnsigned is "true".
    EXPECT_EQ(EncryptionService::Decrypt(R"({"MT":"HB"})"), R"({"MT":"HB"})");
    UseConfig("true");
    ASSERT_TRUE(EncryptionService::IsSecret());
    EXPECT_EQ(EncryptionService::Decrypt(R"({"MT":"A"})"), R"({"MT":"A"})");
}
