/*
 * Thin static helpers that pass straight on to the scene, the camera, JSON and the network, and
 * keep no state. SetLayer, SetScreenPos and DeleteAllChild need existing objects, whereas Destroy
 * accepts an empty reference.
 */
#include "devtools/script/LuaHelpers.h"

#include <cmath>

#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/scene/Scene.h"
#include "framework/util/json/JsonReader.h"
#include "framework/util/json/JsonWriter.h"
#include "network/NetworkManager.h"

void LayerLuaHelper::SetLayer(const Ref<GameObject>& node, const std::vector<std::string>& layerNames) {
    // Without names the object goes to the default layer.
    const int layer = layerNames.empty() ? RenderLayer::Default : RenderLayer::ByName(layerNames.front());
    node->SetLayer(layer);
    for (GameObject* child : node->GetChildren())
        child->SetLayer(layer);
}

void LayerLuaHelper::SetScreenPos(const Ref<GameObject>& own, const Ref<GameObject>& target, float off_x,
                                  float off_y) {
    const Ref<Camera> camera = Camera::GetMain();
    if (!camera) return;
    const Vector3 point = camera->WorldToScreenPoint(target->GetPosition());
    // Moves the origin from the screen's corner to its middle: on a screen 1280 wide, x 700
    // becomes 60 before the offset is added.
    own->SetLocalPosition({point.x - std::floor(Screen::GetWidth() / 2) + off_x,
                           point.y - std::floor(Screen::GetHeight() / 2) + off_y, 0});
}

std::string JsonLuaHelper::Dict2Json(const JsonValue& dict) {
    return JsonWriter::Write(dict);
}

JsonValue JsonLuaHelper::Json2Dict(const std::string& json) {
    return JsonReader::Parse(json);
}

void JsonLuaHelper::SendMessage(const std::string& content) {
    NetworkManager::SendMessage(Json2Dict(content));
}

Ref<GameObject> GameObjectLuaHelper::Find(const std::string& name) {
    return Scene::Find(name);
}

void GameObjectLuaHelper::Destroy(const Ref<GameObject>& object) {
    if (object) object->Destroy();
}

void GameObjectLuaHelper::DeleteAllChild(const Ref<GameObject>& object) {
    // Loops over a copy, because destroying a child may change the list being walked.
    for (GameObject* child : std::vector(object->GetChildren()))
        child->Destroy();
}
