#pragma once

#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include "tests/Folders.h"

// A disabled test of this program, run as a process of its own: for what a process can do only once, and for
// what must be killed. It reads its settings from the environment.

inline pid_t StartOwnProcess(std::string test) {
    std::string program = ProgramPath();
    std::string filter = "--gtest_filter=" + std::move(test);
    std::string disabled = "--gtest_also_run_disabled_tests", brief = "--gtest_brief=1";
    char* arguments[] = {program.data(), filter.data(), disabled.data(), brief.data(), nullptr};
    pid_t process = -1;
    const int problem = posix_spawn(&process, program.c_str(), nullptr, nullptr, arguments, environ);
    return problem == 0 ? process : -1;
}

// Whether it ended well.
inline bool WaitForOwnProcess(pid_t process) {
    int status = -1;
    return process > 0 && waitpid(process, &status, 0) == process && status == 0;
}
