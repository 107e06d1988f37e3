#pragma once

#include <any>
#include <cstdint>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeindex>
#include <vector>

#include <boost/describe.hpp>
#include <boost/mp11.hpp>

#include "base/ClassName.h"
#include "base/Delegate.h"
#include "base/Error.h"
#include "base/OrderedMap.h"
#include "base/Ptr.h"
#include "base/Ref.h"
#include "base/Value.h"

// The one registry of classes, fields and enumerations. Everything that turns objects into text and back,
// creates them by name or copies them field by field works on it.
//
//     struct UserLogin2Server { std::string id, pw; };
//     BOOST_DESCRIBE_STRUCT(UserLogin2Server, (), (id, pw))        // beside the class
//     Types::Register<UserLogin2Server>().Secret("pw");   // in its library's list
//
// TypeOf<T>() describes any type that a field may have, ClassOf<T>() any described class, registered or
// not; only registered ones are found by name.

enum class ValueKind {
    Bool,
    Integer,
    Real,
    Text,
    Enumeration,
    Object,     // a described struct, held by value
    Optional,   // std::optional
    Pointer,    // Ptr to a described class: may be null, may be a subclass
    List,       // std::vector
    Map,        // OrderedMap
    Reference,  // Ref to a scene object, a component or an interface
    Any,        // Value
    Opaque,     // callbacks and the like: never written, read or copied
};

class ClassInfo;
class EnumInfo;

// How to read and write a value of one type behind a plain pointer. Which functions mean something is
// told by the kind; the others throw.
class ValueType {
public:
    ValueType(ValueKind kind, std::type_index type) : kind(kind), type(type) {}
    virtual ~ValueType() = default;

    const ValueKind kind;
    const std::type_index type;

    virtual void Copy(void* to, const void* from) const = 0;
    virtual void Reset(void* value) const = 0;  // as newly made

    // Bool, Integer, Enumeration. Setting gives false when the number does not fit.
    virtual int64_t GetInteger(const void*) const { Refuse(); }
    virtual bool SetInteger(void*, int64_t) const { Refuse(); }
    virtual bool IsSigned() const { return true; }
    // Integer and Real: size in bytes.
    virtual int GetSize() const { Refuse(); }
    virtual double GetReal(const void*) const { Refuse(); }
    virtual void SetReal(void*, double) const { Refuse(); }
    virtual const EnumInfo& GetEnum() const { Refuse(); }
    // Text
    virtual const std::string& GetText(const void*) const { Refuse(); }
    virtual void SetText(void*, std::string) const { Refuse(); }
    // Object: its class. Pointer: the declared class of the target.
    virtual const ClassInfo& GetClass() const { Refuse(); }
    // Optional, Pointer, List, Map: the type of what they hold.
    virtual const ValueType& GetElement() const { Refuse(); }
    // Optional and Pointer: the held value, or null when there is none; and filling them anew.
    virtual const void* GetTarget(const void*) const { Refuse(); }
    virtual void* Emplace(void*) const { Refuse(); }
    // Pointer: the class of the target at run time, and pointing to an object of a registered subclass.
    virtual const ClassInfo& GetTargetClass(const void*) const { Refuse(); }
    virtual void* EmplaceClass(void*, const ClassInfo&) const { Refuse(); }
    // Pointer: sharing an object that exists, of exactly the class; one that does not fit gives false.
    virtual bool Share(void*, const std::shared_ptr<void>&, const ClassInfo&) const { Refuse(); }
    // List and Map
    virtual size_t GetCount(const void*) const { Refuse(); }
    virtual const void* GetItem(const void*, size_t) const { Refuse(); }
    virtual void* GetMutableItem(void*, size_t) const { Refuse(); }  // null in a list of bool
    // List: fill gets the address of the new element; when it gives false, nothing is added.
    virtual bool Append(void*, const std::function<bool(void*)>&) const { Refuse(); }
    // Map
    virtual const ValueType& GetKey() const { Refuse(); }
    virtual const void* GetKeyAt(const void*, size_t) const { Refuse(); }
    virtual void* Insert(void*, const void* /*key*/) const { Refuse(); }
    // Reference: pointing to an object of the wrong class gives false.
    virtual Referable* GetReference(const void*) const { Refuse(); }
    virtual bool SetReference(void*, Referable*) const { Refuse(); }

private:
    [[noreturn]] static void Refuse() { throw Error("this type has no such value"); }
};

template <class T>
const ValueType& TypeOf();
template <class T>
const ClassInfo& ClassOf();
template <class E>
const EnumInfo& EnumOf();

// The members of an enumeration in declaration order, by name and by number.
class EnumInfo {
public:
    struct Member {
        std::string name;
        int64_t number;
    };
    const std::vector<Member>& GetMembers() const { return members; }
    const std::string* FindName(int64_t number) const;
    std::optional<int64_t> FindNumber(std::string_view name) const;
    // Empty until the enumeration is registered.
    const std::string& GetName() const { return name; }

private:
    friend class Types;
    template <class E>
    friend const EnumInfo& EnumOf();
    void Add(const char* member, int64_t number);
    std::string name;
    std::vector<Member> members;
};

struct FieldInfo {
    std::string name;
    const ValueType* type = nullptr;
    size_t offset = 0;
    bool isPublic = true;
    bool isNotSerialised = false;
    bool isSecret = false;
    bool isTypedColumn = false;

    void* In(void* object) const { return static_cast<char*>(object) + offset; }
    const void* In(const void* object) const { return static_cast<const char*>(object) + offset; }
};

class ClassInfo {
public:
    // Empty until the class is registered.
    const std::string& GetName() const { return name; }
    std::type_index GetType() const { return type; }
    // The first described base, or null.
    const ClassInfo* GetBase() const { return bases.empty() ? nullptr : bases.front().info; }
    bool IsAbstract() const { return !createRaw; }
    // Whether this is the class itself or one derived from it.
    bool Is(const ClassInfo& ancestor) const;
    template <class T>
    bool Is() const {
        return Is(ClassOf<T>());
    }

    const std::vector<FieldInfo>& GetOwnFields() const { return ownFields; }
    // Own fields first, then those of the nearest base, and so on; in declaration order each. Marks set
    // after the first call are not seen here.
    const std::vector<FieldInfo>& GetFields() const;

    // The same object seen as the ancestor; object points to an instance of exactly this class.
    void* CastTo(void* object, const ClassInfo& ancestor) const;

    // A new instance, made with the default constructor. Abstract classes and wrong bases throw.
    template <class T>
    Ptr<T> Create() const;
    template <class T>
    T* CreateRaw() const;
    std::shared_ptr<void> CreateShared() const;

private:
    friend class Types;
    template <class T>
    friend const ClassInfo& ClassOf();
    friend class ClassRegistration;

    explicit ClassInfo(const std::type_info& type) : type(type) {}
    void AddBase(const ClassInfo& base, ptrdiff_t offset);
    void AddField(const char* field, const ValueType& fieldType, ptrdiff_t offset, bool isPublic);

    struct BaseInfo {
        const ClassInfo* info;
        ptrdiff_t offset;
    };
    std::string name;
    std::type_index type;
    std::vector<BaseInfo> bases;
    std::vector<FieldInfo> ownFields;
    mutable std::once_flag allFieldsOnce;
    mutable std::vector<FieldInfo> allFields;
    void* (*createRaw)() = nullptr;
    std::shared_ptr<void> (*createShared)() = nullptr;
};

// What Types::Register gives back: marks to put on fields.
class ClassRegistration {
public:
    explicit ClassRegistration(ClassInfo& info) : info(info) {}
    ClassRegistration& Secret(std::string_view field);
    // A table row's list of texts that is read as its column's declared type; other lists ignore that type.
    ClassRegistration& TypedColumn(std::string_view field);
    // The field is left out of the JSON that JsonUtils writes, but still read.
    ClassRegistration& NotJsonSerializedAttribute(std::string_view field);

private:
    FieldInfo& Field(std::string_view field);
    ClassInfo& info;
};

// The registered classes. Each library has one list (RegisterModelTypes() and so on) that registers its
// classes in a fixed order and may be called more than once.
class Types {
public:
    // Under the class's own name, unless another is given.
    template <class T>
    static ClassRegistration Register(std::string_view name = ClassName<T>()) {
        return Add(const_cast<ClassInfo&>(ClassOf<T>()), name);
    }

    // Enumerations need a name only where stored values tell theirs.
    template <class E>
    static void RegisterEnum(std::string_view name = ClassName<E>()) {
        AddEnum(const_cast<EnumInfo&>(EnumOf<E>()), name);
    }
    static const EnumInfo* FindEnum(std::string_view name);

    // By name, or null. Names that come from outside always go through the form with a base class: it finds
    // only classes derived from it.
    static const ClassInfo* Find(std::string_view name);
    template <class Base>
    static const ClassInfo* Find(std::string_view name) {
        const ClassInfo* info = Find(name);
        return info && info->Is<Base>() ? info : nullptr;
    }
    // The registered class of a polymorphic object at run time, or null.
    template <class T>
    static const ClassInfo* OfObject(const T& object) {
        return Find(std::type_index(typeid(object)));
    }
    static const ClassInfo* Find(std::type_index type);
    // The registered name of a class; throws when it has none.
    template <class T>
    static const std::string& NameOf() {
        return RequireName(ClassOf<T>());
    }

    // Registered classes derived from a base, without itself, in the order of their registration.
    static std::vector<const ClassInfo*> Subclasses(const ClassInfo& base, bool directOnly = false);

private:
    static ClassRegistration Add(ClassInfo& info, std::string_view name);
    static void AddEnum(EnumInfo& info, std::string_view name);
    static const std::string& RequireName(const ClassInfo& info);
};

// The member name of an enumeration value; its digits when it has none.
template <class E>
std::string EnumName(E value) {
    auto number = int64_t(value);
    const std::string* name = EnumOf<E>().FindName(number);
    return name ? *name : std::to_string(number);
}

template <class E>
std::optional<E> ParseEnum(std::string_view name) {
    auto number = EnumOf<E>().FindNumber(name);
    return number ? std::optional<E>(static_cast<E>(*number)) : std::nullopt;
}

template <class E>
requires std::is_enum_v<E> std::string TextForm(E value) {
    return EnumName(value);
}

#include "base/TypesDetail.h"  // the templates' bodies
