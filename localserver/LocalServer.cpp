/*
 * Runs a game server and an HTTP file server around one shared World. The constructor loads the
 * tables from the content folder and creates the world; Start then brings up the game server,
 * registers the HTTP handlers and starts the file server. The client's lookups over HTTP lead it
 * to the game server's host and port. Script changes the world's script through Change, and the
 * /script handler turns a query into such a change.
 */
#include "localserver/LocalServer.h"

#include <random>

#include "base/Logger.h"
#include "game/model/ModelTypes.h"
#include "localserver/ContentTexts.h"
#include "localserver/account/DailyTasks.h"

namespace {

// A table of one row, as the client's data tables are written.
std::string OneRow(const std::vector<std::pair<std::string, std::string>>& cells) {
    // The cells {"key", "Local"} and {"port", "7"} give a line with key and port and a line with
    // Local and 7, separated by tabs. The first cell must not be empty, because an empty row is
    // taken as one that needs no tab yet.
    std::string keys, row;
    for (const auto& [key, cell] : cells) {
        keys += (keys.empty() ? "" : "\t") + key;
        row += (row.empty() ? "" : "\t") + cell;
    }
    return keys + "\r\n" + row + "\r\n";
}

Ptr<const GameTables> LoadTables(const std::string& folder) {
    // The model types come first, so that they are known when the tables are read.
    RegisterModelTypes();
    return MakePtr<const GameTables>(ContentTexts(folder));
}

}  // namespace

// Each initializer reads the member before it, so the class has to declare options, world and game
// in this order. A seed of 0 asks for a random one.
LocalServer::LocalServer(Options given)
    : options(std::move(given)),
      world(LoadTables(options.contentFolder), options.statePath,
            options.seed ? options.seed : std::random_device()()),
      game(world) {
    world.hasTutorial = options.hasTutorial;
}

LocalServer::~LocalServer() {
    Stop();
}

void LocalServer::Start() {
    // The port that is returned, not the one asked for, goes into the server table for the client.
    gamePort = game.Start(options.host, options.gamePort);
    // The handlers are registered before the file server starts, so the first request already
    // finds them.
    ServeFiles();
    files.Start(options.filePort, options.host);
    Logger::Log(Concat("game server on ", options.host, ":", gamePort, ", files at ", files.GetUrl("/")));
}

void LocalServer::Stop() {
    files.Stop();
    game.Stop();
}

void LocalServer::Script(const std::function<void(ServerScript&)>& change) {
    Change([&](World& shared) {
        change(shared.script);
        // nextDay is an order for one time: the exchange clears it while reading it, so a later
        // change doesn't start another day.
        if (!std::exchange(shared.script.nextDay, false)) return;
        for (const Ptr<Account>& account : shared.accounts.GetAll()) {
            account->lastDay.clear();
            DailyTasks::StartDay(shared, *account);
        }
    });
}

// What the client looks up at its start, in the order in which it does.
void LocalServer::ServeFiles() {
    // The text is a function that runs at each request. The file server isn't started yet at this
    // point, so its URLs are asked for only when a client calls.
    auto serve = [&](const std::string& path, std::function<std::string()> text) {
        files.Handle(path,
                     [text = std::move(text)](const HttpServer::Request&, HttpServer::Response& response) {
                         response.body = text();
                     });
    };
    serve("/json", [] {
        return R"({"status":"success","query":"127.0.0.1","country":"Local","countryCode":"LO","city":"Here"})";
    });
    // SelectServerURL sends the client on to the table below whose row holds the game server's
    // host and port.
    serve("/GameServerAreaData.txt", [this] {
        return OneRow({{"key", "Local"},
                       {"Description", "This machine"},
                       {"ClientHotUpdateURL", files.GetUrl("/bundles")},
                       {"SelectServerURL", files.GetUrl("/SelectNetworkData.txt")},
                       {"CountryCode", "LO"},
                       {"SpecialServerHost", options.host},
                       {"ContinentName", "null"}});
    });
    serve("/HotUpdatePathData.txt", [this] {
        return OneRow({{"key", options.channel},
                       {"HotupdatePath", files.GetUrl("/bundles")},
                       {"Description", "The packed content of this machine"}});
    });
    serve("/SelectNetworkData.txt", [this] {
        return OneRow({{"key", "Local"},
                       {"serverIP", options.host},
                       {"description", "The local server"},
                       {"port", std::to_string(gamePort)},
                       {"androidVersion", options.version},
                       {"iosVersion", options.version},
                       {"channel", options.channel},
                       {"standaloneVersion", options.version}});
    });
    // The files appear below the /bundles address that the tables above hand out, in a folder
    // named after the version.
    if (!options.bundleFolder.empty())
        files.ServeFolder("/bundles/Android/" + options.version, options.bundleFolder);
    // Only who sits at this machine may tell the server what to do: /script?nextRoom=Shop&delay=200
    if (options.host == "127.0.0.1")
        files.Handle("/script", [this](const HttpServer::Request& request, HttpServer::Response&) {
            // All pairs of a query are set within one Script call, so nextDay is looked at once,
            // after the last of them.
            Script([&](ServerScript& script) {
                for (const auto& [name, value] : request.query)
                    script.Set(name, value, *world.tables);
            });
        });
}
