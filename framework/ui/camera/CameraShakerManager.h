#pragma once

#include <string>
#include <unordered_map>

#include "base/Ref.h"

class CameraShaker;

// Finds the shaker of a camera by its tag: "CardCamera", "UICamera", "TopCamera".
class CameraShakerManager {
public:
    static void AddCameraShaker(const std::string& tag, const Ref<CameraShaker>& shaker);
    static void RemoveCameraShaker(const std::string& tag);
    // For a shaker that ends: another may have taken its tag since.
    static void RemoveIfDestroyed(const std::string& tag);
    static Ref<CameraShaker> GetCameraShaker(const std::string& tag);

private:
    inline static std::unordered_map<std::string, Ref<CameraShaker>> dicData;
};
