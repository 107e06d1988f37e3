#include <gtest/gtest.h>

#include "framework/data/ConfigManager.h"
#include "framework/data/JsonTool.h"
#include "framework/data/TextResources.h"
#include "framework/util/DESservice.h"
#include "framework/util/JsonReader.h"
#include "framework/util/RSAService.h"
#include "network/codec/EncryptionService.h"
#include "network/codec/Frames.h"
#include "network/codec/MsgCompressBase.h"

TEST(MsgCompress, PacksOnlyLongPayloads) {
    const MsgCompressGzip gzip;
    const std::string little(MsgCompressBase::compressLimit - 1, 'x'), big = little + "x";
    EXPECT_EQ(gzip.CompressString(little), little);
    const std::string packed = gzip.CompressString(big);
    EXPECT_TRUE(packed.starts_with("04gzip"));
    EXPECT_EQ(gzip.DecompressString(packed), big);
    EXPECT_EQ(gzip.DecompressString("04same" + packed.substr(6)), big);
    for (const char* plain : {"{\"MT\":\"A\"}", "", "9", "99 too short"})
        EXPECT_EQ(gzip.DecompressString(plain), plain);
    EXPECT_THROW(gzip.DecompressString("04gzip?"), Error);
}

TEST(Frames, APayloadWithoutAnEndIsRefused) {
    Frames frames;
    const std::string part(8 << 20, 'x');
    EXPECT_THROW(for (int i = 0; i < 9; i++) frames.Append(part, [](const std::string&) {}), Error);
}

// Made for these tests with openssl; it protects nothing.
static const char* const c_privateKey =
    "<RSAKeyValue><Modulus>wjTnq4jnQJI15m+HKHdQ+4CSm1ICcJaWhL2VX2igLyaQe91hX4BCFULfScvKV3I5JUSLEFVLR"
    "pcXIxqfdsanLwxjwp8HDSNfBkDsqg5nj6QK0n4mL+iL8szNIK1Ry+dwqlBazYcLPEhFUD23GiGrvSk6Isj0tKHEV3Uh5V0Y"
    "Tls=</Modulus><Exponent>AQAB</Exponent><P>8AAkTjHCe0V/Jym55wYdtjB+LFm4xGsyuMiloiuPW4vCm6zG8G+pb"
    "pGnhAk7g+aA5BKJIJ2W+jvRvoskiMqLGw==</P><Q>zyc+LZdmaZlTLE+m0iGUha4TKFUFu5RXZGRHBGJzk4eR/a8hi0hiw"
    "9+M8YoU4bzgwu20d/KryTZcSl+6P8A9wQ==</Q><DP>JqVPM0wt7d2l+O9uIPZKKIEsgAW+i9pbI4gjq7Zp8irSHnE245aH"
    "aOeJWuiFrdqbHJ6jeB4IJqklQBJ1wpUiyw==</DP><DQ>vcGD2n2CaZ7yqnd4J6ptA5t2nw5rBu4Ws7aLuz94AZ9BIzHGt3"
    "CiUCy6ThOflzzOYqEeHHYl2FY8akCQOo+dwQ==</DQ><InverseQ>tyd2BpD0mXzc6DyhgqlezLsO2G6mRUPDW0JW0dnMjo"
    "KorviQcUmqY5HLbkLZBEU4ViPzdwWoIxNZiIb+/CRrgg==</InverseQ><D>NSHYSBvaeNYHnRXiOnX6V/SjJ49WT4tDfum"
    "HVmT/fibk3J6Cp2glrD9xa3Uv1KDRdZq9GSjcwWFQ2S/NdOeAkWpSHFNH+YwH8y0Bn4yNPnvjr6gyn3pk/7cc817ubatVjb"
    "/VGMDyb3NpZnhpIiYpey+zuzp0IJsci2yp2UkHNwE=</D></RSAKeyValue>";
static const char* const c_signature =
    "s1vnda3hQ4YikhlE2Cr8Ru3Q0jbTTwGUEAWbYSNcfofX37+hf3FSmjAyjc/Z1LYACqLSyEGdmYuMo7X0HSbgeopTGbdhs5q"
    "VodqLI/PDMuw+SR6d0prkLuGlKcztIumY9TKviBranZZShXTE/TP5PZxinlT7UTy0pY/4UsJwa4o=";

class EncryptionTest : public testing::Test {
protected:
    static void UseConfig(const std::string& allowUnsigned) {
        TextResources::SetSource(
            {[](const std::string& name) { return name == EncryptionService::c_EncryptionConfig; },
             [=](const std::string&) { return MakeConfig(allowUnsigned); }, [](const std::string&, int) {}});
        ConfigManager::CleanCache();
        EncryptionService::Reset();
    }
    ~EncryptionTest() override {
        ConfigManager::CleanCache();
        EncryptionService::Reset();
        TextResources::SetSource({[](const std::string&) { return false; }, {}, {}});
    }

private:
    static std::string MakeConfig(const std::string& allowUnsigned);
};

std::string EncryptionTest::MakeConfig(const std::string& allowUnsigned) {
    OrderedMap<std::string, SingleField> config;
    config["isSecret"] = SingleField(true);
    config["publickey"] = SingleField(std::string(c_privateKey));
    if (!allowUnsigned.empty()) config["allowUnsigned"] = SingleField(allowUnsigned == "true");
    return JsonTool::Dictionary2Json(config);
}

TEST_F(EncryptionTest, OnlyTheServerCanReadWhatIsSent) {
    EXPECT_FALSE(EncryptionService::IsSecret()) << "without a configuration";
    UseConfig("");
    ASSERT_TRUE(EncryptionService::IsSecret());
    const JsonValue payload = JsonReader::Parse(EncryptionService::Encrypt("{\"MT\":\"汉\"}"));
    EXPECT_EQ(payload.AsDictionary()->at(0).key, "securityKey");
    const std::string key = RSAService::decriptByPrivateKey(payload.GetText("securityKey"), c_privateKey);
    EXPECT_EQ(key.size(), 8u);
    EXPECT_EQ(DESservice::Decode(payload.GetText("securityData"), key), "{\"MT\":\"汉\"}");
}

TEST_F(EncryptionTest, WhatIsReceivedMustBeSigned) {
    UseConfig("");
    const auto payload = [](const std::string& text) {
        return R"({"msg":")" + text + R"(","sign":")" + c_signature + "\"}";
    };
    ASSERT_TRUE(EncryptionService::IsSecret());
    EXPECT_EQ(EncryptionService::Decrypt(payload("signed text")), "signed text");
    EXPECT_THROW(EncryptionService::Decrypt(payload("other text")), Error);
    EXPECT_THROW(EncryptionService::Decrypt(R"({"MT":"A"})"), Error);
    EXPECT_EQ(EncryptionService::Decrypt(R"({"MT":"HB"})"), R"({"MT":"HB"})");
    UseConfig("true");
    ASSERT_TRUE(EncryptionService::IsSecret());
    EXPECT_EQ(EncryptionService::Decrypt(R"({"MT":"A"})"), R"({"MT":"A"})");
}
