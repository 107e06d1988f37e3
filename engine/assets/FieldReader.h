#pragma once

#include <functional>
#include <string>
#include <unordered_map>
#include <vector>

#include "base/Types.h"
#include "engine/assets/PackedData.h"

// Reads the fields of described objects from their packed form: a table of all texts and names, then numbers.
// The packer writes it (tools/packer/FieldWriter.h), so the two go together:
//
//   fields   count, then for each its name and its value
//   values   bool and enumeration: number or member name; integer: zigzag; real: 4 bytes; text: its number
//            optional and pointer: 0 or 1 and the value
//            pointer to an asset: its path; to a record: class and fields
//            list and map: count, then the values
//            reference: a number that the reader's owner understands
//
// Damaged data throws; it never reads past the end.
class FieldReader {
public:
    // source names the file and the asset in errors.
    FieldReader(const PackedData& data, std::string source);

    void ReadFields(void* object, const ClassInfo& info);
    void ReadValue(void* value, const ValueType& type);

    uint64_t ReadNumber();
    int64_t ReadSigned();
    float ReadReal();
    const std::string& ReadText();
    const std::string& GetSource() const { return source; }

    // Connects a Ref field to the scene object or component that the number stands for. It may keep the
    // value's address and do so later.
    std::function<void(void* value, const ValueType& type, uint64_t number)> connect;

private:
    void ReadPointer(void* value, const ValueType& type);
    void ReadMap(void* value, const ValueType& type);
    const FieldInfo& FindField(const ClassInfo& info, size_t name);
    size_t ReadCount();
    [[noreturn]] void Fail(const std::string& problem) const;

    PackedData data;
    std::string source;
    const char* at;
    const char* end;
    std::vector<std::string> texts;
    std::unordered_map<const ClassInfo*, std::vector<const FieldInfo*>> fieldsByName;
};
