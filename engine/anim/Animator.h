#pragma once

#include <string>
#include <vector>

#include "base/OrderedMap.h"
#include "engine/anim/AnimatedObject.h"
#include "engine/assets/AnimationClip.h"
#include "engine/scene/Component.h"

// Plays keyframe clips on its object and on named objects below it. Each clip is a state with a name; code
// says which one plays. A state that has ended leaves everything as its last keys say. Switching the object
// off and on begins the start state anew; switching the component off holds it where it is.
class Animator : public Component {
public:
    // From its start, at once. An unknown state is logged and changes nothing.
    void Play(const std::string& state);
    // The same, but what it moves glides there from where it is.
    void CrossFade(const std::string& state, float seconds);
    // A trigger starts the state of its name.
    void SetTrigger(const std::string& trigger) { Play(trigger); }
    void Stop();

    // The state that plays or has ended last, and the one that it fades to; empty when there is none.
    const std::string& GetStateName() const { return stateName; }
    const std::string& GetNextStateName() const { return nextName; }
    // How much of the state has played; a looped one counts on beyond 1.
    float GetProgress() const;
    bool IsPlaying() const { return isPlaying; }

    float GetSpeed() const { return speed; }
    void SetSpeed(float newSpeed) { speed = newSpeed; }

private:
    BOOST_DESCRIBE_CLASS(Animator, (Component), (), (), (states, startState, speed, unscaledTime))

    // One number of one object, shared by all states that move it.
    struct Channel {
        size_t object;
        AnimatedValue value;
        float rest = 0;  // what relative keys count from
        float written = 0;
        bool isWritten = false;
        float fadeFrom = 0;
    };

    void WhenEnabled() override;
    void WhenDisabled() override;
    void EachFrame() override;

    bool Begin(const std::string& state);
    void Apply();
    size_t FindChannel(const AnimationTrack& track);
    size_t FindObject(const std::string& path);

    OrderedMap<std::string, Ptr<AnimationClip>> states;
    std::string startState;
    float speed = 1;
    bool unscaledTime = false;

    std::vector<AnimatedObject> objects;
    std::vector<std::string> objectPaths;
    std::vector<Channel> channels;
    std::vector<size_t> trackChannels;  // of the present clip, one a track

    Ptr<AnimationClip> clip;
    std::string stateName;
    std::string nextName;
    float time = 0;
    float fadeTime = 0;
    float fadeLength = 0;
    bool isPlaying = false;
};
