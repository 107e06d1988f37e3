#pragma once

#include <functional>
#include <memory>
#include <string>

#include "framework/util/http/HttpServer.h"
#include "localserver/World.h"
#include "localserver/net/GameListener.h"

// The whole server for one machine: the game over TCP, and over HTTP the files that a client asks for at its
// start. A test starts it in its own process with free ports.
//
//     LocalServer server({.contentFolder = folder});
//     server.Start();
//     client.SetProperty("SelectNetworkPath", server.GetUrl("/GameServerAreaData.txt"));
//     server.Script([](ServerScript& script) { script.nextRoom = MapItemType::Shop; });
class LocalServer {
public:
    struct Options {
        std::string host = "127.0.0.1";
        int gamePort = 0;  // 0: any free one
        int filePort = 0;
        std::string contentFolder;      // of the packed content
        std::string bundleFolder;       // served to the hot update; nothing is when empty
        std::string statePath;          // of the accounts; nothing is saved when empty
        uint32_t seed = 0;              // 0: another one at each start
        bool hasTutorial = false;       // for new players
        std::string version = "1.0.0";  // of the application that may play here
        std::string channel = "GameCenter";
    };

    explicit LocalServer(Options options);
    ~LocalServer();

    void Start();
    void Stop();

    int GetGamePort() const { return gamePort; }
    std::string GetUrl(const std::string& path = "/") const { return files.GetUrl(path); }

    void Script(const std::function<void(ServerScript&)>& change);
    // Sends a record to every player, as the real server may at any time: announcements, for example.
    template <class T>
    void Push(const T& record) {
        Change([&](World& shared) {
            for (const auto& account : shared.accounts.GetAll())
                account->outbox.Send(record);
        });
    }
    // Like With, and the records that the change sends go out at once.
    void Change(const std::function<void(World&)>& change) {
        game.With(change);
        game.WakeUp();
    }
    void DropConnections() { game.DropAll(); }
    template <class Look>
    auto With(Look look) {
        return game.With(look);
    }

private:
    void ServeFiles();

    Options options;
    World world;
    GameListener game;
    HttpServer files;
    int gamePort = 0;
};
