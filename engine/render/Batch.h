#pragma once

#include <cstdint>
#include <optional>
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

// Collects the quads of one picture in drawing order, pass by pass, and hands them to the graphics card: less
// what Overdraw finds hidden or clear, and in few draw calls. Clipping at rectangles is done here, to the
// quads themselves, so it costs no draw call and works at any angle.
class Batch {
public:
    // What is cleared before a pass.
    struct Clear {
        std::optional<Color> color;
        bool depth;
    };

    // Starts a pass: the quads of one camera.
    static void Begin(const Matrix& viewProjection, const Clear& clear = {std::nullopt, false});
    // Draws all passes begun since the last call. Their textures must still be alive.
    static void Submit(uint32_t framebuffer, int width, int height);
    // Forgets them: an error may have interrupted the last picture.
    static void Discard();

    static void SetStencil(const StencilState& state);
    static void SetDepthTest(bool enabled);

    // Planes in the world; null cuts nothing. The list must live until it is replaced.
    static void SetClip(const std::vector<ClipPlane>* planes);
    // What follows is moved and tinted on its way, as a model that is shown inside an image.
    static void SetPlacement(const Matrix& placement, const Color& tint);
    static void ResetPlacement();

    // Quads in the world. Glyphs, which are always on the shared pages, need no texture.
    static void Draw(const Vertex* corners, size_t count, Texture* texture = nullptr);

    struct Work {
        int drawCalls = 0;
        int quads = 0;
        float pixels = 0;       // that were shaded
        double driverTime = 0;  // seconds inside the graphics driver
    };
    // What was done since the last call.
    static Work TakeWork();
    // Makes shader and buffers again, after a lost context.
    static void Renew();
};
