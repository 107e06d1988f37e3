#pragma once

#include <string>
#include <vector>

#include "framework/ui/UIWindowBase.h"
#include "framework/util/json/JsonValue.h"

// Plain functions over the scene, JSON and the network, in the form that an embedded script runtime can bind.
// The client ships without such a runtime.

struct LuaManager {
    static constexpr const char* c_LuaConfigName = "LuaConfig";
    static constexpr const char* c_LuaLibraryListKey = "LuaLibList";
    static constexpr const char* c_LuaListKey = "LuaList";
};

struct LayerLuaHelper {
    // Puts the object and its direct children on the first of these layers: an object has only one.
    static void SetLayer(const Ref<GameObject>& node, const std::vector<std::string>& layerNames);
    // Places a UI object over a point of the stage. Does nothing without a main camera.
    static void SetScreenPos(const Ref<GameObject>& own, const Ref<GameObject>& target, float off_x,
                             float off_y);
};

struct JsonLuaHelper {
    static std::string Dict2Json(const JsonValue& dict);
    static JsonValue Json2Dict(const std::string& json);
    static void SendMessage(const std::string& content);
};

struct GameObjectLuaHelper {
    static Ref<GameObject> Find(const std::string& name);
    static void Destroy(const Ref<GameObject>& object);
    static void DeleteAllChild(const Ref<GameObject>& object);
};

// The class of a window whose behaviour is all in a script.
class UIWindowLuaHelper : public UIWindowBase {};
BOOST_DESCRIBE_STRUCT(UIWindowLuaHelper, (UIWindowBase), ())
