/*
 * Computes where the rooms lie and lays out the paper, landscape and paths beneath them.
 * PlaceNodes works in strip coordinates, while the marks are children of the end piece, so places
 * need GetSurfaceOffset added once the layout has moved that piece. Models and marks come from a
 * pool and return to it in Clear, whereas the copies of the centre piece are kept and only
 * switched off.
 */
#include "game/run/map/MapStrip.h"

#include <algorithm>
#include <cmath>

#include "engine/ui/layout/ContentSizeFitter.h"
#include "framework/resources/GameObjectManager.h"
#include "framework/ui/Window.h"
#include "framework/util/random/EffectRandom.h"
#include "framework/util/random/RandomService.h"

namespace {

constexpr int c_fullLayer = 6;      // so many rooms leave no space for vertical jitter
constexpr float c_angleJitter = 6;  // of dashes and footprints
constexpr float c_dashJitter = 8;

float GetX(const Ref<RectTransform>& rect) {
    return rect->GetAnchoredPosition().x;
}

void MoveUp(const Ref<GameObject>& mark, float distance) {
    RectTransform& rect = *mark->GetRect();
    rect.SetAnchoredPosition(rect.GetAnchoredPosition() + Vector2(0, distance));
}

}  // namespace

// At a height of 620 the grid step is (620 - 20) / 60 = 10. Three rooms in a layer get a step of
// 10 * (60 / 4) = 150 and stand at 160, 310 and 460, each moved by up to 30 either way. Six rooms
// get no vertical jitter.
std::vector<Vector2> MapStrip::PlaceNodes(const MapLayers& layers, float height, int seed) {
    RandomService::FixRandom random(seed);
    const float gridStep = (height - 2 * borderButtom) / maxVerticalNumber;
    std::vector<Vector2> places;
    float x = StartXOffSet;
    for (const auto& layer : layers) {
        const int count = int(layer.size());
        const float step = gridStep * float(maxVerticalNumber / (count + 1));
        const int jitter = int(gridStep * float(c_fullLayer - count));
        for (size_t i = 0; i < layer.size(); ++i) {
            Vector2 place(x, borderButtom + step * float(i + 1));
            if (layer[i]->mapItemType == MapItemType::Boss) {
                place.x += bossExtraHeight;
            } else {
                // Each room but a boss draws two numbers, first for y and then for x. Another
                // order or an extra draw would move the rooms of maps that already have a seed.
                place.y += float(random.Range(-jitter, jitter));
                // With 300 between layers and up to 80 either way, ordinary rooms of neighbouring
                // layers stay at least 140 apart.
                place.x += float(random.Range(xRandomRange[0], xRandomRange[1]));
            }
            places.push_back(place);
        }
        x += gridWithD;
    }
    // The list is flat, in the order of layers and of rooms within them. The caller has to walk
    // the layers the same way to match places to rooms.
    return places;
}

// --- Opening and closing

void MapStrip::Open(const Ref<UIBase>& mapWindow) {
    window = mapWindow;
    image_BG_Front = window->GetRectTransform("Image_BG_Front");
    image_BG_Center = window->GetRectTransform("Image_BG_Center");
    image_BG_End = window->GetRectTransform("Image_BG_End");
    Content = window->GetRectTransform("Content");
    scroll = window->GetRectTransform("Scroll");
    // Read only once, because LayPaper later overwrites this size. A size delta of -200 means that
    // 200 stay free.
    if (tableWidth == 0) tableWidth = -scroll->GetSizeDelta().x;
    sizeFitter = window->GetPart<ContentSizeFitter>("Content");
    r0 = window->GetRectTransform("Image_Level_BG0");
    r0->GetGameObject()->SetActive(false);
    Image_Line = TakeModel("Image_MapLine");
    Image_FootPrint = TakeModel("Image_MapFootPrint");
}

Ref<RectTransform> MapStrip::TakeModel(const std::string& name) {
    const Ref<GameObject> model = GameObjectManager::CreateGameObjectByPool(name, GetSurface());
    // The model is never shown itself: LayMarks needs only its name and width.
    model->SetLocalPosition({100000, 0, 0});
    return model->GetRect();
}

void MapStrip::Clear() {
    for (const Ref<GameObject>& piece : BGImageList)
        piece->SetActive(false);
    for (const Ref<GameObject>& background : std::exchange(levelBGList0, {}))
        background->Destroy();
    lineObjectsDic.clear();

    // By name, to include the two models and the dashes that an interrupted walk has left.
    Marks marks;
    // The marks are collected first and recycled afterwards, so that the surface's children don't
    // change during the loop.
    for (GameObject* child : GetSurface()->GetChildren())
        if (child->GetName() == "Image_MapLine" || child->GetName() == "Image_MapFootPrint")
            marks.emplace_back(child);
    Recycle(marks);
}

void MapStrip::Recycle(const Marks& marks) {
    for (const Ref<GameObject>& mark : marks)
        GameObjectManager::DestroyGameObjectByPool(mark);
}

// --- The paper

Ref<GameObject> MapStrip::GetSurface() const {
    return image_BG_End->GetGameObject();
}

Vector2 MapStrip::GetSurfaceOffset() const {
    // With the front piece at 500 and the end piece at 2500 the offset is -2000, and a place at
    // 400 becomes -1600 in the surface.
    return {GetX(image_BG_Front) - GetX(image_BG_End), 0};
}

void MapStrip::LayPaper(size_t layerCount) {
    // Only the first call sees the end piece where it stood originally. Later openings find it
    // already moved.
    if (!std::exchange(oldBGPosRecode, true)) oldLevelBGX = GetX(image_BG_End);
    sizeFitter->SetEnabled(true);
    // Ten layers give 300 * 10 + 10 + 250 + 250 - 120 = 3390.
    bgSize = {
        gridWithD * float(layerCount) + borderButtom + bossExtraHeight + bossItemSize.x - nomalItemSize.x,
        image_BG_Front->GetHeight()};

    const float pieceWidth = image_BG_Center->GetWidth();
    const float rest = bgSize.x - image_BG_Front->GetWidth() - pieceWidth - image_BG_End->GetWidth();
    // Rounded up, so the paper is never too short: 900 missing units and pieces of 400 make 3
    // copies. If nothing is missing, there are none.
    const auto count = size_t(std::ceil(std::max(rest, 0.f) / pieceWidth));
    while (BGImageList.size() < count) {
        BGImageList.push_back(image_BG_Center->GetGameObject()->Clone(Content->GetGameObject()));
        // Index 1 is right behind the front piece, which keeps the end piece last.
        BGImageList.back()->SetSiblingIndex(1);
    }
    for (size_t i = 0; i < count; ++i)
        BGImageList[i]->SetActive(true);

    const float room = scroll->GetGameObject()->GetParent()->GetRect()->GetWidth() - tableWidth;
    // On a short level the scroll ends with the paper, otherwise at the free part of the screen.
    scroll->SetSize(0, std::min(room, bgSize.x + StartXOffSet));
}

void MapStrip::FixWidth() {
    // The fitter must be off before the width is set, or it would fit the content to the whole
    // pieces again.
    sizeFitter->SetEnabled(false);
    Content->SetSize(0, bgSize.x + StartXOffSet);
}

void MapStrip::LayLevelBackgrounds(int chapter, int level) {
    const std::string prefix = Concat("Chapter", chapter, "_Level", level, "_");
    const float width = r0->GetWidth();
    const int count = int(bgSize.x / width);
    for (int i = 0; i < count; ++i) {
        const Ref<GameObject> background = r0->GetGameObject()->Clone(GetSurface());
        levelBGList0.push_back(background);
        background->SetAsFirstSibling();
        background->SetActive(true);
        // The first and last piece have their own sprites: three pieces use 0, 1 and 2. A single
        // piece uses 0.
        const char* part = i == 0 ? "0" : i == count - 1 ? "2" : "1";
        window->SetImageSprite(background->GetComponent<Image>(), prefix + part);
        // The surface has moved with the end piece, and this difference cancels that. If the piece
        // went from 1500 to 2500, the backgrounds shift by -1000.
        const float x = width * float(i) + oldLevelBGX - GetX(image_BG_End);
        background->GetRect()->SetAnchoredPosition(r0->GetAnchoredPosition() + Vector2(x, 0));
    }
}

// --- Paths

void MapStrip::DrawPath(int fromID, int toID, Vector2 from, Vector2 to, bool isWalked) {
    GetPath(fromID, toID) = isWalked ? LayFootprints(from, to) : LayDashes(from, to);
}

MapStrip::Marks MapStrip::LayDashes(Vector2 from, Vector2 to) {
    Marks dashes = LayMarks(*Image_Line, from, to);
    for (const Ref<GameObject>& dash : dashes)
        MoveUp(dash, EffectRandom::Range(-c_dashJitter, c_dashJitter));
    return dashes;
}

MapStrip::Marks MapStrip::LayFootprints(Vector2 from, Vector2 to) {
    Marks footprints = LayMarks(*Image_FootPrint, from, to);
    for (size_t i = 0; i < footprints.size(); ++i) {
        // Even footprints lie half a height below the line, odd ones half a height above it and
        // mirrored, like left and right feet.
        const float side = i % 2 == 1 ? 1.f : -1.f;
        footprints[i]->SetLocalScale({1, -side, 1});
        MoveUp(footprints[i], side * Image_FootPrint->GetHeight() / 2);
    }
    return footprints;
}

// As many copies of the model as fit on the line, above the landscape and below the rooms.
MapStrip::Marks MapStrip::LayMarks(const RectTransform& model, Vector2 from, Vector2 to) {
    const Vector2 way = to - from;
    const float angle = glm::degrees(std::atan2(way.y, way.x));
    // A way of 330 and a model 40 wide give 8 marks, 41.25 apart. The first lies on the start, the
    // last one step before the end. A way shorter than the model gets none.
    const int count = int(glm::length(way) / model.GetWidth());
    const std::string name = model.GetGameObject()->GetName();
    Marks marks;
    for (int i = 0; i < count; ++i) {
        const Ref<GameObject> mark = GameObjectManager::CreateGameObjectByPool(name, GetSurface());
        // A pooled footprint may still be mirrored from its last use.
        mark->SetLocalScale(Vector3(1));
        // The backgrounds take the first places among the children. While the map is being built
        // there are none yet, so marks go to index 0 and the backgrounds are put beneath them
        // later.
        mark->SetSiblingIndex(int(levelBGList0.size()));
        mark->SetLocalEulerAngles({0, 0, angle + EffectRandom::Range(-c_angleJitter, c_angleJitter)});
        const Vector2 place = from + way * (float(i) / float(count));
        mark->GetRect()->SetAnchoredPosition3D(Vector3(place, 0));
        marks.push_back(mark);
    }
    return marks;
}
