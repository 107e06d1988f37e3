/*
 * Poses a figure of flat parts from keyframe clips and turns the pose into textured quads. Each
 * frame moves the clock, decides whether the clip goes on, ends or gives way to the queue, then
 * rebuilds the pose from rest, applies the tracks and blends in the former pose while a glide
 * lasts. Build later joins the parts to their parents and writes the corners. The arrays made from
 * the skeleton share one index per part, so a new skeleton needs them prepared again.
 */
#include "engine/anim/SkeletonPlayer.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "base/GameTime.h"
#include "engine/render/ColorMath.h"
#include "engine/render/SpriteArea.h"
#include "engine/scene/GameObject.h"

namespace {

// Counted in clip time, which speed scales: at speed 2 the glide is over after 0.04 seconds of
// game time.
constexpr float c_glideLength = 0.08f;

template <class T>
T Between(const T& from, const T& to, float part) {
    return from + (to - from) * part;
}

// Takes the shorter way round: from 350 to 10 the remainder of -340 is 20, so halfway gives 360
// and not 180.
float BetweenAngles(float from, float to, float part) {
    return from + std::remainder(to - from, 360.0f) * part;
}

}  // namespace

void SkeletonPlayer::WhenCreated() {
    PrepareParts();
    if (clipName.empty() && !startClip.empty()) SetClip(startClip, isStartLooped);
}

void SkeletonPlayer::SetSkeleton(const Ptr<SkeletonData>& newSkeleton) {
    if (newSkeleton == skeleton) return;
    skeleton = newSkeleton;
    ClearClip();
    PrepareParts();
}

bool SkeletonPlayer::HasClip(const std::string& name) const {
    return skeleton && skeleton->clips.Contains(name);
}

void SkeletonPlayer::SetClip(const std::string& name, bool isLooped) {
    Play(name, isLooped ? 0 : 1);
}

void SkeletonPlayer::Play(const std::string& name, int times) {
    Begin(name, times);
    queue.clear();
}

void SkeletonPlayer::QueueClip(const std::string& name, bool isLooped) {
    // Checked now, since Begin would otherwise throw much later, in the middle of a frame's
    // Advance.
    if (!HasClip(name)) throw Error("the skeleton of " + GetGameObject()->GetName() + " has no clip " + name);
    if (isPlaying)
        queue.push_back({name, isLooped ? 0 : 1});
    else
        SetClip(name, isLooped);
}

void SkeletonPlayer::Begin(const std::string& name, int times) {
    if (!HasClip(name)) throw Error("the skeleton of " + GetGameObject()->GetName() + " has no clip " + name);
    if (pose.size() != skeleton->parts.size()) PrepareParts();
    // This needs the state before the change: clip still tells whether there was one to glide
    // from, and pose is what was last shown. A change in mid-glide thus goes on from the blended
    // pose.
    glideTime = clip ? 0 : c_glideLength;
    formerPose = pose;
    clip = *skeleton->clips.Find(name);
    clipName = name;
    timesLeft = times >= 0 ? times : clip->isLooped ? 0 : 1;
    time = 0;
    isPlaying = true;
    TakePose();
}

void SkeletonPlayer::ClearClip() {
    clip = nullptr;
    clipName.clear();
    queue.clear();
    isPlaying = false;
}

void SkeletonPlayer::ResetPose() {
    glideTime = c_glideLength;
    SetRestPose();
    formerPose = pose;
    clip = nullptr;  // the next clip starts without a glide
    isPlaying = false;
    MarkChanged();
}

void SkeletonPlayer::PrepareParts() {
    size_t count = skeleton ? skeleton->parts.size() : 0;
    pose.resize(count);
    places.resize(count);
    parents.assign(count, -1);
    drawOrder.resize(count);
    bound.clear();
    // Only a part listed earlier can become a parent, so Build has the parent's place ready when
    // it reaches the child. Without a match the part hangs on the object itself.
    for (size_t i = 0; i < count; ++i)
        for (size_t above = 0; above < i; ++above)
            if (skeleton->parts[above].name == skeleton->parts[i].parent) parents[i] = int(above);
    std::iota(drawOrder.begin(), drawOrder.end(), 0);
    std::stable_sort(drawOrder.begin(), drawOrder.end(), [this](int a, int b) {
        return skeleton->parts[size_t(a)].order < skeleton->parts[size_t(b)].order;
    });
    ResetPose();
}

// Looks up the parts by name once per clip, as TakePose needs them every frame. The returned
// reference points into bound, so it holds only until another clip is added or PrepareParts clears
// the list.
const std::vector<int>& SkeletonPlayer::PartsOf(const AnimationClip& moved) {
    for (const Bound& known : bound)
        if (known.clip == &moved) return known.parts;
    Bound found{&moved, {}};
    for (const AnimationTrack& track : moved.tracks) {
        auto part =
            std::find_if(skeleton->parts.begin(), skeleton->parts.end(),
                         [&](const SkeletonPart& candidate) { return candidate.name == track.target; });
        found.parts.push_back(part == skeleton->parts.end() ? -1 : int(part - skeleton->parts.begin()));
    }
    bound.push_back(std::move(found));
    return bound.back().parts;
}

void SkeletonPlayer::EachFrame() {
    if (isPlaying && clip) Advance(GameTime::GetDeltaTime() * speed);
}

void SkeletonPlayer::Advance(float seconds) {
    if (seconds == 0) return;
    time += seconds;
    glideTime += seconds;
    // The lower limit keeps fmod from dividing by zero for a clip without keys or with all of them
    // at time 0.
    float length = std::max(clip->GetLength(), 0.01f);
    bool hasEnded = false;
    if (time >= length && (timesLeft > 0 || !queue.empty())) {
        // A waiting clip takes over at the end of the present round, even when more rounds were
        // left.
        if (timesLeft > 1 && queue.empty()) {
            --timesLeft;
            time -= length;
        } else {
            hasEnded = true;
        }
    } else if (time >= length) {
        time = std::fmod(time, length);
    }
    if (hasEnded && !queue.empty()) {
        // What ran over the end goes to the next clip: with a length of 1 and a time of 1.3 it
        // starts at 0.3. Begin sets time to 0, so the rest is put back after it.
        float rest = std::fmod(time, length);
        Queued next = queue.front();
        queue.erase(queue.begin());
        Begin(next.clip, next.times);
        time = rest;
    } else if (hasEnded) {
        time = length;
        isPlaying = false;
    }
    TakePose();
    // Called last, when pose and queue are settled, so that a handler can start another clip
    // without this method overwriting it.
    if (hasEnded) completed();
}

void SkeletonPlayer::TakePose() {
    // Tracks change the pose relative to rest, so without this step the moves would pile up from
    // frame to frame.
    SetRestPose();
    const std::vector<int>& moved = PartsOf(*clip);
    for (size_t i = 0; i < moved.size(); ++i)
        if (moved[i] >= 0)
            MovePart(pose[size_t(moved[i])], clip->tracks[i].value, clip->tracks[i].Evaluate(time));
    if (glideTime < c_glideLength && formerPose.size() == pose.size()) GlideFromFormerPose();
    MarkChanged();
}

Vector2 SkeletonPlayer::GetPartOffset(const std::string& part) const {
    if (!skeleton) return Vector2(0);
    const auto found = std::ranges::find(skeleton->parts, part, &SkeletonPart::name);
    if (found == skeleton->parts.end()) return Vector2(0);
    const auto moved = [this](size_t i) { return pose[i].position - skeleton->parts[i].position; };
    const auto index = size_t(found - skeleton->parts.begin());
    // Goes up from the part to its root: a child moved by (2, 0) below a parent scaled by 1.5 and
    // moved by (0, 1) gives (3, 1).
    Vector2 offset = moved(index);
    for (int above = parents[index]; above >= 0; above = parents[size_t(above)])
        offset = offset * pose[size_t(above)].scale + moved(size_t(above));
    return offset;
}

void SkeletonPlayer::SetRestPose() {
    for (size_t i = 0; i < pose.size(); ++i) {
        const SkeletonPart& part = skeleton->parts[i];
        pose[i] = {part.position, part.scale, {0, 0, part.angle}, part.color, true};
    }
}

// Places and angles are added to those at rest, scales and colours multiplied.
void SkeletonPlayer::MovePart(PartPose& part, AnimatedValue value, float number) {
    switch (value) {
        case AnimatedValue::X:
            part.position.x += number;
            break;
        case AnimatedValue::Y:
            part.position.y += number;
            break;
        case AnimatedValue::Z:
            break;  // the parts are flat
        case AnimatedValue::Angle:
            part.angles.z += number;
            break;
        case AnimatedValue::AngleX:
            part.angles.x += number;
            break;
        case AnimatedValue::AngleY:
            part.angles.y += number;
            break;
        case AnimatedValue::Scale:
            part.scale *= number;
            break;
        case AnimatedValue::ScaleX:
            part.scale.x *= number;
            break;
        case AnimatedValue::ScaleY:
            part.scale.y *= number;
            break;
        case AnimatedValue::Alpha:
            part.color.a *= number;
            break;
        case AnimatedValue::Red:
            part.color.r *= number;
            break;
        case AnimatedValue::Green:
            part.color.g *= number;
            break;
        case AnimatedValue::Blue:
            part.color.b *= number;
            break;
        case AnimatedValue::Active:
            part.isShown = number >= 0.5f;
            break;
    }
}

// Blends towards the pose of the running clip, which itself keeps moving: at 0.02 seconds a
// quarter of the way is done. isShown is not blended, so parts appear and vanish at once.
void SkeletonPlayer::GlideFromFormerPose() {
    const float part = glideTime / c_glideLength;
    for (size_t i = 0; i < pose.size(); ++i) {
        PartPose& to = pose[i];
        const PartPose& from = formerPose[i];
        to.position = Between(from.position, to.position, part);
        to.scale = Between(from.scale, to.scale, part);
        for (int axis = 0; axis < 3; ++axis)
            to.angles[axis] = BetweenAngles(from.angles[axis], to.angles[axis], part);
        to.color = Mixed(from.color, to.color, part);
    }
}

Texture* SkeletonPlayer::GetDrawnTexture() {
    if (skeleton)
        for (const SkeletonPart& part : skeleton->parts)
            if (part.sprite) return part.sprite->texture.get();
    return nullptr;
}

void SkeletonPlayer::Build(std::vector<Vertex>& corners, const Camera&) {
    for (size_t i = 0; i < pose.size(); ++i) {
        const PartPose& part = pose[i];
        Matrix place = glm::mat4_cast(FromEuler(part.angles));
        place[0] *= part.scale.x;
        place[1] *= part.scale.y;
        // Zero axes flatten the children onto one point, as their matrices are multiplied by this
        // one.
        if (!part.isShown) place[0] = place[1] = place[2] = Vector4(0);  // and with it everything below
        place[3] = Vector4(part.position, 0, 1);
        places[i] = parents[i] < 0 ? place : places[size_t(parents[i])] * place;
    }
    Look look = GetLook();
    Color tint = look.tint;
    for (int index : drawOrder) {
        auto i = size_t(index);
        const Ptr<Sprite>& sprite = skeleton->parts[i].sprite;
        if (!sprite || !sprite->texture || !pose[i].isShown) continue;
        // Made from the saved tint each time, or the colours of parts already drawn would carry
        // over.
        look.tint = Product(tint, pose[i].color);
        Vector2 size = Vector2(sprite->rect.width, sprite->rect.height) / sprite->pixelsPerUnit;
        size_t first = corners.size();
        corners.resize(first + 4);
        // Puts the pivot at the part's origin, so that it turns there: 200 by 100 pixels at 100
        // per unit with a pivot of (0.5, 0.5) reach from (-1, -0.5) to (1, 0.5).
        WriteQuad(&corners[first], {-sprite->pivot.x * size.x, -sprite->pivot.y * size.y, size.x, size.y},
                  AreaOf(*sprite), look);
        for (size_t corner = first; corner < first + 4; ++corner)
            corners[corner].position = Vector3(places[i] * Vector4(corners[corner].position, 1));
    }
}
