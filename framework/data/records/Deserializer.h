#pragma once

#include <string_view>
#include <unordered_map>

#include "base/Types.h"
#include "framework/util/json/JsonValue.h"

// Reads what the Serializer writes, and the host application's replies. It is strict: a value of the wrong
// kind throws Error. A text may name the class of an object, but only a registered one that fits its place.
class Deserializer {
public:
    // Makes the objects of one class in place of its default constructor.
    class CustomCreator {
    public:
        virtual ~CustomCreator() = default;
        // From the object's own tree and the one around it, which is null at the top. None: as usual.
        virtual std::shared_ptr<void> Create(const JsonValue& src, const JsonValue* parentSrc) = 0;
        virtual const ClassInfo& TypeToCreate() const = 0;
    };

    explicit Deserializer(bool includePrivateFields = false) : includePrivateFields(includePrivateFields) {}

    template <class T>
    T Deserialize(std::string_view json) const {
        return DeserializeTree<T>(Parse(json));
    }
    template <class T>
    T DeserializeTree(const JsonValue& tree) const {
        T value{};
        Fill(tree, TypeOf<T>(), &value);
        return value;
    }
    // An object of a class known only at run time; the name must be that of a class derived from Base.
    template <class Base>
    Ptr<Base> Deserialize(std::string_view typeName, std::string_view json) const;
    template <class Base>
    Ptr<Base> Deserialize(const ClassInfo& type, std::string_view json) const {
        return Deserialize<Base>(type.GetName(), json);
    }
    // The registered class of that name, or null.
    static const ClassInfo* GetTypeByString(std::string_view typeStr) { return Types::Find(typeStr); }

    // Replaces an earlier one for the same class.
    void RegisterCreator(Ptr<CustomCreator> creator);

private:
    static JsonValue Parse(std::string_view json);
    void Fill(const JsonValue& tree, const ValueType& type, void* value) const;
    void Fill(const JsonValue& tree, const ClassInfo& info, void* object) const;
    struct TreeRules MakeRules() const;

    std::unordered_map<const ClassInfo*, Ptr<CustomCreator>> m_creators;
    bool includePrivateFields;
};

template <class Base>
Ptr<Base> Deserializer::Deserialize(std::string_view typeName, std::string_view json) const {
    const ClassInfo* info = Types::Find<Base>(typeName);
    if (!info) throw Error("No such class: " + std::string(typeName));
    std::shared_ptr<void> made = info->CreateShared();
    Fill(Parse(json), *info, made.get());
    auto* target = static_cast<Base*>(info->CastTo(made.get(), ClassOf<Base>()));
    return Ptr<Base>(std::shared_ptr<Base>(std::move(made), target));
}
