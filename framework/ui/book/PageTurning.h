#pragma once

#include <string>
#include <vector>

#include "engine/assets/Material.h"
#include "engine/scene/Component.h"

class PageManager;

// One page of the book. It turns by an angle, 0 on the right and 180 on the left, and curls on the way. Once
// taken it follows the finger, and when released it falls to the side it was moving to.
class PageTurning : public Component {
public:
    bool isDraging = false;
    bool isAnimEnd = true;  // at rest
    bool isActive = false;
    bool isLeftDraging = false;
    int index = 0;
    Ref<PageManager> pageManager;

    // Pages 0 to 7 have a picture; all others are blank.
    void InitPage(int l_index);
    void InitLastAngel();
    void SetAngle(float angle);
    float GetLastAngel() const { return lastAngel; }

    // By the way of the finger: to the right is positive.
    void ChangeAngle(float xChange);
    void ChangeWarpPos(float l_warpPosChange);
    void ChangeIsLeftDraging(float delta_x);
    void ChangePool();

private:
    BOOST_DESCRIBE_CLASS(PageTurning, (Component), (), (), ())

    void EachFrame() override;
    void WhenDestroyed() override { ReleasePictures(); }
    void ReleasePictures();

    Ptr<Material> m_Material;
    std::vector<std::string> loadTexList;
    float lastAngel = 0;
    float lastWarpPos = 0;
    float warpPosChange = 0;  // a frame
};
