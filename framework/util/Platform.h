#pragma once

#include <string>

#include <boost/describe.hpp>

// The kinds of devices a build can run on, with the numbers that the game server knows them by.
enum class RuntimePlatform {
    MacEditor = 0,
    MacPlayer = 1,
    WindowsPlayer = 2,
    WindowsEditor = 7,
    IPhone = 8,
    Android = 11,
    LinuxPlayer = 13,
    LinuxEditor = 16,
    WebGL = 17,
    WindowsStoreX86 = 18,
    WindowsStoreX64 = 19,
    WindowsStoreARM = 20,
    PSVita = 24,
    PS4 = 25,
    XboxOne = 27,
    TvOS = 31,
};
BOOST_DESCRIBE_ENUM(RuntimePlatform, MacEditor, MacPlayer, WindowsPlayer, WindowsEditor, IPhone, Android,
                    LinuxPlayer, LinuxEditor, WebGL, WindowsStoreX86, WindowsStoreX64, WindowsStoreARM,
                    PSVita, PS4, XboxOne, TvOS)

// What the build says it runs on. The game is made for phones, so a desktop build answers "Android" like one;
// tests and tools may set another. `authoring` opens the developers' keys and shortcuts.
class Platform {
public:
    static RuntimePlatform Get();
    static void Set(RuntimePlatform platform);

    // The version that servers and downloads are matched by.
    static const std::string& GetApplicationVersion();

    static bool IsAuthoring();
    static void SetAuthoring(bool authoring);
};
