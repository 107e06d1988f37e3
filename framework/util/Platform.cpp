#include "framework/util/Platform.h"

namespace {

RuntimePlatform current = RuntimePlatform::Android;
bool isAuthoring = false;
std::string version = "1.0.0";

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
void Platform::SetApplicationVersion(const std::string& newVersion) {
    version = newVersion;
}
bool Platform::IsAuthoring() {
    return isAuthoring;
}
void Platform::SetAuthoring(bool authoring) {
    isAuthoring = authoring;
}
