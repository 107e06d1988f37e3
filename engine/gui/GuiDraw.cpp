/*
 * Turns the draw data of Dear ImGui into corners for Batch. DrawGui walks the lists in order,
 * DrawCommand rebuilds a command as quads inside its clip rectangle, and SetTexel translates the
 * texture coordinates. A command's texture id is either GuiText::pagesTexture or the address of a
 * Texture that must still be alive, and it decides which way the coordinates are read.
 */
#include "engine/gui/GuiDraw.h"

#include <imgui.h>

#include <cmath>

#include "engine/gui/GuiText.h"
#include "engine/render/Batch.h"

namespace {

// With an area, texel runs from 0 to 1 across that part of its page. Without one, texel.x holds
// page * 2 plus the place in the page: 6.25 gives page 3 and 0.25, so u is 16384.
void SetTexel(Vertex& corner, const ImVec2& texel, const TextureArea* area) {
    if (area) {
        corner.u = uint16_t(area->left + (area->right - area->left) * texel.x);
        corner.v = uint16_t(area->top + (area->bottom - area->top) * texel.y);
        corner.page = area->page;
        return;
    }
    const float page = std::floor(texel.x / 2);
    corner.page = uint16_t(page);
    corner.u = uint16_t(std::lround((texel.x - page * 2) * 65535));
    corner.v = uint16_t(std::lround(texel.y * 65535));
}

void DrawCommand(const ImDrawList& list, const ImDrawCmd& command) {
    // Both buffers keep their memory from one command to the next and are never destroyed.
    static auto& corners = *new std::vector<Vertex>;
    static auto& planes = *new std::vector<ClipPlane>;
    const auto id = uintptr_t(command.GetTexID());
    const bool isText = id == GuiText::pagesTexture;
    auto* texture = reinterpret_cast<Texture*>(id);
    const TextureArea* area = isText ? nullptr : &texture->GetArea();
    const ImVec4& cut = command.ClipRect;
    // A plane is a normal and a distance. The right and lower limits are negated, so x <= cut.z
    // becomes -x >= -cut.z.
    planes = {{{1, 0, 0}, cut.x}, {{-1, 0, 0}, -cut.z}, {{0, 1, 0}, cut.y}, {{0, -1, 0}, -cut.w}};
    corners.clear();
    for (unsigned i = 0; i < command.ElemCount; ++i) {
        const ImDrawVert& from =
            list.VtxBuffer[int(command.VtxOffset + list.IdxBuffer[int(command.IdxOffset + i)])];
        Vertex corner{};
        corner.position = {from.pos.x, from.pos.y, 0};
        const auto byte = [&](int shift) { return uint8_t(from.col >> shift & 255); };
        corner.tint = {byte(IM_COL32_R_SHIFT), byte(IM_COL32_G_SHIFT), byte(IM_COL32_B_SHIFT),
                       byte(IM_COL32_A_SHIFT)};
        corner.added = {0, 0, 0, 0};
        SetTexel(corner, from.uv, area);
        corners.push_back(corner);
        // A triangle is a quad with a doubled corner.
        if (i % 3 == 2) corners.push_back(corner);
    }
    Batch::SetClip(&planes);
    Batch::Draw(corners.data(), corners.size(), isText ? nullptr : texture);
    // Otherwise later draws would still be cut to this command's rectangle.
    Batch::SetClip(nullptr);
}

}  // namespace

void DrawGui(const ImDrawData& data) {
    for (int i = 0; i < data.CmdListsCount; ++i)
        for (const ImDrawCmd& command : data.CmdLists[i]->CmdBuffer)
            if (command.ElemCount > 0 && !command.UserCallback) DrawCommand(*data.CmdLists[i], command);
}
