/*
 * Checks what an application needs while it starts: boot settings, stored module settings, the
 * switch for the log and the log file. The fixture registers the engine's types and points the
 * data paths at folders for the test before each one runs. Settings go through JSON text and come
 * back by the names of types and fields, and log lines are read back from the file they were
 * written to.
 */
#include <gmock/gmock.h>

#include "base/Folders.h"
#include "base/WholeFile.h"
#include "engine/RegisterEngineTypes.h"
#include "framework/core/GameBootConfig.h"
#include "framework/core/Log.h"
#include "framework/core/LogStateController.h"
#include "framework/util/ApplicationCallbacks.h"
#include "framework/util/SDKServices.h"
#include "framework/util/files/FileUtils.h"
#include "framework/util/json/JsonUtils.h"
#include "tests/ErrorWatch.h"
#include "tests/Folders.h"

using testing::EndsWith;
using testing::HasSubstr;

class LaunchTest : public testing::Test {
protected:
    void SetUp() override {
        RegisterEngineTypes();
        Folders::SetDataPath(ContentFolder());
        Folders::SetPersistentDataPath(FreshFolder("data"));
    }
};

TEST_F(LaunchTest, TheDevicesBootSettingsCountAsLongAsTheBuildIsTheSame) {
    std::string path = Folders::GetPersistentDataPath() + "/Configs/GameBootConfig.txt";
    std::optional<GameBootConfig> config = GameBootConfig::LoadConfig();
    ASSERT_TRUE(config);
    EXPECT_TRUE(config->runInBackground);

    config->runInBackground = false;
    // The three bytes are the UTF-8 byte order mark, which has to be skipped before the JSON is
    // read.
    FileUtils::CreateTextFile(path, "\xEF\xBB\xBF" + JsonUtils::ToJson(*config));  // as some editors save it
    EXPECT_FALSE(GameBootConfig::LoadConfig()->runInBackground);

    // A different build time makes the device's file outdated: the shipped settings apply again
    // and replace its text.
    config->buildTime -= 1;
    FileUtils::CreateTextFile(path, JsonUtils::ToJson(*config));
    EXPECT_TRUE(GameBootConfig::LoadConfig()->runInBackground);
    EXPECT_EQ(FileUtils::LoadTextFileByPath(path), GameBootConfig::ResourcesLoadConfig());
}

// Counts how often it is switched off. The count is left out of the description below, so it isn't
// stored with the settings.
class TestModule : public AppModuleBase {
public:
    int port = 1;
    std::vector<std::string> hosts;
    int disabled = 0;
    void OnDisable() override { ++disabled; }
};
BOOST_DESCRIBE_STRUCT(TestModule, (AppModuleBase), (port, hosts))

TEST_F(LaunchTest, StoredSettingsAreAppliedByNameAndCanSwitchAModuleOff) {
    Types::Register<TestModule>();
    TestModule source;
    source.port = 9123;
    ClassValue stored;
    stored.SetValue(source);
    int other = 5;
    bool isOn = false;
    // The module has no such field, and the entry must not keep the others from being applied.
    stored.fieldValues.emplace_back("gone", TypeOf<int>(), &other);
    stored.propertyValues.emplace_back("Enable", TypeOf<bool>(), &isOn);

    TestModule module;
    JsonUtils::FromJson<ClassValue>(JsonUtils::ToJson(stored))->GetValue(module);
    EXPECT_EQ(module.port, 9123);
    EXPECT_FALSE(module.GetEnable());
    EXPECT_EQ(module.disabled, 1);

    stored.propertyValues.emplace_back("port", TypeOf<int>(), &other);
    // The field still says 9123, but the property of the same name is applied after it.
    EXPECT_EQ(CastPtr<TestModule>(stored.GetValue())->port, 5) << "made by its name; properties come last";
}

TEST_F(LaunchTest, AStoredValueIsReadByTheNameOfItsType) {
    ErrorWatch errors;
    Types::Register<TestModule>();
    TestModule source;
    source.hosts = {"a"};
    std::vector<BaseValue> values = ClassValue(source, true).fieldValues;
    EXPECT_EQ(values[0].GetValue().Get<int>(), 1);
    EXPECT_EQ(values[1].GetValueType(), &TypeOf<std::vector<std::string>>());
    EXPECT_EQ(values[1].GetValue().Get<JsonValue>(), JsonValue(JsonValue::List{"a"}));

    // Empty text is no number, so the value is none, while for a string it is a valid value.
    values[0].value = "";
    EXPECT_TRUE(values[0].GetValue().IsNone());
    values[0].typeName = "text";
    EXPECT_EQ(values[0].GetValue().Get<std::string>(), "");
    // An unknown type is reported as an error, which the watch has to be told to expect.
    errors.Allow("无法找到类型：Gone");
    values[1].typeName = "Gone";
    EXPECT_TRUE(values[1].GetValue().IsNone());
}

TEST_F(LaunchTest, OnlyTheAccessCodeOfTheChannelSwitchesTheLog) {
    std::string code;
    // The reader refers to the local variable, so a later change of code counts at once. For the
    // same reason it must be removed before the test ends.
    SDKServices::SetPropertyReader([&](const auto&, const auto&, const auto&) { return code; });
    const auto isOnAfter = [](const std::string& typed) {
        LogStateController::SwitchLog(typed);
        return LogStateController::GetLogState();
    };
    EXPECT_FALSE(isOnAfter(""));  // a channel without a code
    code = "pepper:ac13d08629ac5760c0c34a8031d24a519ca613b6a61cd629124088145675f977";
    // Typing the stored setting itself does nothing, upper and lower case differ, and the right
    // code typed again switches the log off.
    EXPECT_FALSE(isOnAfter(code));
    EXPECT_FALSE(isOnAfter("lantern-3"));
    EXPECT_TRUE(isOnAfter("Lantern-3"));
    EXPECT_FALSE(isOnAfter("Lantern-3"));
    SDKServices::SetPropertyReader(nullptr);
}

TEST_F(LaunchTest, StartsWithoutALogFileWhereNoneCanBeWritten) {
    WriteWholeFile(Folders::GetPersistentDataPath() + "/Log", "a file where the folder should be");
    EXPECT_NO_THROW(Log::Init(true));
    Logger::Warning("goes nowhere");
}

TEST_F(LaunchTest, TheLogFileFramesErrorsAndEndsWithTheApplication) {
    Log::Init(true);
    // A second start must neither open another file nor write lines twice.
    Log::Init(true);
    Logger::Warning("careful");
    Logger::Write("broken", "the stack", LogKind::Error);
    ApplicationCallbacks::s_OnApplicationQuit();
    Logger::Warning("too late");

    std::vector<std::string> names = Log::GetFiles().GetLogFileNameList();
    ASSERT_EQ(names.size(), 1u);
    std::string text = Log::GetFiles().LoadLogContent(names[0]);
    std::string frame(117, '-');
    EXPECT_THAT(text, HasSubstr("\tcareful\n" + frame + "\n"));
    // The error has a frame before and after it. As the text ends there, the warning after
    // quitting was not written.
    EXPECT_THAT(text, EndsWith("\tbroken\n\nthe stack\n" + frame + "\n"));
}
