#pragma once

#include <boost/describe.hpp>

namespace SimpleNetCore {

class NetDataReader;
class NetDataWriter;

// A record that crosses the LAN connection: it writes its fields itself and reads them back in the same
// order. Its class is registered under the name that travels in front of it; only registered classes that
// derive from this one are ever made from a peer's bytes.
class INetSerializable {
public:
    virtual ~INetSerializable() = default;
    virtual void Serialize(NetDataWriter& writer) const = 0;
    virtual void Deserialize(NetDataReader& reader) = 0;
};
BOOST_DESCRIBE_STRUCT(INetSerializable, (), ())

}  // namespace SimpleNetCore
