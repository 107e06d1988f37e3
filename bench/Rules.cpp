/*
 * Times three parts of the rules without a client: building a map, turning a card's text into
 * descriptions, and runs of a scripted player. Each benchmark calls Tables() before its loop, so
 * loading the content is not in the figures.
 */
#include <benchmark/benchmark.h>

#include "framework/data/config/TextResources.h"
#include "game/model/ModelTypes.h"
#include "game/model/cards/CardDescriptionManager.h"
#include "game/model/map/MapBuilder.h"
#include "localserver/ContentTexts.h"
#include "localserver/play/ScriptedPlayer.h"
#include "tests/Folders.h"

// The parts of the rules that a player may wait for: the map of a level, the text of a card, a whole run.

namespace {

// The lambda runs on the first call only, whichever benchmark makes it; later calls share the same
// tables.
Ptr<const GameTables> Tables() {
    static const Ptr<const GameTables> tables = [] {
        RegisterModelTypes();
        TextResources::SetFolder(ContentFolder() + "/Texts");
        return MakePtr<const GameTables>(ContentTexts(ContentFolder()));
    }();
    return tables;
}

void Map(benchmark::State& state) {
    const MapRandomCreateSettingData& setting = Tables()->MapSetting("MapSetting_0");
    int seed = 0;
    for (auto _ : state) {
        // Seeds 1, 2, 3 and so on: the passes build different maps, but the same series in every
        // program run.
        RandomService::FixRandom random(++seed);
        benchmark::DoNotOptimize(MapBuilder(setting, random).Build());
    }
}
BENCHMARK(Map);

void CardText(benchmark::State& state) {
    // The result is dropped: the call is here for the types and the text folder that it sets up,
    // also when this benchmark runs alone.
    Tables();
    const std::string text = "{[0,4][Deal |Damage| damage. Apply |BuffCount| Poison and gain |Bait| armor.]}";
    for (auto _ : state)
        benchmark::DoNotOptimize(CardDescriptionManager::CreateLevelDescriptions(
            CardDescriptionManager::PaseDescriptionString(text)));
}
BENCHMARK(CardText);

void ScriptedRun(benchmark::State& state) {
    World world(Tables(), "", 7);
    ScriptedPlayer player(world, "bench");
    bool isMage = false;
    for (auto _ : state)
        player.PlayRun((isMage = !isMage) ? ProfessionType::Mage : ProfessionType::Hunter);
}
BENCHMARK(ScriptedRun)->Unit(benchmark::kMillisecond);

}  // namespace
