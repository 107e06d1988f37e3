#pragma once

#include <vector>

// What AudioMixer plays on: the sound card or, for tests and measurements, memory.
class AudioDevice {
public:
    // Makes it ready for OpenAL calls. False when there is none.
    static bool Open();
    // At the end of the program. Whatever still sounds falls silent.
    static void Close();

    // Before the first sound: nothing goes to a sound card, and time only passes in Render. That returns what
    // is heard next, left and right in turn. A sound card would cut what is beyond 1.
    static void UseMemory();
    static std::vector<float> Render(float seconds);

    static constexpr int MemoryRate = 44100;
};
