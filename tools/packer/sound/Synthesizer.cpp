#include "tools/packer/sound/Synthesizer.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdint>
#include <sstream>

#include "base/Error.h"

namespace {

constexpr float c_turn = 6.2831853f;

class Noise {
public:
    explicit Noise(uint32_t seed) : state(seed * 2654435761u + 1) {}
    float Next() {
        state = state * 1664525u + 1013904223u;
        return float(int32_t(state)) / 2147483648.0f;
    }

private:
    uint32_t state;
};

// Two poles, so that a cut is heard as one.
class LowPass {
public:
    float Next(float in, float limit) {
        float part = 1 - std::exp(-c_turn * limit / c_sampleRate);
        first += (in - first) * part;
        second += (first - second) * part;
        return second;
    }

private:
    float first = 0, second = 0;
};

// Two turns are counted, because the bell's second tone makes seven in that time.
float ShapeOf(Wave wave, float turns, float time, float length) {
    float phase = turns - std::floor(turns);
    switch (wave) {
        case Wave::Triangle:
            return 4 * std::abs(phase - 0.5f) - 1;
        case Wave::Square:
            return std::tanh(6 * std::sin(c_turn * phase));
        case Wave::Saw:
            return 2 * phase - 1;
        case Wave::Bell:
            return std::sin(c_turn * phase +
                            1.5f * std::exp(-5 * time / length) * std::sin(c_turn * turns * 3.5f));
        case Wave::Voice:
            return 0.55f * std::sin(c_turn * phase) + 0.3f * std::sin(2 * c_turn * phase) +
                   0.2f * std::sin(3 * c_turn * phase) + 0.08f * std::sin(5 * c_turn * phase);
        default:
            return std::sin(c_turn * phase);
    }
}

// A plucked string: a burst of noise that runs round and loses its edge. The ring holds whole samples; the
// rest of the period comes from a filter that only delays, or high notes would be out of tune.
class PluckedString {
public:
    PluckedString(float pitch, uint32_t seed) {
        float period = c_sampleRate / pitch + 0.5f;  // averaging with the next one gains half a sample
        auto length = std::max(2, int(period - 0.1f));
        float rest = period - float(length);
        delay = (1 - rest) / (1 + rest);
        Noise noise(seed);
        float last = 0, middle = 0;
        for (int i = 0; i < length; ++i) {
            last = last * 0.4f + noise.Next() * 0.6f;
            middle += last / float(length);
            ring.push_back(last);
        }
        for (float& sample : ring)
            sample -= middle;
    }
    float Next() {
        float out = ring[at];
        size_t next = (at + 1) % ring.size();
        float soft = 0.4985f * (out + ring[next]);
        delayed = delay * (soft - delayed) + before;
        before = soft;
        ring[at] = delayed;
        at = next;
        return out;
    }

private:
    std::vector<float> ring;
    size_t at = 0;
    float delay = 0, delayed = 0, before = 0;
};

class Comb {
public:
    explicit Comb(size_t length) : ring(length) {}
    float Next(float in) {
        float out = ring[at];
        soft = out * 0.75f + soft * 0.25f;
        ring[at] = in + soft * 0.83f;
        at = (at + 1) % ring.size();
        return out;
    }

private:
    std::vector<float> ring;
    size_t at = 0;
    float soft = 0;
};

class AllPass {
public:
    explicit AllPass(size_t length) : ring(length) {}
    float Next(float in) {
        float held = ring[at];
        ring[at] = in + held * 0.5f;
        at = (at + 1) % ring.size();
        return held - in;
    }

private:
    std::vector<float> ring;
    size_t at = 0;
};

class Room {
public:
    explicit Room(size_t spread)
        : combs{Comb(1116 + spread), Comb(1277 + spread), Comb(1422 + spread), Comb(1617 + spread)},
          passes{AllPass(556 + spread), AllPass(225 + spread)} {}
    float Next(float in) {
        float out = 0;
        for (Comb& comb : combs)
            out += comb.Next(in);
        for (AllPass& pass : passes)
            out = pass.Next(out);
        return out * 0.25f;
    }

private:
    std::array<Comb, 4> combs;
    std::array<AllPass, 2> passes;
};

void PlayTone(Sound& sound, const SoundLayer& layer, float balance, bool isLoop) {
    auto count = size_t(layer.time * c_sampleRate);
    auto start = size_t(layer.at * c_sampleRate);
    if (!isLoop && start + count > sound.GetCount()) sound.Resize(start + count);
    if (sound.GetCount() == 0) return;
    uint32_t seed = uint32_t(layer.pitch * 8) + uint32_t(start);
    Noise noise(seed);
    PluckedString string(layer.pitch, seed);
    LowPass low, cut;
    float phase = 0, slide = layer.slide > 0 ? layer.slide / layer.pitch : 1;
    float leftPart = std::min(1.0f, 1 - balance), rightPart = std::min(1.0f, 1 + balance);
    for (size_t i = 0; i < count; ++i) {
        float part = float(i) / float(count), time = part * layer.time;
        float pitch = layer.pitch * std::pow(slide, part) *
                      (1 + layer.vibrato * std::sin(c_turn * 5.2f * time) * std::min(1.0f, time * 3));
        phase += pitch / c_sampleRate;
        phase -= 2 * std::floor(phase / 2);
        float value = layer.wave == Wave::Noise   ? noise.Next()
                      : layer.wave == Wave::Pluck ? string.Next() * 1.6f
                                                  : ShapeOf(layer.wave, phase, time, layer.time);
        if (layer.low > 0)
            value = low.Next(
                value, layer.low * std::pow((layer.lowEnd > 0 ? layer.lowEnd : layer.low) / layer.low, part));
        if (layer.high > 0) value -= cut.Next(value, layer.high);
        if (layer.drive > 0) value = std::tanh(value * (1 + 6 * layer.drive));
        if (layer.tremolo > 0) value *= 0.6f + 0.4f * std::sin(c_turn * layer.tremolo * time);
        const float attack = std::clamp(layer.attack, 0.0005f, layer.time * 0.9f);
        // It fades from its loudest moment on.
        const float fade = std::max(0.0f, (time - attack) / (layer.time - attack));
        float fading = std::exp(-5 * fade) * (1 - fade), held = std::min(1.0f, (1 - part) * 8);
        float envelope = std::min(1.0f, time / attack) * (fading + (held - fading) * layer.hold);
        value *= envelope * layer.volume;
        size_t at = (start + i) % sound.GetCount();
        sound.left[at] += value * leftPart;
        sound.right[at] += value * rightPart;
    }
}

}  // namespace

void Sound::Resize(size_t count) {
    left.resize(count);
    right.resize(count);
}

int Synthesizer::GetStep(const std::string& tone) {
    static constexpr int steps[] = {9, 11, 0, 2, 4, 5, 7};  // A to G above C
    const std::string sign = tone.substr(std::min<size_t>(1, tone.size()));
    if (tone.empty() || tone[0] < 'A' || tone[0] > 'G' || (!sign.empty() && sign != "#" && sign != "b"))
        throw Error("\"" + tone + "\" is no tone such as A, F# or Eb");
    return steps[tone[0] - 'A'] + (sign == "#") - (sign == "b");
}

float Synthesizer::GetPitch(const std::string& note) {
    if (note.empty() || note.back() < '0' || note.back() > '9')
        throw Error("\"" + note + "\" is no note such as A4 or F#3");
    const int step = GetStep(note.substr(0, note.size() - 1));
    return 440 * std::pow(2.0f, float(step - 9) / 12 + float(note.back() - '4'));
}

void Synthesizer::Play(Sound& sound, const SoundLayer& layer, float balance, bool isLoop) {
    if (layer.notes.empty()) return PlayTone(sound, layer, balance, isLoop);
    std::istringstream notes(layer.notes);
    SoundLayer one = layer;
    for (std::string note; notes >> note; one.at += layer.step) {
        if (note == "-") continue;                                      // a rest
        one.pitch = GetPitch(note) * layer.pitch / SoundLayer().pitch;  // "like" may have shifted it
        PlayTone(sound, one, balance, isLoop);
    }
}

void Synthesizer::AddRoom(Sound& sound, float amount, bool isLoop) {
    if (amount <= 0) return;
    size_t dry = sound.GetCount();
    if (!isLoop) sound.Resize(dry + size_t(c_sampleRate * std::min(1.5f, 0.3f + amount * 2)));
    Sound source = sound;
    Room left(0), right(23);
    // A loop starts in a hall that still rings from its end.
    for (int round = isLoop ? 0 : 1; round < 2; ++round) {
        for (size_t i = 0; i < sound.GetCount(); ++i) {
            float in = (source.left[i] + source.right[i]) * 0.5f;
            float outLeft = left.Next(in), outRight = right.Next(in);
            if (round == 0) continue;
            sound.left[i] = source.left[i] + outLeft * amount;
            sound.right[i] = source.right[i] + outRight * amount;
        }
    }
    // The hall falls silent with the end of the file.
    size_t tail = sound.GetCount() - dry;
    for (size_t i = 0; i < tail; ++i) {
        float rest = 1 - float(i) / float(tail);
        sound.left[dry + i] *= rest;
        sound.right[dry + i] *= rest;
    }
}

void Synthesizer::Level(Sound& sound, float volume, float seconds) {
    constexpr float loudness = 0.15f, highest = 0.75f;  // so that two hits at once stay below 1
    const auto window = size_t(seconds * c_sampleRate);
    std::vector<float> power;
    float deep = 0;
    double sum = 0, loudest = 0;
    for (size_t i = 0; i < sound.GetCount(); ++i) {
        float sample = (sound.left[i] + sound.right[i]) / 2;
        deep += (sample - deep) * 0.02f;  // small speakers leave out what is below 140 Hz
        power.push_back((sample - deep) * (sample - deep));
        sum += power[i] - (i >= window ? power[i - window] : 0);
        loudest = std::max(loudest, sum / double(window));
    }
    const float scale = loudness * volume / float(std::sqrt(loudest + 1e-9));
    for (std::vector<float>* side : {&sound.left, &sound.right}) {
        float middle = 0;  // what moves slower than one can hear
        for (float& sample : *side) {
            middle += (sample - middle) * 0.004f;
            sample = highest * std::tanh((sample - middle) * scale / highest);
        }
    }
}

Sound Synthesizer::Make(const SoundRecipe& recipe) {
    Sound sound;
    for (SoundLayer layer : recipe.layers) {
        layer.pitch *= recipe.pitch;
        layer.slide *= recipe.pitch;
        layer.low *= recipe.pitch;
        layer.lowEnd *= recipe.pitch;
        layer.at /= recipe.speed;
        layer.time /= recipe.speed;
        layer.step /= recipe.speed;
        Play(sound, layer);
    }
    AddRoom(sound, recipe.room, false);
    Level(sound, recipe.volume, 0.4f);
    return sound;
}
