#pragma once

#include <string>

#include <boost/describe.hpp>

#include "base/Vectors.h"
#include "engine/assets/Font.h"

enum class FontStyle { Normal, Bold, Italic, BoldAndItalic };
enum class TextAnchor {
    UpperLeft,
    UpperCenter,
    UpperRight,
    MiddleLeft,
    MiddleCenter,
    MiddleRight,
    LowerLeft,
    LowerCenter,
    LowerRight
};
enum class HorizontalOverflow { Wrap, Overflow };
enum class VerticalOverflow { Truncate, Overflow };

BOOST_DESCRIBE_ENUM(FontStyle, Normal, Bold, Italic, BoldAndItalic)
BOOST_DESCRIBE_ENUM(TextAnchor, UpperLeft, UpperCenter, UpperRight, MiddleLeft, MiddleCenter, MiddleRight,
                    LowerLeft, LowerCenter, LowerRight)
BOOST_DESCRIBE_ENUM(HorizontalOverflow, Wrap, Overflow)
BOOST_DESCRIBE_ENUM(VerticalOverflow, Truncate, Overflow)

// What a text says and how it is laid out: shared by labels in the UI and texts in the world, which derive
// from it.
class TextSettings {
public:
    const std::string& GetText() const { return text; }
    void SetText(const std::string& value) { Set(text, value); }
    // None is the default font.
    const Ptr<Font>& GetFont() const { return font; }
    void SetFont(const Ptr<Font>& value) { Set(font, value); }
    int GetFontSize() const { return fontSize; }
    void SetFontSize(int value) { Set(fontSize, value); }
    FontStyle GetFontStyle() const { return fontStyle; }
    void SetFontStyle(FontStyle value) { Set(fontStyle, value); }

    TextAnchor GetAlignment() const { return alignment; }
    void SetAlignment(TextAnchor value) { Set(alignment, value); }
    HorizontalOverflow GetHorizontalOverflow() const { return horizontalOverflow; }
    void SetHorizontalOverflow(HorizontalOverflow value) { Set(horizontalOverflow, value); }
    // The first line is always shown.
    VerticalOverflow GetVerticalOverflow() const { return verticalOverflow; }
    void SetVerticalOverflow(VerticalOverflow value) { Set(verticalOverflow, value); }
    float GetLineSpacing() const { return lineSpacing; }
    void SetLineSpacing(float value) { Set(lineSpacing, value); }

    // Off for what players typed: then "<" is a character like any other.
    bool GetRichText() const { return richText; }
    void SetRichText(bool value) { Set(richText, value); }

    // Takes the largest size between the two at which the whole text fits into its rectangle.
    bool GetBestFit() const { return bestFit; }
    void SetBestFit(bool value) { Set(bestFit, value); }
    int GetMinSize() const { return minSize; }
    void SetMinSize(int value) { Set(minSize, value); }
    int GetMaxSize() const { return maxSize; }
    void SetMaxSize(int value) { Set(maxSize, value); }

    // The width of a line around the characters, in ems, and how far a shadow falls.
    float GetOutline() const { return outline; }
    void SetOutline(float width, const Color& color);
    const Color& GetOutlineColor() const { return outlineColor; }
    const Vector2& GetShadow() const { return shadow; }
    void SetShadow(Vector2 offset, const Color& color);
    const Color& GetShadowColor() const { return shadowColor; }

protected:
    TextSettings() = default;
    virtual ~TextSettings() = default;
    virtual void WhenSettingChanged() = 0;

private:
    BOOST_DESCRIBE_CLASS(TextSettings, (), (), (),
                         (text, font, fontSize, fontStyle, alignment, horizontalOverflow, verticalOverflow,
                          lineSpacing, richText, bestFit, minSize, maxSize, outline, outlineColor, shadow,
                          shadowColor))

    template <class T>
    void Set(T& setting, const T& value) {
        if (setting == value) return;
        setting = value;
        WhenSettingChanged();
    }

    std::string text;
    Ptr<Font> font;
    int fontSize = 24;
    FontStyle fontStyle = FontStyle::Normal;
    TextAnchor alignment = TextAnchor::UpperLeft;
    HorizontalOverflow horizontalOverflow = HorizontalOverflow::Wrap;
    VerticalOverflow verticalOverflow = VerticalOverflow::Overflow;
    float lineSpacing = 1;
    bool richText = true;
    bool bestFit = false;
    int minSize = 10;
    int maxSize = 40;
    float outline = 0;
    Color outlineColor{0, 0, 0, 1};
    Vector2 shadow{0, 0};
    Color shadowColor{0, 0, 0, 0.6f};
};

inline void TextSettings::SetOutline(float width, const Color& color) {
    Set(outline, width);
    Set(outlineColor, color);
}

inline void TextSettings::SetShadow(Vector2 offset, const Color& color) {
    Set(shadow, offset);
    Set(shadowColor, color);
}
