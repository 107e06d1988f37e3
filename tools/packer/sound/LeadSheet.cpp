#include "tools/packer/sound/LeadSheet.h"

#include <algorithm>
#include <cmath>
#include <sstream>

#include "base/Error.h"
#include "tools/packer/sound/Synthesizer.h"

void LeadSheet::Add(const std::string& phrase) {
    std::istringstream words(phrase);
    for (std::string word; words >> word;) {
        const bool isNote = word[0] == '-' || word.find_first_of("0123456789") != std::string::npos;
        if (word == "|")
            EndBar(phrase);
        else if (isNote)
            AddNote(word);
        else
            AddChord(word);
    }
    EndBar(phrase);
}

void LeadSheet::AddChord(const std::string& name) {
    struct Kind {
        const char* name;
        int tones[3];
    };
    static constexpr Kind kinds[] = {
        {"", {0, 4, 7}}, {"m", {0, 3, 7}}, {"dim", {0, 3, 6}}, {"sus", {0, 5, 7}}};

    const std::string upper = name.substr(0, name.find('/'));
    const size_t rootLength = upper.size() > 1 && (upper[1] == '#' || upper[1] == 'b') ? 2 : 1;
    const int root = Synthesizer::GetStep(upper.substr(0, rootLength));
    for (const Kind& kind : kinds) {
        if (upper.substr(rootLength) != kind.name) continue;
        Chord chord{time, 0, {}, root};
        for (int i = 0; i < 3; ++i)
            chord.tones[i] = root + kind.tones[i];
        if (upper != name) chord.bass = Synthesizer::GetStep(name.substr(upper.size() + 1));
        chords.push_back(chord);
        return;
    }
    throw Error("\"" + name + "\" is no chord such as C, F#m, Bdim or G/B");
}

void LeadSheet::AddNote(const std::string& text) {
    const size_t colon = text.find(':');
    const std::string name = text.substr(0, colon);
    const float length = colon == std::string::npos ? 1 : std::strtof(text.c_str() + colon + 1, nullptr);
    if (length <= 0) throw Error("\"" + text + "\" has no length such as A4:2 or A4:.5");
    if (name != "-") notes.push_back({time, length, Synthesizer::GetPitch(name)});
    time += length;
}

void LeadSheet::EndBar(const std::string& phrase) {
    const auto start = float(bars * beatsInBar), end = start + float(beatsInBar);
    if (time == start) time = end;
    if (std::abs(time - end) > 0.01f)
        throw Error("bar " + std::to_string(bars + 1) + ", in \"" + phrase + "\", does not have " +
                    std::to_string(beatsInBar) + " beats");

    auto chord = std::ranges::find_if(chords, [&](const Chord& one) { return one.at >= start; });
    if (chord == chords.end() || chord->at > start) {
        if (chord == chords.begin()) throw Error("\"" + phrase + "\" begins without a chord");
        Chord last = *(chord - 1);
        last.at = start;
        chord = chords.insert(chord, last);
    }
    for (; chord != chords.end(); ++chord) {
        chord->length = (chord + 1 == chords.end() ? end : (chord + 1)->at) - chord->at;
        if (chord->length <= 0) throw Error("\"" + phrase + "\" has two chords at once");
    }
    ++bars;
    time = end;
}
