/*
 * Keeps one shaker for each tag in a static map. Shakers enter and remove themselves as they are
 * created and destroyed, and callers look them up by tag.
 */
#include "framework/ui/camera/CameraShakerManager.h"

#include "base/Logger.h"
#include "engine/scene/GameObject.h"
#include "framework/ui/camera/CameraShaker.h"

void CameraShakerManager::AddCameraShaker(const std::string& tag, const Ref<CameraShaker>& shaker) {
    Ref<CameraShaker>& place = dicData[tag];
    // An empty entry counts as free; a shaker already in place stays and the newcomer is only
    // logged.
    if (place)
        Logger::Error("有重复的CameraShake tag ：" + tag +
                      " gameObject :" + shaker->GetGameObject()->GetName());
    else
        place = shaker;
}

void CameraShakerManager::RemoveCameraShaker(const std::string& tag) {
    dicData.erase(tag);
}

void CameraShakerManager::RemoveIfDestroyed(const std::string& tag) {
    const auto found = dicData.find(tag);
    if (found != dicData.end() && !found->second) dicData.erase(found);
}

Ref<CameraShaker> CameraShakerManager::GetCameraShaker(const std::string& tag) {
    const auto found = dicData.find(tag);
    // An entry whose shaker is gone is treated like an unknown tag.
    if (found != dicData.end() && found->second) return found->second;
    Logger::Error("未找到GetCameraShake tag：" + tag);
    return nullptr;
}
