/*
 * Takes a table cell apart from the outside in: "#" parts the name from the transform, "&" the
 * position, size and rotation, and "," their numbers. A wrong number of parts at any level throws.
 */
#include "game/run/guide/GuidePicture.h"

#include "base/Error.h"
#include "base/PlainText.h"

static std::vector<std::string_view> SplitInto(size_t count, std::string_view text, char separator) {
    std::vector<std::string_view> parts = PlainText::Split(text, separator);
    if (parts.size() != count) throw Error("A guide picture is malformed at ->" + std::string(text) + "<-");
    return parts;
}

// Axes beyond count stay 0; count must not exceed 3.
static Vector3 ReadNumbers(size_t count, std::string_view text) {
    Vector3 numbers(0);
    int axis = 0;
    for (const std::string_view part : SplitInto(count, text, ','))
        numbers[axis++] = PlainText::ToFloat(part);
    return numbers;
}

GuidePicture GuidePicture::ParseTransform(std::string_view text) {
    const auto groups = SplitInto(3, text, '&');
    GuidePicture picture;
    picture.pos = Vector2(ReadNumbers(2, groups[0]));
    picture.size = Vector2(ReadNumbers(2, groups[1]));
    picture.rot = ReadNumbers(3, groups[2]);
    return picture;
}

GuidePicture GuidePicture::ParseTextureNameTransform(std::string_view text) {
    const auto halves = SplitInto(2, text, '#');
    GuidePicture picture = ParseTransform(halves[1]);
    const size_t at = halves[0].find('@');
    if (at != std::string_view::npos) picture.prefix = halves[0].substr(0, at);
    // Without an "@", at is npos and at + 1 wraps to 0, so the whole half is the name. "0.5@Hand"
    // gives the prefix "0.5" and the name "Hand".
    picture.name = halves[0].substr(at + 1);
    return picture;
}
