/*
 * Switches the optional parts of an effect by the current level, once at creation and again at
 * each UpdateLOD event until the object ends.
 */
#include "framework/resources/ParticleLODService.h"

#include "base/GlobalEvent.h"
#include "framework/resources/RenderManager.h"

// Level 3 shows both parts, level 2 only m_LOD_2, lower levels neither.
void ParticleLODService::ResetLOD(int LOD) {
    if (m_LOD_3) m_LOD_3->SetActive(LOD > 2);
    if (m_LOD_2) m_LOD_2->SetActive(LOD > 1);
}

void ParticleLODService::ReceviceUpdateLOD() {
    ResetLOD(RenderManager::GetLOD());
}

void ParticleLODService::OnCreate() {
    ReceviceUpdateLOD();
    GlobalEvent::AddEvent(RenderEventEnum::UpdateLOD, {this, &ParticleLODService::ReceviceUpdateLOD});
}

void ParticleLODService::OnObjectDestroy() {
    GlobalEvent::RemoveEvent(RenderEventEnum::UpdateLOD, {this, &ParticleLODService::ReceviceUpdateLOD});
}
