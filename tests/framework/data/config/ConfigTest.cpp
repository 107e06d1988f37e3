/*
 * Checks reading configurations and property files by name and keeping them in caches. The fixture
 * stands in for the text resources: it answers from a map and counts each loading and giving back,
 * so the tests can see whether a cache holds a text or has let it go. The managers' caches are
 * shared by the whole process and are emptied before each test.
 */
#include <gmock/gmock.h>

#include "framework/data/config/ConfigManager.h"
#include "framework/data/config/IniConfigToolManager.h"
#include "framework/data/config/TextResources.h"
#include "framework/data/config/URLManager.h"
#include "framework/data/records/JsonTool.h"

namespace {

using testing::ElementsAre;

// Text resources held in a map, which counts how often each is in use.
struct ConfigTest : testing::Test {
    ConfigTest() {
        TextResources::SetSource({[this](const std::string& name) { return texts.Contains(name); },
                                  [this](const std::string& name) { return uses[name]++, texts.At(name); },
                                  [this](const std::string& name, int count) { uses[name] -= count; }});
        ConfigManager::CleanCache();
        IniConfigToolManager::Clear();
    }
    // The source's functions hold this fixture, so they must go before it does.
    ~ConfigTest() override { TextResources::SetSource({}); }
    OrderedMap<std::string, std::string> texts;
    OrderedMap<std::string, int> uses;
};

TEST_F(ConfigTest, ConfigurationsAreKeptUntilTheCacheIsEmptied) {
    // A miss isn't remembered: the same question finds the text added below.
    EXPECT_EQ(URLManager::GetURL("LogUpLoadURL"), std::nullopt);
    texts["URLConfig"] = JsonTool::Dictionary2Json(
        OrderedMap<std::string, SingleField>{{"LogUpLoadURL", SingleField("http://log")}});
    EXPECT_EQ(URLManager::GetURL("LogUpLoadURL"), "http://log");
    EXPECT_EQ(URLManager::GetURL("other"), std::nullopt);

    Ptr<ConfigData> config = ConfigManager::GetData("URLConfig");
    EXPECT_EQ(ConfigManager::GetData("URLConfig"), config);
    // The question for the address had loaded it already, and both later calls were served from
    // the cache.
    EXPECT_EQ(uses["URLConfig"], 1);
    ConfigManager::CleanCache();
    EXPECT_EQ(uses["URLConfig"], 0);
    // The old object is still held here, so the new one can't have got its address by chance.
    EXPECT_NE(ConfigManager::GetData("URLConfig"), config);
    EXPECT_THROW(ConfigManager::GetData("URLConfig", "other"), Error);
    ConfigManager::CleanCache();

    texts["Broken"] = "{\"a\":";
    texts["Empty"] = "";
    // Broken JSON gives an empty configuration, while an empty or missing text throws and leaves
    // no use behind.
    EXPECT_TRUE(ConfigManager::GetData("Broken")->IsEmpty());
    for (const char* name : {"Empty", "Missing"}) {
        EXPECT_THROW(ConfigManager::GetData(name), Error);
        EXPECT_EQ(uses[name], 0);
    }
    EXPECT_TRUE(JsonTool::Json2Dictionary<SingleField>("[]").IsEmpty());
    EXPECT_THAT(JsonTool::Json2List<int>(JsonTool::List2Json(std::vector<int>{1, 2})), ElementsAre(1, 2));
}

TEST_F(ConfigTest, PropertyFilesKeepTheirComments) {
    IniConfigTool file;
    file.ReInit(
        "#one\r\nplain text\r\nk=v\r\n\r\n a = b=c \r\n#k=x\r\nempty=\r\nflag=TRUE\r\nnumber=1\r\n#last");
    // The first equals sign divides a line and spaces count on both sides, so " a = b=c " has the
    // key " a ".
    EXPECT_THAT(file.GetAllKeys(), ElementsAre("k", " a ", "empty", "flag", "number"));
    EXPECT_EQ(file.GetValues()[0].description, "#one\r\nplain text");
    EXPECT_EQ(file.Get(" a "), " b=c ");
    EXPECT_EQ(file.GetString("empty", "d"), "d");
    EXPECT_TRUE(file.GetBool("flag", false));
    EXPECT_FALSE(file.GetBool("number", false));
    EXPECT_EQ(file.GetInt("number", 0), 1);
    file.Set("k", "w", "ignored");
    file.Remove("empty");
    file.Remove("flag");
    // A line without an equals sign is saved as a comment. "#k=x" goes with the removed key below
    // it, and "#last" has no key to belong to.
    EXPECT_EQ(file.GetSaveContent(), "#one\r\n#plain text\r\nk=w\r\n a = b=c \r\nnumber=1\r\n");
    // k is there already and throws, but the line before it has been added by then.
    EXPECT_THROW(file.ReInit("new=1\r\nk=2"), Error);
    EXPECT_EQ(file.Get("new"), "1");

    IniConfigTool lineFeeds;
    lineFeeds.ReInit("a=1\nb=2\n");
    // Lines end with a carriage return and a line feed; a line feed alone stays part of the value.
    EXPECT_EQ(lineFeeds.Get("a"), "1\nb=2\n");
}

TEST_F(ConfigTest, InjectedPropertiesGoBeforeTheFile) {
    EXPECT_EQ(IniConfigToolManager::GetString("Channel", "ChannelName", "none"), "none");
    texts["Channel_Android"] = "ChannelName=file\r\nOther=x\r\nOther=y\r\nLost=1";
    EXPECT_EQ(IniConfigToolManager::GetString("Channel", "ChannelName", "none"), "file");
    EXPECT_EQ(IniConfigToolManager::GetString("Channel", "Other", "none"), "x");
    // Reading stops at the second Other, so what came before it counts and Lost is not reached.
    EXPECT_EQ(IniConfigToolManager::GetString("Channel", "Lost", "none"), "none");
    IniConfigToolManager::SetString("any", "ChannelName", "injected");
    IniConfigToolManager::SetString("any", "ChannelName", "later");
    // An injected value applies whatever file is asked for, and the first one stays.
    EXPECT_EQ(IniConfigToolManager::GetString("Channel", "ChannelName", "none"), "injected");
}

}  // namespace
