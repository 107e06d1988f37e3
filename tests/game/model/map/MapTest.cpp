#include <gtest/gtest.h>

#include <set>

#include "framework/util/json/JsonUtils.h"
#include "game/model/map/MapBuilder.h"
#include "game/model/map/MapDataUtils.h"

namespace {

// Two lanes that never meet, with every kind of room.
const char* c_lanes = R"({"constantLevelItem":[{"levelNumber":0,"mapItemType":"LittleMonsters"},
{"levelNumber":1,"mapItemType":"Event"},{"levelNumber":2,"mapItemType":"Shop"},{"levelNumber":3,"mapItemType":"Bonfire"},
{"levelNumber":4,"mapItemType":"TreasureChest"},{"levelNumber":5,"mapItemType":"Event"},
{"levelNumber":6,"mapItemType":"LittleBoss"},{"levelNumber":7,"mapItemType":"Bonfire"}],"levelNumber":8,
"maxItemNumberInCenter":2,"minItemNumberInCenter":2,"lineWeightList":[{"x":1,"y":2}],"detailSettingData":[],
"randomCreateControlData":{"twoPathProbability":70,"threePathProbability":30,"canLineItemProbability":60,
"cantLineItemProbability":40}})";

const char* c_wide = R"({"constantLevelItem":[{"levelNumber":11,"mapItemType":"Bonfire"}],"levelNumber":12,
"maxItemNumberInCenter":5,"minItemNumberInCenter":2,"lineWeightList":[{"x":2,"y":3},{"x":1,"y":5}],
"detailSettingData":[{"itemType":"Shop","createNumberRange":{"x":2,"y":4},"createLevelRange":{"x":2,"y":9}},
{"itemType":"Event","createNumberRange":{"x":6,"y":10},"createLevelRange":{"x":1,"y":10}}],
"randomCreateControlData":{"twoPathProbability":60,"threePathProbability":40,"canLineItemProbability":50,
"cantLineItemProbability":50}})";

MapRandomCreateSettingData Read(const char* text) {
    return JsonUtils::FromJson<MapRandomCreateSettingData>(text).value();
}

MapLayers Build(const MapRandomCreateSettingData& setting, int seed) {
    setting.Check();
    RandomService::FixRandom random(seed);
    return MapBuilder(setting, random).Build();
}

}  // namespace

TEST(Map, TwoLanesLeadToTheBoss) {
    MapRandomCreateSettingData setting = Read(c_lanes);
    for (int seed : {1, -5, 77777, 2000000000}) {
        MapLayers layers = Build(setting, seed);
        ASSERT_EQ(layers.size(), 9u);
        for (int layer = 0; layer < 8; ++layer) {
            const auto& nodes = layers[size_t(layer)];
            ASSERT_EQ(nodes.size(), 2u);
            for (int lane = 0; lane < 2; ++lane) {
                const MapNode& node = *nodes[size_t(lane)];
                EXPECT_EQ(node.id, 2 * layer + lane);
                EXPECT_EQ(node.toIDs, std::vector<int>{layer == 7 ? 16 : node.id + 2});
            }
        }
        EXPECT_EQ(layers[4][0]->mapItemType, MapItemType::TreasureChest);
        EXPECT_EQ(layers[8][0]->mapItemType, MapItemType::Boss);
        EXPECT_EQ(layers[8][0]->fromIDs, (std::vector<int>{14, 15}));
    }
}

// Both sides of the game build the same map, so nothing but the seed may decide.
TEST(Map, TheSeedDecidesEverything) {
    MapRandomCreateSettingData setting = Read(c_wide);
    std::set<std::string> maps;
    for (int seed = 0; seed < 200; ++seed) {
        MapLayers layers = Build(setting, seed);
        std::string text = JsonUtils::ToJson(layers);
        EXPECT_EQ(text, JsonUtils::ToJson(Build(setting, seed)));
        maps.insert(text);

        int count = 0;
        for (size_t i = 0; i < layers.size(); ++i) {
            EXPECT_LE(layers[i].size(), 5u);
            for (const auto& node : layers[i]) {
                EXPECT_EQ(node->id, count++);
                EXPECT_EQ(node->fromIDs.empty(), i == 0) << text;
                EXPECT_EQ(node->toIDs.empty(), i + 1 == layers.size()) << text;
            }
        }
    }
    EXPECT_GT(maps.size(), 190u);
}

// The generator's draws are a protocol with the server: this map must never change.
TEST(Map, KnownMapOfAKnownSeed) {
    MapLayers layers = Build(Read(c_wide), 12345);
    std::string kinds;
    for (const auto& layer : layers) {
        for (const auto& node : layer)
            kinds += EnumName(node->mapItemType)[0];
        kinds += '/';
    }
    EXPECT_EQ(kinds, "LLL/LL/ELSLE/LLL/EE/LLLL/LS/LLE/LL/EE/LLLL/BBB/B/");
}

TEST(Map, SettingsThatGiveNoMapAreRefused) {
    auto refuses = [](auto change) {
        MapRandomCreateSettingData setting = Read(c_wide);
        change(setting);
        EXPECT_THROW(setting.Check(), Error);
    };
    refuses([](auto& s) { s.randomCreateControlData.twoPathProbability = 30; });
    refuses([](auto& s) { s.randomCreateControlData.canLineItemProbability = -50; });
    refuses([](auto& s) { s.randomCreateControlData.threePathProbability = 2147483647; });
    refuses([](auto& s) { s.minItemNumberInCenter = 0; });
    refuses([](auto& s) { s.maxItemNumberInCenter = 1000000; });
    refuses([](auto& s) { s.levelNumber = 1000000000; });
    refuses([](auto& s) { s.constantLevelItem[0].levelNumber = 13; });
}

TEST(Map, WhichNodesCanBeEntered) {
    MapRuntimeData map;
    map.mapNodes = Build(Read(c_lanes), 1);
    auto open = [&](int top, bool freePath) {
        std::vector<int> ids;
        for (const auto& layer : map.mapNodes)
            for (const auto& node : layer)
                if (MapDataUtils::CanEnterMapNode(map, *node, top, freePath)) ids.push_back(node->id);
        return ids;
    };
    EXPECT_EQ(open(-1, false), (std::vector<int>{0, 1}));
    EXPECT_EQ(open(2, false), std::vector<int>{4});
    EXPECT_EQ(open(2, true), (std::vector<int>{4, 5}));
    EXPECT_EQ(open(16, true), std::vector<int>{});
    map.passNodeIDs = {0};
    EXPECT_EQ(open(-1, false), std::vector<int>{1});
    EXPECT_EQ(MapDataUtils::GetMapItemLayer(map, 16), 8);
    EXPECT_EQ(MapDataUtils::GetMapItemLayer(map, 17), -1);
}
