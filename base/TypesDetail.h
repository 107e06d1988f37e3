/*
 * Builds the descriptions that TypeOf, EnumOf and ClassOf return, and creates objects from them.
 * TypeOf<T>() asks Pick for the ValueType subclass that suits T and keeps one static instance;
 * code that knows only the ValueType can then handle values through void pointers. ClassOf<T>()
 * walks the Boost.Describe lists of T once, records described bases and fields with their offsets,
 * and stores functions that make a T. Casts and field access later rely on these offsets, so they
 * need the address of an object of exactly the described class.
 */
#pragma once

// Bodies of the templates in base/Types.h, which includes this file. Nothing here is called directly.

namespace types_detail {

template <class T>
class Plain : public ValueType {
public:
    explicit Plain(ValueKind kind) : ValueType(kind, typeid(T)) {}
    // Classes that are only ever held by pointer need neither.
    void Copy(void* to, const void* from) const override {
        if constexpr (std::is_copy_assignable_v<T>)
            Of(to) = Of(from);
        else
            throw Error("this class can't be copied");
    }
    void Reset(void* value) const override {
        if constexpr (std::is_default_constructible_v<T> && std::is_move_assignable_v<T>)
            Of(value) = T();
        else
            throw Error("this class can't be made anew");
    }

protected:
    // Nothing is checked here: a pointer to anything but a T is undefined behaviour, so the caller
    // has to pair each value with its own ValueType.
    static T& Of(void* value) { return *static_cast<T*>(value); }
    static const T& Of(const void* value) { return *static_cast<const T*>(value); }
};

template <class T>
class IntegerType : public Plain<T> {
public:
    IntegerType() : Plain<T>(std::is_same_v<T, bool> ? ValueKind::Bool : ValueKind::Integer) {}
    int64_t GetInteger(const void* value) const override { return int64_t(this->Of(value)); }
    bool SetInteger(void* value, int64_t number) const override {
        // The number is stored and read back to see whether it fits. An unsigned 8-bit field turns
        // 300 into 44, so the result is false, with the field already changed. A bool turns 2 into
        // true, which reads back as 1 and gives false too.
        this->Of(value) = static_cast<T>(number);
        return int64_t(this->Of(value)) == number;
    }
    bool IsSigned() const override { return std::is_signed_v<T>; }
    int GetSize() const override { return sizeof(T); }
};

template <class T>
class RealType : public Plain<T> {
public:
    RealType() : Plain<T>(ValueKind::Real) {}
    int GetSize() const override { return sizeof(T); }
    double GetReal(const void* value) const override { return this->Of(value); }
    void SetReal(void* value, double number) const override { this->Of(value) = static_cast<T>(number); }
};

template <class T>
class EnumType : public Plain<T> {
public:
    EnumType() : Plain<T>(ValueKind::Enumeration) {}
    int64_t GetInteger(const void* value) const override { return int64_t(this->Of(value)); }
    bool SetInteger(void* value, int64_t number) const override {
        // The comparison tells whether the number fits the enumeration's underlying type, not
        // whether a member has it.
        this->Of(value) = static_cast<T>(number);
        return int64_t(this->Of(value)) == number;
    }
    const EnumInfo& GetEnum() const override { return EnumOf<T>(); }
};

class TextType : public Plain<std::string> {
public:
    TextType() : Plain(ValueKind::Text) {}
    const std::string& GetText(const void* value) const override { return Of(value); }
    void SetText(void* value, std::string text) const override { Of(value) = std::move(text); }
};

template <class T>
class ObjectType : public Plain<T> {
public:
    ObjectType() : Plain<T>(ValueKind::Object) {}
    // Looked up on each call, not in the constructor: ClassOf<T>() asks for the types of its
    // fields while it is still being built, and a class with a list of itself or a Ptr to itself
    // would otherwise enter its own initialisation again.
    const ClassInfo& GetClass() const override { return ClassOf<T>(); }
};

template <class T>
class OptionalType : public Plain<std::optional<T>> {
public:
    OptionalType() : Plain<std::optional<T>>(ValueKind::Optional) {}
    const ValueType& GetElement() const override { return TypeOf<T>(); }
    const void* GetTarget(const void* value) const override {
        return this->Of(value) ? &*this->Of(value) : nullptr;
    }
    void* Emplace(void* value) const override { return &this->Of(value).emplace(); }
};

template <class T>
class PointerType : public Plain<Ptr<T>> {
public:
    PointerType() : Plain<Ptr<T>>(ValueKind::Pointer) {}
    const ClassInfo& GetClass() const override { return ClassOf<T>(); }
    const ValueType& GetElement() const override { return TypeOf<T>(); }
    const void* GetTarget(const void* value) const override {
        // For a polymorphic target the cast gives the start of the complete object, which may
        // differ from the address of its T part. The field offsets of the run-time class count
        // from there.
        if constexpr (std::is_polymorphic_v<T>)
            return this->Of(value) ? dynamic_cast<const void*>(this->Of(value).get()) : nullptr;
        else
            return this->Of(value).get();
    }
    const ClassInfo& GetTargetClass(const void* value) const override {
        if constexpr (std::is_polymorphic_v<T>) {
            if (const T* target = this->Of(value).get())
                if (const ClassInfo* info = Types::OfObject(*target)) return *info;
        }
        return ClassOf<T>();
    }
    void* Emplace(void* value) const override { return EmplaceClass(value, ClassOf<T>()); }
    void* EmplaceClass(void* value, const ClassInfo& info) const override {
        std::shared_ptr<void> made = info.CreateShared();
        void* raw = made.get();
        auto* target = static_cast<T*>(info.CastTo(raw, ClassOf<T>()));
        // The new pointer shares ownership with `made` but points to the T part, so the object is
        // later destroyed as the class it was made as. If CastTo throws for a wrong class, the old
        // target is still in place. The caller gets `raw`, the address that the fields of `info`
        // count from.
        this->Of(value) = Ptr<T>(std::shared_ptr<T>(std::move(made), target));
        return raw;
    }
    bool Share(void* value, const std::shared_ptr<void>& object, const ClassInfo& info) const override {
        if (!info.Is(ClassOf<T>())) return false;
        auto* target = static_cast<T*>(info.CastTo(object.get(), ClassOf<T>()));
        this->Of(value) = Ptr<T>(std::shared_ptr<T>(object, target));
        return true;
    }
};

template <class T>
class ListType : public Plain<std::vector<T>> {
public:
    ListType() : Plain<std::vector<T>>(ValueKind::List) {}
    const ValueType& GetElement() const override { return TypeOf<T>(); }
    size_t GetCount(const void* value) const override { return this->Of(value).size(); }
    const void* GetItem(const void* value, size_t index) const override {
        if constexpr (std::is_same_v<T, bool>) {
            // std::vector<bool> packs its items into bits that have no address, so the caller gets
            // the address of a constant with the same value.
            static const bool states[] = {false, true};
            return &states[this->Of(value).at(index)];
        } else {
            return &this->Of(value).at(index);
        }
    }
    void* GetMutableItem(void* value, size_t index) const override {
        if constexpr (std::is_same_v<T, bool>)
            return nullptr;
        else
            return &this->Of(value).at(index);
    }
    bool Append(void* value, const std::function<bool(void*)>& fill) const override {
        // The item is filled outside the list, so a refusal or an exception leaves the list
        // unchanged. Its address is good only during the call of fill, because the item is then
        // moved into the list.
        T item{};
        if (!fill(&item)) return false;
        this->Of(value).push_back(std::move(item));
        return true;
    }
};

template <class K, class V>
class MapType : public Plain<OrderedMap<K, V>> {
public:
    MapType() : Plain<OrderedMap<K, V>>(ValueKind::Map) {}
    const ValueType& GetKey() const override { return TypeOf<K>(); }
    const ValueType& GetElement() const override { return TypeOf<V>(); }
    size_t GetCount(const void* value) const override { return this->Of(value).Count(); }
    const void* GetKeyAt(const void* value, size_t index) const override {
        return &this->Of(value).EntryAt(index).first;
    }
    const void* GetItem(const void* value, size_t index) const override {
        return &this->Of(value).EntryAt(index).second;
    }
    void* GetMutableItem(void* value, size_t index) const override {
        return &this->Of(value).EntryAt(index).second;
    }
    void* Insert(void* value, const void* key) const override {
        return &this->Of(value)[*static_cast<const K*>(key)];
    }
};

template <class T>
class ReferenceType : public Plain<Ref<T>> {
public:
    ReferenceType() : Plain<Ref<T>>(ValueKind::Reference) {}
    Referable* GetReference(const void* value) const override {
        T* target = this->Of(value).Get();
        // T may be an interface that doesn't derive from Referable; dynamic_cast then crosses over
        // to the Referable part of the same object.
        if constexpr (std::is_base_of_v<Referable, T>)
            return target;
        else
            return dynamic_cast<Referable*>(target);
    }
    bool SetReference(void* value, Referable* target) const override {
        // An object that is no T becomes null here, so the old reference is gone even when the
        // result is false. A null target clears the reference and counts as success.
        this->Of(value) = Ref<T>(dynamic_cast<T*>(target));
        return !target || this->Of(value);
    }
};

// Derives from ValueType directly, so T needs no assignment or default constructor. Copy and Reset
// do nothing instead of throwing, so copying field by field passes over such a field and the
// target keeps its own value.
template <class T>
class OpaqueType : public ValueType {
public:
    OpaqueType() : ValueType(ValueKind::Opaque, typeid(T)) {}
    void Copy(void*, const void*) const override {}
    void Reset(void*) const override {}
};

// Types without a specialisation below are sorted here at compile time. A class without a
// description becomes opaque instead of stopping the build.
template <class T>
struct Pick {
    static auto Make() {
        if constexpr (std::is_enum_v<T>)
            return EnumType<T>();
        else if constexpr (std::is_integral_v<T>)
            return IntegerType<T>();
        else if constexpr (std::is_floating_point_v<T>)
            return RealType<T>();
        else if constexpr (boost::describe::has_describe_members<T>::value)
            return ObjectType<T>();
        else
            return OpaqueType<T>();
    }
};
template <>
struct Pick<std::string> {
    static auto Make() { return TextType(); }
};
template <>
struct Pick<Value> {
    static auto Make() { return Plain<Value>(ValueKind::Any); }
};
template <class T>
struct Pick<std::optional<T>> {
    static auto Make() { return OptionalType<T>(); }
};
template <class T>
struct Pick<Ptr<T>> {
    static auto Make() { return PointerType<T>(); }
};
template <class T>
struct Pick<std::vector<T>> {
    static auto Make() { return ListType<T>(); }
};
template <class K, class V>
struct Pick<OrderedMap<K, V>> {
    static auto Make() { return MapType<K, V>(); }
};
template <class T>
struct Pick<Ref<T>> {
    static auto Make() { return ReferenceType<T>(); }
};

// Distances inside an object, taken on an address that is never read.
template <class T>
T* Probe() {
    // A null pointer would not do: static_cast to a base leaves null as null, which falsifies the
    // distance. From 1048576, a base that starts at 1048592 correctly gives 16.
    return reinterpret_cast<T*>(std::uintptr_t{1} << 20);
}
template <class To, class From>
ptrdiff_t Distance(To* to, From* from) {
    return ptrdiff_t(reinterpret_cast<std::uintptr_t>(to) - reinterpret_cast<std::uintptr_t>(from));
}

}  // namespace types_detail

template <class T>
const ValueType& TypeOf() {
    static const auto type = types_detail::Pick<T>::Make();
    return type;
}

template <class E>
const EnumInfo& EnumOf() {
    static const EnumInfo info = [] {
        EnumInfo made;
        boost::mp11::mp_for_each<boost::describe::describe_enumerators<E>>(
            [&](auto member) { made.Add(member.name, int64_t(member.value)); });
        return made;
    }();
    return info;
}

// These are compiled for every class in every file that asks for it: whatever does not depend on the class
// stands in Types.cpp.
template <class T>
const ClassInfo& ClassOf() {
    using namespace boost::describe;
    static_assert(has_describe_members<T>::value, "the class lacks its BOOST_DESCRIBE_STRUCT");
    // The description is never deleted, so the pointers to it in the registry and in derived
    // classes stay valid. The object itself is not const, because Types::Register casts the const
    // away to name and mark it.
    static const ClassInfo& info = *[] {
        auto* made = new ClassInfo(typeid(T));
        T* probe = types_detail::Probe<T>();
        boost::mp11::mp_for_each<describe_bases<T, mod_any_access>>([&](auto base) {
            using B = typename decltype(base)::type;
            // A base without a description is left out: its fields are not listed and CastTo can't
            // reach it.
            if constexpr (has_describe_members<B>::value)
                made->AddBase(ClassOf<B>(), types_detail::Distance(static_cast<B*>(probe), probe));
        });
        boost::mp11::mp_for_each<describe_members<T, mod_any_access>>([&](auto member) {
            using F = std::remove_reference_t<decltype(probe->*member.pointer)>;
            made->AddField(member.name, TypeOf<F>(), types_detail::Distance(&(probe->*member.pointer), probe),
                           member.modifiers & mod_public);
        });
        // For other classes both functions stay null, which makes IsAbstract true and the creating
        // methods throw.
        if constexpr (std::is_default_constructible_v<T> && !std::is_abstract_v<T>) {
            made->createRaw = []() -> void* { return new T(); };
            made->createShared = []() -> std::shared_ptr<void> { return std::make_shared<T>(); };
        }
        return made;
    }();
    return info;
}

template <class T>
Ptr<T> ClassInfo::Create() const {
    std::shared_ptr<void> made = CreateShared();
    // If the cast throws for a wrong base, `made` still owns the new object and frees it.
    auto* target = static_cast<T*>(CastTo(made.get(), ClassOf<T>()));
    return Ptr<T>(std::shared_ptr<T>(std::move(made), target));
}

template <class T>
T* ClassInfo::CreateRaw() const {
    if (IsAbstract()) throw Error("can't create the abstract class " + name);
    // Asked before anything is made, because nobody would free the raw object if CastTo threw
    // afterwards. The caller owns the result.
    if (!Is<T>()) throw Error("the class " + name + " is not of the asked kind");
    return static_cast<T*>(CastTo(createRaw(), ClassOf<T>()));
}
