#include "engine/render/Texture.h"

#include <GLES3/gl3.h>

#include <bit>
#include <unordered_set>

#include "base/Error.h"
#include "base/Logger.h"
#include "engine/render/Coverage.h"
#include "engine/render/Screen.h"
#include "engine/render/TexturePixels.h"

namespace {

constexpr float full = 65535;
// Larger pictures would fill the pages, whose array can only grow by copying it, and never shrinks.
constexpr int mostSharedPixels = 1 << 20;

std::unordered_set<Texture*>& Living() {
    static auto& living = *new std::unordered_set<Texture*>;
    return living;
}

}  // namespace

TextureArea TextureArea::Part(const Rect& part) const {
    const float across = right - left, down = bottom - top;
    return {left + across * part.x, bottom - down * part.Top(), left + across * part.Right(),
            bottom - down * part.y, page};
}

Texture::Texture() {
    Living().insert(this);
}

Texture::~Texture() {
    Living().erase(this);
    TexturePages::Remove(place);
    if (ownName) glDeleteTextures(1, &ownName);
}

Ptr<Texture> Texture::Create(Bitmap picture) {
    if (picture.IsEmpty()) throw Error("A texture needs a picture");
    const auto texture = MakePtr<Texture>();
    texture->width = picture.width;
    texture->height = picture.height;
    texture->kept = std::move(picture);
    return texture;
}

const Ptr<Texture>& Texture::GetWhite() {
    static const auto& white = *new Ptr<Texture>(Create(Bitmap(4, 4, 255, 255, 255)));
    return white;
}

void Texture::SetData(PackedData newData) {
    const Bitmap size = Bitmap::DecodeSize(newData.GetBytes(), GetName());
    width = size.width;
    height = size.height;
    PackedAsset::SetData(std::move(newData));
}

const TextureArea& Texture::GetArea() {
    Prepare();
    return area;
}

uint32_t Texture::GetOwnName() {
    Prepare();
    return ownName;
}

Vector2 Texture::GetPixelsPerUnit() const {
    return Vector2(width, height) / Vector2(area.right - area.left, area.bottom - area.top);
}

std::size_t Texture::GetMemorySize() const {
    return size_t(width) * size_t(height) * 4;
}

void Texture::Prepare() {
    if (isUploaded) return;
    if (!Screen::IsOpen()) throw Error("Textures need an open screen");
    isUploaded = true;
    Upload();
}

Bitmap Texture::ReadPicture() const {
    if (!kept.IsEmpty()) return kept;
    Bitmap picture(width, height);  // clear, when the data is damaged
    Guard("Texture: ", [&] { picture = Bitmap::Decode(GetData().GetBytes(), GetName()); });
    return picture;
}

void Texture::Upload() {
    Bitmap picture = ReadPicture();
    coverage = MakePtr<Coverage>(picture);
    if (!TexturePages::Fits(width, height) || width * height > mostSharedPixels)
        return UploadOwn(std::move(picture));
    if (place.page < 0)
        place = TexturePages::Add(picture, TexturePages::Border::Repeated);
    else
        TexturePages::Replace(place, picture, TexturePages::Border::Repeated);
    constexpr float unit = full / TexturePages::pageSide;
    area = {float(place.x) * unit, float(place.y) * unit, float(place.x + width) * unit,
            float(place.y + height) * unit, uint16_t(place.page)};
}

void Texture::UploadOwn(Bitmap picture) {
    MultiplyByAlpha(picture);
    glGenTextures(1, &ownName);
    glBindTexture(GL_TEXTURE_2D, ownName);
    const int levels = std::min<int>(TexturePages::levels, std::bit_width(unsigned(std::min(width, height))));
    glTexStorage2D(GL_TEXTURE_2D, levels, GL_RGBA8, width, height);
    for (int level = 0; level < levels; ++level) {
        if (level > 0) picture = Halved(picture);
        glTexSubImage2D(GL_TEXTURE_2D, level, 0, 0, picture.width, picture.height, GL_RGBA, GL_UNSIGNED_BYTE,
                        picture.pixels.data());
    }
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    area = {0, 0, full, full, 0};
}

void Texture::RenewAll() {
    TexturePages::Renew();
    for (Texture* texture : Living()) {
        texture->ownName = 0;
        texture->isUploaded = false;
    }
}
