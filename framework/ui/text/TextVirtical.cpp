/*
 * Moves the finished character quads of a label into columns: a line of the shape becomes a
 * column, and its characters follow each other downwards.
 */
#include "framework/ui/text/TextVirtical.h"

void TextVirtical::ChangeShape(TextShape& newShape, const Rect& area) {
    if (m_Virtical) VirticalText(newShape, area);
}

void TextVirtical::VirticalText(TextShape& newShape, const Rect& area) const {
    const float step = newShape.fontSize * GetLineSpacing();
    const Vector2 middle(area.x + area.width / 2, area.y + area.height / 2);
    // Half a character in from the top right corner: an area of 100 by 60 at the origin with font
    // size 20 gives (90, 50).
    const Vector2 first =
        middle + Vector2(area.width - newShape.fontSize, area.height - newShape.fontSize) / 2.0f;
    for (int line = 0; line < int(newShape.lines.size()); ++line) {
        int start = newShape.lines[size_t(line)].firstCharacter;
        for (int i = start; i < newShape.GetLineEnd(line); ++i)
            modifyText(newShape, i, first - Vector2(line, i - start) * step);
    }
}

void TextVirtical::modifyText(TextShape& newShape, int character, Vector2 place) {
    Vertex* corners = &newShape.corners[size_t(character) * 4];
    // Corners 0 and 2 lie opposite each other, so their average is the middle.
    const Vector2 shift = place - Vector2(corners[0].position + corners[2].position) / 2.0f;
    for (int corner = 0; corner < 4; ++corner)
        corners[corner].position += Vector3(shift, 0);
}
