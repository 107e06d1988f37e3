#pragma once

#include <vector>

#include "engine/scene/GameObject.h"

// Varies a scenery: each time it is shown, every decoration has an even chance to appear.
class SceneRandom : public Component {
public:
    static constexpr int c_randomBase = 1000;
    static constexpr float c_randomProb = 0.5f;

    std::vector<Ref<GameObject>> decorates;

    void RandomShow();

private:
    void WhenEnabled() override;
};
BOOST_DESCRIBE_STRUCT(SceneRandom, (Component), (decorates))

// A decoration that makes sense only together with others, such as the flame of a torch.
class SceneActive : public Component {
public:
    std::vector<Ref<GameObject>> conditions;

    // Shows its object when all conditions are shown, and hides it otherwise.
    void SetActive();
};
BOOST_DESCRIBE_STRUCT(SceneActive, (Component), (conditions))
