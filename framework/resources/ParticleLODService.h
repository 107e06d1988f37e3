#pragma once

#include "framework/resources/PoolObject.h"

// Shows as many parts of a pooled effect as the level of detail allows.
class ParticleLODService : public PoolObject {
public:
    Ref<GameObject> m_LOD_1;  // always shown
    Ref<GameObject> m_LOD_2;
    Ref<GameObject> m_LOD_3;

    void ResetLOD(int LOD);
    void ReceviceUpdateLOD();
    void OnCreate() override;
    void OnObjectDestroy() override;

private:
    BOOST_DESCRIBE_CLASS(ParticleLODService, (PoolObject), (m_LOD_1, m_LOD_2, m_LOD_3), (), ())
};
