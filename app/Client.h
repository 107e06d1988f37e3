#pragma once

#include "app/ClientOptions.h"

// The whole client: opens the window, loads the first scene, whose root launches everything else, and runs
// frames until the player leaves. A test starts it like main does and steps its frames itself.
class Client {
public:
    static void Start(const ClientOptions& options);
    // Makes ahead what the first frames would have to wait for. Tests don't need it.
    static void Prepare();
    // Prepares, then runs frames by the wall clock until Quit.
    static void Run();
    static void Quit();
    // Ends what still runs. After it only the process is left.
    static void End();
};
