#pragma once

#include <cstdint>
#include <vector>

#include "engine/render/Batch.h"
#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"

class Canvas;
class Drawable;
class Graphic;
class Mask;
class RawImage;
class RectTransform;

// All that can be drawn, in hierarchy order, with the masks and drawing layers it stands in. It is gathered
// again only when the tree has changed. Each camera picks from it what it sees, in the one drawing order of
// UI and world: sorting layer, order, for perspective cameras the distance, then the hierarchy.
class DrawList {
public:
    // What counts of the drawing layers around an object.
    struct Surface {
        Canvas* canvas = nullptr;  // the nearest one
        int layer = 0;
        int order = 0;
        const Camera* camera = nullptr;

        Surface() = default;
        explicit Surface(Canvas* canvas);
    };
    struct Entry : Surface {
        Drawable* drawable;
        Graphic* graphic;    // the same, when it is one
        Renderer* renderer;  // the same, when it is one
        RawImage* rawImage;  // the same, when it is one
        GameObject* object;
        GameObject* group;  // whose distance counts
        Mask* ownMask;      // the one on its own object
        int mask;           // number of the innermost mask, or -1
        int clip;           // number of the innermost rectangle mask, or -1
        uint32_t hierarchy;
    };
    struct MaskNode {
        int outer;
        int depth;  // 1 for the outermost
        Mask* mask;
        Graphic* graphic;
        int clip;
    };
    struct ClipNode {
        int outer;
        RectTransform* rect;
        std::vector<ClipPlane> planes;  // with those of the outer ones
    };

    // The present list. What it points to lives until the next change of the tree.
    static const std::vector<Entry>& Get();
    static const MaskNode& GetMask(int number);
    // The planes of a rectangle mask and all around it, as they stand now; null for -1.
    static const std::vector<ClipPlane>* GetClip(int number);
    // Called once a frame, when layout has settled.
    static void PlaceClips();

    // The rectangle's four edges, each seen from its inside. One without a size lets nothing through.
    static void AppendPlanes(const RectTransform& rect, std::vector<ClipPlane>& planes);

    // The places in the list of what stands in that tree.
    static std::pair<size_t, size_t> FindTree(const GameObject& root);

    // By render layer; objects of the UI only by the camera of their outermost drawing layer.
    static bool IsDrawnBy(const Entry& entry, const Camera& camera);
    // A later one is drawn above.
    static uint64_t KeyOf(const Entry& entry, const Camera& camera, const Matrix& view);

    // Something that is no change of the tree made the list old: a component came, went or was switched.
    static void MarkOld();
};
