/*
 * Keeps one Dear ImGui font for each size asked for, with the characters learned so far, in one
 * atlas. Find and Learn just note what is lacking by setting isOld; Update then rebuilds the whole
 * atlas. That must wait until no frame is open, because clearing the atlas ends the life of the
 * ImFont objects that a frame may still use.
 */
#include "engine/gui/GuiFonts.h"

#include <imgui.h>

#include <cstring>
#include <map>

#include "engine/gui/GuiVersions.h"
#include "engine/render/Texture.h"
#include "engine/render/text/FontFace.h"

namespace {

// Dear ImGui takes the height of a line, the game that of the characters.
constexpr float c_lineHeight = 1.4f;

struct Fonts {
    // Null stands for a size that was asked for but is not built yet.
    std::map<int, ImFont*> bySize;
    ImFontGlyphRangesBuilder known;
    // The atlas keeps a pointer to these, so they must outlive Update.
    ImVector<ImWchar> ranges;
    // Keeps the picture alive, since the atlas has no more than its address as an id.
    Ptr<Texture> texture;
    bool isOld = true;
};

Fonts& State() {
    static Fonts& state = *new Fonts;
    return state;
}

Ptr<Texture> TakePicture(ImFontAtlas& atlas) {
    unsigned char* pixels = nullptr;
    int width = 0, height = 0;
    atlas.GetTexDataAsRGBA32(&pixels, &width, &height);
    Bitmap picture(width, height);
    std::memcpy(picture.pixels.data(), pixels, picture.pixels.size());
    // The pixels belong to the atlas, so they can be freed only after the copy.
    atlas.ClearTexData();
    return Texture::Create(std::move(picture));
}

}  // namespace

ImFont* GuiFonts::Find(int size) {
    Fonts& fonts = State();
    const auto [font, isNew] = fonts.bySize.try_emplace(size, nullptr);
    if (isNew) fonts.isOld = true;
    // Fonts[0] exists only after a first Update, which is sure to build because isOld starts as
    // true.
    return font->second ? font->second : ImGui::GetIO().Fonts->Fonts[0];
}

void GuiFonts::Learn(const std::string& text) {
    Fonts& fonts = State();
    // UsedChars has one bit per character and a fixed length, so comparing it with the copy shows
    // whether the text brought a new one.
    const ImVector<ImU32> before = fonts.known.UsedChars;
    fonts.known.AddText(text.c_str());
    fonts.isOld |= std::memcmp(before.Data, fonts.known.UsedChars.Data, size_t(before.size_in_bytes())) != 0;
}

void GuiFonts::Update() {
    Fonts& fonts = State();
    if (!std::exchange(fonts.isOld, false)) return;
    ImFontAtlas& atlas = *ImGui::GetIO().Fonts;
    const Ptr<Font>& font = FontFace::GetDefault();
    fonts.known.AddRanges(atlas.GetGlyphRangesDefault());
    fonts.ranges.clear();
    fonts.known.BuildRanges(&fonts.ranges);
    // Guarantees at least one font, so that Find has a substitute. Size 20 is built with a height
    // of 20 * 1.4 = 28.
    fonts.bySize.try_emplace(20, nullptr);
    atlas.Clear();
    GuiVersions::UseFreeType(atlas);
    ImFontConfig config;
    // The bytes belong to the game's font; the atlas would otherwise free them.
    config.FontDataOwnedByAtlas = false;
    config.FontNo = font->faceIndex;
    void* bytes = const_cast<char*>(font->GetData().GetBytes().data());
    for (auto& [size, made] : fonts.bySize)
        made = atlas.AddFontFromMemoryTTF(bytes, int(font->GetData().GetSize()), float(size) * c_lineHeight,
                                          &config, fonts.ranges.Data);
    fonts.texture = TakePicture(atlas);
    atlas.SetTexID(ImTextureID(uintptr_t(fonts.texture.get())));
}
