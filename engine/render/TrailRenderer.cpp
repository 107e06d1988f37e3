#include "engine/render/TrailRenderer.h"

#include <algorithm>

#include "engine/scene/GameObject.h"
#include "framework/util/GameTime.h"

void TrailRenderer::LateFrame() {
    const float passed = GameTime::GetDeltaTime();
    for (Step& step : trail)
        step.age += passed;
    const auto old = [this](const Step& step) { return step.age > time; };
    trail.erase(std::remove_if(trail.begin(), trail.end(), old), trail.end());
    const Vector3 position = GetGameObject()->GetPosition();
    if (trail.empty() || glm::distance(trail.back().position, position) >= leastDistance)
        trail.push_back({position, 0});
}

void TrailRenderer::Build(std::vector<Vertex>& corners, const Camera& camera) {
    std::vector<Vector3> path;
    for (const Step& step : trail)
        path.push_back(step.position);
    path.push_back(GetGameObject()->GetPosition());
    BuildBand(corners, camera, path);
}
