// Collects quads in drawing order and hands them to the graphics card in as few draw calls as the masks, the
// depth test and textures outside the shared pages allow. Cutting at rectangles happens here, to the quads
// themselves, so it costs no draw call and works at any angle.
#pragma once

#include <cstdint>
#include <vector>

#include "engine/render/Vertex.h"

// Keeps the side to which the normal points.
struct ClipPlane {
    Vector3 normal;
    float distance;
};

// A mask is a bit of the stencil buffer; the bits below it belong to the masks around it.
struct StencilState {
    enum class Test : uint8_t { Always, Equal, NotEqual };
    Test test = Test::Always;
    uint8_t reference = 0;
    uint8_t readBits = 0;
    uint8_t writeBits = 0;  // when set, only the mask is written, and no colour
    bool operator==(const StencilState&) const = default;
};

class Batch {
public:
    // Everything until End is drawn to the framebuffer that is bound at End.
    static void Begin(const Matrix& viewProjection);
    static void End();

    static void SetStencil(const StencilState& state);
    static void SetDepthTest(bool enabled);

    // Planes in the world; null cuts nothing. The list must live until it is replaced.
    static void SetClip(const std::vector<ClipPlane>* planes);
    // What follows is moved and tinted on its way, as a model that is shown inside an image.
    static void SetPlacement(const Matrix& placement, const Color& tint);
    static void ResetPlacement();

    // Quads in the world. A texture with a name of its own comes with them; the others need none.
    static void Draw(const Vertex* corners, size_t count, Texture* texture = nullptr);

    struct Work {
        int drawCalls = 0;
        int quads = 0;
        double driverTime = 0;  // seconds inside the graphics driver
    };
    // What was done since the last call.
    static Work TakeWork();
    // Makes shader and buffers again, after a lost context.
    static void Renew();
};
