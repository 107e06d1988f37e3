#include "framework/util/Platform.h"

namespace {

RuntimePlatform current = RuntimePlatform::Android;
bool isAuthoring = false;

}  // namespace

RuntimePlatform Platform::Get() { return current; }
void Platform::Set(RuntimePlatform platform) { current = platform; }
bool Platform::IsAuthoring() { return isAuthoring; }
void Platform::SetAuthoring(bool authoring) { isAuthoring = authoring; }
