/*
 * Gives a texture a framebuffer to draw into and reads the result back as a bitmap. Create only
 * notes the size and the area; the objects on the card are made in Upload. As nothing else sets
 * the framebuffer, GetFramebuffer asks for the texture's own name before it returns it.
 */
#include "engine/render/RenderTexture.h"

#include <GLES3/gl3.h>

#include "base/Error.h"
#include "engine/render/TexturePixels.h"

Ptr<RenderTexture> RenderTexture::Create(int width, int height) {
    if (width <= 0 || height <= 0) throw Error("A render texture needs a size");
    const auto texture = MakePtr<RenderTexture>();
    texture->width = width;
    texture->height = height;
    texture->area = {0, 65535, 65535, 0, 0};  // the card draws from the lowest row up
    return texture;
}

RenderTexture::~RenderTexture() {
    if (!ownName) return;  // never used, or lost with its context: the names may be those of others now
    glDeleteFramebuffers(1, &framebuffer);
    glDeleteRenderbuffers(1, &depthStencil);
}

uint32_t RenderTexture::GetFramebuffer() {
    GetOwnName();
    return framebuffer;
}

void RenderTexture::Upload() {
    // Perhaps another camera is drawing into its own texture just now.
    GLint bound = 0;
    glGetIntegerv(GL_FRAMEBUFFER_BINDING, &bound);
    glGenTextures(1, &ownName);
    glBindTexture(GL_TEXTURE_2D, ownName);
    // There is a single level, so the filter below is one that reads no mipmaps.
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, width, height);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    glGenRenderbuffers(1, &depthStencil);
    glBindRenderbuffer(GL_RENDERBUFFER, depthStencil);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH24_STENCIL8, width, height);
    glGenFramebuffers(1, &framebuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, ownName, 0);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, depthStencil);
    // New storage has undefined contents, so the colour starts out transparent. Depth and stencil
    // are not cleared here.
    glClearColor(0, 0, 0, 0);
    glClear(GL_COLOR_BUFFER_BIT);
    glBindFramebuffer(GL_FRAMEBUFFER, GLuint(bound));
}

Bitmap RenderTexture::Read() {
    Bitmap picture(width, height);
    // GetFramebuffer runs before the binding, so an Upload inside it has already put the former
    // framebuffer back.
    glBindFramebuffer(GL_FRAMEBUFFER, GetFramebuffer());
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, picture.pixels.data());
    // Unlike Upload, this leaves the default framebuffer bound, whatever was bound before.
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    // glReadPixels delivers the lowest row first.
    FlipRows(picture);
    return picture;
}
