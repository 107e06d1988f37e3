/*
 * Play and CrossFade start a state through Begin, which ties each track to a channel and notes
 * where its number stands. EachFrame moves the clock on, and Apply evaluates the tracks and writes
 * what has changed. objects and objectPaths run in parallel, and trackChannels matches the present
 * clip's tracks. Channels outlast a state, so the next one knows what was written before.
 */
#include "engine/anim/Animator.h"

#include <algorithm>
#include <cmath>

#include "base/GameTime.h"
#include "base/Logger.h"

namespace {

bool IsFactor(AnimatedValue value) {
    return value == AnimatedValue::Scale || value == AnimatedValue::ScaleX || value == AnimatedValue::ScaleY;
}

}  // namespace

void Animator::WhenEnabled() {
    if (!startState.empty() && stateName.empty()) Play(startState);
}

void Animator::WhenDisabled() {
    if (!GetEnabled()) return;  // it only holds still; otherwise the whole object goes
    Stop();
    // With the name cleared, WhenEnabled begins the start state again.
    stateName.clear();
}

void Animator::Play(const std::string& state) {
    if (!Begin(state)) return;
    stateName = state;
    nextName.clear();
    fadeLength = 0;
    Apply();
}

// The old clip ends at once, as Begin already switches to the new one; the fade mixes from the
// numbers standing at that moment. Without a fade length or a present state it is a plain Play.
void Animator::CrossFade(const std::string& state, float seconds) {
    if (seconds <= 0 || stateName.empty()) return Play(state);
    if (!Begin(state)) return;
    nextName = state;
    fadeTime = 0;
    fadeLength = seconds;
}

void Animator::Stop() {
    isPlaying = false;
    nextName.clear();
}

float Animator::GetProgress() const {
    float length = clip ? clip->GetLength() : 0;
    return length > 0 ? time / length : 0;
}

bool Animator::Begin(const std::string& state) {
    const Ptr<AnimationClip>* found = states.Find(state);
    if (!found || !*found) {
        Logger::Warning("the animator of " + GetGameObject()->GetName() + " has no state " + state);
        return false;
    }
    clip = *found;
    time = 0;
    isPlaying = true;
    trackChannels.clear();
    for (const AnimationTrack& track : clip->tracks)
        trackChannels.push_back(FindChannel(track));
    // Has to come after FindChannel, which may add objects, and before the loop below, where Read
    // returns remembered angles.
    for (AnimatedObject& object : objects)
        object.ReadAngles();
    for (size_t index : trackChannels) {
        Channel& channel = channels[index];
        channel.fadeFrom = objects[channel.object].Read(channel.value);
        // Where relative keys left it is no place to count from, unless somebody has put it there since.
        bool isMoved = std::abs(channel.fadeFrom - channel.written) > 1e-3f * (1 + std::abs(channel.written));
        // With rest 5, a relative key of 10 leaves 15. Beginning again finds 15 as written and
        // keeps rest at 5, so the number returns to 15 and does not climb to 25.
        if (!channel.isWritten || isMoved) channel.rest = channel.fadeFrom;
        channel.written = channel.fadeFrom;  // what stands right already is not written again
    }
    return true;
}

void Animator::EachFrame() {
    if (!isPlaying) return;
    float step = unscaledTime ? GameTime::GetUnscaledDeltaTime() : GameTime::GetDeltaTime();
    time += step * speed;
    // Not multiplied by speed, so a fade lasts its given seconds at any speed.
    fadeTime += step;
    if (!nextName.empty() && fadeTime >= fadeLength) {
        stateName = std::move(nextName);
        nextName.clear();
    }
    Apply();
    // Tested after Apply, so the last keys are written. A clip shorter than its fade stays active
    // until the fade is over.
    if (!clip->isLooped && time >= clip->GetLength() && nextName.empty()) isPlaying = false;
}

void Animator::Apply() {
    // What it moves may switch this object off or play another state.
    Ptr<AnimationClip> playing = clip;
    float length = playing->GetLength();
    // With length 2 and time 5, a looped clip stands at 1 and any other holds at 2.
    float at = playing->isLooped && length > 0 ? std::fmod(time, length) : std::min(time, length);
    // No division by zero: nextName is set only by CrossFade, with a positive fadeLength.
    float part = nextName.empty() ? 1 : std::clamp(fadeTime / fadeLength, 0.0f, 1.0f);
    // When a write starts another clip, trackChannels belongs to that one, so the loop has to end.
    for (size_t i = 0; i < playing->tracks.size() && clip == playing; ++i) {
        const AnimationTrack& track = playing->tracks[i];
        Channel& channel = channels[trackChannels[i]];
        float number = track.Evaluate(at);
        // Scales multiply and the rest add: rest 2 with key 1.5 gives 3, rest 100 with key -20
        // gives 80.
        if (track.isRelative) number = IsFactor(track.value) ? channel.rest * number : channel.rest + number;
        if (part < 1 && track.value != AnimatedValue::Active)
            number = channel.fadeFrom + (number - channel.fadeFrom) * part;
        if (channel.isWritten && channel.written == number && time > 0) continue;
        channel.written = number;
        if (!track.isRelative) channel.rest = number;
        channel.isWritten = true;
        objects[channel.object].Write(track.value, number);
    }
}

size_t Animator::FindChannel(const AnimationTrack& track) {
    size_t object = FindObject(track.target);
    for (size_t i = 0; i < channels.size(); ++i)
        if (channels[i].object == object && channels[i].value == track.value) return i;
    channels.push_back({object, track.value});
    return channels.size() - 1;
}

size_t Animator::FindObject(const std::string& path) {
    auto known = std::find(objectPaths.begin(), objectPaths.end(), path);
    if (known != objectPaths.end()) return size_t(known - objectPaths.begin());
    Ref<GameObject> target =
        path.empty() ? Ref<GameObject>(GetGameObject()) : GetGameObject()->FindChild(path);
    if (!target) target = GetGameObject()->FindBelow(path);
    if (!target)
        Logger::Warning("an animation of " + GetGameObject()->GetName() + " moves " + path +
                        ", which is not there");
    // A missing target is stored as well: the indices stay in step with objectPaths, and the
    // warning comes once for each path.
    objects.emplace_back(target);
    objectPaths.push_back(path);
    return objects.size() - 1;
}
