#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "base/Types.h"
#include "framework/util/json/JsonValue.h"

// How objects become JSON trees and back. All text forms of objects share the walk over the registered fields
// and differ only in this.
struct TreeRules {
    bool keepsNones = false;             // also null elements of lists and dictionaries are written
    bool hasEnumerationNumbers = false;  // enumerations by number instead of by name
    bool hasNumberKeys = true;           // number keys of dictionaries stand without quotes
    bool hasClassNames = false;          // derived objects name their class
    bool ignoresMarks = false;           // also members marked as not serialised
    bool hasPrivateFields = true;        // also described members that are not public

    // Null, or a value of another kind, is an error where an object or a list is expected; null is the empty
    // text and 0. Texts may name the class of an object.
    bool isStrict = false;
    // Makes an object of a class from the tree it will be filled from and the tree around that. Empty: as
    // usual.
    std::function<std::shared_ptr<void>(const ClassInfo& info, const JsonValue& tree,
                                        const JsonValue* parent)>
        create;

    static constexpr const char* classNameKey = "$orvelType";
};

// The walk itself. Fields go in declaration order, own ones before inherited ones; callbacks, references to
// scene objects and members marked as not serialised are left out, and so are null pointers and std::nullopt.
class ObjectTree {
public:
    static JsonValue ToTree(const ValueType& type, const void* value, const TreeRules& rules);
    static JsonValue ClassOrStructToJsonObject(const ClassInfo& info, const void* object,
                                               const TreeRules& rules);

    // Fill a value from a tree. Unknown members are ignored, absent ones keep what they have. Throws Error
    // where a part does not fit its type.
    static void FromTree(const JsonValue& tree, const ValueType& type, void* value, const TreeRules& rules,
                         const JsonValue* parent = nullptr);
    static void JsonObjectToClassOrStruct(const JsonValue& tree, const ClassInfo& info, void* object,
                                          const TreeRules& rules);

    // The names of all members below a type that must not be shown.
    static std::vector<std::string> FindSecrets(const ValueType& type);
    static std::vector<std::string> FindSecrets(const ClassInfo& info);
};
