/*
 * Reads the options, then either prints the help or starts, runs and ends the client; an exception
 * from these steps becomes a line on stderr and exit code 1.
 */
#include <cstdio>

#include "app/Client.h"
#include "base/Error.h"
#include "base/MemoryReserve.h"
#include "engine/audio/AudioDevice.h"

int main(int count, char** words) {
    MemoryReserve::KeepFreed();
    try {
        const ClientOptions options = ClientOptions::Read(count, words);
        if (options.showHelp) {
            std::printf("%s", ClientOptions::Usage().c_str());
            return 0;
        }
        Client::Start(options);
        Client::Run();
        Client::End();
        AudioDevice::Close();
        return 0;
    } catch (...) {
        std::fprintf(stderr, "%s\n", CurrentErrorText().c_str());
        return 1;
    }
}
