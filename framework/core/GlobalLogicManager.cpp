/*
 * Creates global logics by class name, holds them in one table and updates them all from the
 * application's update callback. Init makes that connection; InitLogic fills the table.
 */
#include "framework/core/GlobalLogicManager.h"

#include "base/Logger.h"
#include "framework/util/ApplicationCallbacks.h"

static OrderedMap<std::string, Ptr<IApplicationGlobalLogic>> s_GlobalStatus;

void GlobalLogicManager::Init() {
    ApplicationCallbacks::s_OnApplicationUpdate += &GlobalLogicManager::OnUpdate;
}

void GlobalLogicManager::InitLogic(const std::string& logicName) {
    if (s_GlobalStatus.Contains(logicName)) throw Error(logicName + " is Inited!");
    const ClassInfo* info = Types::Find<IApplicationGlobalLogic>(logicName);
    if (!info) throw Error("there is no global logic " + logicName);
    Ptr<IApplicationGlobalLogic> logic = info->Create<IApplicationGlobalLogic>();
    // Entered before its Init runs, so Init can already look it up. If Init fails, the logic stays
    // in the table and is still updated.
    s_GlobalStatus[logicName] = logic;
    Guard("", [&] { logic->Init(); });
}

IApplicationGlobalLogic& GlobalLogicManager::GetLogic(const std::string& logicName) {
    Ptr<IApplicationGlobalLogic>* logic = s_GlobalStatus.Find(logicName);
    if (!logic) throw Error("not find " + logicName);
    return **logic;
}

void GlobalLogicManager::OnUpdate() {
    // Works on a copy because an Update may start another logic, which then gets its first update
    // in the next round.
    auto logics = s_GlobalStatus;
    for (const auto& entry : logics)
        Guard("", [&] { entry.second->Update(); });
}
