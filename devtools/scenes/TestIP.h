#pragma once

#include "base/Logger.h"
#include "base/Vectors.h"
#include "engine/scene/Component.h"

// A developer scene: looks up where the device is, and shows the result above the log.
class TestIP : public Component {
public:
    std::string showDetail;
    std::string logStr;

private:
    void WhenStarted() override;
    void WhenDestroyed() override;
    void GuiFrame() override;
    void Draw();
    void LookUp();

    Vector2 pos{0, 0};
    Logger::Listener listener;
};
BOOST_DESCRIBE_STRUCT(TestIP, (Component), ())
