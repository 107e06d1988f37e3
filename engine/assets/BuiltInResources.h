#pragma once

#include "base/Types.h"
#include "engine/assets/Asset.h"

// The resources that come with the game, in the folder "Resources" below Folders::GetDataPath(). They are
// loaded by their path inside that folder, without an extension, and kept only as long as somebody uses them.
class BuiltInResources {
public:
    static bool Exists(const std::string& path);

    // The first object there; or the one of exactly that class. Null when there is none. A damaged file is
    // logged by its name and gives null as well.
    static Ptr<Asset> Load(const std::string& path);
    static Ptr<Asset> Load(const std::string& path, const ClassInfo& info);
    template <class T>
    static Ptr<T> Load(const std::string& path) {
        return CastPtr<T>(Load(path, ClassOf<T>()));
    }
};
