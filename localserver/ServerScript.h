#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "game/model/Enumerations.h"
#include "localserver/rules/GameTables.h"

// What a test or a developer wants the server to do out of the ordinary.
struct ServerScript {
    std::optional<uint32_t> seed;         // of the next runs: their maps, fights and offers
    std::optional<MapItemType> nextRoom;  // what the next node holds, whatever the map says
    std::string nextMonsters;             // the group of the next fight
    std::string nextEvent;                // the dialog of the next event
    std::string festival;                 // it runs at the next logins, whatever its dates say
    int delay = 0;                        // milliseconds before anything is sent
    int dropAfter = -1;                   // the connection breaks after so many more requests
    std::string refuse;                   // the next request of this class is answered by an ErrorMessage
    int refuseCode = 1;
    std::string ignore;      // the next request of this class gets no answer
    bool announce = false;   // a login brings the welcome announcement, until the player has confirmed it
    bool playLimit = false;  // minors and unverified players have used up their time
    bool night = false;      // minors may not play
    bool nextDay = false;    // a new day begins at once for every account

    // Takes "seed", "nextRoom" and so on by name; throws on what it or the tables don't know. An empty value
    // resets.
    void Set(const std::string& name, const std::string& value, const GameTables& tables);
};
