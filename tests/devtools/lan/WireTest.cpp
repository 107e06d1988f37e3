/*
 * Fixes the byte form of everything the LAN messages are made of, by comparing written values with
 * hex texts and reading them back. Since peers exchange these bytes, a changed expectation here
 * means a changed protocol. The tests need no connection, and apart from Chat they use nothing of
 * the fixture.
 */
#include "base/Encoding.h"
#include "devtools/lan/services/StringBytesConverter.h"
#include "devtools/lan/wire/CRC32C.h"
#include "tests/devtools/lan/Peers.h"

using namespace SimpleNetCore;

namespace {

// Writes a value, compares the bytes, and reads it back.
template <class T>
void Check(const T& value, const std::string& bytes, ByteOrder order = ByteOrder::BigEndian) {
    // The same order goes to writer and reader, as the bytes themselves don't tell it.
    NetDataWriter writer(order);
    writer.Put(value);
    EXPECT_EQ(Encoding::ToUpperHex(writer.CopyData()), bytes);
    NetDataReader reader(order, writer.Data());
    EXPECT_EQ(reader.Get<T>(), value) << bytes;
    EXPECT_TRUE(reader.EndOfData());

    // With the last byte missing, TryGet has to fail and leave the position at the start, even if
    // it had already read a length or a first element.
    NetDataReader shortened(order, writer.Data().substr(0, writer.Length() - 1));
    T read;
    EXPECT_FALSE(shortened.TryGet(read)) << bytes;
    EXPECT_EQ(shortened.Position(), 0u);
}

}  // namespace

TEST(LanWireTest, ValuesHaveTheirBytes) {
    // Texts and lists begin with a count of four bytes. For a text it counts bytes, not
    // characters: "中" has three. The list {"a", ""} is the count 2, then length 1 with 61, then
    // length 0. A colour takes one byte per channel in hundredths, so 0.5 is 50, or hex 32. The
    // quaternion takes twelve bytes, not sixteen.
    Check(1, "00000001");
    Check(1, "01000000", ByteOrder::LittleEndian);
    Check(int64_t(-2), "FFFFFFFFFFFFFFFE");
    Check(1.5f, "3FC00000");
    Check(1.5, "3FF8000000000000");
    Check(true, "01");
    Check(std::string("中"), "00000003E4B8AD");
    Check(std::string(), "00000000");
    Check(std::vector<std::string>{"a", ""}, "00000002000000016100000000");
    Check(std::vector<bool>{true, false}, "000000020100");
    Check(Color{1, 0.5f, 0, 1}, "64320064");
    Check(Vector2(1.5f, 0), "3FC0000000000000");
    Check(Quaternion(1, 0, 0, 0), "000000000000000000000000");
}

TEST(LanWireTest, DecimalsAndUtf16TextsHaveTheirBytes) {
    const EndianBitConverter little(ByteOrder::LittleEndian);
    // 25 with a scale of 1 in bits 16 to 23 of the last word: 25 / 10 = 2.5.
    const Decimal twoAndAHalf{{25, 0, 0, 1 << 16}};
    const std::string bytes = little.GetBytes(twoAndAHalf);
    EXPECT_EQ(Encoding::ToUpperHex(bytes), "19000000000000000000000000000100");
    EXPECT_EQ(little.ToDecimal("x" + bytes, 1), twoAndAHalf);
    // From offset 1 only 15 of the 16 bytes are left.
    EXPECT_THROW(little.ToDecimal(bytes, 1), Error);

    using SimpleNetManager::Utils::StringBytesConverter;
    // Two bytes per unit, the low one first. "中" is U+4E2D, hence 2D-4E; the emoji lies above
    // U+FFFF and needs the pair D83D DE00. Three bytes, as in "odd", are no whole number of units.
    const std::string units = StringBytesConverter::GetBytes("a中😀");
    EXPECT_EQ(EndianBitConverter::ToString(units), "61-00-2D-4E-3D-D8-00-DE");
    EXPECT_EQ(StringBytesConverter::GetString(units), "a中😀");
    EXPECT_THROW(StringBytesConverter::GetString("odd"), Error);
}

TEST(LanWireTest, PackedNumbersAreShort) {
    // The pairs sit on both sides of each step in length. Up to 240 the byte is the value. Up to
    // 2287 the rest above 240 is split: 2287 - 240 = 2047 is 7FF, so F1 + 7 = F8, then FF. F9
    // leads two bytes holding the value less 2288. From 67824 on the first byte tells how many
    // follow, lowest first even in a big-endian writer: 67824 is 0108F0, written F0 08 01.
    const std::pair<uint64_t, const char*> cases[] = {
        {240, "F0"},       {241, "F101"},       {2287, "F8FF"},          {2288, "F90000"},
        {67823, "F9FFFF"}, {67824, "FAF00801"}, {1 << 24, "FB00000001"}, {~uint64_t(0), "FFFFFFFFFFFFFFFFFF"},
    };
    for (const auto& [value, bytes] : cases) {
        NetDataWriter writer(ByteOrder::BigEndian);
        writer.PutPackedULong(value);
        EXPECT_EQ(Encoding::ToUpperHex(writer.CopyData()), bytes);
        EXPECT_EQ(NetDataReader(ByteOrder::BigEndian, writer.Data()).GetPackedULong(), value);
    }
}

TEST(LanWireTest, ValuesOfAnyTypeAreWrittenByTheirType) {
    // This test has no fixture to register Chat, and reading it back by its type needs that.
    Types::Register<Chat>();
    NetDataWriter writer(ByteOrder::BigEndian);
    writer.PutValue(int64_t(7));
    writer.PutValue("text");
    writer.PutValue(Ptr<INetSerializable>(MakePtr<Chat>("hello", 3)));
    EXPECT_THROW(writer.PutValue(std::vector<std::string>()), Error);

    NetDataReader reader(ByteOrder::BigEndian, writer.Data());
    // The caller names the type of each value, in the order of writing.
    EXPECT_EQ(reader.GetValue(typeid(int64_t)).Get<int64_t>(), 7);
    EXPECT_EQ(reader.GetValue(typeid(std::string)).Get<std::string>(), "text");
    auto chat = CastPtr<Chat>(reader.GetValue(typeid(Chat)).Get<Ptr<INetSerializable>>());
    EXPECT_EQ(chat->text, "hello");
    // A type that was never registered can't be built from bytes.
    EXPECT_THROW(reader.GetValue(typeid(LanTest)), Error);
}

// A count is only a claim of the peer: it must neither take memory nor read on behind the end.
TEST(LanWireTest, CountsAreNotBelieved) {
    // The counts are 2,147,483,647 and -1 with a single byte behind them, and 2 with nothing
    // behind it.
    for (const char* bytes : {"7FFFFFFF00", "FFFFFFFF00", "00000002"}) {
        const std::string data = Encoding::FromHex(bytes);
        EXPECT_THROW(NetDataReader(ByteOrder::BigEndian, data).Get<std::vector<int>>(), Error) << bytes;
    }
}

TEST(LanWireTest, ChecksumIsCastagnolis) {
    // The usual check value of CRC-32C for these nine digits.
    EXPECT_EQ(CRC32C::Compute("123456789"), 0xE3069283u);
}
