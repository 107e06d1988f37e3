/*
 * Opens a packed file of assets and makes its objects on request. The constructor reads the list
 * of entries at once, so a damaged list fails at opening, while an object is built from its fields
 * and payload only when first asked for and is then shared by later calls. An open bundle is
 * registered with AssetReferences until it is closed or destroyed; closing also drops the entries
 * whose objects were not made.
 */
#include "engine/assets/AssetBundle.h"

#include <cstring>

#include "base/Logger.h"
#include "engine/assets/AssetReferences.h"
#include "engine/assets/FieldReader.h"
#include "engine/assets/PackedAsset.h"

// The file: "ASSETS01", the number of objects; for each the lengths of class name, object name, fields and
// payload, then those four one behind the other. All numbers are 32 bits, the lowest byte first.

namespace {

constexpr std::string_view c_fileMark = "ASSETS01";

class ListReader {
public:
    explicit ListReader(const PackedData& data) : data(data) {}
    PackedData Take(size_t size) {
        PackedData part = data.GetPart(at, size);
        at += size;
        return part;
    }
    uint32_t TakeNumber() {
        uint32_t number = 0;
        // Copied as bytes, since names of odd length can leave a number at an unaligned address.
        std::memcpy(&number, Take(sizeof number).GetBytes().data(), sizeof number);
        return number;
    }

private:
    const PackedData& data;
    size_t at = 0;
};

}  // namespace

Ptr<AssetBundle> AssetBundle::OpenFile(const std::string& path) {
    PackedData data = PackedData::MapFile(path);
    return std::shared_ptr<AssetBundle>(new AssetBundle(std::move(data), path));
}

Ptr<AssetBundle> AssetBundle::OpenMemory(std::string bytes, const std::string& name) {
    return std::shared_ptr<AssetBundle>(new AssetBundle(PackedData(std::move(bytes)), name));
}

AssetBundle::AssetBundle(PackedData whole, const std::string& path)
    : name(path.substr(path.rfind('/') + 1)), data(std::move(whole)) {
    try {
        ReadList();
    } catch (const Error& problem) {
        throw Error(path + " is no asset file or is damaged: " + problem.what());
    }
    // Comes after ReadList, since a constructor that throws runs no destructor, and a bundle
    // entered earlier would not be taken out again.
    AssetReferences::AddBundle(this);
}

AssetBundle::~AssetBundle() {
    AssetReferences::RemoveBundle(this);
}

void AssetBundle::ReadList() {
    ListReader reader(data);
    if (reader.Take(c_fileMark.size()).GetBytes() != c_fileMark) throw Error("its first bytes are unknown");
    uint32_t count = reader.TakeNumber();
    // The mark takes 8 bytes and the count 4, so the first four lengths begin at byte 12 and the
    // first class name at byte 28.
    for (uint32_t i = 0; i < count; ++i) {
        uint32_t classSize = reader.TakeNumber(), nameSize = reader.TakeNumber();
        uint32_t fieldsSize = reader.TakeNumber(), payloadSize = reader.TakeNumber();
        Entry entry;
        entry.className = reader.Take(classSize).GetBytes();
        entry.objectName = reader.Take(nameSize).GetBytes();
        entry.fields = reader.Take(fieldsSize);
        entry.payload = reader.Take(payloadSize);
        entries.push_back(std::move(entry));
    }
}

const Ptr<Asset>& AssetBundle::Get(Entry& entry) {
    if (entry.object || entry.isDamaged) return entry.object;
    const std::string source = name + " (" + entry.className + " " + entry.objectName + ")";
    // A failure is remembered, so a damaged entry is not tried again at each request.
    entry.isDamaged = !Guard("can't load " + source + ": ", [&] {
        const ClassInfo* info = Types::Find<Asset>(entry.className);
        if (!info) throw Error("no such class of assets");
        Ptr<Asset> asset = info->Create<Asset>();
        asset->SetName(entry.objectName);
        // The cast gives the start of the whole object, which info describes; its Asset part need
        // not lie there.
        FieldReader(entry.fields, source).ReadFields(dynamic_cast<void*>(asset.get()), *info);
        if (auto packed = CastPtr<PackedAsset>(asset)) packed->SetData(entry.payload);
        entry.object = asset;
        AssetReferences::Remember(asset);
    });
    return entry.object;
}

std::vector<Ptr<Asset>> AssetBundle::LoadAll() {
    std::vector<Ptr<Asset>> all;
    for (Entry& entry : entries)
        if (Ptr<Asset> object = Get(entry)) all.push_back(object);
    return all;
}

Ptr<Asset> AssetBundle::GetMainObject() {
    return entries.empty() ? nullptr : Get(entries.front());
}

Ptr<Asset> AssetBundle::Load(const std::string& objectName) {
    for (Entry& entry : entries)
        if (entry.objectName == objectName) return Get(entry);
    return nullptr;
}

// An empty name takes the first entry of that class; entries of derived classes do not match.
Ptr<Asset> AssetBundle::LoadExact(const std::string& objectName, const ClassInfo& info) {
    for (Entry& entry : entries)
        if (entry.className == info.GetName() && (objectName.empty() || entry.objectName == objectName))
            return Get(entry);
    return nullptr;
}

void AssetBundle::Close(bool destroyObjects) {
    AssetReferences::RemoveBundle(this);
    data = PackedData();
    // Drops only the bundle's own hold; assets in use elsewhere live on. Otherwise the loaded ones
    // can still be fetched here after closing.
    if (destroyObjects) entries.clear();
    // What was never asked for would need the file again.
    std::erase_if(entries, [](const Entry& entry) { return !entry.object; });
}
