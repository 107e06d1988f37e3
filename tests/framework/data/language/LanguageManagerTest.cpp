/*
 * Drives the static LanguageManager against an in-memory text source, a fresh data folder and a
 * chosen device language. The config and the tables live in a map, and a second map counts each
 * text taken from the source minus what is given back, so a test can see both how often a table is
 * loaded and whether it is returned. The manager's state outlives a test, so SetUp puts source,
 * texts and device language in place before it restarts the manager, and TearDown releases it
 * before checking the counts.
 */
#include "framework/data/language/LanguageManager.h"

#include <gtest/gtest.h>

#include <map>

#include "base/Folders.h"
#include "framework/data/config/TextResources.h"
#include "framework/util/ApplicationCallbacks.h"
#include "framework/util/files/Preferences.h"
#include "tests/Folders.h"

namespace {

class LanguageManagerTest : public testing::Test {
protected:
    void SetUp() override {
        Folders::SetPersistentDataPath(FreshFolder("language"));
        // The lambdas capture this fixture, which lives for one test, so TearDown has to replace
        // the source before the fixture is gone.
        TextResources::SetSource({[this](const std::string& name) { return texts.contains(name); },
                                  [this](const std::string& name) {
                                      if (!texts.contains(name)) throw Error("Dont Find ->" + name + "<-");
                                      ++uses[name];
                                      return texts[name];
                                  },
                                  [this](const std::string& name, int count) { uses[name] -= count; }});
        texts["LanguageConfig"] =
            R"({"defaultLanguage":"Thai","gameExistLanguages":["ChineseSimplified","English"],"useSystemLanguage":true})";
        // Reboot repeats {0} to show that both places are filled; Empty has a blank cell that
        // falls back to the default "-"; None holds the word null.
        texts["LangData_English_UI_Tips"] =
            "key\tvalue\r\ntype\tString\r\ndefault\t-\r\nReboot\tRestart {0} {1} "
            "{0}\r\nEmpty\t\r\nNone\tnull\r\n";
        texts["LangData_ChineseSimplified_UI_Tips"] = "key\tvalue\r\nReboot\t重启\r\n";
        SetSystemLanguage(AppLanguage::German);
        Restart();
    }
    // Release must come first: it gives back the texts still held, and without it the counts below
    // would stay above zero.
    void TearDown() override {
        LanguageManager::Release();
        for (const auto& [name, count] : uses)
            EXPECT_EQ(count, 0) << name;
        TextResources::SetSource({});
    }
    // Imitates a new start of the game. Release alone keeps the language already chosen; clearing
    // the init flag makes the next call choose again.
    static void Restart() {
        LanguageManager::Release();
        LanguageManager::SetIsInit(false);
    }
    AppLanguage Choose(AppLanguage system, const std::string& stored = "") {
        SetSystemLanguage(system);
        Preferences::SetString(LanguageManager::LanguageTag, stored);
        Restart();
        return LanguageManager::GetCurrentLanguage();
    }

    std::map<std::string, std::string> texts;
    std::map<std::string, int> uses;
};

TEST_F(LanguageManagerTest, ChoosesTheStoredThenTheDevicesThenEnglish) {
    EXPECT_EQ(Choose(AppLanguage::Chinese), AppLanguage::ChineseSimplified);
    // German is not in gameExistLanguages and neither is the configured default Thai, so the
    // result is English. A stored French wins below although it is not listed, while the unknown
    // name Klingon is passed over for the device's language.
    EXPECT_EQ(Choose(AppLanguage::German), AppLanguage::English);
    EXPECT_EQ(Choose(AppLanguage::Chinese, "French"), AppLanguage::French);
    EXPECT_EQ(Choose(AppLanguage::Chinese, "Klingon"), AppLanguage::ChineseSimplified);
    LanguageManager::SetSaveUseLanguage(AppLanguage::English);
    LanguageManager::Release();  // memory is freed while the game runs: the choice waits for the next start
    EXPECT_TRUE(LanguageManager::CurrentLanguageIsChinese());
    Restart();
    EXPECT_FALSE(LanguageManager::CurrentLanguageIsChinese());
    EXPECT_EQ(LanguageManager::GetSupportLanguages().size(), 2u);
}

TEST_F(LanguageManagerTest, FillsPlaceholdersFromOneLoad) {
    EXPECT_EQ(LanguageManager::GetContentByKey("UI/Tips/Reboot", {5}), "Restart 5 {1} 5");
    // Inserted text is not scanned again: {0} becomes "{1}" and stays so, while the pattern's own
    // {1} becomes 7. A null argument, as in the next case, leaves its placeholder standing.
    EXPECT_EQ(LanguageManager::GetContentByKey("UI/Tips/Reboot", {"{1}", 7}), "Restart {1} 7 {1}");
    EXPECT_EQ(LanguageManager::GetContentByKey("UI/Tips/Reboot", {nullptr, "x"}), "Restart {0} x {0}");
    EXPECT_EQ(LanguageManager::GetContent("UI_Tips", "Empty"), "-");
    EXPECT_EQ(LanguageManager::GetContent("UI_Tips", "None"), "");
    EXPECT_EQ(uses["LangData_English_UI_Tips"], 1);
    // The last part of the path is the row and the parts before it, joined by an underscore, name
    // the table: UI/Tips/Reboot is row Reboot of UI_Tips. A path without a table, an unknown row
    // and an unknown table give an empty text instead of an Error.
    for (const char* missing : {"", "Reboot", "UI/Tips/Missing", "UI/Missing/Reboot"})
        EXPECT_EQ(LanguageManager::GetContentByKey(missing), "") << missing;

    ApplicationCallbacks::SetShowLanguageValue(true);
    EXPECT_EQ(LanguageManager::GetContentByKey("UI/Tips/Empty"), "[-]");
    ApplicationCallbacks::SetShowLanguageValue(false);
}

TEST_F(LanguageManagerTest, SwitchesAndTells) {
    std::string told;
    const CallBack<AppLanguage> listener = [&](AppLanguage language) { told += EnumName(language) + " "; };
    LanguageManager::OnChangeLanguage += listener;
    EXPECT_TRUE(LanguageManager::ContainsFullKeyName("UI/Tips/Reboot"));
    // One call out of three is told: English is already current, French is not among the game's
    // languages, and Chinese is reported as ChineseSimplified.
    for (const auto language : {AppLanguage::English, AppLanguage::French, AppLanguage::Chinese})
        LanguageManager::SetLanguage(language);
    // The event is static and the listener writes to a local string, so it must be removed before
    // this test ends.
    LanguageManager::OnChangeLanguage -= listener;
    EXPECT_EQ(told, "ChineseSimplified ");
    EXPECT_EQ(LanguageManager::GetContentByKey("UI/Tips/Reboot"), "重启");
}

}  // namespace
