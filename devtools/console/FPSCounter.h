#pragma once

#include "base/Ref.h"

// Measures and shows how many frames a second are drawn.
class FPSCounter : public Referable {
public:
    void Init();

private:
    void Update();
    void Draw();

    int frameCount = 0;
    float rateDuration = 0;
    int fps = 0;
};
