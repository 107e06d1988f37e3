/*
 * Counts what the running client holds, and picks out of a series of such counts those that keep
 * growing. Take walks the scene tree from its roots, where each object adds to the totals and to a
 * kind handed down from above, then asks the event, input, timer and animation registries for
 * their sizes and the kernel for the memory in use. FindLeaks needs the censuses in the order they
 * were taken, as it compares each with the highest count before it.
 */
#include "tests/play/whole/Census.h"

#include <unistd.h>

#include <fstream>

#include "engine/scene/Scene.h"
#include "framework/resources/GameObjectManager.h"
#include "framework/ui/Window.h"
#include "framework/util/ApplicationCallbacks.h"
#include "framework/util/input/InputManager.h"

namespace {

// Kind and isKept go down by value, so what a window or pooled object sets reaches its whole
// subtree but not its siblings.
void CountObjects(GameObject& object, std::string kind, bool isKept, Census& census) {
    const Ref<UIWindowBase> window = object.GetComponent<UIWindowBase>();
    const bool isPooled = object.GetParent() == GameObjectManager::GetPoolParent().Get();
    if (window || isPooled) kind = object.GetName();
    isKept |= isPooled || UIManager::GetIsExitsHide(window);
    ++census.objects;
    census.keptObjects += isKept;
    ++census.objectsByKind[kind];
    for (GameObject* child : object.GetChildren())
        CountObjects(*child, kind, isKept, census);
}

int CountHandlers() {
    return GlobalEvent::GetHandlerCount() +
           int(ApplicationCallbacks::s_OnApplicationUpdate.Handlers().size() +
               ApplicationStatusManager::OnStatusChangeCallBack.Handlers().size() +
               LanguageManager::OnChangeLanguage.Handlers().size());
}

}  // namespace

Census Census::Take() {
    long pages = 0, residentPages = 0;
    // The second number in statm is the resident set, in pages, not bytes.
    std::ifstream("/proc/self/statm") >> pages >> residentPages;
    Census census;
    // Walks a copy of the list of roots.
    for (GameObject* root : std::vector(Scene::GetRoots()))
        CountObjects(*root, root->GetName(), false, census);
    census.handlers = CountHandlers();
    census.listeners = InputManager::GetListenerCount();
    census.timers = Timer::GetCount();
    census.tweens = AnimSystem::GetCount();
    // Multiplies before it shifts: 25600 pages of 4096 bytes give 100.
    census.residentMegabytes = int(residentPages * getpagesize() >> 20);
    return census;
}

std::string Census::ToText() const {
    return Concat(objects - keptObjects, " objects and ", keptObjects, " kept, ", handlers, " handlers, ",
                  listeners, " listeners, ", timers, " timers, ", tweens, " tweens, ", residentMegabytes,
                  " MB");
}

std::vector<std::string> Census::FindLeaks(const std::vector<Census>& censuses, size_t firstRuns) {
    std::map<std::string, int> highs;
    std::map<std::string, size_t> newHighs;
    for (size_t run = 0; run < censuses.size(); ++run) {
        const Census& census = censuses[run];
        std::map<std::string, int> counts = census.objectsByKind;
        // Insert leaves an existing key alone, so an object kind named "timers" would hide the
        // count of timers.
        counts.insert({{"handlers", census.handlers},
                       {"listeners", census.listeners},
                       {"timers", census.timers},
                       {"tweens", census.tweens}});
        for (const auto& [name, count] : counts) {
            // An unseen name starts from a high of 0, so a kind that first appears after firstRuns
            // counts as a new high at once.
            if (count <= highs[name]) continue;
            highs[name] = count;
            if (run >= firstRuns) ++newHighs[name];
        }
    }
    std::vector<std::string> leaks;
    // More than two thirds of the later runs must have set a new high: with 10 censuses and 3
    // first runs, at least 5 of 7. With fewer censuses than firstRuns the subtraction would wrap,
    // but then newHighs is empty.
    for (const auto& [name, times] : newHighs)
        if (times * 3 > (censuses.size() - firstRuns) * 2) leaks.push_back(name);
    return leaks;
}
