/*
 * Checks the conversion between cell texts and values, first through the ParseTool functions and
 * then through SingleField, which keeps a value as a type and a text. Scalars are read strictly,
 * so that a typing mistake in a table ends in an Error and not in a wrong number. Lists split at
 * the bar and keep their empty parts. Values put into a SingleField must come back unchanged,
 * floats included.
 */
#include "framework/data/tables/ParseTool.h"

#include <gmock/gmock.h>

#include "framework/data/config/SingleField.h"

namespace {

using testing::ElementsAre;

// Declaration order and numeric order differ on purpose, so a test can tell a name's value from
// its position.
enum class Season { Summer = 5, Winter = 2 };
BOOST_DESCRIBE_ENUM(Season, Summer, Winter)

TEST(ParseTool, ReadsScalarsStrictly) {
    EXPECT_EQ(ParseTool::GetInt(" -12 "), -12);
    EXPECT_EQ(ParseTool::GetInt("+3"), 3);
    EXPECT_EQ(ParseTool::GetFloat("1.5E+08"), 1.5e8f);
    EXPECT_EQ(ParseTool::GetFloat("-.5"), -0.5f);
    EXPECT_TRUE(ParseTool::GetBool(" TRUE "));
    // Surrounding spaces and one sign are allowed, but not a space inside, a second sign, a
    // fraction or hexadecimal. 2147483648 is one more than the largest 32-bit int.
    for (const char* text : {"", " ", "1.5", "2147483648", "0x10", "1 2", "+-1", "--1"})
        EXPECT_THROW(ParseTool::GetInt(text), Error) << text;
    // Words such as inf are refused, as are a decimal comma, an exponent without digits before it,
    // and 1e99, which is too large for a float.
    for (const char* text : {"", "inf", "nan", "1,5", "1e99", "e5", "+"})
        EXPECT_THROW(ParseTool::GetFloat(text), Error) << text;
    EXPECT_THROW(ParseTool::GetBool("1"), Error);
}

TEST(ParseTool, ReadsLists) {
    EXPECT_THAT(ParseTool::String2StringArray("a||b|"), ElementsAre("a", "", "b", ""));
    EXPECT_THAT(ParseTool::String2FloatArray("1|2.5"), ElementsAre(1, 2.5f));
    // The word Null stands for an empty list and is not read as one malformed number.
    EXPECT_THAT(ParseTool::String2FloatArray("Null"), ElementsAre());
    EXPECT_THAT(ParseTool::String2Vector3Array("1,2,3|4,5,6"),
                ElementsAre(Vector3(1, 2, 3), Vector3(4, 5, 6)));
    // With three parts the alpha is taken as 1, fully opaque.
    EXPECT_EQ(ParseTool::String2Color("1,0,0"), (Color{1, 0, 0, 1}));
    // The bar separates the rows and the given comma the numbers within one. The bar at the end
    // opens a second, empty row, which writing the array back preserves.
    NestedArray nested = ParseTool::String2Array(FieldType::IntArray, "1,2|", ",");
    using Rows = ParseTool::CreateInterleavedType<int, 2>;
    EXPECT_EQ(nested.As<Rows>(), (std::vector<std::vector<int>>{{1, 2}, {}}));
    EXPECT_EQ(ParseTool::ArrayObject2String(&nested, ","), "1,2|");
    EXPECT_EQ(ParseTool::ArrayObject2String(nullptr, ","), "null");
    using Texts = std::vector<std::optional<std::string>>;
    EXPECT_EQ(ParseTool::String2Array(FieldType::StringArray, "x|null", "").As<Texts>(),
              (Texts{"x", std::nullopt}));
}

TEST(SingleField, ReadsBackWhatItWasBuiltFrom) {
    // SingleField stores an enum by the name of its type, so the type must be registered before
    // the name can lead back to its values.
    Types::RegisterEnum<Season>();
    EXPECT_EQ(SingleField(-5).GetInt(), -5);
    EXPECT_EQ(SingleField(0.1f + 0.2f).GetFloat(), 0.1f + 0.2f);
    EXPECT_EQ(SingleField(true).m_content, "True");
    EXPECT_EQ(SingleField(Vector3(1, 2.25f, 1e-9f)).GetVector3(), Vector3(1, 2.25f, 1e-9f));
    EXPECT_EQ(SingleField(Color{0.1f, 0.2f, 0.3f, 0.4f}).GetColor(), (Color{0.1f, 0.2f, 0.3f, 0.4f}));
    EXPECT_THAT(SingleField(std::vector<std::string>{"a", "b"}).GetStringArray(), ElementsAre("a", "b"));
    SingleField season(Season::Summer);
    EXPECT_EQ(season.m_enumType, "Season");
    EXPECT_EQ(season.GetEnum(), 5);
    EXPECT_EQ(season.GetEnum<Season>(), Season::Summer);
    // Reset picks Winter, which has the smaller value 2, although Summer is declared first.
    season.Reset();
    EXPECT_EQ(season.m_content, "Winter");
    // A colour without content reads as the default colour, but an enum without a type name is
    // refused, as there is no type to take a value from.
    EXPECT_EQ(SingleField(FieldType::Color, nullptr, "").GetColor(), Color());
    EXPECT_THROW(SingleField(FieldType::Enum, nullptr, ""), Error);
    EXPECT_THROW(SingleField(FieldType::Enum, "Spring", "Season").GetEnum(), Error);
}

}  // namespace
