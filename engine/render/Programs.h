#pragma once

#include <cstdint>

#include "base/Vectors.h"

struct ProgramKind {
    enum class Source : uint8_t { Pages, OwnTexture, PlainColor };

    Source source = Source::Pages;
    bool hasEffects = false;  // grey and added colour
    bool discards = false;    // pixels below a least alpha, for masks and the depth test
    bool operator==(const ProgramKind&) const = default;
};

// The shader programs. Each does only what its quads need, because every instruction is paid once per pixel:
// with heat on a phone, with frame time on a software renderer.
class Programs {
public:
    // The pages are read from texture unit 0, a texture of its own from unit 1.
    static void Use(const ProgramKind& kind, const Matrix& viewProjection, float leastAlpha);
    // Compiles them all, so that none stalls a frame later; again after a lost context.
    static void Create();
};
