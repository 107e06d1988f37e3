/*
 * Runs the file, path and preference helpers on real folders and checks what lands on the disk,
 * what is left untouched and how failures are told. Each test that writes starts from a
 * FreshFolder of its own, so leftovers of earlier runs don't count. Preferences and PathTool also
 * depend on the persistent data path, which is shared by the whole program, so their tests set it
 * before the calls that use it. The last two tests deal with the temporary files of WholeFile,
 * whose names carry the process number and a count of writes.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "base/Error.h"
#include "base/Folders.h"
#include "base/WholeFile.h"
#include "framework/util/files/FileTool.h"
#include "framework/util/files/FileUtils.h"
#include "framework/util/files/PathTool.h"
#include "framework/util/files/PathUtils.h"
#include "framework/util/files/Preferences.h"
#include "tests/Folders.h"

namespace {

using Texts = std::vector<std::string>;

// A missing file reads as nullopt, but a path that exists and can't be read as a file, such as a
// folder, throws. Callers can thus start afresh in the first case without overwriting something in
// the second.
TEST(WholeFile, ReplacesInOnePieceAndTellsMissingFromUnreadable) {
    const std::string folder = FreshFolder("whole");
    const std::string path = folder + "/a/b/record.json";
    EXPECT_EQ(ReadWholeFile(path), std::nullopt);
    WriteWholeFile(path, "old");
    // The length is given because a plain literal would end at the zero byte and leave just "n".
    // The last argument asks for a file that only its owner may read and write, which the
    // permissions below confirm.
    WriteWholeFile(path, std::string("n\0w", 3), true);
    EXPECT_EQ(ReadWholeFile(path), std::string("n\0w", 3));
    // One name in the whole tree also shows that the temporary file of the write is gone. The last
    // argument keeps the extensions; without it "b.txt" is listed as "b".
    EXPECT_EQ(PathUtils::GetDirectoryFileNames(folder, {}, true), Texts{"record.json"});
    EXPECT_EQ(std::filesystem::status(path).permissions(), std::filesystem::perms(0600));
    EXPECT_THROW(ReadWholeFile(folder), Error);
    // Where a file is in the way of a folder nothing can be written, and nothing is left behind.
    EXPECT_THROW(WriteWholeFile(path + "/below", "x"), Error);
    // Here a folder has the name of the file, and CreateTextFile answers with false where
    // WriteWholeFile throws.
    EXPECT_FALSE(FileUtils::CreateTextFile(folder + "/a", "x"));
    EXPECT_EQ(PathUtils::GetDirectoryFileNames(folder, {}, true), Texts{"record.json"});
}

TEST(WholeFile, RefusesNamesThatLeaveTheirFolder) {
    // Two dots are refused only as a whole part of the path, so "..a" passes and "a/.." doesn't.
    for (const char* name : {"a", "a.b", "a/b", "..a", "语言"})
        EXPECT_NO_THROW(CheckFileName(name)) << name;
    for (const char* name : {"", "/a", "..", "../a", "a/..", "a/../b", "a\\b", "a\nb"})
        EXPECT_THROW(CheckFileName(name), Error) << name;
}

TEST(Preferences, LastAndSurviveDamage) {
    const std::string folder = FreshFolder("preferences");
    Folders::SetPersistentDataPath(folder);
    Preferences::SetString("UseLanguage", "English");
    Preferences::SetInt("OpenLog", 1);
    // A value of another type counts as absent: the text "English" read as a number gives the
    // default.
    EXPECT_EQ(Preferences::GetInt("UseLanguage", 5), 5);

    // Another folder has its own; coming back reads the file again.
    Folders::SetPersistentDataPath(FreshFolder("other"));
    EXPECT_EQ(Preferences::GetString("UseLanguage", "none"), "none");
    Folders::SetPersistentDataPath(folder);
    EXPECT_EQ(Preferences::GetString("UseLanguage"), "English");
    EXPECT_EQ(Preferences::GetInt("OpenLog"), 1);
    Preferences::DeleteAll();
    EXPECT_EQ(Preferences::GetInt("OpenLog", 5), 5);

    const std::string damaged = FreshFolder("damaged");
    WriteWholeFile(damaged + "/Preferences.json", "{\"UseLanguage\": \"Eng");
    Folders::SetPersistentDataPath(damaged);
    EXPECT_EQ(Preferences::GetString("UseLanguage", "none"), "none");
    Preferences::SetInt("a", 1);
    // The broken text is kept under another name, so storing a new value doesn't destroy what
    // might still be rescued by hand.
    EXPECT_EQ(ReadWholeFile(damaged + "/Preferences.json.damaged"), "{\"UseLanguage\": \"Eng");
}

TEST(PathTool, PutsTheFolderBeforeThePath) {
    Folders::SetPersistentDataPath("/data/game/");
    EXPECT_EQ(PathTool::GetAbsolutePath(ResLoadLocation::Persistent, "Record/a.json"),
              "/data/game/Record/a.json");
    EXPECT_EQ(PathTool::GetAssetsBundlePersistentPath(), "/data/game/Resources/");
    EXPECT_EQ(PathTool::GetRelativelyPath("Log", "2020", "txt"), "Log/2020.txt");
    // Backslashes become slashes, and the slash after the common folder stays in front of the
    // result.
    EXPECT_EQ(PathTool::GetDirectoryRelativePath("C:\\a", "C:\\a\\b"), "/b");
    EXPECT_EQ(PathUtils::CreatePlatformPath("/data//x/"), "/data/x");
}

// The path is cut as if split at the folder's name. "a/Resources/b/Resources/c" falls into "a/",
// "/b/" and "/c"; the latter part is the second piece without its leading slash, "b/", and the
// rest is dropped. A path without the folder comes back whole, with its backslashes turned into
// slashes.
TEST(PathUtils, CutsAtAFolder) {
    struct {
        const char* path;
        // latter picks what follows the folder instead of what precedes it; withFolder keeps the
        // folder's own name at that end of the result.
        bool latter, withFolder;
        const char* result;
    } const cases[] = {
        {"a/b/Resources/x/y.txt", true, false, "x/y.txt"},
        {"a\\b\\Resources\\x\\y.txt", true, true, "Resources/x/y.txt"},
        {"a/b/Resources/x/y.txt", false, false, "a/b/"},
        {"a/b/Resources/x/y.txt", false, true, "a/b/Resources"},
        {"a/Resources/b/Resources/c", true, false, "b/"},
        {"a/b/Resources", true, true, "Resources"},
        {"a/b/Resources", false, false, "a/b/"},
        {"a\\b", true, false, "a/b"},
    };
    for (const auto& one : cases)
        EXPECT_EQ(PathUtils::CutPath(one.path, "Resources", one.latter, one.withFolder), one.result)
            << one.path;
}

TEST(FileTool, WalksCopiesAndEmptiesFolders) {
    const std::string folder = FreshFolder("tree");
    for (const char* name : {"/b.txt", "/sub/a.txt", "/sub/c.TXT", "/sub/deep/d"})
        ASSERT_TRUE(FileUtils::CreateTextFile(folder + "/from" + name, name));
    // A link out of the tree is removed, never what it leads to.
    const std::string outside = FreshFolder("outside");
    WriteWholeFile(outside + "/kept", "x");
    std::filesystem::create_directory_symlink(outside, folder + "/from/link");

    // The names come sorted from the whole tree, and the filter minds the case, so "c.TXT" is left
    // out.
    EXPECT_EQ(PathUtils::GetDirectoryFileNames(folder + "/from", {".txt"}), (Texts{"a", "b"}));
    EXPECT_EQ(PathUtils::GetDirectoryFilePath(folder + "/missing"), Texts{});
    std::string walked;
    // Files of a folder come before those of its subfolders, hence "b.txt" before "a.txt". An
    // error thrown for one file neither stops the walk nor reaches the caller. Here the extension
    // is given without its dot.
    FileTool::RecursionFileExecute(folder + "/from", "txt", [&](const std::string& file) {
        walked += PathUtils::GetFileName(file) + " ";
        throw Error("broken");
    });
    EXPECT_EQ(walked, "b.txt a.txt ");

    std::filesystem::remove(folder + "/from/link");
    FileTool::CopyDirectory(folder + "/from", folder + "/to");
    EXPECT_EQ(FileUtils::LoadTextFileByPath(folder + "/to/sub/deep/d"), "/sub/deep/d");
    // The target exists by now: CopyDirectory refuses it, SafeCopyDirectory accepts it.
    EXPECT_THROW(FileTool::CopyDirectory(folder + "/from", folder + "/to"), std::exception);
    EXPECT_NO_THROW(FileTool::SafeCopyDirectory(folder + "/from", folder + "/to"));

    std::filesystem::create_directory_symlink(outside, folder + "/from/link");
    FileTool::SafeDeleteDirectory(folder + "/from");
    FileTool::DeleteDirectory(folder + "/to");
    // is_empty throws for a path that doesn't exist, so this also demands that the folder itself
    // stays and just its content goes.
    EXPECT_TRUE(std::filesystem::is_empty(folder + "/from"));
    EXPECT_TRUE(std::filesystem::is_empty(folder + "/to"));
    EXPECT_TRUE(std::filesystem::exists(outside + "/kept"));
}

TEST(FileTool, TellsEncodingsApart) {
    EXPECT_TRUE(FileTool::IsUTF8Bytes(""));
    EXPECT_TRUE(FileTool::IsUTF8Bytes("a\xC3\xA9"));
    // A byte that can only continue a character makes the answer false, but a text that breaks off
    // inside a character throws.
    EXPECT_FALSE(FileTool::IsUTF8Bytes("\xA9"));
    EXPECT_THROW(FileTool::IsUTF8Bytes("a\xC3"), Error);

    const std::string path = FreshFolder("encoding") + "/text";
    for (const auto encoding : {TextEncoding::UTF16BigEndian, TextEncoding::UTF16LittleEndian}) {
        WriteWholeFile(path, "A语言");
        FileTool::ConvertFileEncoding(path, "", encoding);
        EXPECT_EQ(FileTool::GetEncodingType(path), encoding);
        FileTool::ConvertFileEncoding(path, path, TextEncoding::UTF8);
        EXPECT_EQ(ReadWholeFile(path), "A语言");
    }
    // With an empty filter a name without an extension passes and one with an extension doesn't.
    EXPECT_TRUE(FileTool::ExpandFilter("readme", Texts{}));
    EXPECT_FALSE(FileTool::ExpandFilter("a.txt", Texts{}));
    EXPECT_TRUE(FileTool::ExpandFilter("a.txt", Texts{"txt"}));
}

TEST(FileUtils, MovesReadsAndDeletes) {
    const std::string folder = FreshFolder("files");
    WriteWholeFile(folder + "/a", "\xEF\xBB\xBFone\r\ntwo\n\nfour");
    // The byte order mark is dropped, both kinds of line end are understood, and an empty line is
    // kept.
    EXPECT_EQ(FileUtils::LoadTextFileLineByPath(folder + "/a"), (Texts{"one", "two", "", "four"}));
    WriteWholeFile(folder + "/b", "b");
    FileUtils::MoveFile(folder + "/a", folder + "/b", false);
    // Moving a file onto itself, even with leave to overwrite, must not delete it as the old
    // target first.
    FileUtils::MoveFile(folder + "/a", folder + "/a", true);
    EXPECT_EQ(ReadWholeFile(folder + "/b"), "b");
    EXPECT_TRUE(ReadWholeFile(folder + "/a"));
    FileUtils::MoveFile(folder + "/b", folder + "/new/a", true);
    EXPECT_EQ(ReadWholeFile(folder + "/b"), std::nullopt);
    EXPECT_EQ(FileUtils::GetFileMD5(folder + "/new/a"), "92eb5ffee6ae2fec3ad71c777531578f");
    EXPECT_EQ(FileUtils::GetFileMD5(folder + "/b"), "");

    EXPECT_TRUE(FileUtils::DeleteFile(folder + "/new/a"));
    // A file that is already gone counts as deleted, whereas a folder is refused even when it is
    // empty.
    EXPECT_TRUE(FileUtils::DeleteFile(folder + "/new/a"));
    EXPECT_FALSE(FileUtils::DeleteFile(folder + "/new"));
    EXPECT_EQ(FileUtils::LoadTextFileByPath(folder + "/b"), "");
    EXPECT_EQ(FileUtils::LoadByteFileByPath(folder + "/b"), std::nullopt);
}

}  // namespace

TEST(Files, OnlyTheTemporaryFilesOfEndedProcessesAreRemoved) {
    const std::string folder = FreshFolder("temporary");
    // Linux never gives out so high a process number, so its owner can't be running. The file lies
    // in a subfolder to show that the search goes down the tree.
    const std::string abandoned = folder + "/Resources/map.99999999-1.tmp";
    // This one bears the number of the running test, and notes.tmp has no process number at all;
    // neither may be touched.
    const std::string inUse = folder + "/save." + std::to_string(getpid()) + "-0.tmp",
                      other = folder + "/notes.tmp";
    for (const std::string& path : {abandoned, inUse, other})
        WriteWholeFile(path, "x");
    RemoveAbandonedTemporaryFiles(folder);
    EXPECT_FALSE(ReadWholeFile(abandoned));
    EXPECT_TRUE(ReadWholeFile(inUse) && ReadWholeFile(other));
}

// In a container, the game may have the same process number at every start.
TEST(Files, ATemporaryFileLeftByAProcessOfTheSameNumberIsNoObstacle) {
    // How many writes came before depends on the tests that have run in this program. So all names
    // from 1 to 199 are taken, and the next write meets one of them as long as its number is in
    // that range.
    const std::string path = FreshFolder("leftover") + "/save";
    // Behind it stands the number of the write.
    for (int number = 1; number < 200; ++number)
        std::ofstream(path + "." + std::to_string(getpid()) + "-" + std::to_string(number) + ".tmp") << "cut";
    WriteWholeFile(path, "whole");
    EXPECT_EQ(ReadWholeFile(path), "whole");
}
