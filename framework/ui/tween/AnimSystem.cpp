/*
 * Starts, runs and ends tweens that share one list, animList. The starting methods fill a record
 * through Make, take an omitted optional start value from the object, and pass the record to
 * Start, which initialises and appends it. EachFrame steps the records in order, calls back at the
 * end of a cycle and drops finished ones. Callbacks may start or stop tweens during a pass, so
 * removal just empties a slot, and the gaps are erased after the pass. The returned record is the
 * handle for stopping, finishing or waiting.
 */
#include "framework/ui/tween/AnimSystem.h"

#include <algorithm>

#include "base/Logger.h"
#include "engine/scene/Scene.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/graphics/Graphic.h"
#include "framework/ui/tween/AnimParamHash.h"

Ref<AnimSystem> AnimSystem::GetInstance() {
    if (instance) return instance;
    // An object of that name already in the scene is used again, and gets the component if it
    // lacks one.
    Ref<GameObject> object = Scene::Find("AnimSystem");
    if (!object) object = GameObject::Create("AnimSystem");
    instance = object->GetComponent<AnimSystem>();
    if (!instance) instance = object->AddComponent<AnimSystem>();
    return instance;
}

// Copies just the options that the kinds have in common. The caller still has to set the start and
// end values, and for a curve the path, before Start.
Ptr<AnimData> AnimSystem::Make(AnimType type, const Ref<GameObject>& object, const AnimOptions& options) {
    const Ptr<AnimData> data = MakePtr<AnimData>();
    data->m_animType = type;
    data->m_animGameObejct = object;
    data->m_totalTime = options.time;
    data->m_delayTime = options.delayTime;
    data->m_interpolationType = options.interp;
    data->m_isChild = options.isChild;
    data->m_ignoreTimeScale = options.IsIgnoreTimeScale;
    data->m_repeatType = options.repeatType;
    data->m_repeatCount = options.repeatCount;
    data->m_isLocal = options.isLocal;
    data->m_toTransform = options.toTransform;
    data->m_callBack = options.callBack;
    data->m_parameter = options.parameter;
    return data;
}

Ptr<AnimData> AnimSystem::Start(const Ptr<AnimData>& animData) {
    // Makes sure that the component exists, since its EachFrame is what drives the list.
    GetInstance();
    // Comes before the record enters the list: the start colour or alpha shows at once, and if
    // this throws, nothing half prepared is left to run.
    animData->Init();
    animList.push_back(animData);
    return animData;
}

Ptr<AnimData> AnimSystem::TguiAlpha(const Ref<GameObject>& object, std::optional<float> from, float to,
                                    const AnimOptions& options) {
    const Ptr<AnimData> data = Make(AnimType::TGUI_Alpha, object, options);
    const Ref<Graphic> graphic = object->GetComponent<Graphic>();
    // Without a graphic on the object itself, as when only its children are to fade, the start is
    // taken as fully opaque.
    data->m_fromFloat = from.value_or(graphic ? graphic->GetAlpha() : 1);
    data->m_toFloat = to;
    return Start(data);
}

Ptr<AnimData> AnimSystem::TguiMove(const Ref<GameObject>& object, std::optional<Vector3> from,
                                   const Vector3& to, const AnimOptions& options) {
    const Ptr<AnimData> data = Make(AnimType::TGUI_AnchoredPosition, object, options);
    // The anchored position has two components, so a start read from the object has depth 0.
    data->m_fromV3 = from.value_or(Vector3(RectTransform::Of(*object).GetAnchoredPosition(), 0));
    data->m_toV3 = to;
    return Start(data);
}

Ptr<AnimData> AnimSystem::TguiColor(const Ref<GameObject>& object, std::optional<Color> from, const Color& to,
                                    const AnimOptions& options) {
    const Ptr<AnimData> data = Make(AnimType::TGUI_Color, object, options);
    const Ref<Graphic> graphic = object->GetComponent<Graphic>();
    data->m_fromColor = from.value_or(graphic ? graphic->GetColor() : Color());
    data->m_toColor = to;
    return Start(data);
}

Ptr<AnimData> AnimSystem::TguiSizeDelta(const Ref<GameObject>& object, std::optional<Vector2> from,
                                        const Vector2& to, const AnimOptions& options) {
    const Ptr<AnimData> data = Make(AnimType::TGUI_SizeDetal, object, options);
    // An object without a rectangle gets a zero start here; the missing rectangle is logged when
    // the tween steps.
    data->m_fromV2 = from.value_or(object->GetRect() ? object->GetRect()->GetSizeDelta() : Vector2(0));
    data->m_toV2 = to;
    return Start(data);
}

Ptr<AnimData> AnimSystem::ColorTo(const Ref<GameObject>& object, const Color& from, const Color& to,
                                  const AnimOptions& options) {
    const Ptr<AnimData> data = Make(AnimType::Color, object, options);
    data->m_fromColor = from;
    data->m_toColor = to;
    return Start(data);
}

Ptr<AnimData> AnimSystem::AlphaTo(const Ref<GameObject>& object, float from, float to,
                                  const AnimOptions& options) {
    const Ptr<AnimData> data = Make(AnimType::Alpha, object, options);
    data->m_fromFloat = from;
    data->m_toFloat = to;
    return Start(data);
}

static Vector3 PlaceOf(const GameObject& object, bool isLocal) {
    return isLocal ? object.GetLocalPosition() : object.GetPosition();
}

Ptr<AnimData> AnimSystem::Move(const Ref<GameObject>& object, std::optional<Vector3> from, const Vector3& to,
                               const AnimOptions& options) {
    // The kind and the default start follow the same flag, so that start and end are measured in
    // the same space.
    const AnimType type = options.isLocal ? AnimType::LocalPosition : AnimType::Position;
    const Ptr<AnimData> data = Make(type, object, options);
    data->m_fromV3 = from.value_or(PlaceOf(*object, options.isLocal));
    data->m_toV3 = to;
    return Start(data);
}

Ptr<AnimData> AnimSystem::Rotate(const Ref<GameObject>& object, std::optional<Vector3> from,
                                 const Vector3& to, const AnimOptions& options) {
    const AnimType type = options.isLocal ? AnimType::LocalRotate : AnimType::Rotate;
    const Ptr<AnimData> data = Make(type, object, options);
    // Euler angles are mixed number by number: from 350 to 10 turns back through 180 and not
    // forward through 0.
    data->m_fromV3 =
        from.value_or(options.isLocal ? object->GetLocalEulerAngles() : object->GetEulerAngles());
    data->m_toV3 = to;
    return Start(data);
}

Ptr<AnimData> AnimSystem::Rotation(const Ref<GameObject>& object, std::optional<Quaternion> from,
                                   const Quaternion& to, const AnimOptions& options) {
    const AnimType type = options.isLocal ? AnimType::LocalRotation : AnimType::Rotation;
    const Ptr<AnimData> data = Make(type, object, options);
    data->m_fromQ4 = from.value_or(options.isLocal ? object->GetLocalRotation() : object->GetRotation());
    data->m_toQ4 = to;
    return Start(data);
}

Ptr<AnimData> AnimSystem::Rotation(const Ref<GameObject>& object, std::optional<Vector3> from,
                                   const Vector3& to, const AnimOptions& options) {
    // An omitted start has to stay omitted, so that the quaternion version reads the present
    // rotation.
    const std::optional<Quaternion> start = from ? std::optional(FromEuler(*from)) : std::nullopt;
    return Rotation(object, start, FromEuler(to), options);
}

Ptr<AnimData> AnimSystem::Scale(const Ref<GameObject>& object, std::optional<Vector3> from, const Vector3& to,
                                const AnimOptions& options) {
    const Ptr<AnimData> data = Make(AnimType::LocalScale, object, options);
    data->m_fromV3 = from.value_or(object->GetLocalScale());
    data->m_toV3 = to;
    return Start(data);
}

// Leaves the record unstarted because Init reads the control points, which the two callers add
// first.
Ptr<AnimData> AnimSystem::MakeBezier(const Ref<GameObject>& object, std::optional<Vector3> from,
                                     const Vector3& to, const AnimOptions& options) {
    const AnimType type = options.isLocal ? AnimType::LocalPosition : AnimType::Position;
    const Ptr<AnimData> data = Make(type, object, options);
    // If the option says Line, the path is straight and the control points or radii go unused.
    data->m_pathType = options.bezierMoveType;
    data->m_fromV3 = from.value_or(PlaceOf(*object, options.isLocal));
    data->m_toV3 = to;
    return data;
}

Ptr<AnimData> AnimSystem::BezierMove(const Ref<GameObject>& object, std::optional<Vector3> from,
                                     const Vector3& to, const std::vector<Vector3>& bezier_contral,
                                     const AnimOptions& options) {
    const Ptr<AnimData> data = MakeBezier(object, from, to, options);
    data->m_v3Contral = bezier_contral;
    return Start(data);
}

Ptr<AnimData> AnimSystem::BezierMove(const Ref<GameObject>& object, std::optional<Vector3> from,
                                     const Vector3& to, const std::vector<float>& t_Bezier_contralRadius,
                                     const AnimOptions& options) {
    const Ptr<AnimData> data = MakeBezier(object, from, to, options);
    // The points themselves are drawn once, in Init, so repeated cycles follow the same curve.
    data->m_floatContral = t_Bezier_contralRadius;
    return Start(data);
}

Ptr<AnimData> AnimSystem::Blink(const Ref<GameObject>& object, float space, const AnimOptions& options) {
    // The time in the options limits how long it blinks; the space sets the rhythm.
    const Ptr<AnimData> data = Make(AnimType::Blink, object, options);
    data->m_space = space;
    return Start(data);
}

Ptr<AnimData> AnimSystem::CustomMethodToFloat(const AnimCustomMethodFloat& method, float from, float to,
                                              const AnimOptions& options) {
    // No object is needed, since the check for a missing one spares the custom kinds. Such a tween
    // cannot be stopped by object, so keep the returned handle.
    const Ptr<AnimData> data = Make(AnimType::Custom_Float, nullptr, options);
    data->m_customMethodFloat = method;
    data->m_fromFloat = from;
    data->m_toFloat = to;
    return Start(data);
}

Ptr<AnimData> AnimSystem::CustomMethodToVector2(const AnimCustomMethodVector2& method, const Vector2& from,
                                                const Vector2& to, const AnimOptions& options) {
    const Ptr<AnimData> data = Make(AnimType::Custom_Vector2, nullptr, options);
    data->m_customMethodV2 = method;
    data->m_fromV2 = from;
    data->m_toV2 = to;
    return Start(data);
}

Ptr<AnimData> AnimSystem::CustomMethodToVector3(const AnimCustomMethodVector3& method, const Vector3& from,
                                                const Vector3& to, const AnimOptions& options) {
    const Ptr<AnimData> data = Make(AnimType::Custom_Vector3, nullptr, options);
    data->m_customMethodV3 = method;
    data->m_fromV3 = from;
    data->m_toV3 = to;
    return Start(data);
}

Ptr<AnimData> AnimSystem::CustomMethodToVector4(const AnimCustomMethodVector4& method, const Vector4& from,
                                                const Vector4& to, const AnimOptions& options) {
    const Ptr<AnimData> data = Make(AnimType::Custom_Vector4, nullptr, options);
    data->m_customMethodV4 = method;
    data->m_fromV4 = from;
    data->m_toV4 = to;
    return Start(data);
}

Ptr<AnimData> AnimSystem::ValueTo(const AnimParamHash& l_animHash) {
    // Here an omitted start value is not read from the object as in Move or Scale; it stays at the
    // default of the record.
    return Start(l_animHash.GetAnimData());
}

void AnimSystem::EachFrame() {
    // Tweens that a callback starts take their first step in this pass too; one that starts itself again at
    // once must not hold up the frame.
    constexpr size_t mostNew = 10000;
    // Counted from the length at the beginning: with 5 entries in the list, the pass gives up at
    // index 10005.
    const size_t most = animList.size() + mostNew;
    // Goes by index and asks for the size each time, because a tween started during the pass is
    // appended and may move the storage.
    for (size_t i = 0; i < animList.size(); i++) {
        // A copy of the handle, which keeps the record alive when its slot is emptied during its
        // own step.
        const Ptr<AnimData> data = animList[i];
        if (!data) continue;
        if (i >= most) {
            Logger::Error("AnimSystem: tweens start each other without end");
            break;
        }
        // Whoever gets the value may stop the tween; then it calls nobody back.
        bool goesOn = data->ExecuteUpdate() && animList[i] == data;
        if (goesOn && data->m_isDone) {
            // Runs at the end of each cycle, not just the last. Stopping the tween from inside it
            // works as well: its slot is empty then, and the answer of AnimReplayLogic cannot
            // bring it back.
            data->ExecuteCallBack();
            goesOn = data->AnimReplayLogic();
        }
        if (!goesOn) Remove(data);
    }
    // The gaps close only now, as erasing earlier would shift the entries behind the index and
    // skip a tween.
    std::erase(animList, nullptr);
}

// Leaves a gap, since a pass may be on its way through the list.
void AnimSystem::Remove(const Ptr<AnimData>& animData) {
    const auto found = std::find(animList.begin(), animList.end(), animData);
    if (found != animList.end()) *found = nullptr;
}

bool AnimSystem::IsRunning(const Ptr<AnimData>& animData) {
    // The null test is needed because gaps are null too, and a null handle would be found among
    // them.
    return animData && std::find(animList.begin(), animList.end(), animData) != animList.end();
}

RoutineWait AnimSystem::WaitEnd(const Ptr<AnimData>& animData) {
    // The wait holds its own handle. A null or finished tween ends it at once, while one that
    // repeats for ever ends it only when it is stopped or fails.
    return WaitUntil([animData] { return !IsRunning(animData); });
}

int AnimSystem::GetCount() {
    // Gaps left during a pass do not count.
    return int(animList.size() - std::count(animList.begin(), animList.end(), nullptr));
}

void AnimSystem::StopAnim(const Ref<GameObject>& animGameObject, bool isCallBack) {
    // Custom tweens have no object, so a null argument would otherwise match and stop them.
    if (!animGameObject) return;
    // Walks over a copy, since a callback may start a tween and so change the list. A tween that
    // an earlier callback has stopped is passed over by the check in the other StopAnim.
    for (const Ptr<AnimData>& data : std::vector(animList))
        if (data && data->m_animGameObejct == animGameObject) StopAnim(data, isCallBack);
}

void AnimSystem::StopAnim(const Ptr<AnimData>& animData, bool isCallBack) {
    if (!IsRunning(animData)) return;
    // Taken out before the callback, which therefore finds the tween no longer running and may
    // start it again.
    Remove(animData);
    if (isCallBack) animData->ExecuteCallBack();
}

void AnimSystem::FinishAnim(const Ptr<AnimData>& animData) {
    if (!IsRunning(animData)) return;
    Remove(animData);
    // With a delay left, the step below would merely count it down and not reach the end.
    animData->m_delayTime = 0;
    // The step adds its frame time to this and is cut back to the total, so the exact end value is
    // written.
    animData->m_currentTime = animData->m_totalTime;
    // AnimReplayLogic is not asked, so a repeating tween ends here too, after one callback.
    if (animData->ExecuteUpdate()) animData->ExecuteCallBack();
}

void AnimSystem::ClearAllAnim(bool isCallBack) {
    // Kept for the callbacks, which run once the list holds none of the old tweens; those that
    // they start are not cleared.
    const std::vector<Ptr<AnimData>> all = animList;
    // The slots are emptied and the length stays, because EachFrame looks at its slot again after
    // a step that may have led here.
    for (Ptr<AnimData>& data : animList)
        data = nullptr;
    if (!isCallBack) return;
    for (const Ptr<AnimData>& data : all)
        if (data) data->ExecuteCallBack();
}
