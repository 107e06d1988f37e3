#pragma once

#include <boost/mp11.hpp>

#include "devtools/lan/wire/NetDataReader.h"
#include "devtools/lan/wire/NetDataWriter.h"

namespace SimpleNetCore {

// A record whose wire form is its described fields, in the order of the description.
template <class Self>
struct WireRecord : INetSerializable {
    void Serialize(NetDataWriter& writer) const override {
        ForFields([&](auto field) { Write(writer, static_cast<const Self&>(*this).*field.pointer); });
    }
    void Deserialize(NetDataReader& reader) override {
        ForFields([&](auto field) { Read(reader, static_cast<Self&>(*this).*field.pointer); });
    }

private:
    template <class F>
    static void ForFields(F&& visit) {
        boost::mp11::mp_for_each<boost::describe::describe_members<Self, boost::describe::mod_public>>(visit);
    }
    template <class T>
    static void Write(NetDataWriter& writer, const T& value) {
        if constexpr (std::is_enum_v<T>)
            writer.Put(int(value));
        else
            writer.Put(value);
    }
    template <class T>
    static void Read(NetDataReader& reader, T& value) {
        if constexpr (std::is_enum_v<T>)
            value = T(reader.GetInt());
        else if constexpr (requires {
                               typename T::value_type;
                               requires std::is_base_of_v<INetSerializable, typename T::value_type>;
                           })
            value = reader.GetListData<typename T::value_type>();
        else
            value = reader.Get<T>();
    }
};

}  // namespace SimpleNetCore
