#pragma once

#include <vector>

#include "engine/render/Batch.h"
#include "engine/render/Overdraw.h"
#include "engine/render/Programs.h"

// Everything about a draw call but its quads.
struct DrawStyle {
    ProgramKind program;
    uint32_t ownTexture = 0;
    StencilState stencil;
    bool depthTest = false;
    bool blends = true;
    TextureFilter filter = TextureFilter::Mipmaps;
    bool operator==(const DrawStyle&) const = default;
};

// Sorts finished quads into draw calls and issues them. Neighbours that are drawn the same way share a call.
class DrawCalls {
public:
    // `pixels` is about how many they cover.
    static void Add(const Vertex* corners, size_t count, DrawStyle style, float pixels);
    // Draws what was added to the bound framebuffer, and returns the number of calls.
    static int Issue(const Matrix& viewProjection);
    // Makes programs and buffers again, after a lost context.
    static void Renew();
};
