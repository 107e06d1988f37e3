/*
 * Draws the matching pictures and lays them out in rows, then paints them in a second pass,
 * because the sheet's height is known only when the last one has its place.
 */
#include "tools/packer/ContactSheet.h"

#include <algorithm>
#include <regex>
#include <vector>

#include "base/Error.h"
#include "tools/packer/art/VectorPicture.h"

namespace {

constexpr int c_sheetWidth = 1600, c_gap = 10;

void Paint(Bitmap& sheet, const Bitmap& picture, int left, int top) {
    for (int y = 0; y < picture.height; ++y) {
        // A picture that reaches past the right edge is cut there.
        for (int x = 0; x < std::min(picture.width, sheet.width - left); ++x) {
            const uint8_t* from = picture.At(x, y);
            uint8_t* to = sheet.At(left + x, top + y);
            // Blends by the picture's alpha: 200 over 58 at alpha 128 gives (25600 + 7366) / 255 =
            // 129.
            for (int i = 0; i < 3; ++i)
                to[i] = uint8_t((from[i] * from[3] + to[i] * (255 - from[3])) / 255);
        }
    }
}

}  // namespace

void DrawContactSheet(const ArtRecipes& art, const std::string& pattern, const std::string& file) {
    struct Place {
        Bitmap picture;
        int x, y;
    };
    std::vector<Place> places;
    std::regex wanted(pattern);
    int x = c_gap, y = c_gap, rowHeight = 0;
    for (const ArtRecipe& recipe : art.GetAll()) {
        if (!std::regex_search(recipe.name, wanted)) continue;
        Bitmap picture = DrawVectorPicture(art.WriteSource(recipe), recipe.GetWidth(), recipe.GetHeight());
        // The first picture of a row never wraps, however wide. After one of 800, x is 820;
        // another of 780 would need 1610 and starts a new row.
        if (x > c_gap && x + picture.width + c_gap > c_sheetWidth) {
            x = c_gap;
            y += rowHeight + c_gap;
            rowHeight = 0;
        }
        rowHeight = std::max(rowHeight, picture.height);
        int left = x;
        // The width must be read before the picture is moved away below.
        x += picture.width + c_gap;
        places.push_back({std::move(picture), left, y});
    }
    if (places.empty()) throw Error("no picture's name fits " + pattern);
    Bitmap sheet(c_sheetWidth, y + rowHeight + c_gap, 58, 62, 74);
    for (const Place& place : places)
        Paint(sheet, place.picture, place.x, place.y);
    sheet.WriteFile(file);
}
