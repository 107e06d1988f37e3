#include "tools/packer/sound/Composer.h"

#include <algorithm>
#include <cmath>
#include <random>
#include <sstream>

#include "base/Error.h"

namespace {

constexpr int c_scales[][7] = {{0, 2, 3, 5, 7, 8, 10},
                               {0, 2, 3, 5, 7, 9, 10},
                               {0, 1, 3, 5, 7, 8, 10},
                               {0, 2, 3, 5, 7, 8, 11},
                               {0, 2, 4, 5, 7, 9, 11}};

class Piece {
public:
    explicit Piece(const MusicRecipe& recipe) : recipe(recipe), random(unsigned(recipe.seed)) {
        root = Synthesizer::GetPitch(recipe.key + "3");
        beat = 60.0f / float(recipe.tempo);
        std::istringstream text(recipe.chords);
        for (int chord; text >> chord;)
            chords.push_back(chord - 1);
        if (chords.empty() || recipe.bars < 1 || recipe.beats < 2)
            throw Error("a piece of music needs chords, bars and beats");
        sound.Resize(size_t(beat * float(recipe.bars * recipe.beats) * c_sampleRate));
    }

    Sound Play() {
        for (int bar = 0; bar < recipe.bars; ++bar) {
            int chord = chords[size_t(bar) % chords.size()];
            if (recipe.strings > 0) PlayChord(bar, chord, Wave::Saw, recipe.strings * 0.1f, 650, 0);
            if (recipe.choir > 0) PlayChord(bar, chord, Wave::Voice, recipe.choir * 0.17f, 1800, 7);
            if (recipe.bass > 0) PlayBass(bar, chord);
            if (recipe.harp > 0) PlayHarp(bar, chord);
            if (recipe.bells > 0) PlayBells(bar, chord);
            if (recipe.drums > 0) PlayDrums(bar);
        }
        if (recipe.melody > 0) PlayMelody();
        Synthesizer::AddRoom(sound, recipe.room, !recipe.once);
        Synthesizer::Level(sound, 0.8f);
        if (!recipe.once && recipe.bars >= 16) StartWithMelody();
        return std::move(sound);
    }

private:
    // Screens come and go, and each time their piece begins anew: its four bars without melody come last.
    void StartWithMelody() {
        for (std::vector<float>* side : {&sound.left, &sound.right})
            std::rotate(side->begin(), side->begin() + ptrdiff_t(StartOf(4) * beat * c_sampleRate),
                        side->end());
    }

    // Steps of the scale count from the key's note in the third octave.
    float PitchOf(int step) const {
        int octave = step >= 0 ? step / 7 : -((6 - step) / 7);
        return root *
               std::pow(2.0f, float(octave) + float(c_scales[int(recipe.scale)][step - octave * 7]) / 12);
    }
    float Chance() { return float(random() % 10000) / 10000; }

    void Note(float beats, float length, float pitch, SoundLayer layer, float balance = 0) {
        layer.at = beats * beat;
        layer.time = length * beat;
        layer.pitch = pitch;
        Synthesizer::Play(sound, layer, balance, !recipe.once);
    }
    float StartOf(int bar) const { return float(bar * recipe.beats); }

    void PlayChord(int bar, int chord, Wave wave, float volume, float low, int higher) {
        SoundLayer tone{wave};
        tone.volume = volume;
        tone.attack = beat * 0.9f;
        tone.hold = 0.9f;
        tone.low = low;
        tone.vibrato = 0.003f;
        for (int i = 0; i < 3; ++i) {
            float pitch = PitchOf(chord % 7 + i * 2 + higher);
            for (float detune : {0.9965f, 1.0035f})
                Note(StartOf(bar), float(recipe.beats) + 0.7f, pitch * detune, tone, (detune - 1) * 130);
        }
    }

    void PlayBass(int bar, int chord) {
        SoundLayer tone{Wave::Triangle};
        tone.volume = recipe.bass * 0.42f;
        tone.attack = 0.02f;
        tone.hold = 0.35f;
        tone.low = 420;
        float half = float(recipe.beats) / 2;
        Note(StartOf(bar), half, PitchOf(chord - 7), tone);
        if (recipe.drums > 0 || bar % 2 == 1)
            Note(StartOf(bar) + half, half, PitchOf(chord - 7 + (Chance() < 0.4f ? 4 : 0)), tone);
    }

    void PlayHarp(int bar, int chord) {
        static constexpr int runs[][8] = {
            {0, 2, 4, 7, 9, 7, 4, 2}, {0, 4, 7, 4, 9, 4, 7, 4}, {7, 4, 2, 0, 4, 2, 7, 4}};
        const int* run = runs[size_t(recipe.seed + bar / 4) % 3];
        SoundLayer tone{Wave::Pluck};
        tone.low = 3600;
        for (int i = 0; i < recipe.beats * 2; ++i) {
            if (Chance() < 0.12f) continue;
            tone.volume = recipe.harp * (i % 4 == 0 ? 0.34f : 0.22f);
            Note(StartOf(bar) + float(i) / 2, 3.2f, PitchOf(chord + run[i % 8] + 7), tone,
                 0.35f * std::sin(float(i)));
        }
    }

    void PlayBells(int bar, int chord) {
        SoundLayer tone{Wave::Bell};
        tone.volume = recipe.bells * 0.16f;
        for (int i = 0; i < 2; ++i)
            if (Chance() < 0.6f)
                Note(StartOf(bar) + float(random() % unsigned(recipe.beats * 2)) / 2, 5,
                     PitchOf(chord + 14 + 2 * int(random() % 4)), tone, Chance() - 0.5f);
    }

    void PlayDrums(int bar) {
        SoundLayer drum{Wave::Sine}, rattle{Wave::Noise};
        drum.slide = 46;
        rattle.high = 5000;
        for (int i = 0; i < recipe.beats * 2; ++i) {
            float at = StartOf(bar) + float(i) / 2;
            bool isStrong =
                i == 0 || i == 5 || (i == 3 && Chance() < 0.5f) || (bar % 4 == 3 && i > recipe.beats);
            drum.volume = recipe.drums * (i == 0 ? 0.75f : 0.5f);
            if (isStrong) Note(at, 0.55f, 118, drum);
            rattle.volume = recipe.drums * (i % 2 == 1 ? 0.1f : 0.05f);
            Note(at, 0.16f, 400, rattle, 0.3f);
            if (i == recipe.beats) {
                SoundLayer clap{Wave::Noise};
                clap.low = 2600;
                clap.high = 500;
                clap.volume = recipe.drums * 0.34f;
                Note(at, 0.3f, 300, clap, -0.15f);
            }
        }
    }

    // Two phrases of four bars, A A B A: what comes back is what one remembers.
    void PlayMelody() {
        struct Step {
            float at, length;
            int offset;  // from the chord's root
        };
        std::vector<Step> phrases[2];
        random.seed(unsigned(recipe.seed));  // the tune stays when the others change
        for (std::vector<Step>& phrase : phrases) {
            int place = 4;
            for (int bar = 0; bar < 4; ++bar) {
                for (float at = 0; at < float(recipe.beats) - 0.1f;) {
                    float length = bar == 3 && at > 0 ? float(recipe.beats) - at
                                   : Chance() < 0.45f ? 1
                                   : Chance() < 0.5f  ? 0.5f
                                                      : 1.5f;
                    length = std::min(length, float(recipe.beats) - at);
                    if (at == 0)
                        place = 2 * (int(random() % 3) + (place > 4 ? 1 : 0));  // a note of the chord
                    else
                        place = std::clamp(place + int(random() % 5) - 2, -1, 9);
                    if (Chance() > 0.14f) phrase.push_back({float(bar * recipe.beats) + at, length, place});
                    at += length;
                }
            }
        }
        SoundLayer tone{Wave::Triangle};
        tone.volume = recipe.melody * 0.26f;
        tone.attack = 0.05f;
        tone.hold = 0.7f;
        tone.vibrato = 0.006f;
        tone.low = 2400;
        for (int start = 0; start + 4 <= recipe.bars; start += 4) {
            if (recipe.bars >= 16 && start == 0) continue;  // the others play alone first
            for (const Step& step : phrases[start / 4 % 4 == 2 ? 1 : 0]) {
                int chord = chords[size_t(start + int(step.at) / recipe.beats) % chords.size()];
                Note(StartOf(start) + step.at, step.length * 1.08f, PitchOf(chord % 7 + step.offset + 7),
                     tone, 0.1f);
            }
        }
    }

    const MusicRecipe& recipe;
    std::mt19937 random;
    float root = 0, beat = 0;
    std::vector<int> chords;
    Sound sound;
};

}  // namespace

Sound Composer::Make(const MusicRecipe& recipe) {
    return Piece(recipe).Play();
}
