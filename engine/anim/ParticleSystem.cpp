/*
 * Stores no particles: which ones are in the air, and where, is worked out anew from the clock,
 * the seed and each particle's number. Play, Stop, Clear and Simulate only change the clock and a
 * few marks; ForParticles turns these into numbers and ages, and Build writes a quad for each.
 * stopTime is negative while emission flows, and silence is a span of birth times that are not
 * shown. Only systems in world space keep a history, the emitter's path in traces.
 */
#include "engine/anim/ParticleSystem.h"

#include <algorithm>
#include <cmath>

#include "base/GameTime.h"
#include "engine/render/ColorMath.h"
#include "engine/render/SpriteArea.h"
#include "engine/scene/GameObject.h"

namespace {

// A number from 0 to 1 that belongs to one property of one particle.
float Draw(int seed, uint32_t particle, uint32_t property) {
    // The same three inputs give the same number, so a particle keeps its properties from frame to
    // frame. Property 0 has to mean the life both in ForParticles and in BuildParticle.
    uint32_t bits = uint32_t(seed) * 0x9e3779b9u ^ particle * 0x85ebca6bu ^ property * 0xc2b2ae35u;
    bits = (bits ^ bits >> 16) * 0x7feb352du;
    bits = (bits ^ bits >> 15) * 0x846ca68bu;
    bits ^= bits >> 16;
    // 24 bits fit a float exactly, so the result stays below 1.
    return float(bits >> 8) / 16777216.0f;
}

float In(const ParticleRange& range, float part) {
    return range.min + (range.max - range.min) * part;
}

// Entries are evenly spaced: among three, part 0.75 is place 1.5, halfway between the second and
// the third. The list must not be empty, which the callers check.
template <class T, class F>
T AlongList(const std::vector<T>& list, float part, F&& mix) {
    float place = std::clamp(part, 0.0f, 1.0f) * float(list.size() - 1);
    auto index = std::min(size_t(place), list.size() - 1);
    if (index + 1 == list.size()) return list[index];
    return mix(list[index], list[index + 1], place - float(index));
}

float MixNumbers(float a, float b, float part) {
    return a + (b - a) * part;
}

constexpr uint32_t c_burstNumbers = 0x80000000u;  // apart from those of the even flow
constexpr int c_maxRounds = 64;                   // of bursts looked back at

}  // namespace

// Callers pass false on to the systems found, so that those do not search again themselves.
template <class F>
void ParticleSystem::ForChildren(bool withChildren, F&& call) {
    if (!withChildren) return;
    for (const Ref<ParticleSystem>& system : GetGameObject()->GetComponentsBelow<ParticleSystem>(true))
        if (system.Get() != this) call(*system);
}

void ParticleSystem::Play(bool withChildren) {
    ForChildren(withChildren, [](ParticleSystem& system) { system.Play(false); });
    if (isPlaying && stopTime < 0) return;
    // A fresh, finished or stopped one-shot system starts over. A paused one that was not stopped
    // matches neither branch and simply goes on.
    if (time == 0 || !IsAlive() || (stopTime >= 0 && !looped)) {
        Restart();
    } else if (stopTime >= 0) {  // it flows again among those still in the air
        // Stopped at 3 and played again at 5, it hides births from 3 up to 5, which would
        // otherwise appear in mid-life.
        silence = {stopTime, time};
        stopTime = -1;
    }
    isPlaying = true;
    MarkChanged();
}

void ParticleSystem::Stop(bool withChildren, bool isCleared) {
    ForChildren(withChildren, [&](ParticleSystem& system) { system.Stop(false, isCleared); });
    // Without clearing, only the end of emission is noted, and particles in the air live out their
    // time. A second Stop keeps the first mark.
    if (isCleared)
        Reset();
    else if (stopTime < 0)
        stopTime = time;
}

void ParticleSystem::Pause(bool withChildren) {
    ForChildren(withChildren, [](ParticleSystem& system) { system.Pause(false); });
    isPlaying = false;
}

void ParticleSystem::Clear(bool withChildren) {
    ForChildren(withChildren, [](ParticleSystem& system) { system.Clear(false); });
    // Births count from 0, so a span from -1 to now hides all that is in the air and nothing born
    // later.
    silence = {-1, time};
    MarkChanged();
}

void ParticleSystem::Simulate(float seconds, bool withChildren, bool isRestarted) {
    ForChildren(withChildren, [&](ParticleSystem& system) { system.Simulate(seconds, false, isRestarted); });
    if (isRestarted) Restart();
    Advance(seconds);
    isPlaying = false;
}

void ParticleSystem::Reset() {
    isPlaying = false;
    time = 0;
    // Zero, not negative: together with time 0 this makes IsAlive false until Restart opens the
    // flow.
    stopTime = 0;
    silence = {0, 0};
    traces.clear();
    MarkChanged();
}

void ParticleSystem::Restart() {
    Reset();
    stopTime = -1;
    if (automaticSeed) seed = int(GetCreationNumber() * 7919 + ++startCount * 31);
    // Starts one longest life in, so the first frame already shows a full flow.
    if (prewarmed && looped) time = life.max;
}

void ParticleSystem::WhenEnabled() {
    if (playOnEnable) Play(false);
}

void ParticleSystem::WhenDisabled() {
    Reset();
}

void ParticleSystem::EachFrame() {
    if (!isPlaying) return;
    Advance((unscaledTime ? GameTime::GetUnscaledDeltaTime() : GameTime::GetDeltaTime()) * simulationSpeed);
    if (!IsAlive()) isPlaying = false;
}

void ParticleSystem::Advance(float seconds) {
    time += seconds;
    if (inWorld) {
        traces.push_back({time, GetGameObject()->GetPosition()});
        // The half second beyond the longest life keeps a point before the oldest birth that
        // FindOrigin may ask for.
        auto isOver = [this](const Trace& trace) { return trace.time < time - life.max - 0.5f; };
        if (traces.size() > 64)
            traces.erase(traces.begin(), std::find_if_not(traces.begin(), traces.end(), isOver));
    }
    MarkChanged();
}

float ParticleSystem::GetLastEmission() const {
    float end = looped ? time : std::min(time, duration);
    return stopTime >= 0 ? std::min(end, stopTime) : end;
}

bool ParticleSystem::IsAlive() const {
    bool flows = stopTime < 0 && (looped || time < duration);
    // After the last emission the longest life still has to pass: duration 2 and life.max 1 keep a
    // one-shot system alive until 3.
    return flows || (time > 0 && time < GetLastEmission() + life.max);
}

int ParticleSystem::GetParticleCount() const {
    int count = 0;
    ForParticles([&](uint32_t, float) { ++count; });
    return count;
}

template <class F>
void ParticleSystem::ForParticles(F&& visit) const {
    if (!IsAlive()) return;  // before the start, too, when the first burst is due
    float last = GetLastEmission();
    auto show = [&](uint32_t number, float born) {
        if (born >= silence.min && born < silence.max) return;
        float age = time - born;
        if (age >= 0 && age < In(life, Draw(seed, number, 0))) visit(number, age);
    };
    if (burst > 0 && duration > 0) {
        // With last 5 and duration 2, rounds 0, 1 and 2 were born at 0, 2 and 4. Without looping
        // there is only round 0.
        int round = looped ? int(last / duration) : 0;
        for (int i = std::max(0, round - c_maxRounds); i <= round; ++i) {
            float born = float(i) * duration;
            // Rounds at or after the stop never happened, except the one at 0, which counts even
            // when the stop came at 0 too.
            if (time - born >= life.max || (stopTime >= 0 && born > 0 && born >= stopTime)) continue;
            for (int j = 0; j < burst; ++j)
                show(c_burstNumbers + uint32_t(i * burst + j), born);
        }
    }
    if (rate <= 0) return;
    // Skips those that even the longest life cannot have kept: at time 5 with rate 10 and life.max
    // 2 it begins at number 30, born at 3.
    auto first = int64_t(std::max(0.0f, std::ceil((time - life.max) * rate)));
    for (int64_t i = first; float(i) < last * rate; ++i)
        show(uint32_t(i), float(i) / rate);
}

// Finds where the emitter stood at a birth by mixing the points on either side; a time outside the
// path takes its nearest end.
Vector3 ParticleSystem::FindOrigin(float when) const {
    auto after = std::lower_bound(traces.begin(), traces.end(), when,
                                  [](const Trace& trace, float wanted) { return trace.time < wanted; });
    if (after == traces.end())
        return traces.empty() ? GetGameObject()->GetPosition() : traces.back().position;
    if (after == traces.begin()) return after->position;
    const Trace& before = after[-1];
    return glm::mix(before.position, after->position, (when - before.time) / (after->time - before.time));
}

void ParticleSystem::Build(std::vector<Vertex>& corners, const Camera&) {
    if (!sprite || !sprite->texture) return;
    Look look = GetLook();
    look.additive = std::max(look.additive, additive);
    ForParticles([&](uint32_t number, float age) { BuildParticle(corners, number, age, look); });
}

void ParticleSystem::BuildParticle(std::vector<Vertex>& corners, uint32_t number, float age,
                                   const Look& look) const {
    auto draw = [&](uint32_t property) { return Draw(seed, number, property); };
    // Stays below 1, because ForParticles passes only ages under this same life.
    float part = age / In(life, draw(0));

    Vector2 start{0, 0};
    float around = draw(1) * 6.2831853f;
    Vector2 rim{std::cos(around), std::sin(around)};
    switch (shape) {
        case ParticleShape::Point:
            break;
        case ParticleShape::Disc:
            // The root spreads births evenly over the disc; a plain draw would crowd the middle. A
            // draw of 0.25 lands at half the radius.
            start = rim * area * std::sqrt(draw(2));
            break;
        case ParticleShape::Rim:
            start = rim * area;
            break;
        case ParticleShape::Box:
            start = Vector2(draw(1) * 2 - 1, draw(2) * 2 - 1) * area;
            break;
    }
    // spread is the full width: direction 90 with spread 40 gives headings from 70 to 110.
    float heading = glm::radians(direction + (draw(3) - 0.5f) * spread);
    // A birth at the very centre has no outward direction, so the drawn angle serves instead.
    if (outward) heading = start == Vector2(0, 0) ? around : std::atan2(start.y, start.x);
    Vector2 velocity = Vector2(std::cos(heading), std::sin(heading)) * In(speed, draw(4));
    float slowed = drag > 0 ? std::exp(-drag * age) : 1;
    // Drag is solved in closed form, as no earlier step is stored: drag 2 at age 1 gives about
    // 0.43 of the velocity as distance. Without drag the factor is the age, which avoids dividing
    // by zero. Gravity is not slowed.
    Vector2 place = start + velocity * (drag > 0 ? (1 - slowed) / drag : age) + gravity * (0.5f * age * age);
    velocity = velocity * slowed + gravity * age;

    Look own = look;
    if (!colors.empty()) own.tint = Product(look.tint, AlongList(colors, part, Mixed));
    float height = In(size, draw(5)) * (sizes.empty() ? 1 : AlongList(sizes, part, MixNumbers));
    // The size is the height, and the width follows the sprite: 64 by 32 at height 10 is 20 wide.
    float width = height * sprite->rect.width / std::max(1.0f, sprite->rect.height);
    float turn = In(angle, draw(6)) + In(spin, draw(7)) * age;
    // A stretched particle points along its flight, which replaces angle and spin. Stretch 0.01 at
    // speed 200 makes it three times as wide.
    if (stretch > 0) {
        width *= 1 + stretch * glm::length(velocity);
        turn = glm::degrees(std::atan2(velocity.y, velocity.x));
    }

    size_t first = corners.size();
    corners.resize(first + 4);
    // Centred on zero, so that the turn below goes about the particle's middle.
    WriteQuad(&corners[first], {-width / 2, -height / 2, width, height}, AreaOf(*sprite), own);
    float cosine = std::cos(glm::radians(turn)), sine = std::sin(glm::radians(turn));
    for (size_t i = first; i < first + 4; ++i) {
        Vector3& position = corners[i].position;
        position = {place.x + position.x * cosine - position.y * sine,
                    place.y + position.x * sine + position.y * cosine, 0};
        // The zero w lets the matrix turn and scale the offset without moving it. The place comes
        // from FindOrigin, so particles stay behind when the emitter moves on.
        if (inWorld)
            position =
                FindOrigin(time - age) + Vector3(GetGameObject()->GetWorldMatrix() * Vector4(position, 0));
    }
}
