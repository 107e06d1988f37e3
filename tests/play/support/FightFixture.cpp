/*
 * Sets up a fight on the server, plays it through the client's pointer input and compares both
 * sides as text. Every action is followed by a wait in a fixed order: the server's answer, then
 * the show that plays its events, then the hand. An action started earlier would meet cards still
 * moving or a state that is not yet shown. The waits also accept the end of the fight, after which
 * the fight's data may be gone. Helpers that can't go on throw, which ends the test even from deep
 * inside a call.
 */
#include "tests/play/support/FightFixture.h"

#include <set>

#include "engine/input/PointerInput.h"
#include "engine/render/Screen.h"
#include "game/cards/hand/CardContainer.h"
#include "game/cards/hand/CardItem.h"
#include "game/fight/FightStatus.h"
#include "game/fight/hud/FightWindow.h"
#include "game/fight/show/ShowManager.h"
#include "game/fight/stage/CharacterViewBase.h"
#include "game/fight/stage/FightScene.h"
#include "game/fight/status/CharacterStatusWindow.h"
#include "game/model/records/FightRecords.h"
#include "game/model/records/SendRecord.h"

namespace {

// Keeps PlayToEnd from running forever when neither side can win.
constexpr int c_mostTurns = 40;
constexpr int c_probeCardID = -1;

// Throws because a failed assertion would only leave the helper it stands in, and the test would
// go on with a fight in the wrong state.
void Await(const std::string& what, const std::function<bool()>& condition) {
    if (!ClientFixture::RunUntil(condition, 0)) throw Error("waited in vain for " + what);
}

const std::vector<Ref<CardItem>>& Hand() {
    return CardContainer::GetInstance()->GetHandCards();
}

// An empty hand is at rest too, provided that no card is still to be drawn.
bool IsHandAtRest() {
    return CardContainer::GetInstance()->GetWillDrawCardNum() == 0 &&
           std::ranges::all_of(
               Hand(), [](const auto& card) { return card->cardStatus == CardItem::CardStatus::Hand; });
}

// Cards overlap, so the middle of one may belong to its neighbour.
Vector2 GripOf(const Ref<CardItem>& card) {
    const Vector2 middle = ClientFixture::ScreenPoint(card->GetGameObject());
    // Tries the middle first, then points further out on alternating sides: for a middle at 400
    // these are 400, 370, 430, 340 and so on up to 90 away. The height is at least 60, so a card
    // whose middle is at 20 is gripped at 60.
    for (const float shift : {0.f, -30.f, 30.f, -60.f, 60.f, -90.f, 90.f}) {
        const Vector2 point{middle.x + shift, std::max(middle.y, 60.f)};
        const std::vector<PointerHit> hits = PointerInput::FindHits(point);
        if (!hits.empty() && hits[0].object->IsBelow(card->GetGameObject())) return point;
    }
    throw Error("the pointer can't reach the card " + card->cardInfo->key);
}

// Takes the first card in hand order that the client's own rules let the player put, asked without
// a target. Null means that the turn has nothing more to play.
Ref<CardItem> FindPlayable() {
    for (const Ref<CardItem>& card : Hand())
        if (ApplicationStatusManager::GetStatus<FightStatus>()->GetCanPut(card->cardInfo, false, nullptr) ==
            NoPutType::None)
            return card;
    return nullptr;
}

// Lists are emptied only when the setup brings a replacement, so an empty one keeps what the
// profession starts with. The free-form change comes last and can override everything before it.
void Equip(RunFixture::ServerRun& run, const FightFixture::Setup& setup) {
    GameRoleInfo& role = *run.Data().roleInfo;
    if (!setup.deck.empty()) role.cardInfos.clear();
    for (const std::string& key : setup.deck)
        run.Changes().AddCard(key, 0, GameCauseChangeType::FightReward);
    if (!setup.relics.empty()) role.relicInfos.clear();
    for (const std::string& key : setup.relics)
        run.Changes().AddRelic(key, GameCauseChangeType::FightReward);
    if (setup.life > 0) {
        role.currentHp = setup.life;
        // The maximum is raised when needed but never lowered: with a maximum of 80, a life of 30
        // gives 30/80 and a life of 200 gives 200/200.
        role.maxHp = std::max(role.maxHp, setup.life);
    }
    if (!setup.pet.empty()) {
        role.pet = MakePtr<GamePetInfo>();
        role.pet->petKey = setup.pet;
        role.pet->level = GamePetInfo::MaxPetLevel;
        role.pet->remainCount = role.pet->maxRemainCount;
    }
    if (setup.prepare) setup.prepare(run);
}

// The text must have exactly the layout of DescribeScreen, since the two are compared as strings.
// A change to one needs the same change in the other. The set sorts the card ids, so the order
// within the hand doesn't matter, but a duplicate or absent card does.
std::string DescribeServer(const FightData& fight) {
    std::multiset<int> hand;
    for (const auto& card : fight.hand)
        hand.insert(card->id);
    std::string text =
        Concat("hand ", testing::PrintToString(hand), "\npiles ", fight.deck.size(), " ",
               fight.cemetery.size(), "\npoints ", fight.actionPoints, "/", fight.maxActionPoints, "\n");
    for (const auto& character : fight.characters) {
        // Dead or escaped enemies are left out, while a dead character of another camp is still
        // listed.
        if (character->camp == Camp::Enemy && (character->GetIsDie() || character->escape)) continue;
        int shield = character->armor;
        // The screen has a single number for armor and bait together: armor 5 and a trap with bait
        // 3 are compared as 8.
        for (const auto& trap : character->trapInfos)
            shield += trap->bait;
        text += Concat(character->id, ": life ", character->currentHp, "/", character->maxHp, " shield ",
                       shield, "\n");
    }
    return text;
}

// Takes the numbers from the texts on display, not from the client's data, so a label that wasn't
// refreshed shows up as a difference. Characters follow the order of the scene's list, which
// therefore has to match the server's.
std::string DescribeScreen() {
    std::multiset<int> hand;
    for (const Ref<CardItem>& card : Hand())
        hand.insert(card->cardID);
    const auto shown = [](const auto& window, const char* name) { return window->GetText(name)->GetText(); };
    const Ref<FightWindow> window = FightFixture::GetFightWindow();
    std::string text =
        Concat("hand ", testing::PrintToString(hand), "\npiles ", shown(window, "CardGroupNum"), " ",
               shown(window, "DiscardNum"), "\npoints ", shown(window, "ActionNum"), "\n");
    for (const Ref<CharacterViewBase>& view : ShowManager::fightScene->characterList) {
        const FightCharacterBase& character = *view->characterData;
        text += Concat(character.id, ": life ", shown(character.characterStatusWindow, "life"), " shield ",
                       shown(character.characterStatusWindow, "armor"), "\n");
    }
    return text;
}

}  // namespace

Fight& FightFixture::ServerFight(ServerRun& run) {
    if (!run.fight.GetFight()) throw Error("the server has no fight");
    return *run.fight.GetFight();
}

void FightFixture::StartFight(const Setup& setup) {
    NewGameStart2Server request;
    request.professionType = setup.profession;
    // The hero is equipped before the walk, so the fight already begins with this deck, life and
    // pet.
    StartRun([&](ServerRun& run) { Equip(run, setup); }, request);
    WalkTo(MapItemType::LittleMonsters, setup.group);
    WaitUntilIdle();
}

void FightFixture::ChangeFight(const std::function<void(FightData&)>& change) {
    OnServer([&](ServerRun& run) { change(*run.Data().fightData); });
    Relogin();
    WaitUntilIdle();
}

// --- Playing

// The server answers in order, so the answer to a harmless question comes after everything else. It has none
// once the fight is gone.
void FightFixture::WaitForServer() {
    // Shared with the handler, because the wait below can end without an answer. The handler may
    // then still be registered after this function has returned, and a plain local would be gone.
    const auto isAnswered = std::make_shared<bool>(false);
    GlobalEvent::AddTypeEvent<OperationCanPut2Client>([isAnswered](const auto&) { *isAnswered = true; },
                                                      true);
    SendRecord(OperationCanPut2Server{.targetID = -1, .cardID = c_probeCardID});
    if (!RunUntil([&] { return *isAnswered || ShowManager::GetInsatnece().willFightEnd || IsOver(); }))
        throw Error("the server doesn't answer");
}

// The order matters. The show may look idle while an answer is still on its way, and the hand may
// look at rest while the show has yet to deal cards.
void FightFixture::WaitUntilIdle() {
    WaitForServer();
    Await("the show", [] { return IsOver() || ShowManager::GetInsatnece().IsIdle(); });
    Await("the hand", [] { return IsOver() || IsHandAtRest(); });
    Run(0.5f);  // the cards slide to their places
}

void FightFixture::DropCard(const Ref<CardItem>& card) {
    const Vector2 grip = GripOf(card);
    // The card is pulled straight to 55% of the screen's height, keeping its x.
    const Vector2 field{grip.x, Screen::GetHeight() * 0.55f};
    constexpr int steps = 6;
    PointerInput::Press(grip);
    Run(0.1f);
    for (int step = 1; step <= steps; ++step) {
        PointerInput::Move(glm::mix(grip, field, float(step) / steps));
        // Lets one frame pass per move, so the client sees the card travel instead of jump.
        Run(0.03f);
    }
    Run(0.3f);
    PointerInput::Release();
    Run(0.03f);
}

void FightFixture::PlayCard(const std::string& key, int targetID) {
    const Ref<CardItem> card = FindInHand(key);
    if (!card) throw Error(key + " is not in the hand");
    // The target is chosen by a tap before the card is picked up, as the drop itself names none.
    // Zero and negative ids mean no target.
    if (targetID > 0) TapMonster(targetID);
    DropCard(card);
    WaitUntilIdle();
}

void FightFixture::TapMonster(int id) {
    const Ref<CharacterViewBase> view = ShowManager::fightScene->GetCharacter(ClientFight().GetCharacter(id));
    // Goes straight to the pointer, without the check for covering objects that ClientFixture::Tap
    // makes.
    PointerInput::Tap(ScreenPoint(view->GetEffectPoint()));
    Run(0.2f);
}

void FightFixture::TapEndTurn() {
    Await("the end-turn button", [] { return GetFightWindow()->CanEndTurn(); });
    Tap(GetFightWindow()->GetGameObject("Btn_TurnEnd"));
    // Waits for the server only, so a test can still watch the show of the enemies' turn. EndTurn
    // waits for that as well.
    WaitForServer();
}

void FightFixture::EndTurn() {
    TapEndTurn();
    WaitUntilIdle();
}

void FightFixture::PlayToEnd() {
    for (int turn = 0; turn < c_mostTurns && !IsOver(); ++turn) {
        ASSERT_TRUE(ScreenMatchesServer());
        // The playable card is looked up again after every play, since points and hand have
        // changed. The limit of 20 ends a turn in which cards keep paying for themselves. IsOver
        // is asked first, so that no card is sought in a fight that is gone.
        for (int played = 0; played < 20 && !IsOver() && FindPlayable(); ++played) {
            DropCard(FindPlayable());
            WaitUntilIdle();
        }
        if (!IsOver()) EndTurn();
    }
    ASSERT_TRUE(IsOver());
}

// --- Looking

Ref<FightWindow> FightFixture::GetFightWindow() {
    return UIManager::GetUI<FightWindow>();
}

Ref<CardItem> FightFixture::FindInHand(const std::string& key) {
    for (const Ref<CardItem>& card : Hand())
        if (card->cardInfo->key == key) return card;
    return nullptr;
}

bool FightFixture::IsOver() {
    const ShowManager& show = ShowManager::GetInsatnece();
    // The game data and the fight are checked before ClientFight below dereferences them. A death
    // counts only once the show is idle, so that it has been played on the screen too.
    if (show.isFightEnd || !Player::GetGameData() || !ClientRun().fightData) return true;
    return show.IsIdle() && ClientFight().GetPlayer()->GetIsDie();
}

testing::AssertionResult FightFixture::ScreenMatchesServer() {
    std::string onServer, onScreen;
    // Both texts are made within one visit to the server, so they describe the same moment. It
    // makes sense only when the client is idle, since otherwise the screen lags behind.
    OnServer([&](ServerRun& run) {
        onServer = DescribeServer(*run.Data().fightData);
        onScreen = DescribeScreen();
    });
    if (onScreen == onServer) return testing::AssertionSuccess();
    return testing::AssertionFailure() << "the screen shows\n" << onScreen << "the server has\n" << onServer;
}
