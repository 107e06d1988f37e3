#pragma once

#include <cstdint>

// The three clocks of the game: scaled (stands still at time scale 0), unscaled and real. They have one
// source, the frame loop, which moves them once at the start of each frame. The player's loop feeds the wall
// clock; a test feeds fixed steps and gets the same run every time.
class GameTime {
public:
    // What a frame may last at the most: after a hitch the game goes on where it was instead of jumping.
    static constexpr double MaxFrameTime = 1.0 / 3.0;

    // Moves all clocks by what has passed since the last call; the game's clocks by MaxFrameTime at the most.
    static void AdvanceWallClock();
    // Moves all clocks by exactly this much.
    static void Advance(double seconds);

    // This frame's share.
    static float GetDeltaTime();
    static float GetUnscaledDeltaTime();

    // Seconds since the start.
    static double GetTime();
    static double GetUnscaledTime();
    static double GetRealTime();

    static int64_t GetFrameCount();

    static float GetTimeScale();
    static void SetTimeScale(float scale);

    // Back to the start, at time scale 1.
    static void Reset();
};
