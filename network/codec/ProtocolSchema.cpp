/*
 * Parses the two schema texts line by line into lookup tables. ReadProtocolInfo turns message
 * blocks into field lists that keep the order of the text, which is the order on the wire, and
 * ReadMethodNameInfo fills one map from number to name and one back. Both texts must be read
 * before the getters are used, since these throw for what was not loaded.
 */
#include "network/codec/ProtocolSchema.h"

#include <algorithm>
#include <cctype>
#include <cstdint>

#include "base/Error.h"
#include "base/Logger.h"
#include "base/PlainText.h"

namespace {

// Ties a type number to the word that marks it in the schema text and to the name that error texts
// print.
struct Kind {
    int type;
    const char* word;
    const char* name;
};
// In the order in which a line is searched for them.
constexpr Kind c_kinds[] = {
    {ProtocolSchema::TYPE_int32, "int32", "TYPE_int32"},
    {ProtocolSchema::TYPE_int16, "int16", "TYPE_int16"},
    {ProtocolSchema::TYPE_int8, "int8", "TYPE_int8"},
    {ProtocolSchema::TYPE_string, "string", "TYPE_string"},
    {ProtocolSchema::TYPE_double, "double", "TYPE_double"},
    {ProtocolSchema::TYPE_bool, "bool", "TYPE_bool"},
};

bool Has(std::string_view line, std::string_view word) {
    return line.find(word) != std::string_view::npos;
}

bool IsSpace(char c) {
    return std::isspace(static_cast<unsigned char>(c));
}

// Letters, digits and underscores.
std::string_view TakeWord(std::string_view& line) {
    size_t size = 0;
    while (size < line.size() && (std::isalnum(static_cast<unsigned char>(line[size])) || line[size] == '_'))
        size++;
    const std::string_view word = line.substr(0, size);
    // The caller's view moves past the word too, so that WordAt can go on with the next one.
    line.remove_prefix(size);
    return word;
}

// The word at that place of an indented line; only white space may stand between words.
std::string WordAt(std::string_view line, int place) {
    std::string_view word;
    // In "    required int32 step = 1;" place 0 is "required", place 1 "int32" and place 2 "step".
    // A line without indentation, or with another character right after a word, gives an empty
    // text.
    for (int i = 0; i <= place; i++) {
        if (line.empty() || !IsSpace(line.front())) return "";
        while (!line.empty() && IsSpace(line.front()))
            line.remove_prefix(1);
        word = TakeWord(line);
    }
    return std::string(word);
}

// Of "message Name"; empty for other lines.
std::string BlockName(std::string_view line) {
    constexpr std::string_view c_head = "message";
    // Without the test for white space, a line that begins with "messages" would pass as a head
    // too.
    if (!line.starts_with(c_head) || line.size() == c_head.size() || !IsSpace(line[c_head.size()])) return "";
    line.remove_prefix(c_head.size() + 1);
    return std::string(TakeWord(line));
}

}  // namespace

// A field that was never filled in prints "Error" for both its type and its repeat type, as their
// defaults 0 and -1 match no constant.
std::string ProtocolSchema::Field::Describe(const std::string& step) const {
    return step + "<-\nFieldName:->" + name + "<-\nFieldType:->" + GetFieldType(type) + "<-\nRepeatType:->" +
           GetRepeatType(spl) + "<-\nCustomType:->" + vp + "<-\n";
}

void ProtocolSchema::ReadProtocolInfo(std::string_view content) {
    // Null between blocks; otherwise the list that takes the fields of the current block.
    Block* open = nullptr;
    Block repeated;  // read, but not kept
    for (std::string_view line : PlainText::Split(content, '\n')) {
        if (!open) {
            if (!Has(line, "message")) continue;
            const std::string name = BlockName(line);
            const auto [block, isNew] = m_protocolInfo.try_emplace(name);
            if (!isNew) Logger::Error("protocol 有重复的Key! :" + name);
            // The first definition of a name holds. The fields of a later one must still be
            // consumed up to its brace, so they go to the list that is thrown away.
            open = isNew ? &block->second : &repeated;
        } else if (Has(line, "}")) {
            open = nullptr;
        } else if (Has(line, "required")) {
            open->push_back(ReadField(line, RT_equired));
        } else if (Has(line, "repeated")) {
            open->push_back(ReadField(line, RT_repeated));
        }
    }
}

ProtocolSchema::Field ProtocolSchema::ReadField(std::string_view line, int repeatType) {
    Field field;
    field.spl = repeatType;
    AddType(field, line);
    AddName(field, line);
    return field;
}

void ProtocolSchema::AddName(Field& field, std::string_view line) {
    field.name = WordAt(line, 2);
}

void ProtocolSchema::AddType(Field& field, std::string_view line) {
    const auto kind =
        std::ranges::find_if(c_kinds, [&](const Kind& candidate) { return Has(line, candidate.word); });
    // A line without any of the words refers to a block: "repeated Place places = 2;" gives
    // TYPE_custom with "Place" in vp.
    field.type = kind == std::end(c_kinds) ? TYPE_custom : kind->type;
    if (field.type == TYPE_custom) field.vp = WordAt(line, 1);
}

void ProtocolSchema::ReadMethodNameInfo(std::string_view content) {
    for (std::string_view line : PlainText::Split(content, '\n')) {
        // Lines without a comma, such as blank ones, are passed over; all others must be well
        // formed.
        const size_t comma = line.find(',');
        if (comma == std::string_view::npos) continue;
        std::string_view rest = line.substr(comma + 1);
        const std::string name(TakeWord(rest));
        // The comma was found, so line[0] exists. A line that begins with anything but a digit,
        // such as a sign or a space, gets -1 and is refused by the range test.
        const int index =
            std::isdigit(static_cast<unsigned char>(line[0])) ? PlainText::ToInt(line.substr(0, comma)) : -1;
        if (name.empty() || index < 0 || index > UINT16_MAX)
            throw Error("not the number and the name of a message: " + std::string(line));
        // Both insertions must succeed: after "7,Move", neither "7,Stop" nor "8,Move" is accepted.
        const bool isNew = m_methodNameInfo.try_emplace(index, name).second &&
                           m_methodIndexInfo.try_emplace(name, index).second;
        if (!isNew) throw Error("the number or the name is there already: " + std::string(line));
    }
}

const ProtocolSchema::Block& ProtocolSchema::GetBlock(const std::string& name) const {
    const auto found = m_protocolInfo.find(name);
    if (found == m_protocolInfo.end()) throw Error("ProtocolInfo NOT Exist ->" + name + "<-");
    // The reference points into the map. It outlasts later insertions, because an unordered_map
    // does not move its elements.
    return found->second;
}

int ProtocolSchema::GetMethodIndex(const std::string& messageType) const {
    const auto found = m_methodIndexInfo.find(messageType);
    if (found == m_methodIndexInfo.end()) throw Error("GetMethodIndex ERROR! NOT Find " + messageType);
    return found->second;
}

const std::string& ProtocolSchema::GetMethodName(int index) const {
    const auto found = m_methodNameInfo.find(index);
    if (found == m_methodNameInfo.end()) throw Error("没有找到消息号！ " + std::to_string(index));
    return found->second;
}

std::string ProtocolSchema::GetFieldType(int type) {
    // Custom types have no word of their own and so no entry in c_kinds; the loop would not find
    // them.
    if (type == TYPE_custom) return "TYPE_custom";
    for (const Kind& kind : c_kinds)
        if (kind.type == type) return kind.name;
    return "Error";
}

std::string ProtocolSchema::GetRepeatType(int repeatType) {
    if (repeatType == RT_equired) return "RT_equired";
    return repeatType == RT_repeated ? "RT_repeated" : "Error";
}
