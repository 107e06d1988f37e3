/*
 * Turns a setting file and a seed into a map. Settings are read once and cached by file name, and
 * each map gets a newly seeded random source. That source stays in s_random after the build,
 * already advanced by the builder's draws.
 */
#include "game/model/map/MapRandomCreator.h"

#include <unordered_map>

#include "base/Logger.h"
#include "framework/data/config/TextResources.h"
#include "framework/util/json/JsonUtils.h"
#include "game/model/map/MapBuilder.h"

namespace {

std::unordered_map<std::string, Ptr<MapRandomCreateSettingData>> s_settings;
Ptr<RandomService::FixRandom> s_random;

}  // namespace

MapLayers MapRandomCreator::RandomCreateMap(const std::string& fileName, int randomSeed) {
    Logger::Log(Concat("地图随机种子 ：", randomSeed));
    // The setting is loaded before s_random is replaced, so an unusable file leaves the old source
    // in place.
    Ptr<MapRandomCreateSettingData> setting = LoadMapSettingData(fileName);
    if (!setting) throw Error("no map without the map setting " + fileName);
    s_random = MakePtr<RandomService::FixRandom>(randomSeed);
    return MapBuilder(*setting, *s_random).Build();
}

RandomService::FixRandom& MapRandomCreator::GetFixRandom() {
    // Before the first map there is a source with seed 0.
    if (!s_random) s_random = MakePtr<RandomService::FixRandom>(0);
    return *s_random;
}

Ptr<MapRandomCreateSettingData> MapRandomCreator::LoadMapSettingData(const std::string& fileName) {
    auto found = s_settings.find(fileName);
    if (found != s_settings.end()) return found->second;
    Ptr<MapRandomCreateSettingData> setting;
    Guard("map setting " + fileName + ": ", [&] {
        // The name comes from the server: only a known resource will do.
        if (!TextResources::Exists(fileName)) throw Error("there is no such resource");
        std::string text = TextResources::Read(fileName);
        auto read = JsonUtils::FromJson<MapRandomCreateSettingData>(text);
        if (!read) throw Error("it can't be read");
        read->Check();
        setting = MakePtr<MapRandomCreateSettingData>(std::move(*read));
    });
    // A null is stored as well, so a file that failed isn't read again.
    return s_settings[fileName] = setting;
}
