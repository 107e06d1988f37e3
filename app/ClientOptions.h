#pragma once

#include <optional>
#include <string>

#include "framework/data/language/AppLanguage.h"
#include "framework/util/ApplicationCallbacks.h"

// What the command line may say about a run of the client. What it leaves out comes from the first scene.
struct ClientOptions {
    std::optional<AppMode> mode;
    std::string status;                   // the first one
    bool useBundles = false;              // resources from bundles, with their hot update
    bool showMenu = false;                // the developer menu instead of a quick start
    bool isAuthoring = false;             // the developers' keys
    bool openLog = false;                 // keep a log file, also in a release
    std::optional<AppLanguage> language;  // from this run on
    std::string serverTable;              // address of the table of regions
    std::string contentFolder;            // beside the program, unless told otherwise
    std::string dataFolder;               // the player's own
    int width = 1920;
    int height = 1080;
    bool fullScreen = false;
    bool showHelp = false;  // only print the list of options

    // Throws an Error with the list of options when the line says something else.
    static ClientOptions Read(int count, const char* const* words);
    static std::string Usage();
};
