#pragma once

#include <string>
#include <vector>

#include "framework/util/V2Int.h"
#include "game/model/Enumerations.h"

// The setting file of a level's map, as its JSON text gives it. Server and client read the same file.

// A whole layer of one kind of room.
struct ConstantLevelItemData {
    int levelNumber = 0;
    MapItemType mapItemType = MapItemType::LittleMonsters;
};
BOOST_DESCRIBE_STRUCT(ConstantLevelItemData, (), (levelNumber, mapItemType))

// A kind of room strewn over some layers: how many (upper bound excluded), and from which layer to which.
struct MapItemNumberData {
    MapItemType itemType = MapItemType::LittleMonsters;
    V2Int createNumberRange;
    V2Int createLevelRange;
};
BOOST_DESCRIBE_STRUCT(MapItemNumberData, (), (itemType, createNumberRange, createLevelRange))

// Percentages of the shapes of the links; each pair must add up to 100.
struct PathRandomCreateControlData {
    int twoPathProbability = 30;
    int threePathProbability = 10;
    int canLineItemProbability = 60;
    int cantLineItemProbability = 40;
};
BOOST_DESCRIBE_STRUCT(PathRandomCreateControlData, (),
                      (twoPathProbability, threePathProbability, canLineItemProbability,
                       cantLineItemProbability))

struct MapRandomCreateSettingData {
    std::vector<ConstantLevelItemData> constantLevelItem;
    int levelNumber = 15;  // layers before the boss
    int maxItemNumberInCenter = 6;
    int minItemNumberInCenter = 6;
    std::vector<V2Int> lineWeightList;  // x the weight, y the width a layer may grow to
    std::vector<MapItemNumberData> detailSettingData;
    PathRandomCreateControlData randomCreateControlData;

    // Throws an Error that names the fault when no map can be built from this setting.
    void Check() const;
};
BOOST_DESCRIBE_STRUCT(MapRandomCreateSettingData, (),
                      (constantLevelItem, levelNumber, maxItemNumberInCenter, minItemNumberInCenter,
                       lineWeightList, detailSettingData, randomCreateControlData))

// The setting file of a mini-game: which record its content is, and which window shows it.
struct MiniGameSettingData {
    std::string className;
    std::string windowName;
    std::string prefabName;
    std::string content;
};
BOOST_DESCRIBE_STRUCT(MiniGameSettingData, (), (className, windowName, prefabName, content))
