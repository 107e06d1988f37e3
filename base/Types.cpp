/*
 * Keeps the registry of the process and those parts of the class and enumeration descriptions that
 * need no template. ClassOf and EnumOf build a description on first use; Types::Add and AddEnum
 * then name it and enter it in the lookup tables, from which the Find functions answer. The tables
 * hold plain pointers and own nothing. Casting and listing fields follow the described bases and
 * work without registration.
 */
#include "base/Types.h"

#include <algorithm>
#include <unordered_map>

#include "base/TypeLists.h"

namespace {

struct Registry {
    std::vector<const ClassInfo*> inOrder;
    // The keys are views of the name stored in each ClassInfo, so that name has to be set before
    // the entry is made and must stay unchanged afterwards.
    std::unordered_map<std::string_view, const ClassInfo*> byName;
    std::unordered_map<std::type_index, const ClassInfo*> byType;
    std::unordered_map<std::string_view, const EnumInfo*> enumerations;
};

Registry& GetRegistry() {
    // Made on first use, so a registration that runs while static objects are still being set up
    // finds it ready.
    static Registry registry;
    return registry;
}

}  // namespace

const std::string* EnumInfo::FindName(int64_t number) const {
    // When several members share a number, the first declared one gives the name.
    for (const Member& member : members)
        if (member.number == number) return &member.name;
    return nullptr;
}

std::optional<int64_t> EnumInfo::FindNumber(std::string_view name) const {
    for (const Member& member : members)
        if (member.name == name) return member.number;
    return std::nullopt;
}

void EnumInfo::Add(const char* member, int64_t number) {
    members.push_back({member, number});
}

void ClassInfo::AddBase(const ClassInfo& base, ptrdiff_t offset) {
    bases.push_back({&base, offset});
}

void ClassInfo::AddField(const char* field, const ValueType& fieldType, ptrdiff_t offset, bool isPublic) {
    FieldInfo info;
    info.name = field;
    info.type = &fieldType;
    info.offset = size_t(offset);
    info.isPublic = isPublic;
    ownFields.push_back(std::move(info));
}

bool ClassInfo::Is(const ClassInfo& ancestor) const {
    if (this == &ancestor) return true;
    for (const BaseInfo& base : bases)
        if (base.info->Is(ancestor)) return true;
    return false;
}

const std::vector<FieldInfo>& ClassInfo::GetFields() const {
    std::call_once(allFieldsOnce, [this] {
        allFields = ownFields;
        for (const BaseInfo& base : bases)
            for (FieldInfo field : base.info->GetFields()) {
                // The base counts its offsets from its own start, so its place in this class is
                // added: a field at 8 in a base at 16 lies at 24 here. The base's list already
                // includes the fields of its own bases.
                field.offset += size_t(base.offset);
                allFields.push_back(std::move(field));
            }
    });
    return allFields;
}

void* ClassInfo::CastTo(void* object, const ClassInfo& ancestor) const {
    if (this == &ancestor) return object;
    // An object with several bases has a different address as each of them. Is finds the base that
    // leads to the ancestor, and every step adds that base's offset.
    for (const BaseInfo& base : bases)
        if (base.info->Is(ancestor))
            return base.info->CastTo(static_cast<char*>(object) + base.offset, ancestor);
    throw Error("the class " + name + " is not derived from " + ancestor.name);
}

std::shared_ptr<void> ClassInfo::CreateShared() const {
    // This also meets classes without an accessible default constructor, since ClassOf stores no
    // creating function for them either.
    if (!createShared) throw Error("can't create the abstract class " + name);
    return createShared();
}

FieldInfo& ClassRegistration::Field(std::string_view field) {
    // Only the class's own fields are searched. An inherited field has to be marked in the
    // registration of the class that declares it.
    for (FieldInfo& own : info.ownFields)
        if (own.name == field) return own;
    throw Error("the class " + info.name + " has no field " + std::string(field));
}

ClassRegistration& ClassRegistration::TypedColumn(std::string_view field) {
    Field(field).isTypedColumn = true;
    return *this;
}

ClassRegistration& ClassRegistration::Secret(std::string_view field) {
    Field(field).isSecret = true;
    return *this;
}

ClassRegistration& ClassRegistration::NotJsonSerializedAttribute(std::string_view field) {
    Field(field).isNotSerialised = true;
    return *this;
}

const ClassInfo* Types::Find(std::string_view name) {
    auto found = GetRegistry().byName.find(name);
    return found == GetRegistry().byName.end() ? nullptr : found->second;
}

const ClassInfo* Types::Find(std::type_index type) {
    auto found = GetRegistry().byType.find(type);
    return found == GetRegistry().byType.end() ? nullptr : found->second;
}

std::vector<const ClassInfo*> Types::Subclasses(const ClassInfo& base, bool directOnly) {
    std::vector<const ClassInfo*> found;
    // directOnly looks at the first described base alone: a class that has `base` as its second
    // one is found only without directOnly.
    for (const ClassInfo* info : GetRegistry().inOrder)
        if (info != &base && (directOnly ? info->GetBase() == &base : info->Is(base))) found.push_back(info);
    return found;
}

ClassRegistration Types::Add(ClassInfo& info, std::string_view name) {
    Registry& registry = GetRegistry();
    const ClassInfo* known = Find(name);
    if (known && known != &info) throw Error("two classes are registered as " + std::string(name));
    // Registering the same class again under the same name adds no second entry, so a library's
    // list can run more than once.
    if (!known) {
        info.name = name;
        registry.inOrder.push_back(&info);
        registry.byName.emplace(info.name, &info);
        registry.byType.emplace(info.type, &info);
    }
    return ClassRegistration(info);
}

void Types::AddEnum(EnumInfo& info, std::string_view name) {
    const EnumInfo* known = FindEnum(name);
    if (known && known != &info) throw Error("two enumerations are registered as " + std::string(name));
    if (known) return;
    info.name = name;
    GetRegistry().enumerations.emplace(info.name, &info);
}

const EnumInfo* Types::FindEnum(std::string_view name) {
    auto found = GetRegistry().enumerations.find(name);
    return found == GetRegistry().enumerations.end() ? nullptr : found->second;
}

const std::string& Types::RequireName(const ClassInfo& info) {
    if (info.GetName().empty())
        throw Error(std::string("a class is not registered: ") + info.GetType().name());
    return info.GetName();
}

std::vector<const ClassInfo*> GetRegisteredClasses() {
    return GetRegistry().inOrder;
}

std::vector<std::string> GetRegisteredEnumNames() {
    std::vector<std::string> names;
    for (const auto& [name, info] : GetRegistry().enumerations)
        names.emplace_back(name);
    std::sort(names.begin(), names.end());
    return names;
}
