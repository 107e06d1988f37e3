/*
 * Runs once per late update after Init: it refreshes the memory figures at intervals, lets
 * AssetsUnloadHandler do its work for the frame, and unloads one item while the limit is reached.
 * A low-memory warning takes a separate path, which off Android clears windows, pools, texts and
 * tables and then unloads everything. The figures are shared statics in MB, so the limit check
 * between two readings works with the last one.
 */
#include "framework/resources/MemoryManager.h"

#include <malloc.h>

#include "base/GameTime.h"
#include "base/GlobalEvent.h"
#include "engine/input/WindowEvents.h"
#include "framework/data/config/ConfigManager.h"
#include "framework/data/language/LanguageManager.h"
#include "framework/data/records/RecordManager.h"
#include "framework/data/tables/DataManager.h"
#include "framework/resources/AssetsUnloadHandler.h"
#include "framework/resources/GameObjectManager.h"
#include "framework/resources/MemoryInfo.h"
#include "framework/ui/UIManager.h"
#include "framework/util/ApplicationCallbacks.h"
#include "framework/util/MemoryEvent.h"
#include "framework/util/Platform.h"

bool MemoryManager::OpenAutoMemoryClean = true;
double MemoryManager::totalReservedMemory = 0;
double MemoryManager::totalAllocatedMemory = 0;
float MemoryManager::freeMemory = 0;
float MemoryManager::usedMemory = 0;
float MemoryManager::allMemory = 0;
float MemoryManager::UpdateMemoryTime = 0.5f;
float MemoryManager::tempTime = 0;

void MemoryManager::Init() {
    ApplicationCallbacks::s_OnApplicationLateUpdate += &MemoryManager::Update;
    WindowEvents::OnLowMemory += &MemoryManager::OnLowMemoryCallBack;
}

void MemoryManager::Update() {
    MonitorMemorySize();
}

void MemoryManager::MonitorMemorySize() {
    // Starts at 0, so the first frame reads at once. After that the unscaled frame time counts
    // down, and a paused or slowed game is still watched.
    if (tempTime <= 0) {
        tempTime = UpdateMemoryTime;
        if (ApplicationCallbacks::GetAppMode() != AppMode::Release) ReadEngineMemory();
        // When the system has no figures, the last ones stay.
        if (MemoryInfo::GetMemoryInfo()) {
            freeMemory = float(ByteToM(MemoryInfo::minf.memfree));
            allMemory = float(ByteToM(MemoryInfo::minf.memtotal));
            usedMemory = float(ByteToM(MemoryInfo::minf.memused));
        }
    } else {
        tempTime -= GameTime::GetUnscaledDeltaTime();
    }
    AssetsUnloadHandler::LateUpdate();
    // Checked each frame, not only after a reading, so unloading is spread over frames.
    if (NeedReleaseMemory() && OpenAutoMemoryClean) AssetsUnloadHandler::UnloadOne();
}

void MemoryManager::ReadEngineMemory() {
    const struct mallinfo2 heap = mallinfo2();
    // Large blocks that malloc maps on their own are counted in hblkhd and not in arena or
    // uordblks, so they are added to both sums.
    totalReservedMemory = ByteToM(int64_t(heap.arena + heap.hblkhd));
    totalAllocatedMemory = ByteToM(int64_t(heap.uordblks + heap.hblkhd));
}

bool MemoryManager::NeedReleaseMemory() {
    const float limit = MemoryInfo::GetMemoryLimit();
    // The test for -1 is needed: without it a device with no limit would count as over it at any
    // usage.
    return limit != -1 && limit <= usedMemory;
}

void MemoryManager::OnLowMemoryCallBack() {
    Logger::Warning("低内存警告！！！");
    // On Android the warning is only logged.
    if (Platform::Get() == RuntimePlatform::Android) return;
    FreeMemory();
    AssetsUnloadHandler::UnloadAll();
}

void MemoryManager::FreeMemory() {
    // One that fails, or has not been started yet, must not keep the others from their part.
    Guard("FreeMemory: ", [] { GlobalEvent::DispatchEvent(MemoryEvent::FreeMemory); });
    Guard("FreeMemory: ", [] { UIManager::DestroyAllHideUI(); });
    Guard("FreeMemory: ", [] { GameObjectManager::CleanPool(); });
    Guard("FreeMemory: ", [] { LanguageManager::Release(); });
    FreeHeapMemory();
    // Comes last, so that the heap memory freed by the steps above can go back to the system.
    MemoryInfo::gc_Collect();
}

void MemoryManager::FreeHeapMemory() {
    Guard("FreeMemory: ", [] { GlobalEvent::DispatchEvent(MemoryEvent::FreeHeapMemory); });
    Guard("FreeMemory: ", [] { DataManager::CleanCache(); });
    Guard("FreeMemory: ", [] { ConfigManager::CleanCache(); });
    Guard("FreeMemory: ", [] { RecordManager::CleanCache(); });
}

// 1572864 bytes give 1.5.
double MemoryManager::ByteToM(int64_t byteCount) {
    return double(byteCount) / (1 << 20);
}
