/*
 * Reads the options, starts the server, prints the address where clients begin and then sleeps
 * until a signal asks it to end. The signals are blocked before the server exists, because threads
 * inherit the mask of the thread that starts them; that leaves sigwait as the one place where they
 * arrive. A normal end gives 0, and an error is printed and gives 1.
 */
#include <csignal>
#include <cstdio>
#include <string>
#include <string_view>

#include "base/Logger.h"
#include "base/PlainText.h"
#include "localserver/LocalServer.h"

// The local server as a program. It runs until it is interrupted.

namespace {

constexpr const char* c_usage =
    "localserver --content FOLDER [options], prints the address of its table of servers\n"
    "  --port N          of the game (5555)\n"
    "  --files N         port of the files over HTTP (5556)\n"
    "  --host ADDRESS    to listen on (127.0.0.1)\n"
    "  --bundles FOLDER  bundles for the hot update\n"
    "  --state FILE      where the accounts are kept; none: in memory only\n"
    "  --seed N          the same offers and fights at every start\n"
    "  --version TEXT    of the client that may play (1.0.0)\n"
    "  --tutorial        new players go through the tutorial\n";

// An option given twice keeps its last value. The word after an option is its value whatever it
// looks like, even if it starts with dashes.
LocalServer::Options ReadOptions(int count, char** words) {
    LocalServer::Options options;
    options.gamePort = 5555;
    options.filePort = 5556;
    for (int i = 1; i < count; ++i) {
        std::string_view name = words[i];
        // The one option without a value, so it is handled before the test for a following word.
        if (name == "--tutorial") {
            options.hasTutorial = true;
            continue;
        }
        if (i + 1 >= count) throw Error(std::string(name) + " lacks its value\n" + c_usage);
        std::string value = words[++i];
        if (name == "--content")
            options.contentFolder = value;
        else if (name == "--port")
            options.gamePort = PlainText::ToInt(value);
        else if (name == "--files")
            options.filePort = PlainText::ToInt(value);
        else if (name == "--host")
            options.host = value;
        else if (name == "--bundles")
            options.bundleFolder = value;
        else if (name == "--state")
            options.statePath = value;
        else if (name == "--seed")
            options.seed = uint32_t(PlainText::ToInt(value));
        else if (name == "--version")
            options.version = value;
        else
            throw Error("unknown option " + std::string(name) + "\n" + c_usage);
    }
    return options;
}

}  // namespace

int main(int count, char** words) {
    // Every thread leaves these signals to the wait below.
    sigset_t ends;
    sigemptyset(&ends);
    sigaddset(&ends, SIGINT);
    sigaddset(&ends, SIGTERM);
    // A closed terminal, unless it was started to outlive that.
    struct sigaction hangUp {};
    // With no new action given, this only reads the current one. Programs started through nohup
    // find SIG_IGN here.
    sigaction(SIGHUP, nullptr, &hangUp);
    if (hangUp.sa_handler != SIG_IGN) sigaddset(&ends, SIGHUP);
    pthread_sigmask(SIG_BLOCK, &ends, nullptr);
    if (count == 2 && std::string_view(words[1]) == "--help") {
        std::printf("%s", c_usage);
        return 0;
    }
    try {
        LocalServer server(ReadOptions(count, words));
        server.Start();
        server.Script([](ServerScript& script) { script.announce = true; });
        // Whoever started this program reads here where its clients begin.
        std::printf("%s\n", server.GetUrl("/GameServerAreaData.txt").c_str());
        // Into a pipe, the output is buffered and would stay unseen while the program sleeps
        // below.
        std::fflush(stdout);
        int signal = 0;
        sigwait(&ends, &signal);
        server.Stop();
        return 0;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
