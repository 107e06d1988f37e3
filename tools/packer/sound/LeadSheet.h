#pragma once

#include <string>
#include <vector>

// A tune and its chords, as musicians write them: a chord, then the notes that are sung over it. Notes last a
// beat unless they say otherwise, "-" is a rest, and a bar without notes is silent.
//
//     Dm A4 D5:2 C5 | G B4:1.5 A4:.5 G4 -
//
// Chords are major (F), minor (Dm), diminished (Bdim) or suspended (Asus), also over another bass (C/E). One
// holds until the next. All times are in beats.
class LeadSheet {
public:
    struct Note {
        float at, length;
        float pitch;  // in Hertz
    };
    struct Chord {
        float at, length;
        int tones[3];  // half-tones above C
        int bass;
    };

    explicit LeadSheet(int beatsInBar) : beatsInBar(beatsInBar) {}

    // Goes on with another phrase. A bar that is too short or too long throws.
    void Add(const std::string& phrase);

    const std::vector<Note>& GetNotes() const { return notes; }
    // At least one in each bar.
    const std::vector<Chord>& GetChords() const { return chords; }
    int GetBars() const { return bars; }

private:
    void AddChord(const std::string& name);
    void AddNote(const std::string& text);
    void EndBar(const std::string& phrase);

    int beatsInBar;
    int bars = 0;
    float time = 0;  // how far it has been written
    std::vector<Note> notes;
    std::vector<Chord> chords;
};
