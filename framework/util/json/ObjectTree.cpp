/*
 * Converts described C++ values to JSON trees and back, led at run time by ValueType and
 * ClassInfo. ToTree and FromTree choose by kind of value and recurse through the helpers for
 * lists, dictionaries, pointers and classes. The same TreeRules travel down the whole recursion
 * and settle what happens to nulls, private fields, class names and values of the wrong kind.
 * Reading fills storage that already exists, so fields that the tree doesn't mention keep what
 * they held. FindSecrets walks the type descriptions alone, without a value.
 */
#include "framework/util/json/ObjectTree.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstring>
#include <unordered_set>

#include "base/Error.h"
#include "base/PlainText.h"

namespace {

// A number without a member name is written in digits, which ReadEnumMember takes back.
std::string EnumText(const EnumInfo& info, int64_t number) {
    const std::string* name = info.FindName(number);
    return name ? *name : std::to_string(number);
}

JsonValue IntegerTree(const ValueType& type, const void* value) {
    int64_t number = type.GetInteger(value);
    // The number arrives in a signed variable, so an unsigned one beyond INT64_MAX looks negative.
    // The cast restores it: -1 becomes 18446744073709551615.
    if (!type.IsSigned() && type.GetSize() == 8) return uint64_t(number);
    return number;
}

JsonValue AnyTree(const Value& value) {
    if (value.IsNone()) return nullptr;
    // A tree held in the value is taken over as it is, which is how lists and dictionaries read by
    // ReadAny come out again. Kinds not tried here end up as text.
    if (auto* tree = value.TryGet<JsonValue>()) return *tree;
    if (auto* truth = value.TryGet<bool>()) return *truth;
    if (auto* number = value.TryGet<int>()) return *number;
    if (auto* number = value.TryGet<int64_t>()) return *number;
    if (auto* number = value.TryGet<float>()) return *number;
    if (auto* number = value.TryGet<double>()) return *number;
    return value.ToText();
}

JsonValue ListArrayToJsonObject(const ValueType& type, const void* value, const TreeRules& rules) {
    JsonValue::List items;
    size_t count = type.GetCount(value);
    items.reserve(count);
    for (size_t i = 0; i < count; i++) {
        JsonValue item = ObjectTree::ToTree(type.GetElement(), type.GetItem(value, i), rules);
        // Without keepsNones the later items move up: a, null, b becomes a, b, so positions are
        // not preserved.
        if (rules.keepsNones || !item.IsNull()) items.push_back(std::move(item));
    }
    return items;
}

JsonValue DictionaryToJsonObject(const ValueType& type, const void* value, const TreeRules& rules) {
    JsonValue::Dictionary members;
    size_t count = type.GetCount(value);
    members.reserve(count);
    for (size_t i = 0; i < count; i++) {
        JsonValue item = ObjectTree::ToTree(type.GetElement(), type.GetItem(value, i), rules);
        if (item.IsNull() && !rules.keepsNones) continue;
        // The key follows the same rules as a value, so an enumeration key is a name or a number
        // depending on hasEnumerationNumbers. ToText throws Error for a key that is a list or
        // dictionary.
        JsonValue key = ObjectTree::ToTree(type.GetKey(), type.GetKeyAt(value, i), rules);
        members.push_back({key.ToText(), std::move(item), key.IsNumber() && rules.hasNumberKeys});
    }
    return members;
}

// Numbers written by a peer as texts or with a point are taken as well.
int64_t ReadInteger(const JsonValue& tree) {
    if (auto* number = tree.As<int64_t>()) return *number;
    // Numbers beyond the signed range turn negative here; FillInteger tells them from truly
    // negative ones by the kind of the tree.
    if (auto* number = tree.As<uint64_t>()) return int64_t(*number);
    if (auto* truth = tree.As<bool>()) return *truth;
    if (auto* text = tree.As<std::string>()) return PlainText::ToInteger(*text);
    if (auto* number = tree.As<double>()) {
        // Under the default rounding mode halves go to the even neighbour: 2.5 gives 2 and 3.5
        // gives 4. The limit lies just below 2^63, where the cast would overflow; NaN and infinity
        // fail the comparison too and reach the throw.
        double rounded = std::nearbyint(*number);
        if (std::abs(rounded) < 9.2e18) return int64_t(rounded);
    }
    throw Error(std::string("A number was expected, not ") + tree.GetKindName());
}

void FillInteger(const JsonValue& tree, const ValueType& type, void* value) {
    int64_t number = ReadInteger(tree);
    bool isUnsigned64 = !type.IsSigned() && type.GetSize() == 8;
    bool wasUnsigned = tree.As<uint64_t>() != nullptr;
    // A negative number is right in two cases: a negative number for a place that is not unsigned
    // 64-bit, or the bits of a huge one for a place that is. So -1 is refused for a uint64_t, and
    // 18446744073709551615, which also arrives as -1, is refused for an int32_t.
    if (isUnsigned64 != wasUnsigned && number < 0)
        throw Error("The number " + tree.ToText() + " does not fit");
    if (!type.SetInteger(value, number)) throw Error("The number " + tree.ToText() + " does not fit");
}

double ReadReal(const JsonValue& tree) {
    if (auto* number = tree.As<double>()) return *number;
    if (auto* number = tree.As<float>()) return *number;
    if (auto* text = tree.As<std::string>()) return PlainText::ToDouble(*text);
    // Must come before ReadInteger, which would return 9223372036854775808 as a negative number.
    if (auto* number = tree.As<uint64_t>()) return double(*number);
    return double(ReadInteger(tree));
}

// Any number but zero counts as true, so 0.5 does. Texts go to ToBool first, because ReadReal
// would try to read them as numbers.
void FillBool(const JsonValue& tree, const ValueType& type, void* value) {
    bool truth = false;
    if (auto* text = tree.As<std::string>())
        truth = PlainText::ToBool(*text);
    else
        truth = ReadReal(tree) != 0;
    type.SetInteger(value, truth);
}

// Digits count as a number only when they fill the whole name: "12" is 12, while "12a" and an
// empty name are looked up as member names.
int64_t ReadEnumMember(const EnumInfo& info, std::string_view name) {
    int64_t number = 0;
    auto [rest, problem] = std::from_chars(name.data(), name.data() + name.size(), number);
    bool isNumber = problem == std::errc() && rest == name.data() + name.size();
    return isNumber ? number : PlainText::ToEnum(info, name);
}

// A member's name, several joined by commas, or the number.
void FillEnum(const JsonValue& tree, const ValueType& type, void* value) {
    int64_t number = 0;
    if (auto* text = tree.As<std::string>()) {
        for (std::string_view name : PlainText::Split(*text, ',')) {
            // The parts are combined bit by bit, so "1, 4" gives 5; Trim allows blanks around the
            // commas.
            number |= ReadEnumMember(type.GetEnum(), PlainText::Trim(name));
        }
    } else {
        number = ReadInteger(tree);
    }
    if (!type.SetInteger(value, number)) throw Error("The number " + tree.ToText() + " is no such member");
}

// Converts a plain value to the plain type of its place.
void ChangeType(const JsonValue& tree, const ValueType& type, void* value) {
    // The last branch takes whatever is left, so callers may pass only the five plain kinds, as
    // FromTree does. A text place accepts any plain value in its ToText form: 5 becomes "5" and
    // true becomes "True".
    if (type.kind == ValueKind::Bool)
        FillBool(tree, type, value);
    else if (type.kind == ValueKind::Integer)
        FillInteger(tree, type, value);
    else if (type.kind == ValueKind::Real)
        type.SetReal(value, ReadReal(tree));
    else if (type.kind == ValueKind::Text)
        type.SetText(value, tree.ToText());
    else
        FillEnum(tree, type, value);
}

// Replaces the old content rather than adding to it. As the reset comes first, a tree that is no
// list leaves the place empty under lenient rules. The parent handed to the items is the object
// around the list, not the list itself.
void JsonObjectToList(const JsonValue& tree, const ValueType& type, void* value, const TreeRules& rules,
                      const JsonValue* parent) {
    type.Reset(value);
    const JsonValue::List* items = tree.AsList();
    if (!items) {
        if (rules.isStrict) throw Error(std::string("A list was expected, not ") + tree.GetKindName());
        return;
    }
    for (const JsonValue& item : *items) {
        type.Append(value, [&](void* target) {
            // Lenient rules skip a null item. Under strict rules it goes on to FromTree, which
            // resets a plain element and throws for an object or a list.
            if (item.IsNull() && !rules.isStrict) return false;
            ObjectTree::FromTree(item, type.GetElement(), target, rules, parent);
            return true;
        });
    }
}

// JSON keys are texts, so a number or enumeration key is read back from its text by FromTree into
// a local number, whose address then goes to Insert. Text keys need no conversion.
void* InsertKey(const std::string& key, const ValueType& type, void* value, const TreeRules& rules) {
    const ValueType& keyType = type.GetKey();
    if (keyType.kind == ValueKind::Text) return type.Insert(value, &key);
    if (keyType.kind != ValueKind::Integer && keyType.kind != ValueKind::Enumeration)
        throw Error("A dictionary can't have such keys");
    int64_t number = 0;  // large enough for any of them
    ObjectTree::FromTree(key, keyType, &number, rules);
    return type.Insert(value, &number);
}

void JsonObjectToDictionary(const JsonValue& tree, const ValueType& type, void* value, const TreeRules& rules,
                            const JsonValue* parent) {
    type.Reset(value);
    const JsonValue::Dictionary* members = tree.AsDictionary();
    if (!members) {
        if (rules.isStrict) throw Error(std::string("A dictionary was expected, not ") + tree.GetKindName());
        return;
    }
    for (const JsonMember& member : *members) {
        // The count from before the insertion is the only sign of a duplicate. Different texts can
        // meet in one key, such as an enumeration member's name and its number.
        size_t count = type.GetCount(value);
        void* item = InsertKey(member.key, type, value, rules);
        if (type.GetCount(value) == count)
            throw Error("An item with the same key has already been added: " + member.key);
        // Unlike in a list, a null under lenient rules keeps its entry: the key stays, with the
        // value that Insert gave it.
        if (!member.value.IsNull() || rules.isStrict)
            ObjectTree::FromTree(member.value, type.GetElement(), item, rules, parent);
    }
}

// A text may name a class that fits the place, and nothing else: it can come from outside.
const ClassInfo& FindTargetClass(const JsonValue& tree, const ClassInfo& declared) {
    const JsonValue* name = tree.Find(TreeRules::classNameKey);
    if (!name) return declared;
    // A class name that is not a text is treated like an unknown one and refused.
    const ClassInfo* info = name->As<std::string>() ? Types::Find(*name->As<std::string>()) : nullptr;
    // Is(declared) guarantees that the object made later can stand behind a pointer to the
    // declared class.
    if (!info || !info->Is(declared)) throw Error("No such class for this place: " + name->ToText());
    return *info;
}

void FillPointer(const JsonValue& tree, const ValueType& type, void* value, const TreeRules& rules,
                 const JsonValue* parent) {
    const ClassInfo* info = &type.GetClass();
    // The hook sees the tree and the object around it, so it can choose or reuse an object by
    // their content. When it gives none, the pointer gets a new object below.
    std::shared_ptr<void> made = rules.create ? rules.create(*info, tree, parent) : nullptr;
    if (made) {
        // The object goes to its place before its members are read. It is filled as the declared
        // class, and a class name in the tree is not consulted on this path.
        type.Share(value, made, *info);
        ObjectTree::JsonObjectToClassOrStruct(tree, *info, made.get(), rules);
        return;
    }
    // Lenient rules ignore a class name and make the declared class.
    if (rules.isStrict) info = &FindTargetClass(tree, *info);
    ObjectTree::JsonObjectToClassOrStruct(tree, *info, type.EmplaceClass(value, *info), rules);
}

Value ReadAny(const JsonValue& tree) {
    if (auto* text = tree.As<std::string>()) return *text;
    if (auto* truth = tree.As<bool>()) return *truth;
    if (auto* number = tree.As<int64_t>()) return *number;
    if (auto* number = tree.As<double>()) return *number;
    if (tree.IsNull()) return nullptr;
    // Lists, dictionaries and the remaining number kinds stay trees inside the Value.
    return tree;
}

// Declared ahead because the two overloads call each other.
void CollectSecrets(const ClassInfo& info, std::vector<std::string>& names,
                    std::unordered_set<const ClassInfo*>& visited);

void CollectSecrets(const ValueType& type, std::vector<std::string>& names,
                    std::unordered_set<const ClassInfo*>& visited) {
    switch (type.kind) {
        case ValueKind::Object:
        case ValueKind::Pointer:
            CollectSecrets(type.GetClass(), names, visited);
            break;
        case ValueKind::Optional:
        case ValueKind::List:
        case ValueKind::Map:
            // Follows the values of a dictionary only, not its keys.
            CollectSecrets(type.GetElement(), names, visited);
            break;
        default:
            break;
    }
}

void CollectSecrets(const ClassInfo& info, std::vector<std::string>& names,
                    std::unordered_set<const ClassInfo*>& visited) {
    // Each class is entered once, which ends the recursion for classes that refer to themselves,
    // directly or through others. A name can still occur twice when two classes each have a secret
    // field of that name.
    if (!visited.insert(&info).second) return;
    for (const FieldInfo& field : info.GetFields()) {
        if (field.isSecret) names.push_back(field.name);
        CollectSecrets(*field.type, names, visited);
    }
}

}  // namespace

// The value must point to storage of exactly this type, since each branch reads it through the
// type's accessors without a check.
JsonValue ObjectTree::ToTree(const ValueType& type, const void* value, const TreeRules& rules) {
    switch (type.kind) {
        case ValueKind::Bool:
            return type.GetInteger(value) != 0;
        case ValueKind::Integer:
            return IntegerTree(type, value);
        case ValueKind::Real:
            // Kept as a float so that the writer can use its short form; widened to double, 0.1f
            // would be 0.10000000149011612.
            if (type.GetSize() == 4) return float(type.GetReal(value));
            return type.GetReal(value);
        case ValueKind::Text:
            return type.GetText(value);
        case ValueKind::Enumeration:
            if (rules.hasEnumerationNumbers) return type.GetInteger(value);
            return EnumText(type.GetEnum(), type.GetInteger(value));
        case ValueKind::Object:
            return ClassOrStructToJsonObject(type.GetClass(), value, rules);
        case ValueKind::Optional: {
            const void* target = type.GetTarget(value);
            return target ? ToTree(type.GetElement(), target, rules) : JsonValue();
        }
        case ValueKind::Pointer: {
            const void* target = type.GetTarget(value);
            // Uses the class of the object itself, not the declared one, so the fields of a
            // derived class are written too.
            return target ? ClassOrStructToJsonObject(type.GetTargetClass(value), target, rules)
                          : JsonValue();
        }
        case ValueKind::List:
            return ListArrayToJsonObject(type, value, rules);
        case ValueKind::Map:
            return DictionaryToJsonObject(type, value, rules);
        case ValueKind::Any:
            return AnyTree(*static_cast<const Value*>(value));
        case ValueKind::Reference:
        case ValueKind::Opaque:
            break;
    }
    // Null stands for "no JSON form" here, and a field with this result is left out of its object.
    return nullptr;
}

JsonValue ObjectTree::ClassOrStructToJsonObject(const ClassInfo& info, const void* object,
                                                const TreeRules& rules) {
    const std::vector<FieldInfo>& fields = info.GetFields();
    JsonValue::Dictionary members;
    members.reserve(fields.size());
    // Comes before all fields and only for classes with a base, where the declared type may not
    // tell the class. FindTargetClass reads it back.
    if (rules.hasClassNames && info.GetBase()) members.push_back({TreeRules::classNameKey, info.GetName()});
    for (const FieldInfo& field : fields) {
        if (field.isNotSerialised && !rules.ignoresMarks) continue;
        if (!field.isPublic && !rules.hasPrivateFields) continue;
        JsonValue value = ToTree(*field.type, field.In(object), rules);
        // Null fields are dropped even with keepsNones, which concerns only the items of lists and
        // dictionaries.
        if (!value.IsNull()) members.push_back({field.name, std::move(value)});
    }
    return members;
}

void ObjectTree::FromTree(const JsonValue& tree, const ValueType& type, void* value, const TreeRules& rules,
                          const JsonValue* parent) {
    // Null needs its own table. Optional and Any are reset under both rules, a pointer only under
    // lenient ones. A plain value is reset under strict rules and left alone under lenient ones:
    // an integer holding 5 becomes its reset value or stays 5. Under strict rules the others go on
    // to the switch, where enumerations, pointers, objects, lists and dictionaries throw.
    if (tree.IsNull()) {
        bool isPlain = type.kind == ValueKind::Bool || type.kind == ValueKind::Integer ||
                       type.kind == ValueKind::Real || type.kind == ValueKind::Text;
        bool mayBeNone = type.kind == ValueKind::Optional || type.kind == ValueKind::Any ||
                         (type.kind == ValueKind::Pointer && !rules.isStrict);
        if (mayBeNone || (rules.isStrict && isPlain)) type.Reset(value);
        if (!rules.isStrict || mayBeNone || isPlain) return;
    }
    switch (type.kind) {
        case ValueKind::Bool:
        case ValueKind::Integer:
        case ValueKind::Real:
        case ValueKind::Text:
        case ValueKind::Enumeration:
            ChangeType(tree, type, value);
            break;
        case ValueKind::Object:
            JsonObjectToClassOrStruct(tree, type.GetClass(), value, rules);
            break;
        case ValueKind::Optional:
            // Emplace makes the inner value first, and the element is then filled in place.
            FromTree(tree, type.GetElement(), type.Emplace(value), rules, parent);
            break;
        case ValueKind::Pointer:
            FillPointer(tree, type, value, rules, parent);
            break;
        case ValueKind::List:
            JsonObjectToList(tree, type, value, rules, parent);
            break;
        case ValueKind::Map:
            JsonObjectToDictionary(tree, type, value, rules, parent);
            break;
        case ValueKind::Any:
            *static_cast<Value*>(value) = ReadAny(tree);
            break;
        case ValueKind::Reference:
        // Nothing is read into these kinds, and a member for them raises no error.
        case ValueKind::Opaque:
            break;
    }
}

// Throws for anything but a dictionary, even under lenient rules, which let a mismatched list or
// dictionary field pass as empty.
void ObjectTree::JsonObjectToClassOrStruct(const JsonValue& tree, const ClassInfo& info, void* object,
                                           const TreeRules& rules) {
    const JsonValue::Dictionary* members = tree.AsDictionary();
    if (!members) throw Error(std::string("A dictionary was expected, not ") + tree.GetKindName());
    const std::vector<FieldInfo>& fields = info.GetFields();
    size_t next = 0;  // members mostly come in the order of the fields
    for (const JsonMember& member : *members) {
        // Tries the field after the last match first and searches from the start only when that
        // fails. With fields a, b, c and members c, a, both are found by search; members a, b, c
        // need none.
        auto fits = [&](const FieldInfo& field) { return field.name == member.key; };
        auto field = next < fields.size() && fits(fields[next])
                         ? fields.begin() + ptrdiff_t(next)
                         : std::find_if(fields.begin(), fields.end(), fits);
        // Unknown members are skipped without an error and leave next alone, so an extra one
        // doesn't upset the order. The isNotSerialised mark is not consulted here: it holds for
        // writing only.
        if (field == fields.end() || (!field->isPublic && !rules.hasPrivateFields)) continue;
        // Has to be checked here, because FromTree accepts null for this kind under both rules.
        if (rules.isStrict && field->type->kind == ValueKind::Any && member.value.IsNull())
            throw Error("The field " + field->name + " can't be null");
        next = size_t(field - fields.begin()) + 1;
        // This tree becomes the parent of the field's value, which is what rules.create gets to
        // see.
        FromTree(member.value, *field->type, field->In(object), rules, &tree);
    }
}

// Starts with an empty visited set on each call, so results don't depend on earlier ones. As no
// value is needed, the names can be had even for a text that failed to parse.
std::vector<std::string> ObjectTree::FindSecrets(const ValueType& type) {
    std::vector<std::string> names;
    std::unordered_set<const ClassInfo*> visited;
    CollectSecrets(type, names, visited);
    return names;
}

std::vector<std::string> ObjectTree::FindSecrets(const ClassInfo& info) {
    std::vector<std::string> names;
    std::unordered_set<const ClassInfo*> visited;
    CollectSecrets(info, names, visited);
    return names;
}
