#pragma once

#include "engine/ui/graphics/Text.h"

// A label written from top to bottom, its lines as columns from right to left.
class TextVirtical : public Text {
public:
    bool GetVirtical() const { return m_Virtical; }

private:
    BOOST_DESCRIBE_CLASS(TextVirtical, (Text), (), (), (m_Virtical))

    void ChangeShape(TextShape& newShape, const Rect& area) override;
    void VirticalText(TextShape& newShape, const Rect& area) const;
    // Moves a character so that its middle is at the place.
    static void modifyText(TextShape& newShape, int character, Vector2 place);

    bool m_Virtical = true;
};
