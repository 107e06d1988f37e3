#pragma once

#include <string>
#include <vector>

#include <boost/describe.hpp>

#include "base/OrderedMap.h"

// What a person writes about a sound or a piece of music; content/README.md explains it with examples.

enum class Wave { Sine, Triangle, Square, Saw, Noise, Pluck, Bell, Voice };
BOOST_DESCRIBE_ENUM(Wave, Sine, Triangle, Square, Saw, Noise, Pluck, Bell, Voice)

// One tone or one rush of air.
struct SoundLayer {
    Wave wave = Wave::Sine;
    float time = 0.3f;  // seconds
    float pitch = 440;  // in Hertz
    float slide = 0;    // the pitch it ends at; 0 stays
    std::string notes;  // "A4 C5 E5" plays these instead, each `step` seconds after the last
    float step = 0.09f;
    float at = 0;  // when it begins
    float volume = 0.5f;
    float attack = 0.003f;
    float hold = 0;     // 0 fades from the start, 1 keeps its volume to the end
    float low = 0;      // lets only what is below through, in Hertz; 0 is off
    float lowEnd = 0;   // where that limit moves to; 0 stays
    float high = 0;     // lets only what is above through
    float vibrato = 0;  // part of the pitch, 0.01 is gentle
    float tremolo = 0;  // beats a second
    float drive = 0;    // 1 is a growl
};
BOOST_DESCRIBE_STRUCT(SoundLayer, (),
                      (wave, time, pitch, slide, notes, step, at, volume, attack, hold, low, lowEnd, high,
                       vibrato, tremolo, drive))

struct SoundRecipe {
    std::string like;  // another sound to start from
    float pitch = 1;   // times that of the layers
    float speed = 1;
    float volume = 1;
    float room = 0.12f;  // how much of a hall answers
    std::vector<SoundLayer> layers;
};
BOOST_DESCRIBE_STRUCT(SoundRecipe, (), (like, pitch, speed, volume, room, layers))

// A piece of music that is played over and over. The numbers are the volumes of its players.
struct MusicRecipe {
    int tempo = 84;                                // beats a minute
    int beats = 4;                                 // in a bar
    OrderedMap<std::string, std::string> phrases;  // tunes with their chords, see LeadSheet.h
    std::string form;                              // "A B A": the phrases in their order
    Wave lead = Wave::Triangle;                    // plays the tune
    float melody = 0.6f;
    float strings = 0.5f;
    float harp = 1.1f;
    float bass = 0.4f;
    float bells = 0.25f;
    float choir = 0;
    float drums = 0;
    float room = 0.35f;
};
BOOST_DESCRIBE_STRUCT(MusicRecipe, (),
                      (tempo, beats, phrases, form, lead, melody, strings, harp, bass, bells, choir, drums,
                       room))
