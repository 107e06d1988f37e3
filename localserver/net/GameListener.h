#pragma once

#include <atomic>
#include <chrono>
#include <list>
#include <memory>
#include <mutex>
#include <string>
#include <thread>

#include "localserver/World.h"
#include "localserver/session/Session.h"
#include "network/codec/Frames.h"

// The server's end of the game's protocol: it takes connections, cuts their bytes into records for a session
// each, and sends what the sessions answer. All of it, the rules included, runs on one thread of its own.
class GameListener {
public:
    explicit GameListener(World& world);
    ~GameListener();

    // Port 0 takes a free one. Gives the port; an error when it can't be had.
    int Start(const std::string& host, int port);
    void Stop();

    // Has what was sent inside With go out at once.
    void WakeUp();
    // Breaks all connections, as a bad network would.
    void DropAll();
    // The world belongs to the listener's thread; others look at it or change it inside this.
    template <class Look>
    auto With(Look look) {
        std::lock_guard lock(mutex);
        return look(world);
    }

private:
    using Clock = std::chrono::steady_clock;
    struct Connection;

    void Run();
    void Accept();
    void Read(Connection& connection);
    void Take(Connection& connection, const std::string& payload);
    void Write(Connection& connection);
    void Send(Connection& connection, const std::string& payload);
    int NextTimeout(Clock::time_point now) const;
    void SaveAccounts(bool atOnce);

    World& world;
    std::mutex mutex;
    std::list<std::unique_ptr<Connection>> connections;
    std::thread thread;
    std::atomic<bool> isStopping = false;
    int listener = -1;
    int wakeUp = -1;
    bool isUnsaved = false;
    Clock::time_point lastSave{};
};
