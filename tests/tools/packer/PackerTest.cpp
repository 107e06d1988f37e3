/*
 * Runs the whole packer on a tiny content folder and looks at what it writes, what it leaves alone
 * on a second run and what it reports. Each test starts from the fixture's valid content, adds or
 * overwrites files with Write, calls Pack and then compares its result, the output folder and the
 * text on stderr. A last test covers the tool that turns a list of masked words into lines.
 */
#include "tools/packer/MaskWordMakeTool.h"
#include "tools/packer/Packer.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "base/Folders.h"
#include "base/WholeFile.h"
#include "engine/RegisterEngineTypes.h"
#include "engine/assets/AssetBundle.h"
#include "engine/assets/Sprite.h"
#include "engine/assets/TextAsset.h"
#include "tests/Folders.h"

namespace {

// A small game of its own: one picture, one text, one template.
class PackerTest : public testing::Test {
protected:
    // Everything lies under one fresh folder, the cache too, so that no test finds anything kept
    // by another. The content must be without mistakes, as the tests count those they add.
    PackerTest() : folder(FreshFolder("content")) {
        RegisterEngineTypes();
        Folders::SetTemporaryCachePath(folder + "/kept");
        std::filesystem::create_directory_symlink(SourceFolder() + "/node_modules", folder + "/node_modules");
        Write("art/styles/palette.yaml", "red: \"#ff0000\"");
        Write("art/styles/shared.svg", "<defs/>");
        // The rectangle is 8 wide and 6 / 2 = 3 high, which leaves rows 3 to 5 of the picture
        // transparent.
        Write("art/styles/square.yaml",
              "parameters: {size: 8 6, colour: red, border: 1 2 3 4}\n"
              "svg: <rect width=\"${w}\" height=\"${h/2}\" fill=\"${colour}\"/>");
        // Stone takes the default colour, Grass sets its own.
        Write("art/things.yaml", "square: {Stone: {}, Grass: {colour: \"#00ff00\"}}");
        // The Windows line end is there to show that the text is packed byte for byte.
        Write("texts/Story.json", "{\"a\": 1}\r\n");
        Write("templates/Field.yaml", "Image: {sprite: stone, color: red}");
        Write("letters.ttf", "outlines");
        Write("letters.txt", "Share it, but not without this.");
        Write("records/fonts.yaml", "Font: {Letters: {file: " + folder + "/content/letters.ttf, license: " +
                                        folder + "/content/letters.txt}}");
    }
    // Removes the link to node_modules, not the folder it points to, since remove_all doesn't
    // follow symbolic links.
    ~PackerTest() override { std::filesystem::remove_all(folder); }

    void Write(const std::string& path, const std::string& text) {
        WriteWholeFile(folder + "/content/" + path, text);
    }
    // Makes a new Packer each time, so a second run knows of the first only through what lies on
    // disk. The tests take the result as the number of mistakes, 0 for none.
    int Pack() { return Packer(folder + "/content", folder + "/out").Run(); }
    // A file that is missing reads as empty, which is how a test sees that it was removed.
    std::string Read(const std::string& path) { return ReadWholeFile(folder + "/out/" + path).value_or(""); }

    std::string folder;
};

TEST_F(PackerTest, PacksWhatTheGameLoads) {
    ASSERT_EQ(Pack(), 0);
    // The bundle's file name is in lower case, though the picture is called Stone.
    Ptr<AssetBundle> bundle = AssetBundle::OpenFile(folder + "/out/StreamingAssets/stone");
    Ptr<Sprite> sprite = bundle->LoadFirst<Sprite>();
    EXPECT_EQ(sprite->border, Vector4(1, 2, 3, 4));
    Bitmap picture = Bitmap::Decode(sprite->texture->GetData().GetBytes(), "stone");
    ASSERT_EQ(picture.width, 8);
    ASSERT_EQ(picture.height, 6);
    EXPECT_EQ(picture.At(4, 1)[0], 255);  // the upper half is red, the lower one clear
    EXPECT_EQ(picture.At(4, 1)[1], 0);
    EXPECT_EQ(picture.At(4, 5)[3], 0);
    EXPECT_EQ(AssetBundle::OpenFile(folder + "/out/Resources/Story.asset")->LoadFirst<TextAsset>()->GetText(),
              "{\"a\": 1}\r\n");
    EXPECT_EQ(Read("Resources/Letters.license.txt"), "Share it, but not without this.");
}

TEST_F(PackerTest, OnlyWhatChangedIsWrittenAndWhatIsGoneIsRemoved) {
    ASSERT_EQ(Pack(), 0);
    // Throws if the file is missing, so comparing times also proves that the file is still there.
    auto timeOf = [&](const std::string& path) {
        return std::filesystem::last_write_time(folder + "/out/" + path);
    };
    auto stone = timeOf("Resources/Stone.asset"), story = timeOf("Resources/Story.asset");
    Write("texts/Story.json", "{}");
    // Drops Grass but leaves Stone as it was, in a file that did change: what counts is each
    // picture, not its file.
    Write("art/things.yaml", "square: {Stone: {}}");
    ASSERT_EQ(Pack(), 0);
    EXPECT_EQ(timeOf("Resources/Stone.asset"), stone);
    EXPECT_GT(timeOf("Resources/Story.asset"), story);
    EXPECT_EQ(Read("Resources/Grass.asset"), "");
    EXPECT_EQ(Read("Texts/ResourcesManifest.txt").find("grass"), std::string::npos);
}

TEST_F(PackerTest, SoundsLikeEachOtherAreAMistake) {
    // The circle uses both ways to write a likeness, the short one and "like:". It is expected to
    // count as two mistakes.
    Write("sound/things.yaml", "Sound: {SFX_A: SFX_B, SFX_B: {like: SFX_A}, SFX_C: [{time: 0.01}]}");
    testing::internal::CaptureStderr();
    EXPECT_EQ(Pack(), 2);
    EXPECT_NE(testing::internal::GetCapturedStderr().find("SFX_A is like"), std::string::npos);
}

TEST_F(PackerTest, ATextNeedsTheLanguagesOfTheOthers) {
    Write("language/UI_Old.txt", "key\tChineseSimplified\tEnglish\nYes\t是\tYes\n");
    ASSERT_EQ(Pack(), 0);
    // On its own this file would do. It is wrong only because UI_Old.txt has a column for English.
    Write("language/UI_New.txt", "key\tChineseSimplified\nNo\t否\n");
    testing::internal::CaptureStderr();
    EXPECT_EQ(Pack(), 1);
    EXPECT_NE(testing::internal::GetCapturedStderr().find("\"No\" has no text in English"),
              std::string::npos);
}

TEST_F(PackerTest, MistakesAreCountedAndLeaveTheOldListInPlace) {
    ASSERT_EQ(Pack(), 0);
    // Kept from the good run, to be compared after the bad one.
    std::string list = Read("Texts/ResourcesManifest.txt");
    Write("templates/Field.yaml", "Image: {sprite: Pebble}");
    Write("templates/Other.yaml", "Imagery: {}");
    testing::internal::CaptureStderr();
    // One mistake in each of two files: the first must not stop the packer from finding the
    // second.
    EXPECT_EQ(Pack(), 2);
    std::string told = testing::internal::GetCapturedStderr();
    for (const char* part : {"Field.yaml:1", "\"Pebble\"", "Other.yaml:1", "Imagery"})
        EXPECT_NE(told.find(part), std::string::npos) << part << " in\n" << told;
    EXPECT_EQ(Read("Texts/ResourcesManifest.txt"), list);
}

TEST_F(PackerTest, ANameWrittenTwiceIsTheOnlyMistake) {
    Write("art/more.yaml", "square: {Stone: {}}");
    // Grass stands in the same file as one of the two Stones. It must still be found, or the
    // template would add a second mistake.
    Write("templates/Field.yaml", "Image: {sprite: Grass}");
    testing::internal::CaptureStderr();
    EXPECT_EQ(Pack(), 1);
    std::string told = testing::internal::GetCapturedStderr();
    // Both places must be named, as either could be the one to change.
    for (const char* part : {"Stone", "more.yaml", "things.yaml"})
        EXPECT_NE(told.find(part), std::string::npos) << part << " in\n" << told;
}

}  // namespace

TEST(MaskWordMakeToolTest, WritesOneWordALine) {
    // Both the plain and the Chinese comma separate words. Empty pieces vanish, while the blank
    // inside "c d" stays.
    const std::string lines = MaskWordMakeTool::Convert("ab,c d，外挂,,\n");
    EXPECT_EQ(lines, "ab,\nc d,\n外挂,\n");
    // Converting the result again changes nothing, so the tool can run on its own output.
    EXPECT_EQ(MaskWordMakeTool::Convert(lines), lines);
}
