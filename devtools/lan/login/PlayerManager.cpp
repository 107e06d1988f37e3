/*
 * Keeps the logged-in players and looks them up by session or id. Sessions are compared by the
 * object pointed to, so another Player with the same session removes the same entry. Adding
 * refuses duplicates, while a new own player replaces the last.
 */
#include "devtools/lan/login/PlayerManager.h"

namespace SimpleNetManager {

void PlayerManager::AddPlayer(const Ptr<Player>& player) {
    // The session check also covers the own player's session; the id check looks at the list only.
    if (IsLogin(player->session) || IsLogin(player->playerID)) throw Error("the player is logged in already");
    players.push_back(player);
}

void PlayerManager::AddOwnPlayer(const Ptr<Player>& player) {
    ownPlayer = player;
}

void PlayerManager::RemovePlayer(const Ptr<Player>& player) {
    // This copy keeps the session alive for the comparisons while entries are destroyed.
    const Ptr<Session> session = player->session;
    std::erase_if(players, [&](const Ptr<Player>& known) { return known->session.get() == session.get(); });
    if (ownPlayer && ownPlayer->session.get() == session.get()) ownPlayer = nullptr;
}

Ptr<Player> PlayerManager::GetPlayer(const Ptr<Session>& session) {
    for (const Ptr<Player>& player : players)
        if (player->session.get() == session.get()) return player;
    return ownPlayer && ownPlayer->session.get() == session.get() ? ownPlayer : nullptr;
}

Ptr<Player> PlayerManager::GetPlayer(const std::string& playerID) {
    for (const Ptr<Player>& player : players)
        if (player->playerID == playerID) return player;
    return nullptr;
}

}  // namespace SimpleNetManager
