/*
 * Checks a map setting and builds from it a layered graph of nodes that ends in a boss. Build
 * makes the first layer, grows each later one from the layer before, joins the last to the boss
 * and then hands out the kinds of room. Ids count up as nodes are made, so they run without a gap
 * inside a layer and also serve as indexes into the typed flags. One random source feeds each
 * step, so a draw added, dropped or moved shifts what comes after it.
 */
#include "game/model/map/MapBuilder.h"

#include <algorithm>
#include <numeric>

#include "base/Logger.h"
#include "framework/util/random/MathUtils.h"

namespace {

constexpr int c_maxLayers = 200;
constexpr int c_maxWidth = 50;
constexpr int c_maxWeight = 1000000;  // sums of them stay in range

bool Contains(const std::vector<int>& list, int value) {
    return std::find(list.begin(), list.end(), value) != list.end();
}

// The nodes by id: ids count up in the order of the layers.
MapNode* FindNode(const MapLayers& layers, int id) {
    // Within a layer the ids are consecutive, so the distance from the front id is the index: in a
    // layer with ids 6 to 9, id 8 is at index 2.
    for (const auto& layer : layers)
        if (!layer.empty() && id >= layer.front()->id && id <= layer.back()->id)
            return layer[size_t(id - layer.front()->id)].get();
    return nullptr;
}

}  // namespace

void MapRandomCreateSettingData::Check() const {
    auto demand = [](bool condition, const char* fault) {
        if (!condition) throw Error(std::string("the map setting can't give a map: ") + fault);
    };
    auto isWeight = [](int number) { return number >= 0 && number <= c_maxWeight; };
    // Each number is checked before they are added, so the sum can't overflow. 70 and 30 pass, 60
    // and 30 don't.
    auto isPair = [&](int a, int b) { return isWeight(a) && isWeight(b) && a + b >= 100; };
    const auto& control = randomCreateControlData;
    demand(levelNumber <= c_maxLayers, "too many layers");
    demand(minItemNumberInCenter >= 1 && maxItemNumberInCenter >= 1, "a layer's width below 1");
    demand(std::max(minItemNumberInCenter, maxItemNumberInCenter) <= c_maxWidth, "layers too wide");
    demand(isPair(control.twoPathProbability, control.threePathProbability),
           "the path percentages don't add up to 100");
    demand(isPair(control.cantLineItemProbability, control.canLineItemProbability),
           "the line percentages don't add up to 100");
    // With 1000 entries of at most 1000000 the weights sum to 1000000000 at the highest, which
    // still fits an int.
    for (const V2Int& entry : lineWeightList)
        demand(isWeight(entry.x) && lineWeightList.size() <= 1000, "a wild line weight");
    // Build makes a first layer even for a levelNumber of 0, hence the 1. With 15 layers the
    // indexes 0 to 14 are ordinary and 15 is the boss's, so the at() in CreateMapItemType finds a
    // layer for each entry that passes.
    for (const ConstantLevelItemData& entry : constantLevelItem)
        demand(entry.levelNumber >= 0 && entry.levelNumber <= std::max(levelNumber, 1),
               "a constant layer that doesn't exist");
}

MapLayers MapBuilder::Build() {
    MapLayers layers;
    layers.push_back(GetRandomMapNodeList(setting.minItemNumberInCenter, setting.maxItemNumberInCenter));
    for (int layer = 1; layer < setting.levelNumber; ++layer)
        layers.push_back(CreateNextMap(layers.back()));

    Ptr<MapNode> boss = CreateMapNode();
    boss->mapItemType = MapItemType::Boss;
    for (const auto& node : layers.back())
        Link(*node, *boss);
    layers.push_back({boss});

    // The kinds come last: Fits reads the links in both directions, and the typed flags are sized
    // by the final node count.
    CreateMapItemType(layers);
    return layers;
}

Ptr<MapNode> MapBuilder::CreateMapNode() {
    auto node = MakePtr<MapNode>();
    node->id = nodeCount++;
    return node;
}

void MapBuilder::Link(MapNode& from, MapNode& to) {
    // Both ends are written together, so looking at one of them is enough. CreateNextMap relies on
    // this when a node meets the last node of a full layer and is then linked to it again.
    if (Contains(to.fromIDs, from.id)) return;
    from.toIDs.push_back(to.id);
    to.fromIDs.push_back(from.id);
}

MapBuilder::Layer MapBuilder::GetRandomMapNodeList(int min, int max) {
    Layer layer;
    for (int left = random.Range(min, max); left > 0; --left)
        layer.push_back(CreateMapNode());
    return layer;
}

// How many ways lead on from each node of the previous layer: one, and up to two more for some of them.
std::vector<int> MapBuilder::DrawBranches(int previousCount, int width) {
    const auto& control = setting.randomCreateControlData;
    std::vector<int> branches(size_t(previousCount), 1);
    std::vector<int> free(branches.size());
    std::iota(free.begin(), free.end(), 0);
    // A chosen node leaves the free list, so it gets extra ways once and has three at most. With 3
    // nodes and a width of 6, the first pick may take 2 and the second the last 1, which gives for
    // example 1, 3 and 2 ways. Extras that find no free node are dropped.
    for (int extra = width - previousCount; extra > 0 && !free.empty();) {
        int position = random.Range(0, int(free.size()));
        int chosen = free[size_t(position)];
        free.erase(free.begin() + position);
        int more = 1;
        // With a single extra left there is nothing to decide, and no percentage is drawn.
        if (extra >= 2)
            more = MathUtils::ProbabilityRandom<int>(
                       random, {control.twoPathProbability, control.threePathProbability}, {1, 2})
                       .value_or(1);
        branches[size_t(chosen)] += more;
        extra -= more;
    }
    return branches;
}

MapBuilder::Layer MapBuilder::CreateNextMap(const Layer& previous) {
    const auto& control = setting.randomCreateControlData;
    const int previousCount = int(previous.size());

    std::vector<int> weights, widths;
    for (const V2Int& entry : setting.lineWeightList) {
        weights.push_back(entry.x);
        widths.push_back(entry.y);
    }
    // The target only decides whether the layer may widen; it isn't the width itself. With 4
    // previous nodes, a target of 6 and a maximum of 6, the width is drawn from 4 to 9; with a
    // target of 4 it stays 4 and that draw is skipped.
    const int target = MathUtils::WeightProbabilityRandom(random, weights, widths);
    int width = previousCount;
    if (previousCount < target)
        width = random.Range(previousCount, previousCount + setting.maxItemNumberInCenter);

    const std::vector<int> branches = DrawBranches(previousCount, width);
    const auto most = size_t(setting.maxItemNumberInCenter);
    Layer layer;
    // The budget counts the ways not yet dealt with. Once it equals the nodes still lacking to the
    // minimum, no meeting is drawn, as each way must then make a node. With a minimum of 6 and a
    // width of 8, two meetings by nodes with one way each use up the slack.
    int created = 0, budget = width;
    for (size_t i = 0; i < previous.size(); ++i) {
        MapNode& node = *previous[i];
        int ways = branches[i];
        // The first node has no neighbour to meet, but its draw is made all the same.
        if (setting.minItemNumberInCenter - created != budget) {
            auto meets = MathUtils::ProbabilityRandom<int>(
                random, {control.cantLineItemProbability, control.canLineItemProbability}, {false, true});
            // Node 0 has at least one way and the layer has room for it, so from node 1 on there
            // is a last node to meet. Sharing just that one, and adding new nodes behind it, keeps
            // the links from crossing.
            if (i >= 1 && meets.value_or(false)) {
                Link(node, *layer.back());
                --ways;
            }
        }
        // In a full layer the remaining nodes still get a way on, to its last node. The budget
        // isn't reduced here, and the draw condition of later nodes depends on that.
        if (layer.size() >= most) {
            Link(node, *layer.back());
            continue;
        }
        for (; ways > 0 && layer.size() < most; --ways) {
            layer.push_back(CreateMapNode());
            Link(node, *layer.back());
            ++created;
        }
        budget -= branches[i];
    }
    return layer;
}

// Whole layers are fixed first, and the strewn kinds then fill what is left in the order of the
// setting. A node that gets no kind keeps the one it was made with.
void MapBuilder::CreateMapItemType(const MapLayers& layers) {
    typed.assign(size_t(nodeCount), false);
    for (const ConstantLevelItemData& constant : setting.constantLevelItem)
        for (const auto& node : layers.at(size_t(constant.levelNumber))) {
            node->mapItemType = constant.mapItemType;
            typed[size_t(node->id)] = true;
        }
    for (const MapItemNumberData& detail : setting.detailSettingData)
        RandomMapItem(detail, layers);
}

void MapBuilder::RandomMapItem(const MapItemNumberData& detail, const MapLayers& layers) {
    int left = random.Range(detail.createNumberRange.x, detail.createNumberRange.y);
    std::vector<MapNode*> candidates;
    for (int i = std::max(detail.createLevelRange.x, 0);
         i <= detail.createLevelRange.y && i < int(layers.size()); ++i)
        for (const auto& node : layers[size_t(i)])
            if (!typed[size_t(node->id)]) candidates.push_back(node.get());

    // Each turn removes a candidate, so the loop ends even if fewer rooms are placed than were
    // drawn.
    while (left > 0 && !candidates.empty()) {
        int position = random.Range(0, int(candidates.size()));
        MapNode* node = candidates[size_t(position)];
        // The last candidate is taken without asking Fits.
        bool accepted = candidates.size() == 1 || Fits(*node, detail.itemType, layers);
        candidates.erase(candidates.begin() + position);
        if (!accepted) continue;
        node->mapItemType = detail.itemType;
        typed[size_t(node->id)] = true;
        // The nodes that this one leads to go at once, or one of them could be the last candidate
        // and slip past Fits. It also changes the bound of the next draw.
        std::erase_if(candidates, [&](const MapNode* other) { return Contains(node->toIDs, other->id); });
        --left;
    }
}

// A kind doesn't follow itself, nor stand where all ways on lead to the same kind again.
bool MapBuilder::Fits(const MapNode& node, MapItemType type, const MapLayers& layers) const {
    // A node without ways on starts as false, so this rule can't refuse it. Neighbours without a
    // kind of their own count as LittleMonsters, the default.
    bool allSuccessors = !node.toIDs.empty();
    for (int id : node.toIDs) {
        const MapNode* next = FindNode(layers, id);
        if (!next)
            Logger::Error("生成错误，不存在的节点ID：" + std::to_string(id));
        else if (next->mapItemType != type) {
            allSuccessors = false;
            break;
        }
    }
    for (int id : node.fromIDs) {
        const MapNode* before = FindNode(layers, id);
        if (!before)
            Logger::Error("生成错误，不存在的节点ID：" + std::to_string(id));
        else if (before->mapItemType == type)
            return false;
    }
    return !allSuccessors;
}
