/*
 * Checks two static stores that keep their data as files under the persistent data path: typed
 * records, one JSON file per record name, and plain named texts. The fixture gives each test a new
 * folder and empties the record cache. Within a test, CleanCache stands for a restart: values read
 * after it must come from the file. Damaged files are written by hand to show that reading falls
 * back to the caller's default and that the store can be used again.
 */
#include "framework/data/records/RecordManager.h"

#include <gmock/gmock.h>

#include <filesystem>

#include "base/Folders.h"
#include "base/WholeFile.h"
#include "framework/data/records/PersistentFileManager.h"
#include "tests/Folders.h"

namespace {

using testing::ElementsAre;

struct Profile {
    // A non-ASCII letter and a tab, so that the value has to pass through escaping twice: in its
    // own JSON and in the record file around it.
    std::string name = "é\t";
    std::optional<std::string> title;
    std::vector<int> scores = {1, 2};
};
BOOST_DESCRIBE_STRUCT(Profile, (), (name, title, scores))

struct RecordTest : testing::Test {
    // The folder member is initialised before this body runs, so the path is valid here. The cache
    // is static and would otherwise carry records over from the previous test.
    RecordTest() {
        Folders::SetPersistentDataPath(folder);
        RecordManager::CleanCache();
    }
    std::string Content(const std::string& name) {
        return ReadWholeFile(folder + "/Record/" + name + ".json").value_or("no file");
    }
    std::string folder = FreshFolder("records");
};

TEST_F(RecordTest, ValuesSurviveARestart) {
    EXPECT_EQ(RecordManager::GetIntRecord("Settings", "TargetFPS", 60), 60);
    // Reading with a default does not store it: no file appears until something is saved.
    EXPECT_EQ(Content("Settings"), "no file");

    RecordManager::SaveRecord("Settings", "TargetFPS", 60);
    // Each value is a JSON text held as a string inside the outer JSON, hence the escaped quotes.
    EXPECT_EQ(Content("Settings"),
              R"({"TargetFPS":"{\"m_type\":2,\"m_content\":\"60\",\"m_enumType\":\"\"}"})");
    RecordManager::SaveRecord("Settings", "on", true);
    RecordManager::SaveRecord("Settings", "speed", 1.5f);
    RecordManager::SaveRecord("Settings", "text", "中\"文\"\n");
    RecordManager::SaveRecord("Settings", "pos", Vector3(1, 2, 3));
    RecordManager::SaveRecord("Settings", "profile", Profile());
    EXPECT_NE(Content("Settings").find("\\u4e2d"), std::string::npos);

    RecordManager::CleanCache();
    EXPECT_TRUE(RecordManager::GetBoolRecord("Settings", "on", false));
    EXPECT_EQ(RecordManager::GetFloatRecord("Settings", "speed", 0), 1.5f);
    EXPECT_EQ(RecordManager::GetStringRecord("Settings", "text", ""), "中\"文\"\n");
    EXPECT_EQ(RecordManager::GetVector3Record("Settings", "pos", {}), Vector3(1, 2, 3));
    Profile changed;
    // The default differs from the saved profile, so the result shows whether the stored value or
    // the default came back.
    changed.name = "";
    EXPECT_EQ(RecordManager::GetTRecord("Settings", "profile", changed).name, "é\t");
    EXPECT_EQ(RecordManager::GetTRecord("Settings", "other", changed).name, "");
    EXPECT_EQ(RecordManager::GetData("Settings")->EntryAt(0).first, "TargetFPS");
    EXPECT_EQ(RecordManager::GetIntRecord("Settings", "text", 7), 7)
        << "an unreadable value counts as absent";
    // The typed getters above fall back to a default, but asking the record itself for an absent
    // key throws.
    EXPECT_THROW(RecordManager::GetData("Settings")->GetRecord("other"), Error);

    // Cleaning one record leaves its file behind with an empty object, while CleanAllRecord
    // removes the files themselves.
    RecordManager::CleanRecord("Settings");
    EXPECT_EQ(Content("Settings"), "{}");
    RecordManager::CleanAllRecord();
    EXPECT_TRUE(std::filesystem::is_empty(folder + "/Record"));
}

TEST_F(RecordTest, ADamagedFileIsSetAsideAndTheStoreStartsEmpty) {
    // The four texts are a file cut off in mid-write, an entry that is not JSON, a null entry and
    // a root that is not an object.
    for (const char* text :
         {"{\"a\":\"{\\\"m_type\\\":2,\\\"m_con", "{\"a\":\"no json\"}", "{\"a\":null}", "5"}) {
        // The cache must be emptied before the new text is written, or the 8 saved in the previous
        // round would be returned instead of 7.
        RecordManager::CleanCache();
        WriteWholeFile(folder + "/Record/Broken.json", text);
        EXPECT_EQ(RecordManager::GetIntRecord("Broken", "a", 7), 7);
        // The copy holds this round's text, so a later damaged file replaces the one set aside
        // earlier.
        EXPECT_EQ(ReadWholeFile(folder + "/Record/Broken.json.damaged"), text);
        RecordManager::SaveRecord("Broken", "a", 8);
        RecordManager::CleanCache();
        EXPECT_EQ(RecordManager::GetIntRecord("Broken", "a", 7), 8);
    }
    EXPECT_THROW(RecordManager::GetData("../outside"), Error);
}

TEST_F(RecordTest, PersistentFilesAreListedByName) {
    EXPECT_THAT(PersistentFileManager::GetFileList(), ElementsAre());
    PersistentFileManager::SaveData("b", "文");
    // A leftover .bak file must not show up in the list as a further entry.
    WriteWholeFile(folder + "/PersistentFile/a.txt.bak", "");
    EXPECT_THAT(PersistentFileManager::GetFileList(), ElementsAre("b"));
    EXPECT_EQ(PersistentFileManager::GetData("b"), "文");
    EXPECT_EQ(PersistentFileManager::GetData("c"), "");
}

}  // namespace
