#pragma once

#include "engine/render/Texture.h"

// A texture that a camera draws into: colour, depth and stencil, no smaller copies.
class RenderTexture : public Texture {
public:
    RenderTexture() = default;
    static Ptr<RenderTexture> Create(int width, int height);
    ~RenderTexture() override;

    uint32_t GetFramebuffer();
    Bitmap Read();

private:
    BOOST_DESCRIBE_CLASS(RenderTexture, (Texture), (), (), ())

    void Upload() override;

    uint32_t framebuffer = 0;
    uint32_t depthStencil = 0;
};
