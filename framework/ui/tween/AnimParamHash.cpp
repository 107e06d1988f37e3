/*
 * Turns a flat list of keys and values into a tween record. SetData sorts the list into a table,
 * and GetAnimData copies the entries it finds into a new AnimData, converting through the Take
 * overloads. The record is neither initialised nor started here; AnimSystem::ValueTo does that.
 */
#include "framework/ui/tween/AnimParamHash.h"

AnimParamHash& AnimParamHash::SetData(const Values& data) {
    // A second SetData replaces the earlier table and does not add to it.
    values.Clear();
    // Stops before a last key without a value: five entries give two pairs. If a key comes twice,
    // the later value wins.
    for (size_t i = 0; i + 1 < data.size(); i += 2)
        values[data[i].Get<AnimParamType>()] = data[i + 1];
    return *this;
}

// A number may be written in any of the usual kinds.
static void Take(const Value& value, float& field) {
    // Lets a caller write 1 or 0.5 for a float field without a cast or suffix.
    if (const int* whole = value.TryGet<int>())
        field = float(*whole);
    else if (const double* real = value.TryGet<double>())
        field = float(*real);
    else
        field = value.Get<float>();
}
static void Take(const Value& value, Ref<GameObject>& field) {
    // Accepts a plain pointer as well as a Ref.
    if (GameObject* const* object = value.TryGet<GameObject*>())
        field = *object;
    else
        field = value.Get<Ref<GameObject>>();
}
// Takes the remaining field types; for a float or an object the compiler prefers the plain
// functions above.
template <class T>
static void Take(const Value& value, T& field) {
    field = value.Get<T>();
}

// Makes a new record at each call, so one table can start several independent tweens.
Ptr<AnimData> AnimParamHash::GetAnimData() const {
    const Ptr<AnimData> data = MakePtr<AnimData>();
    const auto take = [&](AnimParamType key, auto& field) {
        // A missing key leaves the field at the default of AnimData.
        if (const Value* value = values.Find(key)) Take(*value, field);
    };
    take(AnimParamType::GameObj, data->m_animGameObejct);
    take(AnimParamType::FromV3, data->m_fromV3);
    take(AnimParamType::FromV2, data->m_fromV2);
    take(AnimParamType::FromFloat, data->m_fromFloat);
    take(AnimParamType::FromColor, data->m_fromColor);
    take(AnimParamType::ToV3, data->m_toV3);
    take(AnimParamType::ToV2, data->m_toV2);
    take(AnimParamType::ToFloat, data->m_toFloat);
    take(AnimParamType::ToColor, data->m_toColor);
    take(AnimParamType::DelayTime, data->m_delayTime);
    take(AnimParamType::AnimType, data->m_animType);
    take(AnimParamType::Time, data->m_totalTime);
    take(AnimParamType::InteType, data->m_interpolationType);
    take(AnimParamType::IsIgnoreTimeScale, data->m_ignoreTimeScale);
    take(AnimParamType::PathType, data->m_pathType);
    take(AnimParamType::V3Control, data->m_v3Contral);
    take(AnimParamType::floatControl, data->m_floatContral);
    take(AnimParamType::IsIncludeChild, data->m_isChild);
    take(AnimParamType::IsLocal, data->m_isLocal);
    take(AnimParamType::RepeatType, data->m_repeatType);
    take(AnimParamType::RepeatCount, data->m_repeatCount);
    take(AnimParamType::CustomMethodV3, data->m_customMethodV3);
    take(AnimParamType::CustomMethodV2, data->m_customMethodV2);
    take(AnimParamType::CustomMethodFloat, data->m_customMethodFloat);
    take(AnimParamType::Space, data->m_space);
    take(AnimParamType::CallBack, data->m_callBack);
    take(AnimParamType::CallBackParams, data->m_parameter);
    return data;
}
