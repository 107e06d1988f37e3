/*
 * Checks that described C++ types turn into JSON and back. The small types below cover what the
 * two sides must agree on: a base pointer to a derived object, empty optionals, maps with text and
 * integer keys, values of open type and private fields. Type names must be registered before a
 * pointer's real type can be written or looked up, so the tests that use Pawn pointers begin with
 * Types::Register. Malformed or unsuitable input is expected to end in an Error.
 */
#include "framework/data/records/Serializer.h"

#include <gtest/gtest.h>

#include "framework/data/records/Deserializer.h"

namespace {

enum class Team { Red, Blue };
BOOST_DESCRIBE_ENUM(Team, Red, Blue)

struct Pawn {
    virtual ~Pawn() = default;
    int life = 1;
};
BOOST_DESCRIBE_STRUCT(Pawn, (), (life))
struct Knight : Pawn {
    Team team = Team::Blue;
    // As a float this sum is the value written shortly as 0.3; widened to double it would print as
    // 0.30000001192092896.
    float speed = 0.1f + 0.2f;
};
BOOST_DESCRIBE_STRUCT(Knight, (Pawn), (team, speed))
struct Board {
    Ptr<Pawn> pawn;
    std::optional<std::string> note;
    OrderedMap<std::string, std::optional<std::string>> texts;
    OrderedMap<int, int> counts;
    OrderedMap<std::string, Value> any;
    Value prize;
};
BOOST_DESCRIBE_STRUCT(Board, (), (pawn, note, texts, counts, any, prize))

class Chest {
public:
    int shown = 1;
    int GetHidden() const { return hidden; }

private:
    int hidden = 2;
    // The macro stands inside the class because describing a private member needs access to it.
    BOOST_DESCRIBE_CLASS(Chest, (), (shown), (), (hidden))
};

using TextMap = OrderedMap<std::string, std::string>;

TEST(Serializer, WritesFieldsCompactOrPretty) {
    Types::Register<Pawn>();
    Types::Register<Knight>();
    EXPECT_EQ(Serializer::Serialize(TextMap{{"a", "1"}, {"b", "x y"}}), R"({"a":"1","b":"x y"})");
    EXPECT_EQ(Serializer::Serialize(TextMap{{"a", "é"}, {"b", "\t"}}, false, true),
              "{\n  \"a\": \"\\u00e9\",\n  \"b\": \"\\t\"\n}");
    // A null pointer is written as undefined, not null, and the deserializer accepts that word as
    // well.
    EXPECT_EQ(Serializer::Serialize(Ptr<Pawn>()), "undefined");
    EXPECT_EQ(Serializer::Serialize(std::vector<Ptr<Pawn>>(1)), "[undefined]");

    Board board;
    board.pawn = MakePtr<Knight>();
    board.texts["none"] = std::nullopt;
    board.counts[3] = 4;
    // Null fields (note, prize) are left out, but a null inside a map keeps its key. Knight's own
    // fields come before those of its base, although the pointer is to Pawn, and the integer key 3
    // becomes a quoted name.
    EXPECT_EQ(
        Serializer::Serialize(board),
        R"({"pawn":{"team":"Blue","speed":0.3,"life":1},"texts":{"none":undefined},"counts":{"3":4},"any":{}})");
    // The second argument adds the type name, which a reader needs to make a Knight where the
    // field says Pawn.
    EXPECT_EQ(Serializer::Serialize(board.pawn, true),
              R"({"$orvelType":"Knight","team":"Blue","speed":0.3,"life":1})");
}

TEST(Serializer, PrivateFieldsTravelOnlyOnRequest) {
    EXPECT_EQ(Serializer::Serialize(Chest()), R"({"shown":1})");
    EXPECT_EQ(Serializer::Serialize(Chest(), false, false, true), R"({"shown":1,"hidden":2})");
    // Without the request an unlisted private field in the input is skipped silently, so hidden
    // keeps its initial 2.
    EXPECT_EQ(Deserializer().Deserialize<Chest>(R"({"hidden":7})").GetHidden(), 2);
    EXPECT_EQ(Deserializer(true).Deserialize<Chest>(R"({"hidden":7})").GetHidden(), 7);
}

TEST(Deserializer, ReadsBackWhatTheSerializerWrites) {
    Types::Register<Pawn>();
    Types::Register<Knight>();
    Types::Register<Board>();
    Board board;
    board.pawn = MakePtr<Knight>();
    board.pawn->life = 9;
    board.texts["none"] = std::nullopt;
    // Type names are switched on here; without them the cast to Knight below would find a plain
    // Pawn.
    Board read = Deserializer().Deserialize<Board>(Serializer::Serialize(board, true));
    ASSERT_TRUE(CastPtr<Knight>(read.pawn));
    EXPECT_EQ(read.pawn->life, 9);

    // Scalars are accepted where text is expected: true becomes "True" with a capital, and
    // undefined and null become empty texts.
    TextMap texts = Deserializer().Deserialize<TextMap>(R"({"n":5,"f":1.5,"t":true,"u":undefined,"z":null})");
    EXPECT_EQ(texts, (TextMap{{"n", "5"}, {"f", "1.5"}, {"t", "True"}, {"u", ""}, {"z", ""}}));
    // With no target type to follow, an object is kept as its JsonValue and a whole number becomes
    // int64_t.
    auto any = Deserializer().Deserialize<OrderedMap<std::string, Value>>(R"({"o":{"a":[1]},"n":7})");
    EXPECT_TRUE(any.At("o").Get<JsonValue>().Find("a"));
    EXPECT_EQ(any.At("n").Get<int64_t>(), 7);
}

TEST(Deserializer, RefusesWhatDoesNotFit) {
    Types::Register<Pawn>();
    Types::Register<Knight>();
    Types::Register<Board>();
    // Leaving a field out is allowed, but giving it as null is not for pawn or prize. The type
    // name must be registered and must fit the field: Board exists but is no Pawn. Enum names are
    // matched by case, so "blue" fails.
    for (const char* text : {R"({"pawn":null})", R"({"prize":null})", R"({"pawn":[]})", R"({"texts":5})",
                             R"({"pawn":{"life":"x"}})", R"({"pawn":{"$orvelType":"Board"}})",
                             R"({"pawn":{"$orvelType":"Nobody"}})",
                             R"({"pawn":{"$orvelType":"Knight","team":"blue"}})", "words"})
        EXPECT_THROW(Deserializer().Deserialize<Board>(text), Error) << text;
    EXPECT_THROW(Deserializer().Deserialize<Pawn>("Board", "{}"), Error);
    EXPECT_EQ(Deserializer().Deserialize<Pawn>("Knight", "{\"life\":4}")->life, 4);
}

TEST(Deserializer, ACreatorMakesTheObject) {
    struct KnightCreator : Deserializer::CustomCreator {
        std::shared_ptr<void> Create(const JsonValue& src, const JsonValue* parentSrc) override {
            // Decides from the JSON itself: the object's own text must have life and the enclosing
            // Board's must have texts.
            if (!parentSrc->Find("texts") || !src.Find("life")) return nullptr;
            auto pawn = std::make_shared<Pawn>();
            created = pawn.get();
            return pawn;
        }
        // Names the type this creator serves; the pawn field of Board has it, so the creator is
        // asked there.
        const ClassInfo& TypeToCreate() const override { return ClassOf<Pawn>(); }
        Pawn* created = nullptr;
    };
    auto creator = MakePtr<KnightCreator>();
    Deserializer deserializer;
    deserializer.RegisterCreator(creator);
    Board board = deserializer.Deserialize<Board>(R"({"pawn":{"life":6},"texts":{}})");
    // The same address shows that the creator's object was put into the board, and life 6 that its
    // fields were filled after creation.
    EXPECT_EQ(board.pawn.get(), creator->created);
    EXPECT_EQ(board.pawn->life, 6);
}

}  // namespace
