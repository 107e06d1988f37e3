#include <cstdio>

#include "app/Client.h"
#include "base/Error.h"
#include "base/MemoryReserve.h"

int main(int count, char** words) {
    MemoryReserve::KeepFreed();
    try {
        Client::Start(ClientOptions::Read(count, words));
        Client::Run();
        Client::End();
        return 0;
    } catch (...) {
        std::fprintf(stderr, "%s\n", CurrentErrorText().c_str());
        return 1;
    }
}
