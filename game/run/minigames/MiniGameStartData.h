#pragma once

#include <optional>
#include <string>

#include "framework/util/json/JsonUtils.h"
#include "game/model/player/Player.h"

// The state that the server sent with the current mini-game. Empty if it sent none, or one that can't be
// read.
template <class T>
std::optional<T> ReadMiniGameStartData() {
    const std::vector<uint8_t>& bytes = Player::GetGameData()->eventData->eventRuntimeData->miniGameDataBytes;
    if (bytes.empty()) return std::nullopt;
    return JsonUtils::FromJson<T>(std::string(bytes.begin(), bytes.end()));
}

// Keeps the player's move there too, as the server does. Without it a player who comes back before the answer
// could play again, and the server would not listen.
template <class T>
void KeepMiniGameMove(const T& state) {
    const std::string text = JsonUtils::ToJson(state);
    Player::GetGameData()->eventData->eventRuntimeData->miniGameDataBytes.assign(text.begin(), text.end());
}
