/*
 * Plays by weighted chance with what is on the screen, running the frames itself. Move collects
 * options, draws one by weight and lets Try carry it out; an option whose object can't be touched
 * is struck and another drawn. MoveWildly ignores the weights and picks a point, sparing only
 * those that LeadsOut names. Frames run in Wait, which also advances the player's own clock, and
 * longing and roaming are measured by that clock. All choices come from one seeded generator, so
 * the order of draws matters for repeating a game.
 */
#include "tests/play/support/TappingPlayer.h"

#include <map>
#include <span>
#include <thread>

#include "engine/input/Collider.h"
#include "engine/input/PointerInput.h"
#include "engine/render/Screen.h"
#include "engine/scene/FrameLoop.h"
#include "engine/scene/RenderLayer.h"
#include "engine/scene/Scene.h"
#include "framework/ui/GuideHeightLightComponent.h"
#include "game/cards/hand/CardContainer.h"
#include "game/cards/hand/CardItem.h"
#include "game/fight/FightStatus.h"
#include "game/flow/LoginGameController.h"
#include "game/flow/run/GameStatus.h"
#include "game/model/fight/FightCardInfo.h"
#include "game/model/player/Player.h"
#include "game/run/map/MapNode_UI_Item.h"
#include "game/run/map/MapWindow.h"
#include "network/NetworkManager.h"
#include "tests/play/support/ClientFixture.h"

namespace {

constexpr float c_frame = 1 / 15.0f;
constexpr size_t c_movesKept = 25;
constexpr double c_likingOfAHint = 10;  // what the tutorial points at
// Against ten other options of weight 1, one such button is drawn 100 times in 110.
constexpr double c_likingOfALonging = 100;

// How much the player likes a button, by a part of "Window/Button". The first entry that fits counts. Waiting
// and all other buttons have the weight 1; buttons of one name share theirs.
const std::pair<const char*, double> c_likes[] = {
    {"MainMenuWindow/door_Start", 5},
    {"MainMenuWindow/", 0},
    {"GamePlayerStateWindow/", 0},
    {"LoginWindow/", 0},  // other ways to sign in lead to other accounts
    {"MapWindow/Button_Click", 10},
    {"MapWindow/Button_Cutline", 0.003},
    {"MapWindow/Button_Return", 0.2},
    {"FightWindow/Btn_TurnEnd", 3},
    {"FightWindow/", 0.01},
    {"SelectDifficultyWindow/Btn_StartEndless", 0.2},
    {"SelectDifficultyWindow/Btn_StartWeekly", 0.2},
    {"SelectDifficultyWindow/Btn_Start", 3},
    {"SelectDifficultyWindow/Btn_Return", 0.05},
    {"ClickGameWindow/Btn_Click", 30},
    {"ClickGameWindow/", 0.1},
    {"RewardItemWindow/Image_BG", 5},
    {"LoseWindow/Btn_Restart", 0},
    {"OptionWindow/Btn_close", 5},
    {"OptionWindow/", 0},
    {"GuideWindow/Button_Skip", 0.01},
    {"/Button_AD", 0.2},
    {"/Button_Logout", 0},
    {"/Button_ShowURL", 0},
    {"/CardButton_OK", 3},
    {"/CardButton_", 0.2},
    {"/CardItem", 3},
    {"/PFB_", 0.05},
    {"lose", 3},
    {"eturn", 3},
};

// These end the process or start a browser.
const char* const c_exits[] = {"Button_Quit", "Button_ShowURL"};

// The main menu's ways into a run.
const char* const c_gates[] = {"door_Start", "Button_NewStoryGame", "Button_ContinueStoryGame",
                               "Button_Endless", "Button_Normal"};

// The run setup shows by a dark start button that a chapter and a difficulty are still to be chosen.
const std::pair<const char*, double> c_likesWhileChoosing[] = {
    {"SelectDifficultyWindow/Btn_Start", 0.1},
    {"SelectDifficultyWindow/BG", 3},
    {"SelectDifficultyWindow/Button1", 20},
};

bool IsChoosingChapter() {
    const Ref<UIWindowBase> setup = UIManager::GetUI("SelectDifficultyWindow");
    return setup && !setup->GetGameObject("Btn_Light")->IsActiveSelf();
}

// Takes the first entry that fits, so special entries must stand before general ones:
// "MainMenuWindow/door_Start" gets 5 only because it precedes "MainMenuWindow/" with 0. While a
// chapter is being chosen the other table goes first, and "SelectDifficultyWindow/Btn_Start" drops
// from 3 to 0.1.
double UsualLiking(const std::string& name) {
    for (const auto& [start, weight] : c_likesWhileChoosing)
        if (name.starts_with(start) && IsChoosingChapter()) return weight;
    for (const auto& [part, weight] : c_likes)
        if (name.find(part) != std::string::npos) return weight;
    return 1;
}

// Joins the nearest window above the object with the object's own name and leaves out the levels
// between, so equally named buttons of a window get one name. An object outside any window gets
// "/Name", which entries that begin with a slash still match.
std::string NameOf(const GameObject& object) {
    for (const GameObject* above = &object; above; above = above->GetParent())
        if (above->GetComponent<UIWindowBase>()) return above->GetName() + "/" + object.GetName();
    return "/" + object.GetName();
}

// The rooms that the map marks as open, while it is the player's turn to choose one.
std::vector<Ref<MapNode_UI_Item>> FindOpenRooms() {
    const Ref<MapWindow> map = UIManager::GetUI<MapWindow>();
    if (!map || !ApplicationStatusManager::IsCurrent<GameStatus>() || !Player::GetGameData()) return {};
    return map->GetCanEnterItem();
}

// The name doesn't tell which room a button belongs to, so it is looked for below the open rooms.
// When it isn't the player's turn there are none, and every such button counts as closed.
bool IsClosedRoom(const std::string& name, const GameObject& button) {
    return name == "MapWindow/Button_Click" && std::ranges::none_of(FindOpenRooms(), [&](const auto& room) {
               return button.IsBelow(room->GetGameObject());
           });
}

bool IsPointedAt(const GameObject& object) {
    return object.GetComponent<GuideHeightLightComponent>() || object.GetLayer() == RenderLayer::Guide3D;
}

bool IsInHand(const GameObject& object) {
    return object.IsBelow(CardContainer::GetInstance()->tr_rootFight.Get());
}

// Only the topmost hit counts, as that is what a tap would reach. Its parents are searched too,
// because the hit may be a picture or label inside the button.
bool HitsAny(Vector2 point, std::span<const char* const> names) {
    const std::vector<PointerHit> hits = PointerInput::FindHits(point);
    for (const GameObject* above = hits.empty() ? nullptr : hits[0].object.Get(); above;
         above = above->GetParent())
        if (std::ranges::count(names, above->GetName())) return true;
    return false;
}

}  // namespace

void TappingPlayer::LongFor(std::vector<std::string> buttons, float seconds) {
    longedFor = std::move(buttons);
    endOfLonging = time + seconds;
}

// Longing comes first, so it also brings up a button whose usual weight is 0. The names must match
// in full here, unlike the parts in c_likes.
double TappingPlayer::LikingOf(const GameObject& object, const std::string& name) const {
    if (time < endOfLonging && std::ranges::count(longedFor, name)) return c_likingOfALonging;
    return IsPointedAt(object) ? c_likingOfAHint : UsualLiking(name);
}

std::vector<TappingPlayer::Option> TappingPlayer::FindOptions() const {
    std::vector<Option> options{{Gesture::Wait, nullptr, "wait", 1}};
    std::map<std::string, int> namesakes;
    const auto add = [&](GameObject* object) {
        const std::string name = NameOf(*object);
        const double liking = LikingOf(*object, name);
        // Weight 0 keeps a button out of the list altogether.
        if (liking == 0 || IsClosedRoom(name, *object)) return;
        // On the map itself that button leads to the main menu.
        if (name == "MapWindow/Button_Return" && ApplicationStatusManager::IsCurrent<GameStatus>()) return;
        options.push_back({Gesture::Tap, object, name, liking});
        ++namesakes[name];
    };
    for (const Ref<Button>& button : Scene::FindComponents<Button>())
        if (button->IsUsable()) add(button->GetGameObject());
    // Cards in the hand are left out because they are dragged, not tapped; AddFightOptions offers
    // those that can be played.
    for (const Ref<Collider>& collider : Scene::FindComponents<Collider>())
        if (collider->IsActiveAndEnabled() && !IsInHand(*collider->GetGameObject()))
            add(collider->GetGameObject());
    // Five open rooms share the 10 of "MapWindow/Button_Click" and get 2 each, so a crowd of like
    // buttons doesn't outweigh the rest. "wait" has no count, and the 1 keeps the division valid.
    for (Option& option : options)
        option.weight /= std::max(1, namesakes[option.name]);
    // Added after the sharing, so every open room brings its own 0.1.
    for (const Ref<MapNode_UI_Item>& room : FindOpenRooms())
        options.push_back({Gesture::ScrollMap, room->GetGameObject(), "scroll", 0.1});
    if (ApplicationStatusManager::IsCurrent<FightStatus>()) AddFightOptions(options);
    return options;
}

// The cards that glow.
void TappingPlayer::AddFightOptions(std::vector<Option>& options) {
    const Ref<FightStatus> fight = ApplicationStatusManager::GetStatus<FightStatus>();
    // These weights aren't shared either: two playable cards make 100 against the 3 for ending the
    // turn, so cards are mostly played first.
    for (const Ref<CardItem>& card : CardContainer::GetInstance()->GetHandCards())
        if (fight->GetCanPut(card->cardInfo, false, nullptr) == NoPutType::None)
            options.push_back({Gesture::PlayCard, card->GetGameObject(), "play " + card->cardInfo->key, 50});
}

void TappingPlayer::Move() {
    std::vector<Option> options = FindOptions();
    std::vector<double> weights;
    for (const Option& option : options)
        weights.push_back(option.weight);
    // Waiting always works, so this ends.
    for (;;) {
        const size_t chosen = std::discrete_distribution<size_t>(weights.begin(), weights.end())(dice);
        if (Try(options[chosen])) return;
        // Zeroed rather than erased, so that the indices of weights and options still agree.
        weights[chosen] = 0;
    }
}

// Returns false only if no free point was found. In that case no input has been given and no time
// has passed, so Move can draw again.
bool TappingPlayer::Try(const Option& option) {
    const float width = Screen::GetWidth(), height = Screen::GetHeight();
    if (option.gesture == Gesture::ScrollMap) {
        // Drags the map towards the middle: for a room in the right half of a screen 1920 wide,
        // the finger goes from 1440 to 480, otherwise the other way round.
        const float reach = ClientFixture::ScreenPoint(option.object).x > width / 2 ? 0.25f : -0.25f;
        Drag({width * (0.5f + reach), height * 0.5f}, {width * (0.5f - reach), height * 0.5f}, 0.2f);
    } else if (option.gesture != Gesture::Wait) {
        const std::optional<Vector2> point = FindPoint(option.object);
        if (!point) return false;
        // Noted before the input, so if the game fails on this move, the list already names it.
        Note(option.name);
        if (option.gesture == Gesture::Tap)
            PointerInput::Tap(*point);
        else
            Drag(*point, {point->x, height * 0.55f}, 0.3f);
    }
    Wait(option.name.ends_with("Btn_Click") ? 0.1f : 0.3f);
    return true;
}

// The middle of the object, or another place where nothing covers it.
std::optional<Vector2> TappingPlayer::FindPoint(const Ref<GameObject>& object) {
    const Vector2 middle = ClientFixture::ScreenPoint(object);
    const Vector2 screen(Screen::GetWidth(), Screen::GetHeight());
    const RectTransform* rect = object->GetRect();
    // Half the object's size, so a rect of 300x100 gives points up to 150 and 50 from its middle.
    // The cap at the screen's size keeps huge rects from throwing most points off the screen.
    // Objects without a rect get a fixed reach.
    const Vector2 reach =
        rect ? glm::min(Vector2(rect->GetRect().width, rect->GetRect().height), screen) / 2.0f
             : Vector2(110, 160);
    // The first attempt is the exact middle, the other three are random.
    for (int attempt = 0; attempt < 4; ++attempt) {
        const Vector2 point =
            middle + (attempt ? reach * Vector2(Between(-1, 1), Between(-1, 1)) : Vector2(0));
        if (point != glm::clamp(point, Vector2(0), screen)) continue;
        const std::vector<PointerHit> hits = PointerInput::FindHits(point);
        // Something else on top would take the tap, so the topmost hit has to belong to the
        // object.
        if (!hits.empty() && hits[0].object->IsBelow(object.Get())) return point;
    }
    return std::nullopt;
}

void TappingPlayer::RoamTheMenu(float seconds) {
    isRoaming = true;
    // The Wait after each move makes time pass even if the move was dropped because it led out.
    for (const float end = time + seconds; time < end; Wait(c_frame))
        MoveWildly();
    isRoaming = false;
}

bool TappingPlayer::LeadsOut(Vector2 point) const {
    return HitsAny(point, c_exits) || (isRoaming && HitsAny(point, c_gates));
}

void TappingPlayer::MoveWildly() {
    // Buttons are small, so half of the time the finger goes for any of them.
    Vector2 point = AnyPoint();
    std::vector<Ref<Button>> buttons = Scene::FindComponents<Button>();
    std::erase_if(buttons, [](const Ref<Button>& button) { return !button->IsActiveAndEnabled(); });
    if (!buttons.empty() && Chance(0.5)) {
        const Ref<GameObject> object = buttons[dice() % buttons.size()]->GetGameObject();
        // A button beyond the edge is replaced by the nearest point on the screen.
        point = glm::clamp(ClientFixture::ScreenPoint(object), Vector2(0),
                           Vector2(Screen::GetWidth(), Screen::GetHeight()));
    }
    if (LeadsOut(point)) return;
    const std::vector<PointerHit> hits = PointerInput::FindHits(point);
    const std::string target = hits.empty() ? "nothing" : NameOf(*hits[0].object);
    // Of eight equal chances, four are a single tap, two a double tap, one a long press and one a
    // drag.
    const auto gesture = dice() % 8;
    Note((gesture < 4 ? "wild tap " : gesture < 6 ? "wild double tap " : "wild drag ") + target);
    // For 6 the drag ends where it began, which makes it a long press of random length.
    if (gesture >= 6) return Drag(point, gesture == 6 ? point : AnyPoint(), Between(0, 1));
    PointerInput::Tap(point);
    Wait(Between(0, 0.2f));
    // Checked again because the first tap may have opened another screen, with a way out under the
    // same point.
    if (gesture < 4 || LeadsOut(point)) return;
    PointerInput::Tap(point);
    Wait(c_frame);
}

// Moves in three steps, a frame each, so the game sees a movement and not a jump. `rest` holds the
// finger still at the end before it lets go. With a rest of 0.2 the whole drag takes nine frames.
void TappingPlayer::Drag(Vector2 from, Vector2 to, float rest) {
    PointerInput::Press(from);
    Wait(0.1f);
    for (const float part : {0.3f, 0.7f, 1.0f}) {
        PointerInput::Move(glm::mix(from, to, part));
        Wait(c_frame);
    }
    Wait(rest);
    PointerInput::Release();
    Wait(c_frame);
}

// Runs whole frames and at least one, even for 0 seconds: 0.1 takes two frames and 0.3 takes five.
// The small tolerance at the end keeps rounding from adding a fourth frame to 0.2.
void TappingPlayer::Wait(float seconds) {
    do {
        // Connecting and signing in take real time, but time out by the game's clock.
        const bool isConnected = NetworkManager::IsConnect() && !LoginGameController::IsAwaitingLogin();
        FrameLoop::Step(c_frame, false);
        // The pause is real time per frame: longest without a connection, so that the network can
        // get its work done before the game's clock runs out.
        std::this_thread::sleep_for(std::chrono::microseconds(!isConnected ? 10000 : isPatient ? 3000 : 50));
        // Without a connection, Wait(1) still runs 15 frames but adds only 0.1 to the player's
        // clock, so longing and roaming stretch accordingly.
        time += isConnected ? c_frame : c_frame / 10;
        seconds -= c_frame;
    } while (seconds > 0.001f);
}

Vector2 TappingPlayer::AnyPoint() {
    return {Between(0, Screen::GetWidth()), Between(0, Screen::GetHeight())};
}

void TappingPlayer::Note(const std::string& move) {
    // Drops the oldest move once 25 are kept.
    if (lastMoves.size() == c_movesKept) lastMoves.erase(lastMoves.begin());
    lastMoves.push_back(Concat(int(time), " s: ", move));
}

// Oldest first, so the move just before a failure is the last line.
std::string TappingPlayer::DescribeLastMoves() const {
    std::string text;
    for (const std::string& move : lastMoves)
        text += "  " + move + "\n";
    return text;
}
