#pragma once

#include <cstdint>
#include <vector>

#include "engine/assets/Sprite.h"
#include "engine/render/Renderer.h"

// Numbers drawn evenly between two limits.
struct ParticleRange {
    float min = 0;
    float max = 0;
};
BOOST_DESCRIBE_STRUCT(ParticleRange, (), (min, max))

// Where particles begin, around the object: at its centre, in a disc, on its rim, or in a box.
enum class ParticleShape { Point, Disc, Rim, Box };
BOOST_DESCRIBE_ENUM(ParticleShape, Point, Disc, Rim, Box)

// Sparks, smoke, falling leaves. Every particle follows from the seed and the time alone, so a system can be
// set to any moment, also backwards, and looks the same there each time. It plays whenever its object is
// switched on, unless told otherwise.
class ParticleSystem : public Renderer {
public:
    // Most calls also go to the systems below, inactive ones included.
    void Play(bool withChildren = true);
    // Ends the flow; what is in the air lives on, unless it is cleared.
    void Stop(bool withChildren = true, bool isCleared = false);
    void Pause(bool withChildren = true);
    void Clear(bool withChildren = true);
    // Moves on by so many seconds, from the start or from where it is, and holds there.
    void Simulate(float seconds, bool withChildren = true, bool isRestarted = true);

    bool IsPlaying() const { return isPlaying; }
    // Whether something is in the air or still to come.
    bool IsAlive() const;
    float GetTime() const { return time; }
    int GetParticleCount() const;

    float GetSimulationSpeed() const { return simulationSpeed; }
    bool GetUnscaledTime() const { return unscaledTime; }
    // Whether each start draws a new seed.
    void SetAutomaticSeed(bool isAutomatic) { automaticSeed = isAutomatic; }

private:
    BOOST_DESCRIBE_CLASS(ParticleSystem, (Renderer), (), (),
                         (sprite, duration, looped, playOnEnable, prewarmed, rate, burst, life, speed, size,
                          angle, spin, shape, area, direction, spread, outward, gravity, drag, stretch,
                          colors, sizes, additive, inWorld, simulationSpeed, unscaledTime, automaticSeed,
                          seed))

    struct Trace {  // where the object was, for particles that stay behind
        float time;
        Vector3 position;
    };

    void WhenEnabled() override;
    void WhenDisabled() override;
    void EachFrame() override;
    void Build(std::vector<Vertex>& corners, const Camera& camera) override;
    Texture* GetDrawnTexture() override { return sprite ? sprite->texture.get() : nullptr; }
    bool IsBuiltInWorld() const override { return inWorld; }

    template <class F>
    void ForChildren(bool withChildren, F&& call);
    // Calls visit(number, age) for each particle in the air, the oldest first.
    template <class F>
    void ForParticles(F&& visit) const;
    void Reset();
    void Restart();
    void Advance(float seconds);
    float GetLastEmission() const;
    Vector3 FindOrigin(float when) const;
    void BuildParticle(std::vector<Vertex>& corners, uint32_t number, float age, const Look& look) const;

    Ptr<Sprite> sprite;
    float duration = 1;  // of one round
    bool looped = false;
    bool playOnEnable = true;
    bool prewarmed = false;  // a looped one begins as if it had played for long
    float rate = 10;         // particles a second
    int burst = 0;           // and so many at the start of each round
    ParticleRange life{1, 1};
    ParticleRange speed{1, 1};
    ParticleRange size{0.3f, 0.3f};
    ParticleRange angle{0, 0};
    ParticleRange spin{0, 0};  // degrees a second
    ParticleShape shape = ParticleShape::Point;
    Vector2 area{1, 1};    // half the width and height of the shape
    float direction = 90;  // degrees; 90 is up
    float spread = 360;    // how far particles leave that direction, over both sides
    bool outward = false;  // away from the centre of the shape instead
    Vector2 gravity{0, 0};
    float drag = 0;             // how fast they lose their speed
    float stretch = 0;          // longer by this much for each unit of speed, and turned along the flight
    std::vector<Color> colors;  // over the life of each, evenly spaced
    std::vector<float> sizes;   // the same for factors of the size
    float additive = 0;         // 1 glows, 0 covers
    bool inWorld = false;       // stays behind when the object moves
    float simulationSpeed = 1;
    bool unscaledTime = false;
    bool automaticSeed = true;
    int seed = 1;

    float time = 0;
    float stopTime = 0;     // when the flow was ended; below 0 while it flows
    ParticleRange silence;  // nothing that began between these times is shown
    uint64_t startCount = 0;
    bool isPlaying = false;
    std::vector<Trace> traces;
};
