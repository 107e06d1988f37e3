/*
 * Gives the value of a keyframe track at a moment and the length of a clip, both relying on the
 * keys of a track being in order of time.
 */
#include "engine/assets/AnimationClip.h"

#include <algorithm>

namespace {

float Ease(KeyCurve curve, float t) {
    switch (curve) {
        case KeyCurve::Linear:
            return t;
        case KeyCurve::In:
            return t * t;
        case KeyCurve::Out:
            return t * (2 - t);
        case KeyCurve::Back: {
            // Runs past the goal and comes back: at a t of 0.5 the result is about 1.09.
            float rest = t - 1;
            return 1 + 2.7f * rest * rest * rest + 1.7f * rest * rest;
        }
        case KeyCurve::Step:
            return 0;
        default:
            return t * t * (3 - 2 * t);
    }
}

}  // namespace

float AnimationTrack::Evaluate(float time) const {
    if (keys.empty()) return 0;
    // Finds the first key later than time, so a time exactly on a key counts from that key. Of two
    // keys at one time the last wins, which also keeps the division below from being by zero.
    auto next = std::upper_bound(keys.begin(), keys.end(), time,
                                 [](float wanted, const AnimationKey& key) { return wanted < key.time; });
    if (next == keys.begin()) return keys.front().value;
    if (next == keys.end()) return keys.back().value;
    const AnimationKey& before = next[-1];
    float part = (time - before.time) / (next->time - before.time);
    return before.value + (next->value - before.value) * Ease(next->curve, part);
}

float AnimationClip::GetLength() const {
    if (length > 0) return length;
    float last = 0;
    for (const AnimationTrack& track : tracks)
        if (!track.keys.empty()) last = std::max(last, track.keys.back().time);
    return last;
}

size_t AnimationClip::GetMemorySize() const {
    size_t size = sizeof(*this);
    for (const AnimationTrack& track : tracks)
        size += sizeof(track) + track.keys.size() * sizeof(AnimationKey);
    return size;
}
