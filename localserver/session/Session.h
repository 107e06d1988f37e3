#pragma once

#include <functional>
#include <string>

#include "localserver/World.h"

// One connection's talk with the server. It takes the player's records as text or as they are, and answers
// through its outbox. Everything but the login needs a signed-in player.
class Session {
public:
    // `send` gets every record for this connection.
    Session(World& world, std::function<void(const Outbox::Letter&)> send);
    ~Session();
    Session(const Session&) = delete;

    // A record as it came. What can't be read or isn't a request is logged and dropped.
    void Receive(const std::string& type, const std::string& content);

    template <class T>
    void Receive(const T& request);

    World& GetWorld() { return world; }
    const Ptr<Account>& GetAccount() const { return account; }
    const Outbox& Out() const { return outbox; }
    void SignIn(Ptr<Account> newAccount);
    void SignOut();
    // Whether the player has signed in elsewhere since.
    bool IsReplaced() const { return account && account->connections != generation; }

private:
    World& world;
    Outbox outbox;
    Ptr<Account> account;
    int generation = 0;  // of the account's connections, to tell whether this is still the latest
};
