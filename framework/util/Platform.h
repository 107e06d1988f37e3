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
};
BOOST_DESCRIBE_ENUM(RuntimePlatform, MacEditor, MacPlayer, WindowsPlayer, WindowsEditor, IPhone, Android,
                    LinuxPlayer, LinuxEditor)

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
