/*
 * Keeps pictures on the graphics card while they are in use or there is room. Asking for an area
 * or a name leads through Prepare to Upload, which finds room on the shared pages or in a GL
 * texture of its own and starts a load whose pixels arrive later through a callback. Each request
 * also stamps the texture with the current period, which BeginFrame advances. Both ways of making
 * room give up the oldest stamps first and spare what was used in the current period.
 */
#include "engine/render/Texture.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <bit>
#include <cmath>
#include <unordered_set>
#include <utility>

#include "base/Error.h"
#include "base/GameTime.h"
#include "base/Logger.h"
#include "engine/render/PictureLoader.h"
#include "engine/render/Screen.h"

namespace {

constexpr float c_full = 65535;
// Larger pictures would fill the pages, whose array can only grow by copying it, and never shrinks.
constexpr int c_mostSharedPixels = 1 << 20;
constexpr int c_tallestShared = 1000;  // pages that are in use seldom have a taller gap
// Backgrounds that are not on the screen stay on the card while all of them together take less than this.
constexpr size_t c_mostBackgroundBytes = 56 << 20;
constexpr double c_periodSeconds = 0.5;

int period = 1;
double periodStart = 0;

// The set is never destroyed, so a texture that dies at the end of the process can still take
// itself out.
std::unordered_set<Texture*>& Living() {
    static auto& living = *new std::unordered_set<Texture*>;
    return living;
}

// The GL texture of a background that was unloaded. Drivers take long to make one, so the next background of
// the same size takes it over.
struct Spare {
    int width;
    int height;
    uint32_t name;
};

std::vector<Spare>& Spares() {
    static auto& spares = *new std::vector<Spare>;
    return spares;
}

// 0 when there is none. The others are freed.
uint32_t TakeSpare(int width, int height) {
    uint32_t taken = 0;
    for (const Spare& spare : std::exchange(Spares(), {}))
        if (!taken && spare.width == width && spare.height == height)
            taken = spare.name;
        else
            glDeleteTextures(1, &spare.name);
    return taken;
}

uint32_t CreateOwn(int width, int height) {
    uint32_t name = 0;
    glGenTextures(1, &name);
    glBindTexture(GL_TEXTURE_2D, name);
    // Each level halves the shorter side, so a shorter side of 2 pixels gives two levels and one
    // of 4 or more gives all three.
    const int levels = std::min<int>(TexturePages::levels, std::bit_width(unsigned(std::min(width, height))));
    glTexStorage2D(GL_TEXTURE_2D, levels, GL_RGBA8, width, height);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    return name;
}

// On any thread; clear, when the data is damaged.
Bitmap Read(const PackedData& data, const std::string& name, int width, int height) {
    Bitmap picture;
    Guard("Texture: ", [&] { picture = Bitmap::Decode(data.GetBytes(), name); });
    return picture.IsEmpty() ? Bitmap(width, height) : picture;
}

}  // namespace

// The page counts downwards while the part counts upwards, so heights are taken off the bottom:
// with top 0 and bottom 1000, a part that reaches from 0 to 0.25 has its top at 750 and its bottom
// at 1000.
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
    Unload();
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

size_t Texture::GetMemorySize() const {
    return size_t(width) * size_t(height) * 4;
}

void Texture::Prepare() {
    // Pixels that have not arrived are asked for again, but at most once in a period.
    if (isMissing && lastPeriod != period) isUploaded = false;
    lastPeriod = period;
    if (isUploaded) return;
    if (!Screen::IsOpen()) throw Error("Textures need an open screen");
    isUploaded = true;
    Upload();
}

Bitmap Texture::ReadPicture() const {
    return kept.IsEmpty() ? Read(GetData(), GetName(), width, height) : kept;
}

void Texture::Upload() {
    // At the greatest shared height of 1000, the pixel limit allows a width of 1048, since 1049 by
    // 1000 is more than 1,048,576.
    const bool isShared = TexturePages::Fits(width, height) && width * height <= c_mostSharedPixels &&
                          height <= c_tallestShared;
    isMissing = true;
    if (!isShared) {
        if (!ownName) TakeOwn();
    } else {
        if (place.page < 0) place = TexturePages::Take(width, height);
        constexpr float unit = c_full / TexturePages::pageSide;
        area = {float(place.x) * unit, float(place.y) * unit, float(place.x + width) * unit,
                float(place.y + height) * unit, uint16_t(place.page)};
    }
    // The reader holds its own picture or data, not the texture, because it may run on another
    // thread.
    std::function<Bitmap()> read = [picture = kept] { return picture; };
    if (kept.IsEmpty())
        read = [data = GetData(), name = GetName(), width = width, height = height] {
            return Read(data, name, width, height);
        };
    // The callback writes to this texture, so Unload, which the destructor calls too, has to
    // cancel the load first.
    PictureLoader::Start(this, isShared, std::move(read), [this](const PictureLoader::Loaded& loaded) {
        isMissing = false;
        coverage = loaded.coverage;
        ownName ? loaded.mipmaps.CopyTo(ownName) : loaded.mipmaps.CopyTo(place);
    });
}

void Texture::TakeOwn() {
    // Room is made first because what it unloads becomes a spare, which the next line can take
    // over when the size is the same.
    MakeRoomForBackground();
    ownName = TakeSpare(width, height);
    if (!ownName) ownName = CreateOwn(width, height);
    area = {0, 0, c_full, c_full, 0};
}

// --- Making room

int Texture::GetPeriod() {
    return period;
}

void Texture::BeginFrame() {
    const double now = GameTime::GetUnscaledTime();
    if (std::abs(now - periodStart) < c_periodSeconds) return;  // the clock may have been reset
    periodStart = now;
    ++period;
}

void Texture::Unload() {
    PictureLoader::Cancel(this);
    // The place falls back to page -1, which Remove ignores, so a second unloading gives nothing
    // back twice.
    TexturePages::Remove(std::exchange(place, {}));
    if (IsBackground())
        Spares().push_back({width, height, ownName});
    else if (ownName)
        glDeleteTextures(1, &ownName);
    ownName = 0;
    isUploaded = false;
}

bool Texture::UnloadOldest(const std::vector<int>& pages) {
    Texture* oldest = nullptr;
    // Only textures from before the current period qualify, as areas handed out in it must hold.
    // One without a place has page -1, which is on no list of pages.
    for (Texture* texture : Living())
        if (texture->lastPeriod < (oldest ? oldest->lastPeriod : period) &&
            std::ranges::count(pages, texture->place.page))
            oldest = texture;
    if (oldest) oldest->Unload();
    return oldest != nullptr;
}

// What a camera draws into can't be loaded again.
bool Texture::IsBackground() const {
    return ownName && (GetData().GetSize() > 0 || !kept.IsEmpty());
}

void Texture::MakeRoomForBackground() const {
    std::vector<Texture*> backgrounds;
    size_t bytes = GetMemorySize();
    for (Texture* texture : Living()) {
        if (!texture->IsBackground()) continue;
        backgrounds.push_back(texture);
        bytes += texture->GetMemorySize();
    }
    std::ranges::sort(backgrounds, {}, &Texture::lastPeriod);
    for (Texture* texture : backgrounds) {
        // A background of 1920 by 1080 counts 8,294,400 bytes, so seven of them, the new one
        // included, stay below the 58,720,256 allowed, and an eighth makes the oldest go. As the
        // list is sorted by last use, the first one from the current period ends the search.
        if (bytes <= c_mostBackgroundBytes || texture->lastPeriod == period) return;
        bytes -= texture->GetMemorySize();
        texture->Unload();
    }
}

// The old GL names went with the context, so they are dropped without being deleted. Places on the
// shared pages are kept, and the cleared flag makes the next use fill them again.
void Texture::RenewAll() {
    TexturePages::Renew();
    Spares().clear();
    for (Texture* texture : Living()) {
        PictureLoader::Cancel(texture);
        texture->ownName = 0;
        texture->isUploaded = false;
    }
}
