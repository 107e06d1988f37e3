#pragma once

#include <string>
#include <vector>

#include "engine/ui/graphics/Text.h"

// A label whose lines may say how they are aligned: <align="right">, <align="left"> or <align="center">
// anywhere in a line; the first one counts.
class TextPro : public Text {
public:
    static constexpr std::string_view alignRightString = "<align=\"right\">";
    static constexpr std::string_view alignLeftString = "<align=\"left\">";
    static constexpr std::string_view alignCenterString = "<align=\"center\">";

    enum class AlignType { Right, Left, Center };
    struct AlignData {
        AlignType alignType = AlignType::Right;
        int startCharIndex = 0;  // where the tag stood, in characters of the text without tags
        int lineIndex = 0;
        int lineStartCharIndex = 0;
        int lineEndCharIndex = 0;  // one behind its last character
    };

    static std::string DealWithTextContent(const std::string& content, std::vector<AlignData>& alignDatas);

private:
    BOOST_DESCRIBE_CLASS(TextPro, (Text), (), (), ())

    std::string GetShownText() override;
    void ChangeShape(TextShape& newShape, const Rect& area) override {
        RichTextAlignDataSupport(newShape, area);
    }
    void RichTextAlignDataSupport(TextShape& newShape, const Rect& area);
    // Finds the lines of the tags, and keeps one a line.
    static void RemoveSameAlignData(std::vector<AlignData>& alignDatas, const TextShape& shape);

    std::vector<AlignData> aligned;
};
