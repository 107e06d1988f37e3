/*
 * Times the parsing of a large table, a round trip of records through JsonUtils, the same data
 * through nlohmann::json, and the registration of types. The inputs are built before the timed
 * loops, so making them doesn't count.
 */
#include <benchmark/benchmark.h>

#include <nlohmann/json.hpp>

#include "engine/RegisterEngineTypes.h"
#include "framework/data/tables/DataTable.h"
#include "framework/util/json/JsonUtils.h"
#include "game/model/ModelTypes.h"
#include "platform/sdk/RegisterSDKTypes.h"

// Tables and records: what the start of the game and every message of the server cost.

namespace {

// Builds a row of column names, a row of column types and 20,000 data rows. The columns of all
// three must stay in step: row 7 ends in "1|2|3", "7" and "pic_card_7" for Cost, Damage and Icon.
std::string MakeTable() {
    std::string text =
        "id\tName\tDescribe\tCost\tDamage\tIcon\r\ntype\tString\tString\tIntArray\tInt\tString\r\n";
    for (int i = 0; i < 20000; i++) {
        std::string id = std::to_string(i);
        text += "Card_" + id + "\tCard/Name/" + id + "\tCard/Describe/" + id + "\t1|2|3\t" + id +
                "\tpic_card_" + id + "\r\n";
    }
    return text;
}

void ParseTable(benchmark::State& state) {
    std::string text = MakeTable();
    for (auto _ : state)
        benchmark::DoNotOptimize(DataTable::Analysis(text));
    // Size times passes lets the library report bytes per second.
    state.SetBytesProcessed(int64_t(text.size()) * state.iterations());
}
BENCHMARK(ParseTable)->Unit(benchmark::kMillisecond);

struct BenchCard {
    std::string id = "Card_Strike_Of_The_Moon", name = "Strike";
    int cost = 2, damage = 12, level = 3;
    float showTime = 0.75f;
    bool canPlay = true;
    std::vector<std::string> tags = {"Attack", "Common"};
    std::vector<int> prices = {100, 200, 400};
};
// Boost.Describe knows only the members listed here, so a new field has to be added to this list
// as well.
BOOST_DESCRIBE_STRUCT(BenchCard, (), (id, name, cost, damage, level, showTime, canPlay, tags, prices))
struct BenchDeck {
    std::vector<BenchCard> cards = std::vector<BenchCard>(300);
};
BOOST_DESCRIBE_STRUCT(BenchDeck, (), (cards))

void RecordToJsonAndBack(benchmark::State& state) {
    BenchDeck deck;
    for (auto _ : state)
        benchmark::DoNotOptimize(JsonUtils::FromJson<BenchDeck>(JsonUtils::ToJson(deck)));
}
BENCHMARK(RecordToJsonAndBack)->Unit(benchmark::kMicrosecond);

// The yardstick: the same tree through a general library.
void TreeToJsonAndBack(benchmark::State& state) {
    // Starts from the text that JsonUtils writes for the same deck, so both round trips carry
    // equal data. This first parse is outside the measurement; the loop times one dump and one
    // parse.
    nlohmann::json tree = nlohmann::json::parse(JsonUtils::ToJson(BenchDeck()));
    for (auto _ : state)
        benchmark::DoNotOptimize(nlohmann::json::parse(tree.dump()));
}
BENCHMARK(TreeToJsonAndBack)->Unit(benchmark::kMicrosecond);

// Once a process: the second call finds everything there.
void RegisterTypesAtStart(benchmark::State& state) {
    for (auto _ : state) {
        RegisterEngineTypes();
        RegisterSDKTypes();
        RegisterModelTypes();
    }
}
// Without the fixed count the library could repeat the loop and average in the cheap later calls.
BENCHMARK(RegisterTypesAtStart)->Unit(benchmark::kMillisecond)->Iterations(1);

}  // namespace
