#include "engine/ui/layout/Layout.h"

#include <algorithm>
#include <array>

#include "base/Logger.h"
#include "engine/scene/FrameLoop.h"
#include "engine/ui/layout/LayoutController.h"

Delegate<void()> Layout::OnSettled;
std::vector<Ref<RectTransform>> Layout::waiting;

namespace {

RectTransform* rebuilding = nullptr;

template <class F>
void ForEachController(const GameObject& object, F&& call) {
    const std::vector<Component*>& components = object.GetComponents();
    for (size_t i = 0; i < components.size(); ++i)
        if (auto* controller = dynamic_cast<LayoutController*>(components[i]))
            if (controller->IsActiveAndEnabled()) call(*controller);
}

template <class F>
void ForEachLaidOutChild(const GameObject& object, F&& call) {
    const std::vector<GameObject*>& children = object.GetChildren();
    for (size_t i = 0; i < children.size(); ++i) {
        RectTransform* rect = children[i]->GetRect();
        if (rect && rect->HasLayout() && children[i]->IsActive()) call(*rect);
    }
}

}  // namespace

void Layout::Changed(const GameObject& object) {
    RectTransform* rect = object.GetRect();
    if (!rect || !object.IsActive()) return;
    // The first change of all makes the layout part of the frame.
    static const bool isInFrame = (FrameLoop::At(FrameStep::Layout) += &Layout::Run, true);
    static_cast<void>(isInFrame);
    // One run from the topmost of the groups that hang together puts all of them right.
    RectTransform* top = rect->HasLayout() ? rect : nullptr;
    for (RectTransform* above = rect->GetParentRect(); above && above->HasLayout();
         above = above->GetParentRect())
        top = above;
    if (!top || top->awaitsLayout || top == rebuilding) return;
    top->awaitsLayout = true;
    waiting.push_back(top);
}

void Layout::Run() {
    static std::vector<Ref<RectTransform>> current;
    if (rebuilding) return;  // asked from inside a rebuild: that one goes on
    // A rebuild can resize what carries groups of its own. Two that keep changing each other end here.
    for (int round = 0; round < 8 && !waiting.empty(); ++round) {
        current.swap(waiting);
        for (const Ref<RectTransform>& rect : current) {
            if (!rect) continue;
            rect->awaitsLayout = false;
            if (rect->GetGameObject()->IsActive()) Guard("Layout: ", [&] { Rebuild(*rect); });
        }
        current.clear();
    }
    if (OnSettled) Guard("Layout: ", [] { OnSettled(); });
}

void Layout::RebuildNow(GameObject& object) {
    Changed(object);
    Run();
}

void Layout::Rebuild(RectTransform& top) {
    struct Mark {
        explicit Mark(RectTransform* top) { rebuilding = top; }
        ~Mark() { rebuilding = nullptr; }
    } mark(&top);
    for (int axis = 0; axis < 2; ++axis) {
        Measure(top, axis);
        Arrange(top, axis);
    }
}

void Layout::Measure(RectTransform& rect, int axis) {
    const GameObject& object = *rect.GetGameObject();
    ForEachLaidOutChild(object, [&](RectTransform& child) { Measure(child, axis); });
    ForEachController(object, [&](LayoutController& controller) { controller.Measure(axis); });
    ForEachController(object, [&](LayoutController& controller) { controller.Fit(axis); });
}

void Layout::Arrange(RectTransform& rect, int axis) {
    const GameObject& object = *rect.GetGameObject();
    ForEachController(object, [&](LayoutController& controller) { controller.Arrange(axis); });
    ForEachLaidOutChild(object, [&](RectTransform& child) { Arrange(child, axis); });
}

LayoutSize Layout::GetSize(const GameObject& object, int axis) {
    std::array<float, 3> best{-1, -1, -1};
    std::array<int, 3> priorities{};
    for (Component* component : object.GetComponents()) {
        if (!component->IsActiveAndEnabled()) continue;
        auto* source = dynamic_cast<ILayoutSource*>(component);
        if (!source) continue;
        LayoutSize size = source->GetLayoutSize(axis);
        int priority = source->GetLayoutPriority();
        std::array<float, 3> values{size.min, size.preferred, size.flexible};
        for (size_t i = 0; i < values.size(); ++i) {
            if (values[i] < 0 || (best[i] >= 0 && priority < priorities[i])) continue;
            best[i] = best[i] >= 0 && priority == priorities[i] ? std::max(best[i], values[i]) : values[i];
            priorities[i] = priority;
        }
    }
    LayoutSize result{std::max(best[0], 0.0f), std::max(best[1], 0.0f), std::max(best[2], 0.0f)};
    result.preferred = std::max(result.preferred, result.min);
    return result;
}
