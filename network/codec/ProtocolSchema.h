#pragma once

#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

// Where a reader of the schema text stands: outside of a block, or in one.
enum class AnalysisProtocolStatus { None = 0, Message = 1 };

// What the binary protocol sends under which name: the blocks of fields that messages consist of, and the
// numbers of the messages. Both come from texts that the server shares.
//
//     message m_Move_s {                    what the client sends as "Move"; "m_Move_c" is what it receives
//         required int32 step = 1;
//         repeated Place places = 2;        Place is a block of its own
//     }
class ProtocolSchema {
public:
    static constexpr int TYPE_string = 1;
    static constexpr int TYPE_int32 = 2;
    static constexpr int TYPE_double = 3;
    static constexpr int TYPE_bool = 4;
    static constexpr int TYPE_custom = 5;
    static constexpr int TYPE_int8 = 6;
    static constexpr int TYPE_int16 = 7;

    static constexpr int RT_equired = 0;  // one value
    static constexpr int RT_repeated = 1;

    struct Field {
        std::string name;
        int type = 0;
        int spl = -1;    // one value or a list
        std::string vp;  // the block of a custom type

        // For error texts: what was being done, and with which field.
        std::string Describe(const std::string& step) const;
    };
    using Block = std::vector<Field>;

    void ReadProtocolInfo(std::string_view content);
    // Lines of "number,name". Throws Error when one is malformed or repeated.
    void ReadMethodNameInfo(std::string_view content);

    // These throw Error for what there is not.
    const Block& GetBlock(const std::string& name) const;
    int GetMethodIndex(const std::string& messageType) const;
    const std::string& GetMethodName(int index) const;

    // The names that error texts use.
    static std::string GetFieldType(int type);
    static std::string GetRepeatType(int repeatType);

private:
    static Field ReadField(std::string_view line, int repeatType);
    static void AddName(Field& field, std::string_view line);
    static void AddType(Field& field, std::string_view line);

    std::unordered_map<std::string, Block> m_protocolInfo;
    std::unordered_map<int, std::string> m_methodNameInfo;
    std::unordered_map<std::string, int> m_methodIndexInfo;
};
