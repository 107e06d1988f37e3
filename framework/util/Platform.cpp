/*
 * Keeps the platform and the authoring switch as plain values for the whole process; until
 * somebody sets them, they are Android and off.
 */
#include "framework/util/Platform.h"

namespace {

RuntimePlatform current = RuntimePlatform::Android;
bool isAuthoring = false;
const std::string c_version = "1.0.0";

}  // namespace

RuntimePlatform Platform::Get() {
    return current;
}
void Platform::Set(RuntimePlatform platform) {
    current = platform;
}
const std::string& Platform::GetApplicationVersion() {
    return c_version;
}
bool Platform::IsAuthoring() {
    return isAuthoring;
}
void Platform::SetAuthoring(bool authoring) {
    isAuthoring = authoring;
}
