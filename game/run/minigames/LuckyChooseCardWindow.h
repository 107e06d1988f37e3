#pragma once

#include <string>
#include <vector>

#include "framework/ui/FadingWindow.h"
#include "game/model/dialog/MiniGames.h"
#include "game/run/changes/FlightSource.h"

// The shell game: the server's cards are shown, turned over and shuffled in the 3D browser, and the player
// keeps the ones they pick. The shuffle only moves them on the screen; the pick is sent as the cards' ids.
class LuckyChooseCardWindow : public FadingWindow, public FlightSource {
public:
    using Cards = std::vector<Ptr<GameCardInfo>>;

    // --- The show. The cards stay face up for delayTime seconds.
    void InitAllCard(float delayTime);
    void HideAllCard(float delayTime);
    void PlayMoveAnim(float delayTime);
    // Starts one swap of two random cards.
    void ChangeAim();
    void ResetCardRootPos();

    // --- The pick
    void cardChoose(bool isConfirmed, const Cards& chosen);
    void EndSelect(const Cards& chosen);
    void LeaveGame(float delay);

    // Where the card lies, in UI units; zero if it wasn't dealt.
    Vector3 GetCardPackagePos(const std::string& key);
    std::optional<FlightStart> GetCardFlightStart(const std::string& cardKey) override;

    void OnOpen() override;
    void OnClose() override;

private:
    Routine TurnCards(float delayTime);
    Routine Shuffle(float delayTime);
    Routine Hop();
    Routine Reveal(Cards chosen);

    MiniGame_LuckyChooseCardRuntimeData runtimeData;
    bool isWaitingLeave = false;
    // The bodies of the two cards that are being swapped
    Ref<GameObject> startCard_root;
    Ref<GameObject> endCard_root;
};
BOOST_DESCRIBE_STRUCT(LuckyChooseCardWindow, (FadingWindow), ())
