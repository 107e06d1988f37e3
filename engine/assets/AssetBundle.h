#pragma once

#include <vector>

#include "base/Types.h"

#include "engine/assets/Asset.h"
#include "engine/assets/PackedData.h"

// One packed file with its objects. The built-in resources folder consists of such files too; what makes a
// bundle is that the game opens it itself, from a path or from downloaded bytes. A reference from one of its
// objects to another bundle is found while that bundle or the asset is in use.
class AssetBundle {
public:
    // Both throw an Error that names the file when it is missing or damaged.
    static Ptr<AssetBundle> OpenFile(const std::string& path);
    static Ptr<AssetBundle> OpenMemory(std::string bytes, const std::string& name);
    ~AssetBundle();

    // The file's name without its folder, until somebody sets another.
    const std::string& GetName() const { return name; }
    void SetName(const std::string& newName) { name = newName; }
    size_t GetMemorySize() const { return data.GetSize(); }

    // All objects in the order in which they were packed; the first one is the main object. An object that
    // can't be read is logged with the file's name and left out.
    std::vector<Ptr<Asset>> LoadAll();
    Ptr<Asset> GetMainObject();
    // By name, of any class or of exactly one; null when there is no such object.
    Ptr<Asset> Load(const std::string& objectName);
    template <class T>
    Ptr<T> Load(const std::string& objectName) {
        return CastPtr<T>(LoadExact(objectName, ClassOf<T>()));
    }
    // The first object of exactly that class.
    template <class T>
    Ptr<T> LoadFirst() {
        return CastPtr<T>(LoadExact("", ClassOf<T>()));
    }

    // Lets go of the file, and with destroyObjects also of the objects. Who still uses one of them keeps it.
    void Close(bool destroyObjects);

private:
    friend class AssetReferences;
    friend class BuiltInResources;
    struct Entry {
        std::string className;
        std::string objectName;
        PackedData fields;
        PackedData payload;
        Ptr<Asset> object;
        bool isDamaged = false;
    };

    AssetBundle(PackedData data, const std::string& name);
    void ReadList();
    Ptr<Asset> LoadExact(const std::string& objectName, const ClassInfo& info);
    const Ptr<Asset>& Get(Entry& entry);

    std::string name;
    PackedData data;
    std::vector<Entry> entries;
};
