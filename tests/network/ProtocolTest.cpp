/*
 * Checks the binary protocol from single numbers up to whole frames. A schema and a list of
 * message numbers, both supplied as text, tell ProtocolNetworkService how to turn JSON into bytes
 * and back. Bytes reach it either directly through SpiltMessage, in pieces of chosen sizes, or
 * through a socket and the NetworkManager. Decoded messages of the fixture's own service land in
 * received, those of the manager in messages.
 */
#include <algorithm>

#include "framework/data/config/TextResources.h"
#include "framework/util/json/JsonReader.h"
#include "framework/util/json/JsonWriter.h"
#include "network/codec/ByteArray.h"
#include "network/service/ProtocolNetworkService.h"
#include "tests/network/NetworkFixture.h"
#include "tests/network/Peer.h"

using namespace std::string_literals;
using testing::ElementsAre;
using testing::HasSubstr;

TEST(ByteArray, NumbersStandWithTheirMostSignificantByteFirst) {
    ByteArray bytes;
    // 70000 is 0x11170; two bytes keep 0x1170, which reads back as 4464.
    bytes.WriteShort(70000);
    bytes.WriteInt8(-1);
    bytes.WriteInt(-2);
    bytes.WriteDouble(-1.5);
    bytes.WriteBoolean(true);
    bytes.WriteString("汉");
    bytes.WriteString("");
    // The s suffix keeps the zero bytes; a plain literal would end at the first one. Strings carry
    // a two-byte length that counts UTF-8 bytes, so the one character has length 3.
    EXPECT_EQ(bytes.GetBuffer(), "\x11\x70\xFF\xFF\xFF\xFF\xFE\xBF\xF8\0\0\0\0\0\0\x01\0\x03汉\0\0"s);
    EXPECT_EQ(bytes.ReadUShort(), 4464);
    // Single bytes come back unsigned, so -1 turns into 255, while four bytes keep their sign even
    // through ReadUInt.
    EXPECT_EQ(bytes.ReadInt8(), 255);
    EXPECT_EQ(bytes.ReadUInt(), -2);
    EXPECT_EQ(bytes.ReadDouble(), -1.5);
    EXPECT_TRUE(bytes.ReadBoolean());
    EXPECT_EQ(bytes.ReadUTFBytes(bytes.ReadUShort()), "汉");
    EXPECT_EQ(bytes.ReadUTFBytes(bytes.ReadInt16()), "");
    EXPECT_THROW(bytes.ReadByte(), Error);

    bytes.clear();
    // Three bytes are too few for ReadInt32. As the position stays where it was, ReadInt16 then
    // finds FF FE, which is -2.
    bytes.WriteALLBytes("\xFF\xFE!");
    EXPECT_THROW(bytes.ReadInt32(), Error);
    EXPECT_THROW(bytes.ReadBytes(-1), Error);
    EXPECT_EQ(bytes.ReadInt16(), -2) << "a failed read moves nothing";
    // The two-byte length reaches 65535, and this string is one byte longer.
    EXPECT_THROW(bytes.WriteString(std::string(65536, 'x')), Error);
}

class ProtocolTest : public NetworkFixture {
protected:
    // Used for m_Run_s, by which Run is sent, and for m_Run_c, by which it is received, so that
    // what was sent can be read back.
    static constexpr const char* c_fields =
        "{\n"
        "\trequired string name = 1;\n"
        "\trequired int32 gold = 2;\n"
        "\trequired int16 depth = 3;\n"
        "\trequired int8 floor = 4;\n"
        "\trequired double luck = 5;\n"
        "\trequired bool alive = 6;\n"
        "\toptional int32 ignored = 7;\n"
        "\trepeated string cards = 8;\n"
        "\trepeated int16 tries = 9;\n"
        "\trepeated Place places = 10;\n"
        "\trequired Place home = 11;\n"
        "}\n";

    ProtocolTest() {
        const std::string schema =
            "message m_Run_s\n"s + c_fields + "message m_Run_c\n" + c_fields +
            "message Place\n{\n\trequired int32 x = 1;\n\trepeated Place next = 2;\n}\n"
            "message m_Deep_c\n{\n\trequired Deep deep = 1;\n}\n"
            "message Deep\n{\n\trequired Deep deep = 1;\n}\n"
            "message m_Text_s\n{\n\trequired string text = 1;\n}\n"
            "message m_Text_c\n{\n\trequired string text = 1;\n}\n"
            "message Place\n{\n}\n";
        // The source has to stand before Init, which reads the schema and the numbers from it. The
        // schema is captured by copy because the function outlives this constructor.
        TextResources::SetSource(
            {[](const std::string&) { return true; },
             [=](const std::string& name) {
                 return name == "ProtocolInfo"
                            ? schema
                            : "numbers of the messages\r\n1203,Run\r\n7,Deep\r\n8,Text\r\n"s;
             },
             [](const std::string&, int) {}});
        service.m_messageCallBack = [this](NetWorkMessage& message) {
            received.push_back(message.m_MessageType + JsonWriter::Write(message.m_data, JsonForm::device));
        };
        service.Init();
    }
    ~ProtocolTest() override { TextResources::SetSource({}); }

    // Builds a frame by hand: two bytes of length, one of number / 100, two of number, then the
    // body. The length leaves out its own two bytes, hence the 3. Number 8 with a body of four
    // bytes gives 00 07 00 00 08 and the body, 9 bytes in all.
    static std::string Frame(int number, const std::string& body) {
        ByteArray frame;
        frame.WriteShort(int32_t(body.size()) + 3);
        frame.WriteInt8(number / 100);
        frame.WriteShort(number);
        return frame.Bytes + body;
    }

    ProtocolNetworkService service;
    std::vector<std::string> received;
};

TEST_F(ProtocolTest, WhatIsSentCanBeReadBack) {
    // The schema defines Place twice. The first definition stays in force, as the places below
    // still have their fields.
    EXPECT_TRUE(Logged("protocol 有重复的Key! :Place"));
    Peer peer;
    Use<ProtocolNetworkService, SocketService>();
    NetworkManager::SetServer("127.0.0.1", peer.GetPort());
    NetworkManager::Connect();
    peer.Accept();
    EXPECT_TRUE(Reports({NetworkState::Connecting, NetworkState::Connected}));

    // Depth is given as text and still goes out as a number. Luck is added later, but the order of
    // the bytes follows the schema and not the JSON.
    JsonValue run = JsonReader::Parse(
        R"({"name":"汉","gold":-5,"depth":"-3","floor":-1,"alive":true,"cards":["a","bc"],"tries":[1,-2],)"
        R"("places":[{"x":1,"next":[{"x":2,"next":[]}]},{"x":3,"next":[]}],"home":{"x":4,"next":[]}})");
    EXPECT_THROW(NetworkManager::SendMessage("Run", run), Error) << "luck is missing";
    run.Set("luck", -0.0005);
    NetworkManager::SendMessage("Run", run);
    const std::string places =
        "\0\x02\0\0\0\x2a"                      // two in 42 bytes
        "\0\0\0\x18\0\0\0\x01\0\x01\0\0\0\x0e"  // the first has one
        "\0\0\0\x0a\0\0\0\x02\0\0\0\0\0\0"      // in itself
        "\0\0\0\x0a\0\0\0\x03\0\0\0\0\0\0"s;
    // The body has 106 bytes; with the 3 of the header the length says 109 (0x6d), and its own two
    // bytes make 111. Number 1203 gives 12 (0x0c) and 0x04b3.
    const std::string frame = peer.ReadBytes(111);
    EXPECT_EQ(frame.substr(0, 5), "\0\x6d\x0c\x04\xb3"s);
    EXPECT_THAT(frame, HasSubstr("\0\x03汉\xFF\xFF\xFF\xFB\xFF\xFD\xFF"s));
    // A list starts with its count and a four-byte length. For the cards that length is 3, the
    // letters of "a" and "bc" without their own prefixes.
    EXPECT_THAT(frame, HasSubstr("\x01\0\x02\0\0\0\x03\0\x01"
                                 "a\0\x02"
                                 "bc\0\x02\0\0\0\x04\0\x01\xFF\xFE"s +
                                 places));

    received.clear();
    // Two frames arrive byte by byte, so the service must hold the beginning of a frame until the
    // rest is there, and start cleanly on the second.
    for (char byte : frame + frame)
        service.SpiltMessage(1, {&byte, 1});
    // Not all values return unchanged: floor goes in as -1 and comes out as 255, luck goes in as
    // -0.0005 and comes out as -0.001.
    const std::string expected =
        R"(Run{"name":"\u6c49","gold":-5,"depth":-3,"floor":255,"luck":-0.001,"alive":true,"cards":["a","bc"],)"
        R"("tries":[1,-2],"places":[{"x":1,"next":[{"x":2,"next":[]}]},{"x":3,"next":[]}],)"
        R"("home":{"x":4,"next":[]}})";
    EXPECT_THAT(received, ElementsAre(expected, expected));

    peer.Send(frame);
    EXPECT_TRUE(RunUntil([&] { return !messages.empty(); }));
    EXPECT_THAT(messages, ElementsAre("Run"));
}

TEST_F(ProtocolTest, WhatCannotBeSentIsAnErrorThatNamesTheField) {
    const auto problemOf = [&](const std::string& type, const std::string& data) -> std::string {
        try {
            service.SendMessage(type, JsonReader::Parse(data));
            return "";
        } catch (const Error& error) {
            return error.what();
        }
    };
    EXPECT_EQ(problemOf("Nobody", "{}"),
              "ProtocolService GetSendByte Excepiton messageType is ->Nobody<-\nProtocolInfo NOT Exist "
              "->m_Nobody_s<-");
    EXPECT_THAT(
        problemOf("Run", R"({"gold":"many"})"),
        HasSubstr("CustomType is ->m_Run_s<-\nFieldName:->gold<-\nFieldType:->TYPE_int32<-\nRepeatType:->"
                  "RT_equired<-\nCustomType:-><-\n"));
    // The text would fit its own length field, but 65531 + 2 for that field + 3 for the header is
    // 65536, one more than the length of a frame can say.
    EXPECT_THAT(problemOf("Text", R"({"text":")" + std::string(65531, 'x') + "\"}"), HasSubstr("too long"));
}

TEST_F(ProtocolTest, BrokenFramesAreDroppedAloneAndNeverReadBeyondTheirEnd) {
    std::string deep;
    // Each four bytes open one more level of Deep, 10000 in all; decoding has to give up before
    // the stack does.
    for (int i = 0; i < 10000; i++)
        deep += "\0\0\0\x01"s;
    const std::string good = Frame(8, "\0\x02ok"s);
    // In turn: a length of 0 and one of 2, both below the 3 bytes of the header; an unknown
    // number; a text that claims 3 bytes where its frame has 2; and the deep nesting. The good
    // frame behind each must still arrive, which makes five.
    for (const std::string& bad :
         {"\0\0"s, "\0\x02\x01\0"s, Frame(9, ""), Frame(8, "\0\x03ok"s), Frame(7, deep)})
        service.SpiltMessage(1, bad + good);
    EXPECT_EQ(received.size(), 5u);
    EXPECT_TRUE(Logged("没有找到消息号！ 9"));
    EXPECT_TRUE(Logged("AnalysisData Excepiton Data is ->Text<-\nFieldName:->text<-"));
    EXPECT_TRUE(Logged("nested too deeply"));
    // 8 << 20 is 8388608 bytes in one piece, which raises an error instead of a log line.
    EXPECT_THROW(service.SpiltMessage(1, std::string(8 << 20, 'x')), Error);
}

TEST_F(ProtocolTest, FramesCrossTheEndOfTheBufferAndEndWithTheirConnection) {
    // An odd size, so that every part of a frame comes to lie across the end.
    const std::string frame = Frame(8, "\x7f\xf2"s + std::string(0x7ff2, 'x'));
    std::string stream;
    for (int i = 0; i < 40; i++)
        stream += frame;
    // A piece of 99991 bytes holds three frames and 1708 bytes of a fourth, so the cuts keep
    // moving through the frames. 20 rounds of 40 frames give 800, and comparing each with the
    // first shows that none was damaged.
    for (int i = 0; i < 20; i++)
        for (std::string_view rest = stream; !rest.empty();
             rest.remove_prefix(std::min<size_t>(rest.size(), 99991)))
            service.SpiltMessage(1, rest.substr(0, 99991));
    EXPECT_EQ(received.size(), 800u);
    EXPECT_EQ(std::ranges::count(received, received.front()), 800);

    service.SpiltMessage(1, std::string_view(frame).substr(0, 100));
    received.clear();
    // The first argument tells the connections apart. The 100 bytes left from connection 1 must be
    // forgotten, or this frame would be taken for their continuation.
    service.SpiltMessage(2, Frame(8, "\0\x02ok"s));
    EXPECT_THAT(received, ElementsAre(R"(Text{"text":"ok"})"));
}
