#pragma once

#include <map>
#include <typeindex>

#include "devtools/lan/services/CoreNames.h"

namespace SimpleNetManager {

// A peer that has logged in, as either end sees it.
class Player {
public:
    Player(Ptr<Session> session, std::string playerID)
        : session(std::move(session)), playerID(std::move(playerID)) {}

    // Keeps one object of each class; null is ignored.
    template <class T>
    void AddData(const Ptr<T>& data) {
        if (const T* object = data.get()) playerDataDic[typeid(*object)] = data;
    }
    template <class T>
    Ptr<T> GetData() const {
        const auto found = playerDataDic.find(typeid(T));
        return found == playerDataDic.end() ? nullptr : std::static_pointer_cast<T>(found->second);
    }

    const Ptr<Session> session;
    const std::string playerID;

private:
    std::map<std::type_index, std::shared_ptr<void>> playerDataDic;
};

// Who is logged in, in the order of their logins. A client that talks to the server of its own process gets
// the id that the server knows it by, so its own player is kept apart and found by session only. Main thread
// only.
class PlayerManager {
public:
    // Throws when the session or the id is there already.
    static void AddPlayer(const Ptr<Player>& player);
    static void AddOwnPlayer(const Ptr<Player>& player);
    static void RemovePlayer(const Ptr<Player>& player);

    static Ptr<Player> GetPlayer(const Ptr<Session>& session);
    static Ptr<Player> GetPlayer(const std::string& playerID);
    static bool IsLogin(const Ptr<Session>& session) { return bool(GetPlayer(session)); }
    static bool IsLogin(const std::string& playerID) { return bool(GetPlayer(playerID)); }
    // The server's players.
    static std::vector<Ptr<Player>> GetAllPlayers() { return players; }

private:
    inline static std::vector<Ptr<Player>> players;
    inline static Ptr<Player> ownPlayer;
};

}  // namespace SimpleNetManager
