#pragma once

#include "engine/render/RenderTexture.h"
#include "engine/scene/Component.h"
#include "engine/scene/GameObject.h"

enum class CameraClear { SolidColor, Depth, Nothing };
BOOST_DESCRIBE_ENUM(CameraClear, SolidColor, Depth, Nothing)

struct Ray {
    Vector3 origin;
    Vector3 direction;
};

// Looks along its z axis and draws what stands on its render layers. Cameras draw one after the other by
// depth, the UI's own among them. Screen points are in UI units from the lower left corner.
class Camera : public Component {
public:
    // The enabled ones in the order in which they draw.
    static const std::vector<Camera*>& GetAll();
    // The first enabled one that draws the stage to the screen, or null.
    static Ref<Camera> GetMain();

    bool GetOrthographic() const { return orthographic; }
    void SetOrthographic(bool isOrthographic) { orthographic = isOrthographic; }
    // Half the height of what it sees.
    float GetOrthographicSize() const { return orthographicSize; }
    void SetOrthographicSize(float size) { orthographicSize = size; }
    // From the lower to the upper edge, in degrees.
    float GetFieldOfView() const { return fieldOfView; }
    void SetFieldOfView(float degrees) { fieldOfView = degrees; }
    float GetNearClipPlane() const { return nearClipPlane; }
    void SetNearClipPlane(float distance) { nearClipPlane = distance; }
    float GetFarClipPlane() const { return farClipPlane; }
    void SetFarClipPlane(float distance) { farClipPlane = distance; }

    float GetDepth() const { return depth; }
    void SetDepth(float newDepth) { depth = newDepth; }
    CameraClear GetClearFlags() const { return clearFlags; }
    void SetClearFlags(CameraClear flags) { clearFlags = flags; }
    const Color& GetBackgroundColor() const { return backgroundColor; }
    void SetBackgroundColor(const Color& color) { backgroundColor = color; }
    // A bit for each render layer, see RenderLayer::Mask.
    uint32_t GetCullingMask() const { return uint32_t(cullingMask); }
    void SetCullingMask(uint32_t mask) { cullingMask = int(mask); }
    const Ptr<RenderTexture>& GetTargetTexture() const { return targetTexture; }
    void SetTargetTexture(const Ptr<RenderTexture>& texture) { targetTexture = texture; }

    // A camera with a target texture draws nothing but the tree in which it stands, on whichever layers. Null
    // for one that draws by layers.
    const GameObject* GetDrawnTree() const;

    // Moves the view without moving the camera, in its own axes: for shakes. Degrees turn it.
    void SetShake(const Vector3& offset, const Vector3& eulerAngles);
    // How long a UI unit is at that distance.
    float GetUnitLength(float distance = 0) const;

    // z is the distance along the view.
    Vector3 WorldToScreenPoint(const Vector3& world) const;
    Vector3 ScreenToWorldPoint(const Vector3& screen) const;
    Ray ScreenPointToRay(Vector2 screen) const;

    // From the world to the space of the view, x right, y up, z away; and on to the screen.
    Matrix GetViewMatrix() const;
    Matrix GetProjectionMatrix() const;
    // Of what it draws to, in UI units; in pixels for a texture.
    Vector2 GetTargetSize() const;

private:
    BOOST_DESCRIBE_CLASS(Camera, (Component), (), (),
                         (orthographic, orthographicSize, fieldOfView, nearClipPlane, farClipPlane, depth,
                          clearFlags, backgroundColor, cullingMask, targetTexture))

    void WhenEnabled() override;
    void WhenDisabled() override;

    bool orthographic = true;
    float orthographicSize = 5;
    float fieldOfView = 60;
    float nearClipPlane = 0.3f;
    float farClipPlane = 1000;
    float depth = 0;
    CameraClear clearFlags = CameraClear::SolidColor;
    Color backgroundColor{0, 0, 0, 1};
    int cullingMask = 1;
    Ptr<RenderTexture> targetTexture;

    Vector3 shakeOffset{0, 0, 0};
    Vector3 shakeAngles{0, 0, 0};
};
