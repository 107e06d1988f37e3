/*
 * Checks how a line of chord names and notes becomes timed notes and chords, which mistakes in it
 * are refused, and whether the game's own music keeps to its form. The first two tests feed short
 * phrases to a LeadSheet of three beats a bar. The last reads the real recipes from the source
 * folder, so a change to the music alone can make it fail.
 */
#include "tools/packer/sound/LeadSheet.h"

#include <gmock/gmock.h>

#include <algorithm>
#include <cmath>
#include <sstream>

#include "base/Error.h"
#include "tests/Folders.h"
#include "tools/packer/sound/SoundRecipes.h"

namespace {

// Half-tones above the C below the bass clef.
int StepOf(float pitch) {
    // Rounding absorbs small errors of the pitch: 440 / 65.406 is about 6.73, whose logarithm
    // times 12 gives 33 for A4.
    return int(std::lround(12 * std::log2(pitch / 65.406f)));
}

TEST(LeadSheet, KeepsChordsUntilTheNext) {
    LeadSheet sheet(3);
    // A note without a length lasts one beat and "-" is a rest, so Bb4 starts at 1.5 + 1 = 2.5.
    // The bar between the two strokes is empty, yet takes its three beats.
    sheet.Add("Dm A4:1.5 - Bb4:.5 | | G/B D5:2 Csus E5");
    std::ostringstream notes, chords;
    for (const LeadSheet::Note& note : sheet.GetNotes())
        notes << note.at << "+" << note.length << "=" << StepOf(note.pitch) << " ";
    for (const LeadSheet::Chord& chord : sheet.GetChords())
        chords << chord.at << "+" << chord.length << "=" << chord.bass << "/" << chord.tones[0] << ","
               << chord.tones[1] << "," << chord.tones[2] << " ";
    EXPECT_EQ(notes.str(), "0+1.5=33 2.5+0.5=34 6+2=38 8+1=40 ");
    // Dm is written once but listed for each bar it sounds in, at 0 and at 3. G/B changes only the
    // bass, to 11.
    EXPECT_EQ(chords.str(), "0+3=2/2,5,9 3+3=2/2,5,9 6+2=11/7,11,14 8+1=0/0,5,7 ");
    EXPECT_EQ(sheet.GetBars(), 3);
}

TEST(LeadSheet, NamesWhatIsWrong) {
    // The problem is a part of the message that must be there. In the first case bar 2 holds two
    // of its three beats, in the second a note of four beats overruns bar 1.
    const struct {
        const char *phrase, *problem;
    } cases[] = {
        {"C E4 G4 C5 | C E4 G4", "bar 2"},
        {"C E4:4 G4", "bar 1"},
        {"E4 G4 C5", "without a chord"},
        {"H E4 G4 C5", "\"H\""},
        {"Cmix E4:3", "Cmix"},
        {"C/H E4:3", "\"H\""},
        {"C E44:3", "E4"},
        {"C e4:3", "\"e\""},
        {"C E4:x", "E4:x"},
        {"C G E4:3", "\"C G E4:3\""},
    };
    for (const auto& wrong : cases) {
        try {
            LeadSheet(3).Add(wrong.phrase);
            // Reached only if Add accepted the phrase.
            ADD_FAILURE() << wrong.phrase;
        } catch (const Error& error) {
            EXPECT_THAT(error.what(), testing::HasSubstr(wrong.problem));
        }
    }
}

TEST(LeadSheet, PiecesOfTheGameRunAMinuteAndEveryPhraseClosesOnItsChord) {
    SoundRecipes recipes;
    recipes.ReadFile(SourceFolder() + "/content/sound/music.yaml");
    for (const auto& [name, entry] : recipes.GetAll()) {
        const MusicRecipe& recipe = entry.music;
        LeadSheet whole(recipe.beats);
        std::istringstream form(recipe.form);
        // The form names phrases between blanks, and one that is named twice counts twice towards
        // the length.
        for (std::string phrase; form >> phrase;)
            whole.Add(recipe.phrases.At(phrase));
        // Beats over beats a minute, in seconds: 40 bars of 3 beats at tempo 120 last just 60.
        EXPECT_GE(whole.GetBars() * recipe.beats * 60 / recipe.tempo, 60) << name;
        for (const auto& [phrase, text] : recipe.phrases) {
            LeadSheet sheet(recipe.beats);
            sheet.Add(text);
            // A phrase without notes has no last one to compare, and back() needs one.
            if (sheet.GetNotes().empty()) continue;
            // Octaves don't matter: D5 is 38 and the fifth of G is 14, and both leave 2.
            const int last = StepOf(sheet.GetNotes().back().pitch) % 12;
            const LeadSheet::Chord& chord = sheet.GetChords().back();
            EXPECT_TRUE(std::ranges::any_of(chord.tones, [&](int tone) { return tone % 12 == last; }))
                << name << ", phrase " << phrase;
        }
    }
}

}  // namespace
