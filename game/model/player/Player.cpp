/*
 * Runs Init on new data before storing it, so a throw keeps the old.
 */
#include "game/model/player/Player.h"

void Player::SetUserData(const Ptr<UserData>& data) {
    if (data) data->Init();
    userData = data;
}

void Player::SetGameData(const Ptr<GameData>& data) {
    if (data) data->Init();
    gameData = data;
}
