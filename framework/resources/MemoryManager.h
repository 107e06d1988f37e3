#pragma once

#include <cstdint>

// Watches the device's memory, closes bundle files that are no longer read, and frees memory: a little each
// frame while a limit is reached, a lot when a status changes or the system warns.
class MemoryManager {
public:
    // Hooks the monitor into the frame. At launch.
    static void Init();
    static void Update();
    // Its place in the developers' profile panel; there is nothing to show.
    static void GUI() {}

    // Whether this device has a limit and the game has reached it.
    static bool NeedReleaseMemory();
    static void OnLowMemoryCallBack();

    // Ends hidden windows and parked objects and forgets all texts and tables that can be read again. Works
    // before anything else has been started.
    static void FreeMemory();
    static void FreeHeapMemory();

    static double ByteToM(int64_t byteCount);

    static bool OpenAutoMemoryClean;  // whether reaching the limit drops unused assets

    // In MB of 2^20 bytes.
    static double totalReservedMemory;
    static double totalAllocatedMemory;
    static float freeMemory;
    static float usedMemory;
    static float allMemory;

    static float UpdateMemoryTime;  // seconds between two looks at the system's figures

private:
    static void MonitorMemorySize();
    static void ReadEngineMemory();

    static float tempTime;
};
