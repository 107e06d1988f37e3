#pragma once

#include "engine/scene/GameObject.h"
#include "framework/core/IApplicationStatus.h"

// A developer scene: takes figures from the pool, returns them and frees memory, in any order.
class LoadTestStatus : public IApplicationStatus {
public:
    void OnExitStatus() override;
    void OnGUI() override;

    std::vector<Ref<GameObject>> list;

private:
    void DrawButtons();
    void CreateOne();
    void ReturnOne();
};
BOOST_DESCRIBE_STRUCT(LoadTestStatus, (IApplicationStatus), ())
