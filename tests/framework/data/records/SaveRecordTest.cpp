/*
 * Checks a record store that puts a digest in front of its JSON, and its YAML variant. Tests write
 * through one SaveRecordManager and often read through a new one, which has nothing cached and so
 * has to go to disk. The digest check is separate from reading: a file whose digest is wrong can
 * still be read, while a text that cannot be parsed is set aside and replaced on the next save.
 */
#include "framework/data/records/SaveRecordManager.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "base/Folders.h"
#include "base/WholeFile.h"
#include "framework/data/records/YamlUtils.h"
#include "tests/Folders.h"

namespace {

struct SaveRecordTest : testing::Test {
    SaveRecordTest() { Folders::SetPersistentDataPath(folder); }
    // Must stay above profile, since members are initialised in order of declaration and profile
    // is built from this path.
    std::string folder = FreshFolder("saves");
    std::string profile = folder + "/Record/profile.json";
};

TEST_F(SaveRecordTest, ADigestTellsAnEditedFile) {
    SaveRecordManager saves;
    saves.SaveRecord("profile", "coins", 5);
    std::string content = ReadWholeFile(profile).value();
    // Four digits give the length of the digest, 24, so the JSON starts at 4 + 24 = 28.
    EXPECT_EQ(content.substr(0, 4), "0024");
    EXPECT_EQ(content.substr(28), R"({"coins":"5"})");
    EXPECT_EQ(saves.GetRecord("profile", "coins", 0), 5);
    EXPECT_EQ(saves.GetRecord("profile", "gems", 7), 7);
    EXPECT_TRUE(saves.CheckSaveFileMD5());

    // The text ends in 5"} and so the third character from the end is the digit of the stored
    // value. The edit keeps the JSON valid and changes what the digest was made from.
    content.replace(content.size() - 3, 1, "9");
    WriteWholeFile(profile, content);
    // New managers are used because the first one may still hold the unedited value.
    EXPECT_FALSE(SaveRecordManager().CheckSaveFileMD5());
    EXPECT_EQ(SaveRecordManager().GetRecord("profile", "coins", 0), 9);
}

TEST_F(SaveRecordTest, OtherFilesInTheFolderStay) {
    WriteWholeFile(folder + "/Record/Settings.json", R"({"a":"1"})");
    SaveRecordManager saves;
    saves.SaveRecord("profile", "coins", 5);
    EXPECT_EQ(saves.GetRecord("Settings", "a", 0), 1);
    // A file without a digest, such as Settings.json, neither fails the check nor stops its values
    // from being read. It also survives DeleteAllRecord below, which removes the profile this
    // manager wrote.
    EXPECT_TRUE(saves.CheckSaveFileMD5());
    saves.DeleteAllRecord();
    EXPECT_FALSE(std::filesystem::exists(profile));
    EXPECT_TRUE(std::filesystem::exists(folder + "/Record/Settings.json"));
    // Two characters are fewer than the four-digit prefix needs; with this file in the folder the
    // check fails.
    WriteWholeFile(folder + "/Record/Short.json", "{}");
    EXPECT_FALSE(saves.CheckSaveFileMD5());
}

TEST_F(SaveRecordTest, ADamagedFileIsSetAsideBeforeItIsWrittenAnew) {
    // The texts are a length with no digest after it, JSON cut short, a length beyond the end of
    // the text, a negative length, a zero length before broken JSON, and plain rubbish.
    for (const char* text : {"0024", "{\"coins\":", "9999{}", "-001", "0000[1", "x"}) {
        WriteWholeFile(profile, text);
        SaveRecordManager saves;
        EXPECT_EQ(saves.GetRecord("profile", "coins", 3), 3) << text;
        saves.SaveRecord("profile", "coins", 4);
        EXPECT_EQ(SaveRecordManager().GetRecord("profile", "coins", 3), 4);
        EXPECT_EQ(ReadWholeFile(profile + ".damaged"), text);
    }
}

TEST_F(SaveRecordTest, YamlHoldsTheSameValues) {
    SaveRecordManager saves;
    saves.SetCustomDirectory("a").SetRecordConverter(MakePtr<YamlRecordConverter>());
    // Written without quotes, several of these would come back from YAML as something else: 007
    // and 1.50 as numbers, ~ as null, "a: b" as a mapping, " x " without its spaces.
    std::vector<std::string> texts = {"007", "5", "null", "", "true", "a: b", "中\n", "1.50", "~", " x "};
    saves.SaveRecord("profile", "texts", texts);
    SaveRecordManager other;
    other.SetCustomDirectory("a").SetRecordConverter(MakePtr<YamlRecordConverter>());
    EXPECT_EQ(other.GetRecord("profile", "texts", std::vector<std::string>()), texts);
    EXPECT_TRUE(std::filesystem::exists(folder + "/Record/a/profile.yaml"));

    // The number 1 and the string "1" stand side by side because the conversion has to keep them
    // apart in both directions.
    std::string json = R"({"a":[1,"1",2.5,true,null,"x"],"b":{},"c":[]})";
    EXPECT_EQ(YamlUtils::Yaml2Json(YamlUtils::Json2Yaml(json)), json);
    EXPECT_THROW(YamlUtils::Parse("a: [1"), Error);
    // An alias inside the very node it refers to would make a structure without end.
    EXPECT_THROW(YamlUtils::Parse("&a [*a]"), Error);
    // Each line refers twice to the one before it, so the leaves double: a0 has 2, a1 has 4 and
    // a59 would have 2^60. The short text must be refused rather than expanded.
    std::string doubled = "a0: &a0 [x, x]\n";
    for (int i = 1; i < 60; i++) {
        const std::string name = "a" + std::to_string(i), last = "*a" + std::to_string(i - 1);
        doubled += name + ": &" + name + " [" + last + ", " + last + "]\n";
    }
    EXPECT_THROW(YamlUtils::Parse(doubled), Error);
}

}  // namespace
