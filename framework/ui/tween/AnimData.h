#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/Delegate.h"
#include "base/Types.h"
#include "base/Value.h"
#include "base/Vectors.h"
#include "engine/scene/GameObject.h"
#include "framework/ui/tween/AnimTypes.h"

class Graphic;
class SpriteRenderer;
class TextMesh;

// One tween: it moves a value of an object, or one that it hands to a callback, from a start to an end over
// some time. AnimSystem makes and runs them; what it changes is looked up once, at the start.
class AnimData {
public:
    Ref<GameObject> m_animGameObejct;
    AnimType m_animType = AnimType::LocalPosition;
    InterpType m_interpolationType = InterpType::Default;
    PathType m_pathType = PathType::Line;
    RepeatType m_repeatType = RepeatType::Once;
    bool m_ignoreTimeScale = false;

    float m_delayTime = 0;  // still to wait
    bool m_isDone = false;  // the present cycle has reached its end
    float m_currentTime = 0;
    float m_totalTime = 0;   // of one cycle; 0 sets the end value at once
    int m_repeatCount = -1;  // cycles still to run; -1 goes on for ever

    Quaternion m_fromQ4{1, 0, 0, 0}, m_toQ4{1, 0, 0, 0};
    Vector4 m_fromV4{0, 0, 0, 0}, m_toV4{0, 0, 0, 0};
    Vector3 m_fromV3{0, 0, 0}, m_toV3{0, 0, 0};
    Vector2 m_fromV2{0, 0}, m_toV2{0, 0};
    float m_fromFloat = 0, m_toFloat = 0;
    Color m_fromColor{0, 0, 0, 0}, m_toColor{0, 0, 0, 0};
    Ref<GameObject> m_toTransform;  // a moving target for a position

    Values m_parameter;
    AnimCallBack m_callBack;

    float m_space = 0;       // between two changes of a blinking object
    bool m_isChild = false;  // colours and alphas of everything below change too
    bool m_isLocal = false;
    std::vector<Vector3> m_v3Contral;   // control points of a curved path
    std::vector<float> m_floatContral;  // or how far from the ends random ones may lie

    AnimCustomMethodVector4 m_customMethodV4;
    AnimCustomMethodVector3 m_customMethodV3;
    AnimCustomMethodVector2 m_customMethodV2;
    AnimCustomMethodFloat m_customMethodFloat;

    // Finds what it changes and, for colours, shows the start value.
    void Init();
    // One frame. False when it failed, which is logged.
    bool ExecuteUpdate();
    void ExecuteCallBack();
    // After a finished cycle: begins the next one, or tells with false that there is none.
    bool AnimReplayLogic();
    // Logs what differs from a new record.
    void ShowDebug() const;

private:
    void InitColor();
    void InitAlpha();
    void InitGraphicColor();
    void InitGraphicAlpha();
    void BezierInit();

    void Step();
    void ApplyValue();
    void ApplyColor();
    void ApplyAlpha();
    void ApplyBlink();
    Vector3 GetPlace(const Vector3& to) const;
    Quaternion GetTurn() const;
    template <class T>
    T Mix(const T& from, const T& to) const {
        return m_timeShare >= 1 ? to : from + (to - from) * m_share;
    }

    std::string gameObjectName;
    float m_timer = 0;
    float m_timeShare = 0;  // of the present cycle, and what the easing makes of it
    float m_share = 0;
    std::vector<Ref<Graphic>> m_graphicList_Image;
    std::vector<Ref<SpriteRenderer>> m_animObjectList_Sprite;
    std::vector<Ref<TextMesh>> m_animObjectList_TextMeshList;
};
