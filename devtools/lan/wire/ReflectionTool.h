#pragma once

#include <algorithm>

#include "base/TypeLists.h"
#include "framework/util/ReflectionUtils.h"

namespace SimpleNetCore {

// The LAN library's view of the type registry.
class ReflectionTool : public ReflectionUtils {
public:
    static std::vector<const ClassInfo*> GetAllTypeFromCurrentDomain() { return GetRegisteredClasses(); }

    // The registry is small enough to need no cache.
    static std::vector<const ClassInfo*> FastGetChildTypes(const ClassInfo& parentType,
                                                           bool isContainsAllChild) {
        return GetChildTypes(parentType, isContainsAllChild);
    }

    // One new object of each concrete class below the base, in the order of registration.
    template <class Base>
    static std::vector<Ptr<Base>> CreateAll() {
        std::vector<Ptr<Base>> all;
        for (const ClassInfo* type : FastGetChildTypes(ClassOf<Base>(), true))
            if (!type->IsAbstract()) all.push_back(type->Create<Base>());
        return all;
    }

    // The empty text, false, zero, or the lowest member of an enumeration.
    template <class T>
    static T CreateBaseTypeDefultInstance() {
        if constexpr (std::is_enum_v<T>) {
            uint64_t lowest = UINT64_MAX;
            for (const EnumInfo::Member& member : EnumOf<T>().GetMembers())
                lowest = std::min(lowest, uint64_t(member.number));
            return T(lowest);
        } else {
            return T();
        }
    }

    static bool IsDelegate(const ValueType& type) { return type.kind == ValueKind::Opaque; }
};

}  // namespace SimpleNetCore
