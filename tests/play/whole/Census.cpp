#include "tests/play/whole/Census.h"

#include <unistd.h>

#include <fstream>

#include "engine/scene/Scene.h"
#include "framework/ui/Window.h"
#include "framework/util/ApplicationCallbacks.h"

static int CountObjects(const std::vector<GameObject*>& objects) {
    int count = static_cast<int>(objects.size());
    for (const GameObject* object : objects)
        count += CountObjects(object->GetChildren());
    return count;
}

Census Census::Take() {
    long pages = 0, residentPages = 0;
    std::ifstream("/proc/self/statm") >> pages >> residentPages;
    Census census;
    census.objects = CountObjects(Scene::GetRoots());
    census.handlers = GlobalEvent::GetHandlerCount() +
                      static_cast<int>(ApplicationCallbacks::s_OnApplicationUpdate.Handlers().size() +
                                       ApplicationStatusManager::OnStatusChangeCallBack.Handlers().size() +
                                       LanguageManager::OnChangeLanguage.Handlers().size());
    census.timers = Timer::GetCount();
    census.tweens = AnimSystem::GetCount();
    census.residentMegabytes = static_cast<int>(residentPages * getpagesize() >> 20);
    return census;
}

std::string Census::ToText() const {
    return Concat(objects, " objects, ", handlers, " handlers, ", timers, " timers, ", tweens, " tweens, ",
                  residentMegabytes, " MB");
}
