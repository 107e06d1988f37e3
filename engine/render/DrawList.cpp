#include "engine/render/DrawList.h"

#include <algorithm>
#include <typeinfo>
#include <unordered_map>

#include "engine/render/SortGroup.h"
#include "engine/scene/RenderLayer.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/graphics/Mask.h"
#include "engine/ui/graphics/RawImage.h"
#include "engine/ui/graphics/RectMask.h"

namespace {

// The stencil buffer has so many bits.
constexpr int c_deepestMask = 8;

struct Kind {
    bool isDrawable = false;
    bool isCanvas = false;
    bool isGroup = false;
    bool isMask = false;
    bool isRectMask = false;
};

// What holds for an object and everything below it.
struct Surroundings {
    DrawList::Surface surface;
    GameObject* group = nullptr;
    int mask = -1;
    int clip = -1;
};

struct List {
    std::vector<DrawList::Entry> entries;
    std::vector<DrawList::MaskNode> masks;
    std::vector<DrawList::ClipNode> clips;
    uint32_t treeVersion = 0;
    uint32_t canvasVersion = 0;
    bool isOld = true;
};

List& State() {
    static List& state = *new List;
    return state;
}

// Asking for five classes at every component would cost more than drawing them.
Kind KindOf(const Component& component) {
    static auto& kinds = *new std::unordered_map<const std::type_info*, Kind>;
    const auto [entry, isNew] = kinds.try_emplace(&typeid(component));
    if (isNew) {
        entry->second.isDrawable = dynamic_cast<const Drawable*>(&component);
        entry->second.isCanvas = dynamic_cast<const Canvas*>(&component);
        entry->second.isGroup = dynamic_cast<const SortGroup*>(&component);
        entry->second.isMask = dynamic_cast<const Mask*>(&component);
        entry->second.isRectMask = dynamic_cast<const RectMask*>(&component);
    }
    return entry->second;
}

void AddEntry(Drawable* drawable, GameObject* object, Mask* ownMask, const Surroundings& around) {
    DrawList::Entry entry{around.surface};
    entry.drawable = drawable;
    entry.graphic = dynamic_cast<Graphic*>(drawable);
    entry.renderer = entry.graphic ? nullptr : dynamic_cast<Renderer*>(drawable);
    entry.rawImage = dynamic_cast<RawImage*>(entry.graphic);
    entry.object = object;
    entry.group = around.group;
    entry.ownMask = ownMask;
    const bool isMasked = !entry.graphic || entry.graphic->GetMaskable();
    entry.mask = isMasked ? around.mask : -1;
    entry.clip = isMasked ? around.clip : -1;
    entry.hierarchy = object->GetHierarchyOrder();
    State().entries.push_back(entry);
}

void EnterCanvas(Canvas* canvas, Surroundings& around) {
    around.surface = DrawList::Surface(canvas);
    if (!canvas->GetOverrideSorting()) return;
    // What is lifted above its surroundings is not cut off by them.
    around.mask = -1;
    around.clip = -1;
}

void EnterMask(Mask* mask, Surroundings& around) {
    List& list = State();
    const Ref<Graphic> shape = mask->GetGameObject()->GetComponent<Graphic>();
    if (!shape) return;
    const int depth = around.mask < 0 ? 1 : list.masks[size_t(around.mask)].depth + 1;
    if (depth > c_deepestMask) return;
    list.masks.push_back({around.mask, depth, mask, shape.Get(), around.clip});
    around.mask = int(list.masks.size()) - 1;
}

void EnterRectMask(GameObject* object, Surroundings& around) {
    if (!object->GetRect()) return;
    State().clips.push_back({around.clip, object->GetRect(), {}});
    around.clip = int(State().clips.size()) - 1;
}

void Gather(GameObject* object, Surroundings around) {
    Mask* mask = nullptr;
    bool hasRectMask = false, hasDrawable = false;
    for (Component* component : object->GetComponents()) {
        const Kind kind = KindOf(*component);
        hasDrawable |= kind.isDrawable;
        if (!component->IsActiveAndEnabled()) continue;
        if (kind.isCanvas) EnterCanvas(static_cast<Canvas*>(component), around);
        if (kind.isGroup) around.group = object;
        if (kind.isMask) mask = static_cast<Mask*>(component);
        hasRectMask |= kind.isRectMask;
    }
    if (hasDrawable)
        for (Component* component : object->GetComponents())
            if (KindOf(*component).isDrawable)
                AddEntry(static_cast<Drawable*>(component), object, mask, around);
    if (mask) EnterMask(mask, around);
    if (hasRectMask) EnterRectMask(object, around);
    for (GameObject* child : object->GetChildren())
        if (child->IsActive()) Gather(child, around);
}

}  // namespace

DrawList::Surface::Surface(Canvas* canvas)
    : canvas(canvas),
      layer(canvas ? canvas->GetDrawnLayer() : SortingLayer::Default),
      order(canvas ? canvas->GetDrawnOrder() : 0),
      camera(canvas ? canvas->GetCamera().Get() : nullptr) {}

void DrawList::MarkOld() {
    State().isOld = true;
}

const std::vector<DrawList::Entry>& DrawList::Get() {
    List& list = State();
    if (!list.isOld && list.treeVersion == Scene::GetTreeVersion() &&
        list.canvasVersion == Canvas::GetVersion())
        return list.entries;
    list.isOld = false;
    list.treeVersion = Scene::GetTreeVersion();
    list.canvasVersion = Canvas::GetVersion();
    list.entries.clear();
    list.masks.clear();
    list.clips.clear();
    for (GameObject* root : Scene::GetRoots())
        if (root->IsActive()) Gather(root, {});
    PlaceClips();
    return list.entries;
}

const DrawList::MaskNode& DrawList::GetMask(int number) {
    return State().masks[size_t(number)];
}

const std::vector<ClipPlane>* DrawList::GetClip(int number) {
    return number < 0 ? nullptr : &State().clips[size_t(number)].planes;
}

void DrawList::AppendPlanes(const RectTransform& rect, std::vector<ClipPlane>& planes) {
    const std::array<Vector3, 4> corners = rect.GetWorldCorners();
    const Vector3 across = corners[3] - corners[0], up = corners[1] - corners[0];
    for (const auto& [point, inward] : {std::pair(corners[0], across), std::pair(corners[0], up),
                                        std::pair(corners[2], -across), std::pair(corners[2], -up)})
        planes.push_back({inward, inward == Vector3(0, 0, 0) ? 1 : glm::dot(inward, point)});
}

void DrawList::PlaceClips() {
    // Outer ones come first in the list.
    for (ClipNode& clip : State().clips) {
        clip.planes.clear();
        if (clip.outer >= 0) {
            const std::vector<ClipPlane>& outer = State().clips[size_t(clip.outer)].planes;
            clip.planes.insert(clip.planes.end(), outer.begin(), outer.end());
        }
        AppendPlanes(*clip.rect, clip.planes);
    }
}

std::pair<size_t, size_t> DrawList::FindTree(const GameObject& root) {
    const std::vector<Entry>& entries = Get();
    const auto isBefore = [](const Entry& entry, uint32_t hierarchy) { return entry.hierarchy < hierarchy; };
    const auto first = std::lower_bound(entries.begin(), entries.end(), root.GetHierarchyOrder(), isBefore);
    auto last = first;
    while (last != entries.end() && last->object->IsBelow(&root))
        ++last;
    return {size_t(first - entries.begin()), size_t(last - entries.begin())};
}

bool DrawList::IsDrawnBy(const Entry& entry, const Camera& camera) {
    const int layer = entry.object->GetLayer();
    // UI elements that code has made stand on the default layer; they are part of the UI all the same.
    const bool isInterface = layer == RenderLayer::UI || (entry.graphic && layer == RenderLayer::Default);
    if (isInterface) return entry.camera == &camera;
    return (camera.GetCullingMask() & RenderLayer::Mask(layer)) != 0;
}

uint64_t DrawList::KeyOf(const Entry& entry, const Camera& camera, const Matrix& view) {
    constexpr int mostOrder = (1 << 17) - 1;
    int layer = entry.layer, order = entry.order;
    if (entry.renderer) {
        order += entry.renderer->GetSortingOrder();
        const std::string& name = entry.renderer->GetSortingLayerName();
        if (!name.empty()) layer = SortingLayer::ByName(name);
    }
    order = std::clamp(order + mostOrder / 2, 0, mostOrder);
    uint64_t nearness = 0;
    if (!camera.GetOrthographic()) {
        const Vector3 position = (entry.group ? entry.group : entry.object)->GetPosition();
        const float distance = (view * Vector4(position, 1)).z / camera.GetFarClipPlane();
        nearness = uint64_t((1 - std::clamp(distance, 0.0f, 1.0f)) * float((1 << 22) - 1));
    }
    return uint64_t(layer) << 61 | uint64_t(order) << 44 | nearness << 22 |
           std::min<uint64_t>(entry.hierarchy, (1 << 22) - 1);
}
