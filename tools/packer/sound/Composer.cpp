#include "tools/packer/sound/Composer.h"

#include <algorithm>
#include <cmath>
#include <random>
#include <sstream>

#include "base/Error.h"
#include "tools/packer/sound/LeadSheet.h"

namespace {

class Piece {
public:
    explicit Piece(const MusicRecipe& recipe) : recipe(recipe), sheet(recipe.beats) {
        beat = 60.0f / float(recipe.tempo);
        std::istringstream form(recipe.form);
        for (std::string name; form >> name;) {
            const std::string* phrase = recipe.phrases.Find(name);
            if (!phrase) throw Error("there is no phrase \"" + name + "\"");
            sheet.Add(*phrase);
        }
        if (sheet.GetBars() == 0) throw Error("a piece of music needs phrases and their form");
        sound.Resize(size_t(beat * float(sheet.GetBars() * recipe.beats) * c_sampleRate));
    }

    Sound Play() {
        for (const LeadSheet::Chord& chord : sheet.GetChords()) {
            if (recipe.strings > 0) PlayChord(chord, Wave::Saw, recipe.strings * 0.1f, 650, "G3");
            if (recipe.choir > 0) PlayChord(chord, Wave::Voice, recipe.choir * 0.17f, 1800, "E4");
            if (recipe.bass > 0) PlayBass(chord);
            if (recipe.harp > 0) PlayHarp(chord);
            if (recipe.bells > 0) PlayBells(chord);
        }
        if (recipe.drums > 0)
            for (int bar = 0; bar < sheet.GetBars(); ++bar)
                PlayDrums(bar);
        if (recipe.melody > 0) PlayMelody();
        Synthesizer::AddRoom(sound, recipe.room, true);
        Synthesizer::Level(sound, 0.5f, beat * float(sheet.GetBars() * recipe.beats));
        return std::move(sound);
    }

private:
    // The chord's first, second.. tone from its root upwards; 3 is the root again, an octave higher. The root is
    // the first one from the lowest note on.
    static float PitchOf(const LeadSheet::Chord& chord, int tone, const char* lowest) {
        const float root = PitchFrom(chord.tones[0], lowest);
        return root * std::pow(2.0f, float(chord.tones[tone % 3] - chord.tones[0]) / 12 + float(tone / 3));
    }
    static float PitchFrom(int halfTones, const char* lowest) {
        const float start = Synthesizer::GetPitch(lowest);
        const float pitch = Synthesizer::GetPitch("C1") * std::pow(2.0f, float(halfTones) / 12);
        return pitch * std::exp2(std::ceil(std::log2(start / pitch) - 0.01f));
    }
    float Chance() { return float(random() % 10000) / 10000; }

    void Note(float beats, float length, float pitch, SoundLayer layer, float balance = 0) {
        layer.at = beats * beat;
        layer.time = length * beat;
        layer.pitch = pitch;
        Synthesizer::Play(sound, layer, balance, true);
    }

    // All tones stay within an octave, so each player only moves to a tone nearby.
    void PlayChord(const LeadSheet::Chord& chord, Wave wave, float volume, float low, const char* lowest) {
        SoundLayer tone{wave};
        tone.volume = volume;
        tone.attack = std::min(beat * 0.9f, chord.length * beat * 0.3f);
        tone.hold = 0.9f;
        tone.low = low;
        tone.vibrato = 0.003f;
        for (int halfTones : chord.tones)
            for (float detune : {0.9965f, 1.0035f})
                Note(chord.at, chord.length + 0.7f, PitchFrom(halfTones, lowest) * detune, tone,
                     (detune - 1) * 130);
    }

    // With drums it follows their beat: long, long, short.
    void PlayBass(const LeadSheet::Chord& chord) {
        SoundLayer tone{Wave::Triangle};
        tone.volume = recipe.bass * 0.42f;
        tone.attack = 0.02f;
        tone.hold = 0.35f;
        tone.low = 420;
        const float root = PitchFrom(chord.bass, "D2"), fifth = root * 1.5f;
        const float step = recipe.drums > 0 ? 1.5f : 2;
        for (float at = 0; at < chord.length; at += step) {
            const bool isHigh = at >= 2 && Chance() < 0.5f && chord.tones[2] - chord.tones[0] == 7;
            Note(chord.at + at, std::min(step, chord.length - at), isHigh ? fifth : root, tone);
        }
    }

    void PlayHarp(const LeadSheet::Chord& chord) {
        static constexpr int runs[][8] = {
            {0, 1, 2, 3, 4, 3, 2, 1}, {0, 2, 3, 2, 4, 2, 3, 2}, {3, 2, 1, 0, 2, 1, 3, 2}};
        const int* run = runs[int(chord.at) / recipe.beats / 8 % 3];
        SoundLayer tone{Wave::Pluck};
        tone.low = 3600;
        for (int i = 0; float(i) < chord.length * 2; ++i) {
            if (i > 0 && Chance() < 0.12f) continue;
            tone.volume = recipe.harp * (i % 4 == 0 ? 0.34f : 0.22f);
            Note(chord.at + float(i) / 2, 3.2f, PitchOf(chord, run[i % 8], "A3"), tone,
                 0.35f * std::sin(float(i)));
        }
    }

    void PlayBells(const LeadSheet::Chord& chord) {
        SoundLayer tone{Wave::Bell};
        tone.volume = recipe.bells * 0.16f;
        const unsigned places = std::max(1u, unsigned(chord.length * 2));
        for (int i = 0; i < 2; ++i)
            if (Chance() < 0.6f)
                Note(chord.at + float(random() % places) / 2, 5, PitchOf(chord, int(random() % 4), "A4"),
                     tone, Chance() - 0.5f);
    }

    void PlayDrums(int bar) {
        SoundLayer drum{Wave::Sine}, rattle{Wave::Noise}, clap{Wave::Noise};
        drum.slide = 46;
        rattle.high = 5000;
        clap.low = 2600;
        clap.high = 500;
        clap.volume = recipe.drums * 0.34f;
        for (int i = 0; i < recipe.beats * 2; ++i) {
            const float at = float(bar * recipe.beats) + float(i) / 2;
            const bool isRoll = bar % 8 == 7 && i > recipe.beats;
            drum.volume = recipe.drums * (i == 0 ? 0.75f : 0.5f);
            if (i % 3 == 0 || isRoll) Note(at, 0.55f, 118, drum);
            rattle.volume = recipe.drums * (i % 2 == 1 ? 0.1f : 0.05f);
            Note(at, 0.16f, 400, rattle, 0.3f);
            if (i == recipe.beats) Note(at, 0.3f, 300, clap, -0.15f);
        }
    }

    void PlayMelody() {
        const bool isPlucked = recipe.lead == Wave::Pluck || recipe.lead == Wave::Bell;
        SoundLayer tone{recipe.lead};
        tone.attack = isPlucked ? 0.003f : 0.03f;
        tone.hold = 0.7f;
        tone.vibrato = 0.006f;
        tone.low = isPlucked ? 5000 : 2600;
        const float loudness = recipe.melody * (isPlucked ? 0.7f : 0.26f);  // a string soon falls silent
        for (const LeadSheet::Note& note : sheet.GetNotes()) {
            const bool isStrong = std::fmod(note.at, float(recipe.beats)) == 0;
            tone.volume = loudness * (isStrong ? 1.1f : 0.95f);
            Note(note.at, note.length * 1.08f, note.pitch, tone, 0.1f);
        }
    }

    const MusicRecipe& recipe;
    LeadSheet sheet;
    std::mt19937 random;  // the same at each run
    float beat = 0;
    Sound sound;
};

}  // namespace

Sound Composer::Make(const MusicRecipe& recipe) {
    return Piece(recipe).Play();
}
