/*
 * Stores the level clamped, so 5 becomes 3, then dispatches UpdateLOD even if unchanged.
 */
#include "framework/resources/RenderManager.h"

#include <algorithm>

#include "base/GlobalEvent.h"

int RenderManager::s_LOD = 3;

void RenderManager::SetLOD(int level) {
    s_LOD = std::clamp(level, MinLOD, MaxLOD);
    GlobalEvent::DispatchEvent(RenderEventEnum::UpdateLOD);
}
