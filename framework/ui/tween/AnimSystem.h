#pragma once

#include <optional>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Routine.h"
#include "framework/ui/tween/AnimData.h"

class AnimParamHash;

// How a tween runs, beside its object and its two ends. Name what differs from the usual:
//
//     AnimSystem::TguiMove(window, from, to, {.time = 0.3f, .interp = InterpType::OutBack});
struct AnimOptions {
    float time = 0.5f;
    float delayTime = 0;
    InterpType interp = InterpType::Default;
    bool isChild = true;             // colours and alphas of everything below change too
    bool IsIgnoreTimeScale = false;  // also runs while the game's time stands still
    RepeatType repeatType = RepeatType::Once;
    int repeatCount = -1;  // cycles in all; -1 has no end
    bool isLocal = true;   // places and turns count from the parent
    PathType bezierMoveType = PathType::Bezier2;
    Ref<GameObject> toTransform = nullptr;  // a moving target, for Move in the world
    AnimCallBack callBack = nullptr;        // at the end of every cycle
    Values parameter = {};                  // what the callback gets
};

// Changes values over time: places, sizes, colours, alphas, or whatever a callback does with a number. Each
// factory starts a tween at once; it takes its first step with the next frame. A start value that is left out
// (std::nullopt) is the object's present one. Whoever keeps the record can stop it; UI elements hand it to
// AddAnimData, so that it ends with them.
class AnimSystem : public Component {
public:
    static Ref<AnimSystem> GetInstance();

    // --- UI elements
    static Ptr<AnimData> TguiAlpha(const Ref<GameObject>& object, std::optional<float> from, float to,
                                   const AnimOptions& options = {});
    static Ptr<AnimData> TguiMove(const Ref<GameObject>& object, std::optional<Vector3> from,
                                  const Vector3& to, const AnimOptions& options = {});
    static Ptr<AnimData> TguiColor(const Ref<GameObject>& object, std::optional<Color> from, const Color& to,
                                   const AnimOptions& options = {});
    static Ptr<AnimData> TguiSizeDelta(const Ref<GameObject>& object, std::optional<Vector2> from,
                                       const Vector2& to, const AnimOptions& options = {});

    // --- Sprites and texts in the world
    static Ptr<AnimData> ColorTo(const Ref<GameObject>& object, const Color& from, const Color& to,
                                 const AnimOptions& options = {});
    static Ptr<AnimData> AlphaTo(const Ref<GameObject>& object, float from, float to,
                                 const AnimOptions& options = {});

    // --- Any object
    static Ptr<AnimData> Move(const Ref<GameObject>& object, std::optional<Vector3> from, const Vector3& to,
                              const AnimOptions& options = {});
    // Angles change number by number, so it can turn further than once around.
    static Ptr<AnimData> Rotate(const Ref<GameObject>& object, std::optional<Vector3> from, const Vector3& to,
                                const AnimOptions& options = {});
    static Ptr<AnimData> Rotation(const Ref<GameObject>& object, std::optional<Quaternion> from,
                                  const Quaternion& to, const AnimOptions& options = {});
    static Ptr<AnimData> Rotation(const Ref<GameObject>& object, std::optional<Vector3> from,
                                  const Vector3& to, const AnimOptions& options = {});
    static Ptr<AnimData> Scale(const Ref<GameObject>& object, std::optional<Vector3> from, const Vector3& to,
                               const AnimOptions& options = {});
    // Along a curve, at even pace. Its control points are given, or chosen at random within a distance of the
    // ends: one number for each.
    static Ptr<AnimData> BezierMove(const Ref<GameObject>& object, std::optional<Vector3> from,
                                    const Vector3& to, const std::vector<Vector3>& bezier_contral,
                                    const AnimOptions& options = {});
    static Ptr<AnimData> BezierMove(const Ref<GameObject>& object, std::optional<Vector3> from,
                                    const Vector3& to, const std::vector<float>& t_Bezier_contralRadius,
                                    const AnimOptions& options = {});
    // Switches the object off and on every so many seconds.
    static Ptr<AnimData> Blink(const Ref<GameObject>& object, float space, const AnimOptions& options = {});

    // --- Values for a callback
    static Ptr<AnimData> CustomMethodToFloat(const AnimCustomMethodFloat& method, float from, float to,
                                             const AnimOptions& options = {});
    static Ptr<AnimData> CustomMethodToVector2(const AnimCustomMethodVector2& method, const Vector2& from,
                                               const Vector2& to, const AnimOptions& options = {});
    static Ptr<AnimData> CustomMethodToVector3(const AnimCustomMethodVector3& method, const Vector3& from,
                                               const Vector3& to, const AnimOptions& options = {});
    static Ptr<AnimData> CustomMethodToVector4(const AnimCustomMethodVector4& method, const Vector4& from,
                                               const Vector4& to, const AnimOptions& options = {});

    // Everything from a table.
    static Ptr<AnimData> ValueTo(const AnimParamHash& l_animHash);

    // --- Ends. A stopped tween leaves its object as it is.
    static void StopAnim(const Ref<GameObject>& animGameObject, bool isCallBack = false);
    static void StopAnim(const Ptr<AnimData>& animData, bool isCallBack = false);
    // Jumps to the end value and calls back.
    static void FinishAnim(const Ptr<AnimData>& animData);
    static void ClearAllAnim(bool isCallBack = false);

    static bool IsRunning(const Ptr<AnimData>& animData);
    // For routines: until the tween has ended, however it did.
    static RoutineWait WaitEnd(const Ptr<AnimData>& animData);
    static int GetCount();

private:
    BOOST_DESCRIBE_CLASS(AnimSystem, (Component), (), (), ())

    void EachFrame() override;

    static Ptr<AnimData> Make(AnimType type, const Ref<GameObject>& object, const AnimOptions& options);
    static Ptr<AnimData> MakeBezier(const Ref<GameObject>& object, std::optional<Vector3> from,
                                    const Vector3& to, const AnimOptions& options);
    static Ptr<AnimData> Start(const Ptr<AnimData>& animData);
    static void Remove(const Ptr<AnimData>& animData);

    inline static Ref<AnimSystem> instance;
    inline static std::vector<Ptr<AnimData>> animList;  // in order of start; null where one has ended
};
