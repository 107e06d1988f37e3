/*
 * Carries out a single tween. Init looks up the components to change, shows the start colour or
 * alpha and prepares a curve, so it has to come before the first ExecuteUpdate. From then on Step
 * turns elapsed time into m_timeShare, the easing makes m_share of it, and ApplyValue writes the
 * mixed value to the object or passes it to a custom method. When a step sets m_isDone, AnimSystem
 * runs ExecuteCallBack and asks AnimReplayLogic whether another cycle follows. Errors thrown in a
 * step or a callback are caught and logged.
 */
#include "framework/ui/tween/AnimData.h"

#include "base/GameTime.h"
#include "base/Logger.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/render/TextMesh.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/graphics/Graphic.h"
#include "engine/ui/graphics/Mask.h"
#include "framework/ui/tween/Easing.h"
#include "framework/util/random/EffectRandom.h"

static bool IsCustom(AnimType type) {
    // Relies on the custom kinds standing together in the enum, with Custom_Vector4 first and
    // Custom_Float last.
    return type >= AnimType::Custom_Vector4 && type <= AnimType::Custom_Float;
}

template <class T>
static std::vector<Ref<T>> FindTargets(const Ref<GameObject>& object, bool isChild) {
    return isChild ? object->GetComponentsBelow<T>() : object->GetComponents<T>();
}

// A mask must stay as it is, or what it cuts out disappears.
static std::vector<Ref<Graphic>> WithoutMasks(std::vector<Ref<Graphic>> graphics) {
    std::erase_if(graphics, [](const Ref<Graphic>& graphic) {
        return bool(graphic->GetGameObject()->GetComponent<Mask>());
    });
    return graphics;
}

void AnimData::Init() {
    // Kept as text because the logs need the name even when the object is gone.
    gameObjectName = m_animGameObejct ? m_animGameObejct->GetName() : "customMethod";
    if (m_animType == AnimType::Color) InitColor();
    if (m_animType == AnimType::Alpha) InitAlpha();
    if (m_animType == AnimType::TGUI_Color) InitGraphicColor();
    if (m_animType == AnimType::TGUI_Alpha) InitGraphicAlpha();
    // Needs m_fromV3 and m_toV3 to be set already, since random control points are placed around
    // them.
    if (m_pathType != PathType::Line) BezierInit();
}

void AnimData::InitColor() {
    m_animObjectList_Sprite = FindTargets<SpriteRenderer>(m_animGameObejct, m_isChild);
    for (const auto& sprite : m_animObjectList_Sprite)
        sprite->SetColor(m_fromColor);
}

void AnimData::InitAlpha() {
    m_animObjectList_Sprite = FindTargets<SpriteRenderer>(m_animGameObejct, m_isChild);
    m_animObjectList_TextMeshList = FindTargets<TextMesh>(m_animGameObejct, m_isChild);
    for (const auto& sprite : m_animObjectList_Sprite)
        sprite->SetAlpha(m_fromFloat);
    for (const auto& text : m_animObjectList_TextMeshList)
        text->SetAlpha(m_fromFloat);
}

void AnimData::InitGraphicColor() {
    m_graphicList_Image = WithoutMasks(FindTargets<Graphic>(m_animGameObejct, m_isChild));
    for (const auto& graphic : m_graphicList_Image)
        graphic->SetColor(m_fromColor);
}

void AnimData::InitGraphicAlpha() {
    // Without children the graphic is taken even if its object carries a mask; the colour case
    // filters that one out too.
    if (m_isChild)
        m_graphicList_Image = WithoutMasks(m_animGameObejct->GetComponentsBelow<Graphic>(true));
    else if (Ref<Graphic> graphic = m_animGameObejct->GetComponent<Graphic>())
        m_graphicList_Image = {graphic};
    for (const auto& graphic : m_graphicList_Image)
        graphic->SetAlpha(m_fromFloat);
}

void AnimData::BezierInit() {
    // With neither points nor radii the tween still runs, but in a straight line.
    if (m_v3Contral.empty() && m_floatContral.empty()) {
        Logger::Error("bezierInit(): v3Contral && floatContral == null");
        m_pathType = PathType::Line;
        return;
    }
    // Given points win over radii. With a single radius, front and back are the same number and it
    // serves for both points.
    if (m_v3Contral.empty()) {
        const float first = m_floatContral.front();
        const float second = m_floatContral.back();
        // Bezier2 bends around the halfway point: from (0, 0, 0) to (10, 0, 0) with radius 2, its
        // control point lies within 2 of (5, 0, 0). Bezier3 has its first point near the start and
        // its second near the end.
        const Vector3 start = m_pathType == PathType::Bezier2 ? (m_fromV3 + m_toV3) / 2.f : m_fromV3;
        m_v3Contral = {EffectRandom::InsideUnitSphere() * first + start,
                       EffectRandom::InsideUnitSphere() * second + m_toV3};
    }
    // GetPlace reads two points for Bezier3, so a single one is used twice.
    if (m_pathType == PathType::Bezier3 && m_v3Contral.size() < 2) m_v3Contral.push_back(m_v3Contral.front());
    // A flat path stays flat.
    if (m_fromV3.z == m_toV3.z)
        for (Vector3& point : m_v3Contral)
            point.z = m_fromV3.z;
}

bool AnimData::ExecuteUpdate() {
    try {
        Step();
        return true;
    } catch (...) {
        Logger::Error("AnimSystem Error ! GameObjectName: " + gameObjectName +
                      " Exception: " + CurrentErrorText());
        // AnimSystem takes a tween out of its list on false, so a failing one is not tried again
        // in the next frame.
        return false;
    }
}

void AnimData::Step() {
    const float passed = m_ignoreTimeScale ? GameTime::GetUnscaledDeltaTime() : GameTime::GetDeltaTime();
    // The frame that uses up the delay does not move the tween yet, and what it overshoots is not
    // carried over: a delay of 0.05 with frames of 0.03 waits two frames and starts in the third.
    // While waiting, the time share is 0.
    if (m_delayTime > 0) {
        m_delayTime -= passed;
    } else {
        m_currentTime += passed;
        if (m_currentTime >= m_totalTime) {
            // Cut back to the total, so a long last frame cannot run past the end.
            m_currentTime = m_totalTime;
            m_isDone = true;
        }
    }
    // Avoids dividing by zero for a tween without duration. Such a tween is done in its first step
    // after the delay, and the next line then makes its share 1.
    const float time = m_totalTime > 0 ? m_currentTime / m_totalTime : 0;
    m_timeShare = m_isDone ? 1 : time;
    m_share = Ease(m_interpolationType, m_timeShare);
    // What it changed may be gone in part, but not the object that it is about.
    if (!IsCustom(m_animType) && !m_animGameObejct) ThrowNull("an object");
    ApplyValue();
}

void AnimData::ApplyValue() {
    // Null for custom methods, which are free to have no object; their cases below do not touch
    // it.
    GameObject* object = m_animGameObejct.Get();
    switch (m_animType) {
        case AnimType::LocalPosition:
            return object->SetLocalPosition(GetPlace(m_toV3));
        case AnimType::Position:
            // The target is asked in each step, so the end of the path moves along with it.
            return object->SetPosition(GetPlace(m_toTransform ? m_toTransform->GetPosition() : m_toV3));
        case AnimType::LocalScale:
            return object->SetLocalScale(GetPlace(m_toV3));
        case AnimType::LocalRotate:
            return object->SetLocalEulerAngles(GetPlace(m_toV3));
        case AnimType::Rotate:
            return object->SetEulerAngles(GetPlace(m_toV3));
        case AnimType::LocalRotation:
            return object->SetLocalRotation(GetTurn());
        case AnimType::Rotation:
            return object->SetRotation(GetTurn());
        case AnimType::Color:
        case AnimType::TGUI_Color:
            return ApplyColor();
        case AnimType::Alpha:
        case AnimType::TGUI_Alpha:
            return ApplyAlpha();
        case AnimType::TGUI_AnchoredPosition:
            // Throwing ends the tween by way of ExecuteUpdate, whereas a missing rectangle in the
            // size case below is logged and the tween runs on.
            if (!object->GetRect()) ThrowNull("a rectangle");
            return object->GetRect()->SetAnchoredPosition3D(GetPlace(m_toV3));
        case AnimType::TGUI_SizeDetal:
            if (!object->GetRect())
                return Logger::Error(gameObjectName + "缺少RectTransform组件，不能进行sizeDelta变换！！");
            // The size has two components; they travel as a vector with z 0 so that GetPlace can
            // serve both sizes and places.
            return object->GetRect()->SetSizeDelta(Vector2(GetPlace({m_toV2, 0})));
        case AnimType::Custom_Vector4:
            return m_customMethodV4(Mix(m_fromV4, m_toV4));
        case AnimType::Custom_Vector3:
            return m_customMethodV3(GetPlace(m_toV3));
        case AnimType::Custom_Vector2:
            return m_customMethodV2(Vector2(GetPlace({m_toV2, 0})));
        case AnimType::Custom_Float:
            return m_customMethodFloat(Mix(m_fromFloat, m_toFloat));
        case AnimType::Blink:
            return ApplyBlink();
    }
}

void AnimData::ApplyColor() {
    const Vector4 mixed = Mix(Vector4(m_fromColor.r, m_fromColor.g, m_fromColor.b, m_fromColor.a),
                              Vector4(m_toColor.r, m_toColor.g, m_toColor.b, m_toColor.a));
    const Color color{mixed.x, mixed.y, mixed.z, mixed.w};
    // Tested one by one, since a component found by Init may have been destroyed in the meantime.
    for (const auto& sprite : m_animObjectList_Sprite)
        if (sprite) sprite->SetColor(color);
    for (const auto& graphic : m_graphicList_Image)
        if (graphic) graphic->SetColor(color);
}

// Only the alpha is written: windows colour their parts while they are still fading in.
void AnimData::ApplyAlpha() {
    const float alpha = Mix(m_fromFloat, m_toFloat);
    for (const auto& sprite : m_animObjectList_Sprite)
        if (sprite) sprite->SetAlpha(alpha);
    for (const auto& text : m_animObjectList_TextMeshList)
        if (text) text->SetAlpha(alpha);
    for (const auto& graphic : m_graphicList_Image)
        if (graphic) graphic->SetAlpha(alpha);
}

void AnimData::ApplyBlink() {
    // The object is toggled in the frame after the timer has dropped below zero. With a space of
    // 0.5 and frames of 0.2 it goes 0.5, 0.3, 0.1, -0.1, and the next frame toggles again.
    if (m_timer < 0) {
        m_timer = m_space;
        m_animGameObejct->SetActive(!m_animGameObejct->IsActiveSelf());
    } else {
        m_timer -= GameTime::GetDeltaTime();
    }
}

// Curved paths run at an even pace, whatever the easing.
Vector3 AnimData::GetPlace(const Vector3& to) const {
    // These two kinds keep their start in m_fromV2, the others that come here in m_fromV3.
    const bool isFlat = m_animType == AnimType::TGUI_SizeDetal || m_animType == AnimType::Custom_Vector2;
    const Vector3 from = isFlat ? Vector3(m_fromV2, 0) : m_fromV3;
    if (m_pathType == PathType::Line) return Mix(from, to);
    const float u = m_timeShare;
    const float v = 1 - u;
    // Halfway the weights are 0.25, 0.5 and 0.25: from 0 to 0 with a control value of 10 gives 5.
    // At u = 1 the control point has no weight left and the result is the end.
    if (m_pathType == PathType::Bezier2) return v * v * from + 2 * v * u * m_v3Contral[0] + u * u * to;
    return v * v * v * from + 3 * v * v * u * m_v3Contral[0] + 3 * v * u * u * m_v3Contral[1] +
           u * u * u * to;
}

Quaternion AnimData::GetTurn() const {
    if (m_pathType != PathType::Line) return {1, 0, 0, 0};
    // The constructor takes w first, as in the identity {1, 0, 0, 0}.
    return {Mix(m_fromQ4.w, m_toQ4.w), Mix(m_fromQ4.x, m_toQ4.x), Mix(m_fromQ4.y, m_toQ4.y),
            Mix(m_fromQ4.z, m_toQ4.z)};
}

void AnimData::ExecuteCallBack() {
    if (!m_callBack) return;
    // A callback that throws must not break off the pass in which AnimSystem runs the other
    // tweens.
    try {
        m_callBack(m_parameter);
    } catch (...) {
        Logger::Error("AnimSystem CallBack Error ! GameObjectName: " + gameObjectName +
                      " Exception: " + CurrentErrorText());
    }
}

bool AnimData::AnimReplayLogic() {
    if (m_repeatType == RepeatType::Once) return false;
    if (m_repeatType == RepeatType::PingPang) {
        // The ends change places, so a number that went from 0 to 1 goes from 1 to 0 in the next
        // cycle.
        std::swap(m_fromV2, m_toV2);
        std::swap(m_fromFloat, m_toFloat);
        std::swap(m_fromV3, m_toV3);
    }
    // The delay is not restored; it is waited for once, before the first cycle.
    m_isDone = false;
    m_currentTime = 0;
    // The count includes the cycle just finished: 3 becomes 2 and 1, which go on, then 0, which
    // stops, so three cycles run in all. -1 is tested first and is never counted down.
    return m_repeatCount == -1 || --m_repeatCount > 0;
}

void AnimData::ShowDebug() const {
    // Supplies the defaults, so that a value still at its default is left out of the log.
    const AnimData fresh;
    std::string text = "AnimData " + gameObjectName + " type " + EnumName(m_animType);
    const auto add = [&](const char* name, const auto& value, const auto& usual) {
        if (value != usual) text += Concat(" ", name, ": ", value);
    };
    add("interpolation", m_interpolationType, fresh.m_interpolationType);
    add("path", m_pathType, fresh.m_pathType);
    add("repeat", m_repeatType, fresh.m_repeatType);
    add("repeatCount", m_repeatCount, fresh.m_repeatCount);
    add("ignoreTimeScale", m_ignoreTimeScale, fresh.m_ignoreTimeScale);
    add("delayTime", m_delayTime, fresh.m_delayTime);
    add("currentTime", m_currentTime, fresh.m_currentTime);
    add("totalTime", m_totalTime, fresh.m_totalTime);
    add("isDone", m_isDone, fresh.m_isDone);
    add("isChild", m_isChild, fresh.m_isChild);
    add("isLocal", m_isLocal, fresh.m_isLocal);
    add("fromFloat", m_fromFloat, fresh.m_fromFloat);
    add("toFloat", m_toFloat, fresh.m_toFloat);
    add("space", m_space, fresh.m_space);
    const auto addVector = [&](const char* name, const auto& value, const auto& usual) {
        if (value == usual) return;
        text += Concat(" ", name, ":");
        // The length is the number of components, so one loop serves the vectors and the
        // quaternions.
        for (int i = 0; i < value.length(); i++)
            text += Concat(" ", value[i]);
    };
    addVector("fromV4", m_fromV4, fresh.m_fromV4);
    addVector("toV4", m_toV4, fresh.m_toV4);
    addVector("fromV3", m_fromV3, fresh.m_fromV3);
    addVector("toV3", m_toV3, fresh.m_toV3);
    addVector("fromV2", m_fromV2, fresh.m_fromV2);
    addVector("toV2", m_toV2, fresh.m_toV2);
    addVector("fromQ4", m_fromQ4, fresh.m_fromQ4);
    addVector("toQ4", m_toQ4, fresh.m_toQ4);
    const auto toVector = [](const Color& color) { return Vector4(color.r, color.g, color.b, color.a); };
    // The colours of a new record are zero in all four channels, hence the comparison with a zero
    // vector.
    addVector("fromColor", toVector(m_fromColor), Vector4(0));
    addVector("toColor", toVector(m_toColor), Vector4(0));
    Logger::Log(text);
}
