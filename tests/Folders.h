#pragma once

#include <unistd.h>

#include <filesystem>
#include <string>

// Where a test or benchmark finds and leaves files, told by the place of its program: BUILD/bin/NAME.

inline std::filesystem::path ProgramPath() {
    return std::filesystem::read_symlink("/proc/self/exe");
}

inline std::string BuildFolder() {
    return ProgramPath().parent_path().parent_path();
}

// The packed content of this build.
inline std::string ContentFolder() {
    return BuildFolder() + "/content";
}

// The top folder of the sources: BUILD is build/PRESET in it.
inline std::string SourceFolder() {
    return std::filesystem::path(BuildFolder()).parent_path().parent_path();
}

// An empty folder of this run's own.
inline std::string FreshFolder(const std::string& name) {
    std::filesystem::path folder = std::filesystem::path(BuildFolder()) / "tests" / ProgramPath().filename() /
                                   (name + "." + std::to_string(getpid()));
    std::filesystem::remove_all(folder);
    std::filesystem::create_directories(folder);
    return folder;
}
