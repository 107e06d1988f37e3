#pragma once

#include <string>
#include <vector>

#include "base/Vectors.h"
#include "engine/scene/Component.h"

// How strong, how fast, how long, and what of the camera moves.
struct CameraShake {
    float magnitude = 1;
    float roughness = 1;
    float fadeInTime = 0.1f;
    float fadeOutTime = 1;
    Vector3 positionInfluence{0.15f, 0.15f, 0.15f};  // per magnitude
    Vector3 rotationInfluence{1, 1, 1};              // degrees

    // A short push, as of something heavy that lands.
    static CameraShake Bump() { return {.magnitude = 2.5f, .roughness = 4, .fadeOutTime = 0.75f}; }
};

// Shakes the camera on its object. Several shakes add up. Screens find it by its tag, see
// CameraShakerManager.
class CameraShaker : public Component {
public:
    std::string tag;
    bool isInterface = false;  // a camera of the interface: positions count in UI units

    void ShakeOnce(const CameraShake& shake);
    void ShakeOnce(float magnitude, float roughness, float fadeInTime, float fadeOutTime);
    void ShakeOnce(float magnitude, float roughness, float fadeInTime, float fadeOutTime,
                   const Vector3& posInfluence, const Vector3& rotInfluence = {1, 1, 1});
    bool IsShaking() const { return !shakes.empty(); }

private:
    struct Running {
        CameraShake shake;
        float time;
        float phase;  // where in the noise it is
    };

    void WhenCreated() override;
    void WhenDisabled() override;
    void WhenDestroyed() override;
    void LateFrame() override;

    std::vector<Running> shakes;
};
BOOST_DESCRIBE_STRUCT(CameraShaker, (Component), (tag, isInterface))
