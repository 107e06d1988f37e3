#pragma once

#include <optional>

#include "base/Vectors.h"
#include "engine/scene/Component.h"

// Small components that fit cameras, scenes and rectangles to the shape of the screen. Each does its work
// once, when its object begins, unless it says otherwise.

// Shows more of the world on narrower screens, also after a resize.
class MainCameraFit : public Component {
    void WhenStarted() override;
};
BOOST_DESCRIBE_STRUCT(MainCameraFit, (Component), ())

// Makes a scene as large as a screen wider than 16:9 needs.
class SceneFit : public Component {
public:
    static constexpr float c_screenWidth = 1920;
    static constexpr float c_screenHeight = 1080;
    float baseScale = 1;

private:
    void WhenCreated() override;
};
BOOST_DESCRIBE_STRUCT(SceneFit, (Component), (baseScale))

// Keeps a rectangle clear of a cut-out in the screen.
class FringeFade : public Component {
public:
    // The part of the screen that nothing covers, in UI units; the host of a phone sets it.
    inline static std::optional<Rect> safeArea;

private:
    void WhenStarted() override;
};
BOOST_DESCRIBE_STRUCT(FringeFade, (Component), ())

// Gives the aspect-ratio fitter of its object the proportions of the picture there.
class AspectRatioFitterHelper : public Component {
    void WhenStarted() override;
};
BOOST_DESCRIBE_STRUCT(AspectRatioFitterHelper, (Component), ())

// Keeps its turn in the world, whatever its parent does, each frame.
class AnchorRotation : public Component {
public:
    Vector3 worldEugle{0, 0, 0};

private:
    void EachFrame() override;
};
BOOST_DESCRIBE_STRUCT(AnchorRotation, (Component), (worldEugle))

// Has no effect; templates may carry it.
class MeshTool : public Component {};
BOOST_DESCRIBE_STRUCT(MeshTool, (Component), ())
