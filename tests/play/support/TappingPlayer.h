#pragma once

#include <optional>
#include <random>
#include <string>
#include <vector>

#include "engine/scene/GameObject.h"

// A player who knows the game only by the objects on the screen, and acts only through the pointer. Each move
// is drawn by weight from what can be reached just now, so it needs no script for a screen: it prefers what
// leads on, and sooner or later tries everything else.
class TappingPlayer {
public:
    explicit TappingPlayer(unsigned seed) : dice(seed) {}

    // One tap or drag, or a moment of waiting.
    void Move();
    // A tap, double tap, long press or drag anywhere, whatever goes on. It spares only what leaves the game.
    void MoveWildly();
    // Wild moves that start no run, so that they get deep into the menu's screens.
    void RoamTheMenu(float seconds);
    void Wait(float seconds);
    // For a while the player is after these buttons ("Window/Button"), whatever else there is to do.
    void LongFor(std::vector<std::string> buttons, float seconds);

    bool Chance(double probability) { return std::bernoulli_distribution(probability)(dice); }
    int Choose(int most) { return std::uniform_int_distribution(0, most)(dice); }
    // Game time so far, counting the time without a connection at a tenth.
    float GetTime() const { return time; }
    // While nothing happens, frames take longer in real time: the server may just be slow.
    void SetPatient(bool isOn) { isPatient = isOn; }
    // The last moves, for the message of a failure.
    std::string DescribeLastMoves() const;

private:
    enum class Gesture { Wait, Tap, PlayCard, ScrollMap };
    struct Option {
        Gesture gesture;
        Ref<GameObject> object;
        std::string name;  // Window/Object
        double weight;
    };

    std::vector<Option> FindOptions() const;
    double LikingOf(const GameObject& object, const std::string& name) const;
    static void AddFightOptions(std::vector<Option>& options);
    std::optional<Vector2> FindPoint(const Ref<GameObject>& object);
    bool Try(const Option& option);
    bool LeadsOut(Vector2 point) const;
    void Drag(Vector2 from, Vector2 to, float rest);
    Vector2 AnyPoint();
    float Between(float least, float most) { return std::uniform_real_distribution(least, most)(dice); }
    void Note(const std::string& move);

    std::mt19937 dice;
    float time = 0;
    bool isPatient = false;
    bool isRoaming = false;
    std::vector<std::string> longedFor;
    float endOfLonging = 0;
    std::vector<std::string> lastMoves;
};
