#pragma once

#include "framework/ui/UIWindowBase.h"
#include "game/run/map/MapStrip.h"

class MapNode_UI_Item;
class MapShowCutlineDescription;

// The map of the current level, with a legend and the banner that names a new level. A tap on a room that can
// be entered walks there and asks the server for it; the run's flow then enters the room. Every opening
// builds the map anew from the run's data, spread over three frames.
class MapWindow : public UIWindowBase {
public:
    using Item = Ref<MapNode_UI_Item>;

    static void SetMapItemIcon(UIBase& uIBase, const Ref<Image>& image, MapItemType mapItemType);

    void OnOpen() override;
    void OnClose() override;

    // --- Rooms
    std::vector<Item> GetCanEnterItem() const;
    // Logs an error and returns null if no active item has that id.
    Item GetMapNode_UI_Item(int id) const;
    void UpdateMapItem(const Ptr<MapNode>& node);
    void OnClickEnterMapItem(const Item& item);
    void SendEnterItemMessage(const Ptr<MapNode>& node);

    // --- The start of a run: hidden while a present is chosen, then it slides in
    void HideElement();
    void ScrollAnim();

    // --- A new level: the view travels from the boss to the start, then the banner shows
    void AnimScroll();
    void ShowLevelNameAnim();
    // 0 is the left end, 1 the right one.
    void SetScroll(float f);

private:
    void EachFrame() override;

    void AddButtons();
    void ResetAnims();
    void OnButton_Return();
    void ShowLegend(MapItemType type);

    void CreateItems();
    void InitItem(const Item& item, const Ptr<MapNode>& node);
    void DrawStrip();
    void DrawPaths();
    void MarkReachable();
    float GetStartScroll() const;

    Routine Walk(MapStrip::Marks dashes, MapStrip::Marks footprints, Ptr<MapNode> target);

    void CoverUntilTalk();
    void FoldBanner();
    void EndBanner();
    void StartRelicGuide();
    void OnStoryTalkClosed();

    MapStrip strip;
    MapLayers currentMapNodes;
    std::vector<Item> mapNode_UI_ItemsList;
    std::vector<Item> showCanClick;  // the rooms that pulse
    std::vector<Ref<GameObject>> guideObjs;
    bool nowIsEnteringItem = false;  // from an accepted tap until the request is sent

    // The stages of the build that are still to come
    int frameCount = 0;  // frames to skip first
    bool isOpen = false;
    bool createItemOther = false;
    bool updateItemData = false;

    bool isAnimFinish = true;  // false while the map is hidden; nothing is built then
    bool isAnim = false;       // the view starts at the boss

    Ref<MapShowCutlineDescription> ShowDescription;
    Ref<ScrollRect> scrollRect;
    Ref<GameObject> Text_Level_Hit, Text_LevelName_Hit, Level_Hit_ObJ;
};
BOOST_DESCRIBE_STRUCT(MapWindow, (UIWindowBase), ())
