/*
 * Hands out places in one texture array, with a ShelfPacker for each page to tell what is free.
 * Take tries the pages meant for the picture's height, then has Texture unload old pictures one at
 * a time, and adds a page when none can go. A new page means a larger array into which the old
 * pages are copied, so places handed out earlier stay valid.
 */
#include "engine/render/TexturePages.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <vector>

#include "engine/render/Mipmaps.h"
#include "engine/render/ShelfPacker.h"
#include "engine/render/Texture.h"

namespace {

constexpr int c_levels = TexturePages::levels;
constexpr int c_border = Mipmaps::border;
// Glyphs and icons have pages of their own: strewn over all, they would leave no room for a tall picture.
constexpr int c_tallestSmall = 170;

// A page number counts both the packers and the layers of the array. The two lists together must
// name each number from 0 up once, since their sizes added up tell how many pages there should be.
struct Pages {
    GLuint texture = 0;
    std::vector<ShelfPacker> packers;
    // Enough for any screen. A page is added only when everything on those of its kind is in use.
    std::vector<int> forSmall{0, 1};
    std::vector<int> forLarge{2, 3, 4, 5};
};

// Never destroyed: textures that end with the process still give their places back.
Pages& State() {
    static Pages& state = *new Pages;
    return state;
}

GLuint CreateArray(int pages) {
    GLuint texture = 0;
    glGenTextures(1, &texture);
    glBindTexture(GL_TEXTURE_2D_ARRAY, texture);
    glTexStorage3D(GL_TEXTURE_2D_ARRAY, c_levels, GL_RGBA8, TexturePages::pageSide, TexturePages::pageSide,
                   pages);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    return texture;
}

// Writes into the array that is bound, which is the new one because CreateArray leaves it so.
void CopyPages(GLuint from, int count) {
    GLuint frame = 0;
    GLint bound = 0;
    glGetIntegerv(GL_FRAMEBUFFER_BINDING, &bound);
    glGenFramebuffers(1, &frame);
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    for (int page = 0; page < count; ++page)
        for (int level = 0; level < c_levels; ++level) {
            const int side = TexturePages::pageSide >> level;
            glFramebufferTextureLayer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, from, level, page);
            glCopyTexSubImage3D(GL_TEXTURE_2D_ARRAY, level, 0, 0, page, 0, 0, side, side);
        }
    glBindFramebuffer(GL_FRAMEBUFFER, GLuint(bound));
    glDeleteFramebuffers(1, &frame);
}

void CreateMissingPages() {
    Pages& state = State();
    const int count = int(state.packers.size()), wanted = int(state.forSmall.size() + state.forLarge.size());
    if (count == wanted) return;
    const GLuint old = state.texture;
    state.texture = CreateArray(wanted);
    if (old) {
        CopyPages(old, count);
        glDeleteTextures(1, &old);
    }
    // Packers that exist keep what they hold; only the added ones start empty.
    state.packers.resize(size_t(wanted), ShelfPacker(TexturePages::pageSide));
}

int RoundUp(int size) {
    return (size + c_border - 1) / c_border * c_border;
}

std::optional<TexturePages::Place> FindPlace(int width, int height, const std::vector<int>& pages) {
    CreateMissingPages();
    // The border goes around all four sides, and the place given out starts inside it. Remove
    // takes the border off again to find the packer's spot.
    const int fullWidth = RoundUp(width + 2 * c_border), fullHeight = RoundUp(height + 2 * c_border);
    for (const int page : pages)
        if (const auto spot = State().packers[size_t(page)].Add(fullWidth, fullHeight))
            return {{page, spot->x + c_border, spot->y + c_border, width, height}};
    return std::nullopt;
}

}  // namespace

bool TexturePages::Fits(int width, int height) {
    return width > 0 && height > 0 && width <= pageSide - 2 * c_border && height <= pageSide - 2 * c_border;
}

TexturePages::Place TexturePages::Take(int width, int height) {
    std::vector<int>& pages = height <= c_tallestSmall ? State().forSmall : State().forLarge;
    std::optional<Place> place;
    // Each unloading is followed by another try, as one freed place may be too small. A new page
    // gets the next number, and the next FindPlace creates it. The size must have passed Fits, or
    // no page would end the loop.
    while (!(place = FindPlace(width, height, pages)))
        if (!Texture::UnloadOldest(pages)) pages.push_back(int(State().packers.size()));
    return *place;
}

void TexturePages::Remove(const Place& place) {
    if (place.page >= 0) State().packers[size_t(place.page)].Remove({place.x - c_border, place.y - c_border});
}

void TexturePages::Bind(int textureUnit) {
    CreateMissingPages();
    glActiveTexture(GLenum(GL_TEXTURE0 + textureUnit));
    glBindTexture(GL_TEXTURE_2D_ARRAY, State().texture);
}

void TexturePages::Renew() {
    // Without packers no array was made yet, and the first use will make one.
    if (!State().packers.empty()) State().texture = CreateArray(int(State().packers.size()));
}
