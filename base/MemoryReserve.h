#pragma once

// Systems take long to hand out memory that nobody has used yet, and a new screen needs tens of megabytes at
// once. So the process keeps what it has freed, and fetches some ahead while there is time.
class MemoryReserve {
public:
    // At the start of the program, because threads that exist already have heaps of their own.
    static void KeepFreed();
    // Returns at once, while another thread does the work.
    static void Fetch(int megabytes);
};
