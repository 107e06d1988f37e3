/*
 * Checks how described structs become JSON text and how loosely written JSON becomes structs
 * again. Room, with its base Message and its nested Inner, has one field for each kind of value of
 * interest, and its defaults show which fields a text left alone. Rules for single members, such
 * as secrecy, are attached by registering the class. A failed read gives an empty result and a log
 * line, which LogCatcher collects while it is in scope.
 */
#include "framework/util/json/JsonUtils.h"

#include <gtest/gtest.h>

#include "framework/util/json/JsonReader.h"
#include "framework/util/json/JsonWriter.h"

namespace {

enum class NodeKind { None = 0, Shop = 3, Boss = 4 };
BOOST_DESCRIBE_ENUM(NodeKind, None, Shop, Boss)

struct Inner {
    std::optional<std::string> text;
    std::vector<Ptr<Inner>> children;
};
BOOST_DESCRIBE_STRUCT(Inner, (), (text, children))

struct Message {
    // Makes the class polymorphic, so a Room can be recognised behind a reference or pointer to
    // Message.
    virtual ~Message() = default;
    int code = 0;
};
BOOST_DESCRIBE_STRUCT(Message, (), (code))

struct Room : Message {
    int id = 5;
    std::string name = "a\"b";
    std::vector<std::string> tags = {"x"};
    NodeKind kind = NodeKind::Shop;
    float score = 1.5f;
    std::optional<std::string> note;
    Ptr<Inner> inner;
    OrderedMap<int, std::string> floors;
    CallBack<> changed;
    std::string pw;
};
BOOST_DESCRIBE_STRUCT(Room, (Message), (id, name, tags, kind, score, note, inner, floors, changed, pw))

struct LogCatcher {
    LogCatcher() { Logger::AddListener(listener); }
    ~LogCatcher() { Logger::RemoveListener(listener); }
    std::string text;
    // Kept as a member because removal needs the same listener that was added. It writes to this
    // object, so it must be removed before the object goes.
    Logger::Listener listener = [this](const std::string& line, const std::string&, LogKind) {
        text += line;
    };
};

TEST(JsonUtils, WritesFieldsInOrderWithoutWhatIsNone) {
    Types::Register<Room>().Secret("pw").NotJsonSerializedAttribute("pw");
    Room room;
    room.code = 7;
    room.floors[2] = "two";
    room.inner = MakePtr<Inner>();
    room.inner->children = {nullptr, MakePtr<Inner>()};
    const Message& message = room;
    // The object's real class decides what is written, not the type of the reference. Room's own
    // fields come first and the inherited code last. Empty optionals, null list entries, the
    // callback and the excluded pw leave no trace, and integer keys are written without quotes.
    EXPECT_EQ(
        JsonUtils::ToJson(message),
        R"({"id":5,"name":"a\"b","tags":["x"],"kind":"Shop","score":1.5,"inner":{"children":[{"children":[]}]},)"
        R"("floors":{2:"two"},"code":7})");
}

TEST(JsonUtils, WritesPlainValuesInTheFormThatPeersExpect) {
    EXPECT_EQ(JsonUtils::ToJson(0.1f), "0.1");
    EXPECT_EQ(JsonUtils::ToJson(150000000.0f), "1.5E+08");
    EXPECT_EQ(JsonUtils::ToJson(0.00001f), "1E-05");
    EXPECT_EQ(JsonUtils::ToJson(0.0001f), "0.0001");
    EXPECT_EQ(JsonUtils::ToJson(250.0f), "250");
    // A float gets at most seven significant digits, so 1234567.5 is rounded to 1234568. A double
    // keeps as many as it needs to be read back exactly.
    EXPECT_EQ(JsonUtils::ToJson(1234567.5f), "1234568");
    EXPECT_EQ(JsonUtils::ToJson(0.1 + 0.2), "0.30000000000000004");
    EXPECT_EQ(JsonUtils::ToJson(uint8_t(7)), "7");
    EXPECT_EQ(JsonUtils::ToJson(UINT64_MAX), "18446744073709551615");
    // The tab, quote and backslash are escaped, but the control character 1 and the Chinese letter
    // pass through as they are.
    EXPECT_EQ(JsonUtils::ToJson("a\t\x01\"\\中"), "\"a\\t\x01\\\"\\\\中\"");
    // A value without a name is written as its number, still in quotes.
    EXPECT_EQ(JsonUtils::ToJson(NodeKind(9)), "\"9\"");
    // A null pointer at the top gives an empty text, not the word null.
    EXPECT_EQ(JsonUtils::ToJson(Ptr<Inner>()), "");
    EXPECT_EQ(JsonUtils::ToJson(std::vector<int>{1, 2}), "[1,2]");

    // The switch holds for the whole process, so it is put back for the tests that expect names.
    JsonUtils::SetWritesEnumerationNumbers(true);
    EXPECT_EQ(JsonUtils::ToJson(NodeKind::Boss), "4");
    JsonUtils::SetWritesEnumerationNumbers(false);
    EXPECT_EQ(JsonUtils::ToJson(NodeKind::Boss), "\"Boss\"");
}

TEST(JsonUtils, ReadsWhatAServerMaySend) {
    auto room = JsonUtils::FromJson<Room>(
        R"( {"code":"12","id":3.0,"unknown":{"a":[1,{}]},"Name":"other case","tags":["a",null,"b"],"kind":4,)"
        R"("note":"\u4e2d\ud83d\ude00","inner":{"text":null,"children":[{"text":"t"}]},"floors":{"1":"x",2:"y"},)"
        R"("score":null} rest)");
    ASSERT_TRUE(room);
    EXPECT_EQ(room->code, 12);
    EXPECT_EQ(room->id, 3);
    EXPECT_EQ(room->name, "a\"b");
    EXPECT_EQ(room->tags, (std::vector<std::string>{"a", "b"}));
    EXPECT_EQ(room->kind, NodeKind::Boss);
    EXPECT_EQ(room->score, 1.5f);
    EXPECT_EQ(room->note, "中😀");
    EXPECT_EQ(room->inner->children[0]->text, "t");
    EXPECT_EQ(room->floors.At(2), "y");

    EXPECT_EQ(JsonUtils::FromJson<NodeKind>("\"Boss\""), NodeKind::Boss);
    EXPECT_EQ(JsonUtils::FromJson<std::vector<int>>("[1,null,2]"), (std::vector<int>{1, 2}));
    EXPECT_FALSE(JsonUtils::FromJson<Room>("null"));
}

TEST(JsonUtils, CreatesARecordByItsRegisteredClass) {
    Types::Register<Room>();
    // The class is chosen at run time by its registered name, while the caller only knows the
    // base.
    Ptr<Message> message =
        JsonUtils::FromJson<Message>(*Types::Find<Message>("Room"), R"({"id":8,"code":1})");
    ASSERT_TRUE(message);
    EXPECT_EQ(message->code, 1);
    EXPECT_EQ(CastPtr<Room>(message)->id, 8);
}

TEST(JsonUtils, AFailureIsLoggedWithoutSecretsAndGivesNone) {
    Types::Register<Room>().Secret("pw");
    // Each text fails to be read and carries a secret ending in "den". The mask has to cope with
    // an escaped quote, a text cut off inside the secret, a bare word, a nested value with a
    // bracket inside a key, and JSON held in a string. Stopping at the first quote in hid\"den,
    // for instance, would leave "den" in the log.
    for (const char* json : {R"({"id":{},"pw":"hid\"den","name":"n"})", R"({"pw" : "hidden)",
                             R"({"pw":hidden})", R"({"pw":["hid",{"a]":"den"}],"id":{}})",
                             R"({"name":"{\"pw\":\"hid\\\"den\"}","tags":1,"id":"x"})"}) {
        LogCatcher log;
        EXPECT_FALSE(JsonUtils::FromJson<Room>(json)) << json;
        EXPECT_TRUE(log.text.starts_with("json:{")) << log.text;
        EXPECT_EQ(log.text.find("den"), std::string::npos) << log.text;
    }
    for (const char* json : {"", "{", "[1,]", "{\"a\"}", "\"a", "nul", "-", "1e999", "99999999999999999999",
                             "\"\\u12", "{1", "\"\\x\""})
        EXPECT_FALSE(JsonUtils::FromJson<Value>(json)) << json;
    // The number is valid JSON, but an int8_t ends at 127.
    EXPECT_FALSE(JsonUtils::FromJson<int8_t>("300"));
    EXPECT_FALSE(JsonUtils::FromJson<Value>(std::string(300, '[')));
}

TEST(JsonReader, ARepeatedKeyKeepsItsPlaceAndTheLastValue) {
    EXPECT_EQ(JsonWriter::Write(JsonReader::Parse(R"({"a":1,"b":2,"a":3})")), R"({"a":3,"b":2})");
    std::string many = "{";
    // Fifty keys come twice, so k7 is first 7 and then 57, and the later value wins. The last
    // comma is afterwards turned into the closing brace.
    for (int i = 0; i < 100; i++)
        many += "\"k" + std::to_string(i % 50) + "\":" + std::to_string(i) + ",";
    many.back() = '}';
    JsonValue tree = JsonReader::Parse(many);
    ASSERT_EQ(tree.AsDictionary()->size(), 50u);
    EXPECT_EQ(tree.GetText("k7"), "57");
}

}  // namespace
