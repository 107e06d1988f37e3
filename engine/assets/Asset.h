#pragma once

#include <cstddef>
#include <string>

#include <boost/describe.hpp>

#include "base/Ptr.h"

// The base of everything that is loaded from the packed content: pictures, sounds, texts, templates. An
// asset is held by Ptr: whoever shows or plays it shares it, so dropping it from a cache never takes it away
// from under them. What a cache asks for exactly is the class of the object, never a base of it.
class Asset {
public:
    virtual ~Asset() = default;

    // The logical name under which it was packed; empty for one made at run time.
    const std::string& GetName() const { return name; }
    void SetName(const std::string& newName) { name = newName; }

    // Roughly the bytes that it holds, on the graphics card too.
    virtual size_t GetMemorySize() const { return sizeof(*this); }

protected:
    Asset() = default;
    // A copy made for one renderer keeps the name.
    Asset(const Asset&) = default;
    Asset& operator=(const Asset&) = default;

private:
    BOOST_DESCRIBE_CLASS(Asset, (), (), (), ())

    std::string name;
};
