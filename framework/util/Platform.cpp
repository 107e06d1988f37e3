#include "framework/util/Platform.h"

namespace {

RuntimePlatform current = RuntimePlatform::Android;
bool isAuthoring = false;
const std::string version = "1.0.0";

}  // namespace

RuntimePlatform Platform::Get() {
    return current;
}
void Platform::Set(RuntimePlatform platform) {
    current = platform;
}
const std::string& Platform::GetApplicationVersion() {
    return version;
}
bool Platform::IsAuthoring() {
    return isAuthoring;
}
void Platform::SetAuthoring(bool authoring) {
    isAuthoring = authoring;
}
