#pragma once

#include <map>
#include <vector>

#include "framework/ui/UIBase.h"
#include "game/model/map/MapNode.h"

class ContentSizeFitter;

// The long sheet that scrolls in the map window: it decides where the rooms lie, makes the paper long enough
// for them, and draws the level's landscape and the paths. A path is a row of dashes, or of footprints once
// it has been walked.
//
// The paper is a front piece, copies of a centre piece and an end piece in a layout group. Everything on the
// paper is a child of the end piece, which is drawn last.
class MapStrip {
public:
    using Marks = std::vector<Ref<GameObject>>;  // the dashes or footprints of one path

    // --- Layout settings, in UI units
    static constexpr float borderWith = 10;
    static constexpr float borderButtom = 10;
    static constexpr int maxVerticalNumber = 60;   // steps of the vertical grid
    static constexpr float gridWithD = 300;        // between layers
    static constexpr float bossExtraHeight = 250;  // extra distance before the boss
    static constexpr float StartXOffSet = 100;
    static constexpr int xRandomRange[] = {-80, 80};
    static constexpr Vector2 nomalItemSize{120, 120};
    static constexpr Vector2 bossItemSize{250, 250};

    // Where the rooms lie on a strip of that height, layer by layer. The seed is the map's own, so that its
    // rooms are found in the same places each time.
    static std::vector<Vector2> PlaceNodes(const MapLayers& layers, float height, int seed);

    // Takes its parts from the window; Clear gives back everything but the paper.
    void Open(const Ref<UIBase>& mapWindow);
    void Clear();

    // --- Building, in this order. The layout must run between the first two.
    void LayPaper(size_t layerCount);
    void FixWidth();
    void DrawPath(int fromID, int toID, Vector2 from, Vector2 to, bool isWalked);
    void LayLevelBackgrounds(int chapter, int level);

    Marks& GetPath(int fromID, int toID) { return lineObjectsDic[fromID][toID]; }
    Marks LayFootprints(Vector2 from, Vector2 to);
    static void Recycle(const Marks& marks);

    Vector2 GetSize() const { return bgSize; }
    Ref<GameObject> GetSurface() const;
    // Add it to a place on the strip to get the position in the surface.
    Vector2 GetSurfaceOffset() const;

private:
    Marks LayDashes(Vector2 from, Vector2 to);
    Marks LayMarks(const RectTransform& model, Vector2 from, Vector2 to);
    Ref<RectTransform> TakeModel(const std::string& name);

    Ref<UIBase> window;
    Ref<RectTransform> image_BG_Front, image_BG_Center, image_BG_End, Content;
    Ref<RectTransform> scroll;  // opened no farther than the paper reaches
    float tableWidth = 0;       // of the screen, what the scroll always leaves free
    Ref<ContentSizeFitter> sizeFitter;
    Vector2 bgSize{0, 0};
    std::vector<Ref<GameObject>> BGImageList;  // copies of the centre piece, kept between openings

    Ref<RectTransform> r0;  // the hidden model of a level background
    std::vector<Ref<GameObject>> levelBGList0;
    bool oldBGPosRecode = false;
    float oldLevelBGX = 0;  // where the end piece stands before the paper is lengthened

    Ref<RectTransform> Image_Line, Image_FootPrint;  // parked out of view; their widths are the spacing
    std::map<int, std::map<int, Marks>> lineObjectsDic;
};
