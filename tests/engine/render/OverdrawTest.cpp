/*
 * Checks that leaving out hidden or clear parts of images saves drawing without changing the
 * picture. One test compares the pixels with the colours computed from the geometry, the other
 * looks for gaps and overlaps where a translucent image is cut into pieces.
 */
#include <algorithm>
#include <cmath>

#include "tests/engine/render/DrawFixture.h"

class OverdrawTest : public DrawFixture {
protected:
    // Green, with a large clear hole in the middle.
    static Ptr<Sprite> MakeFrame() {
        // The hole is 560 by 340 pixels around the middle, which on the full screen is 560 and 340
        // UI units to either side, as the window has half a pixel for each unit.
        Bitmap picture(960, 540, 0, 255, 0);
        for (int y = 100; y < 440; ++y)
            for (int x = 200; x < 760; ++x)
                picture.At(x, y)[3] = 0;
        return Sprite::Create(Texture::Create(picture));
    }
};

TEST_F(OverdrawTest, SkipsWhatIsCoveredOrClearAndShowsTheSame) {
    AddSprite(nullptr, {0, 0, 0}, {30, 30}, blue);
    AddImage(root, {-960, -540, 1920, 1080}, red);
    const Ref<Image> frame = AddImage(root, {-960, -540, 1920, 1080}, {1, 1, 1, 1});
    frame->SetSprite(MakeFrame());
    for (const float angle : {0.0f, 20.0f}) {
        frame->GetGameObject()->SetLocalEulerAngles({0, 0, angle});
        const Bitmap picture = Draw();
        EXPECT_LT(CameraPass::GetOverdraw(), 1.5f) << "three layers without trimming";
        const float sine = std::sin(glm::radians(angle)), cosine = std::cos(glm::radians(angle));
        int wrong = 0;
        // Steps of 2 units from odd numbers hit the middle of each pixel once.
        for (float y = -539; y < 540; y += 2)
            for (float x = -959; x < 960; x += 2) {
                // Turns the point back into the frame's own axes. Then hole is negative inside the
                // hole and edge negative inside the frame: unturned, (600, 0) gives 40 and -360,
                // so green. Points within 4 units of a border are left out, as their pixels may be
                // mixed.
                const float across = std::abs(x * cosine + y * sine), up = std::abs(y * cosine - x * sine);
                const float hole = std::max(across - 560, up - 340), edge = std::max(across - 960, up - 540);
                if (std::abs(hole) > 4 && std::abs(edge) > 4)
                    wrong += At(picture, x, y) != (hole > 0 && edge < 0 ? 'g' : 'r');
            }
        EXPECT_EQ(wrong, 0) << angle;
    }
}

TEST_F(OverdrawTest, WhatIsTranslucentHidesNothingAndHasNoSeams) {
    AddImage(root, {-960, -540, 1920, 1080}, red);
    const Ref<Image> veil = AddImage(root, {-1400, -1400, 2800, 2800}, {0, 0, 1, 0.5f});
    veil->GetGameObject()->SetLocalEulerAngles({0, 0, 33});
    AddImage(root, {-300, -200, 600, 400}, green);  // cuts the veil into pieces
    const Bitmap picture = Draw();
    int wrong = 0;
    for (int y = 0; y < picture.height; ++y)
        for (int x = 0; x < picture.width; ++x) {
            const uint8_t* pixel = picture.At(x, y);
            // Half blue over red is (127, 0, 128). A gap between pieces would leave (255, 0, 0),
            // and an overlap would blend twice, to about (64, 0, 191). Pixels with any green
            // belong to the rectangle on top or its edge.
            wrong += pixel[1] == 0 && (std::abs(pixel[0] - 127) > 2 || std::abs(pixel[2] - 128) > 2);
        }
    EXPECT_EQ(wrong, 0);
    EXPECT_EQ(At(picture, 0, 0), 'g');
}
