#pragma once

#include "game/model/player/Player.h"

// Keeps the current run up to date from the server's answers inside its rooms, whatever screen is open: what
// was sold, claimed or played. Records that start a room or change the character reach the run through
// GameStatus, fight events through FightMirror. It only changes data. Who shows an answer listens to the same
// record and subscribes after Init, so that the data is already new.
class RunMirror {
public:
    // Starts to listen; later calls do nothing.
    static void Init();

    // Subscribes for the life of the process. A record that comes after the run has ended is dropped.
    template <class Record>
    static void Follow(void (*apply)(GameData& run, const Record& record)) {
        GlobalEvent::AddTypeEvent<Record>([apply](const Ptr<Record>& e) {
            if (const Ptr<GameData> run = Player::GetGameData()) apply(*run, *e);
        });
    }
};
