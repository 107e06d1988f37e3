#include "localserver/run/EventRoom.h"

#include <algorithm>

#include "base/PlainText.h"
#include "game/model/records/ResultCodes.h"
#include "localserver/run/Functions.h"
#include "localserver/run/Run.h"

namespace {

std::vector<uint8_t> Bytes(const std::string& text) {
    return {text.begin(), text.end()};
}

}  // namespace

// The room can turn out to be one of another kind.
void EventRoom::Open() {
    ++run.Figures().gameEventCount;
    auto state = MakePtr<EventRuntimeData>();
    state->eventMapItemType = MapItemType::Event;
    std::string& scripted = run.GetWorld().script.nextEvent;
    if (scripted.empty())
        for (const auto& row : run.Tables().eventNodes.rows) {
            if (row->m_level >= 0 && row->m_level != run.Data().level) continue;
            std::vector<int> weights;
            for (const std::string& weight : row->m_randomEventTypeProbability)
                weights.push_back(std::stoi(weight));
            const std::string& name = row->m_randomEventType.at(run.GetDice().PickWeight(weights));
            auto kind = ParseEnum<MapItemType>(name);
            if (!kind) throw Error("an event can't be a " + name);
            state->eventMapItemType = *kind;
            break;
        }
    run.Data().eventData->eventRuntimeData = state;
    if (state->eventMapItemType == MapItemType::Event) {
        state->dialogGameKey = scripted.empty() ? DrawDialog() : std::exchange(scripted, "");
        LoadDialog(state->dialogGameKey);
        FillPage(dialog->allContents.front()->id);
    }
    EventStart2Client start;
    start.eventRuntimeData = MakePtr<EventRuntimeData>(*state);
    run.Out().Send(start);
    if (state->eventMapItemType != MapItemType::Event) run.OpenRoom(state->eventMapItemType);
}

void EventRoom::Resume() {
    const EventRuntimeData& state = *run.Data().eventData->eventRuntimeData;
    LoadDialog(state.dialogGameKey);
    if (state.insertGameType == DialogInsertGameType::None)
        return FillPage(state.currentPageIndex);  // the script may have changed since
    // A fight that waits for its reward; the option that began it leads on.
    for (const auto& option : dialog->GetContentItem(state.currentPageIndex)->conditionContentItems)
        if (option->insertGameType == state.insertGameType) nextPage = option->nextDialogContentItemID;
}

void EventRoom::LoadDialog(const std::string& key) {
    dialog = MakePtr<DialogContainer>(run.Tables().ReadDialog(key));
}

std::string EventRoom::DrawDialog() {
    const std::string profession = EnumName(run.Data().roleInfo->professionType);
    std::vector<std::string>& seen = run.GetAccount().seenEvents;
    std::vector<std::string> keys;
    std::vector<int> weights;
    for (const auto& row : run.Tables().dialogs.rows) {
        const auto& suits = row->m_UseProfession;
        if (row->m_DiscardState || (row->m_level >= 0 && row->m_level != run.Data().level)) continue;
        if (!suits.empty() && std::find(suits.begin(), suits.end(), profession) == suits.end()) continue;
        if (std::find(seen.begin(), seen.end(), row->m_key) != seen.end()) continue;
        keys.push_back(row->m_key);
        weights.push_back(4 - int(row->m_eventRarityType));
    }
    if (keys.empty()) {
        if (seen.empty()) throw Error("there is no event for this level");
        seen.clear();
        return DrawDialog();
    }
    seen.push_back(keys[run.GetDice().PickWeight(weights)]);
    return seen.back();
}

// Which options the page shows, and which of them are locked.
void EventRoom::FillPage(int pageID) {
    EventRuntimeData& state = *run.Data().eventData->eventRuntimeData;
    Ptr<DialogContentItem> page = dialog->GetContentItem(pageID);
    if (!page) throw Error(Concat("the dialog ", state.dialogGameKey, " has no page ", pageID));
    state.currentPageIndex = pageID;
    std::vector<int> shown, random;
    const auto& options = page->conditionContentItems;
    for (int i = 0; i < int(options.size()); ++i) {
        const ConditionContentItem& option = *options[size_t(i)];
        const auto& suits = option.professionTypes;
        if (!suits.empty() &&
            std::find(suits.begin(), suits.end(), run.Data().roleInfo->professionType) == suits.end())
            continue;
        (option.useRandomOption ? random : shown).push_back(i);
    }
    for (int drawn : run.GetDice().Draw(random, page->randomConditionNumber))
        shown.push_back(drawn);
    std::sort(shown.begin(), shown.end());
    state.randomOptionIndex = shown;
    state.currentItemState.clear();
    for (int i : shown) {
        bool isLocked = false;
        for (const Step& test : ToSteps(options[size_t(i)]->checkIsLockFunctions))
            isLocked |= !run.Changes().Holds(test);
        state.currentItemState.push_back(isLocked);
    }
}

void EventRoom::GoTo(int pageID) {
    DialogGameToNextPage2Client next;
    next.nextPageIndex = pageID;
    if (pageID >= 0) {
        FillPage(pageID);
        const EventRuntimeData& state = *run.Data().eventData->eventRuntimeData;
        next.pageItemState = state.currentItemState;
        next.randomOptionIndex = state.randomOptionIndex;
    } else {
        dialog = nullptr;
        run.PassNode();
    }
    run.Out().Send(next);
}

void EventRoom::Receive(const DialogGameSelectItem2Server& request) {
    Ptr<EventRuntimeData> state = run.Data().eventData->eventRuntimeData;
    if (!dialog || !state || state->currentPageIndex != request.pageID) return;
    if (state->insertGameType != DialogInsertGameType::None) return;
    const auto& shown = state->randomOptionIndex;
    auto place = std::find(shown.begin(), shown.end(), request.selectIndex);
    if (place == shown.end() || state->currentItemState[size_t(place - shown.begin())]) return;

    const ConditionContentItem option =
        *dialog->GetContentItem(request.pageID)->conditionContentItems[size_t(request.selectIndex)];
    std::vector<Ptr<GameCardInfo>> chosen;
    const DialogChooseCardData& choice = option.dialogChooseCardData;
    if (request.chooseCards)
        for (const auto& card : *request.chooseCards)
            if (Ptr<GameCardInfo> owned = card ? run.Changes().FindCard(card->id) : nullptr)
                if (std::find(chosen.begin(), chosen.end(), owned) == chosen.end()) chosen.push_back(owned);
    int count = int(chosen.size());
    const bool fits = choice.useDialogChooseCard
                          ? count >= choice.minChooseNumber && count <= choice.maxChooseNumber
                          : count == 0;
    if (!fits || (request.chooseCards && request.chooseCards->size() != chosen.size()))
        return run.Out().SendCode<ErrorMessage>(MessageErrorCode::InvalidParameter);

    if (option.insertGameType != DialogInsertGameType::None) run.Remember();
    run.Changes().Do({state->dialogGameKey, Concat("page ", request.pageID, ", option ", request.selectIndex),
                      ToSteps(option.selectItemFunctions)},
                     chosen, GameCauseChangeType::Event);
    nextPage = option.nextDialogContentItemID;
    if (option.insertGameType == DialogInsertGameType::Fight) {
        state->insertGameType = option.insertGameType;
        pageAfterFleeing = option.miniGameParas.empty() ? -1 : std::stoi(option.miniGameParas.front());
        run.fight.Open(option.instertGameKey, true);
        DialogInsertGame_Start2Client start;
        start.insertGameType = option.insertGameType;
        return run.Out().Send(start);
    }
    if (option.insertGameType == DialogInsertGameType::miniGame) return StartMiniGame(option);
    GoTo(nextPage);
}

void EventRoom::EndFight(bool hasFled) {
    run.Data().eventData->eventRuntimeData->insertGameType = DialogInsertGameType::None;
    run.Out().Send(DialogInsertGame_End2Client());
    GoTo(hasFled ? pageAfterFleeing : nextPage);
}

// What the game can bring is settled here; its first parameter is a difficulty or a number of picks, the
// second the page that a loser of the race comes to.
void EventRoom::StartMiniGame(const ConditionContentItem& option) {
    auto setting = JsonUtils::FromJson<MiniGameSettingData>(run.Tables().Text(option.instertGameKey));
    if (!setting) throw Error("the mini-game " + option.instertGameKey + " can't be read");
    miniGame = setting->className;
    miniGameContent = setting->content;
    hasPlayed = false;
    pageAfterLosing = option.miniGameParas.size() > 1 ? std::stoi(option.miniGameParas[1]) : nextPage;
    int parameter = option.miniGameParas.empty() ? 0 : std::stoi(option.miniGameParas.front());

    MiniGameStart2Client start;
    if (miniGame == "MiniGameSettingData_ClickGame") {
        MiniGameSettingData_ClickGameRuntimeData game;
        game.difficultyLevel = parameter;
        start.contentBytes = Bytes(JsonUtils::ToJson(game));
    } else if (miniGame == "MiniGameSettingData_LuckyChooseCard") {
        DealCards(std::max(1, parameter));
        start.contentBytes = Bytes(JsonUtils::ToJson(dealt));
    }
    EventRuntimeData& state = *run.Data().eventData->eventRuntimeData;
    state.insertGameType = DialogInsertGameType::miniGame;
    state.instertGameKey = option.instertGameKey;
    state.miniGameDataBytes = start.contentBytes;
    run.Out().Send(start);
    DialogInsertGame_Start2Client inserted;
    inserted.insertGameType = DialogInsertGameType::miniGame;
    inserted.instertGameKey = option.instertGameKey;
    run.Out().Send(inserted);
}

void EventRoom::DealCards(int picks) {
    dealt = {};
    dealt.maxSelectNum = picks;
    auto deal = JsonUtils::FromJson<MiniGameSettingData_LuckyChooseCard>(miniGameContent);
    for (const MiniGame_CardCreateSeeting& part : deal.value().datas) {
        std::vector<Ptr<GameCardInfo>> cards;
        if (part.type == CardSelectType::Disturb)
            for (int i = 0; i < part.number; ++i)
                cards.push_back(run.Changes().MakeCard("Wound", 0));
        else
            cards = run.Changes().DrawCards(part.number, {EnumName(part.type)}, {1}, true);
        for (const auto& card : cards) {
            dealt.allCards.push_back(card);
            card->id = int(dealt.allCards.size());
        }
    }
}

// The ids are joined by '|'. False if one of them isn't on the table.
bool EventRoom::TakePicked(const std::string& cardIDs) {
    const std::vector<std::string_view> ids = PlainText::Split(cardIDs, '|');
    const auto isPicked = [&](const Ptr<GameCardInfo>& card) {
        return std::ranges::count(ids, std::to_string(card->id)) > 0;
    };
    if (std::ranges::count_if(dealt.allCards, isPicked) != std::ssize(ids)) return false;
    for (const auto& card : dealt.allCards) {
        if (!isPicked(card) || dealt.nowSelectNum >= dealt.maxSelectNum) continue;
        ++dealt.nowSelectNum;
        dealt.selectedCardIDs.push_back(card->id);
        run.Changes().AddCard(card->key, card->level, GameCauseChangeType::Event);
    }
    return true;
}

void EventRoom::Receive(const MiniGamePlayerOperate2Server& request) {
    Ptr<EventRuntimeData> state = run.Data().eventData->eventRuntimeData;
    if (!state || state->insertGameType != DialogInsertGameType::miniGame) return;
    constexpr auto cause = GameCauseChangeType::Event;
    MiniGamePlayerOperate2Client answer;
    if (miniGame == "MiniGameSettingData_ClickGame") {
        answer.endMiniGame = true;
        const auto& bytes = state->miniGameDataBytes;
        auto game = JsonUtils::FromJson<MiniGameSettingData_ClickGameRuntimeData>(
                        std::string(bytes.begin(), bytes.end()))
                        .value();
        game.endState = request.operateData == "True" ? 1 : -1;
        if (!hasPlayed && game.endState > 0) run.Changes().AddRandomRelic({"General"}, {1}, cause);
        if (!hasPlayed && game.endState < 0) nextPage = pageAfterLosing;
        state->miniGameDataBytes = Bytes(JsonUtils::ToJson(game));
        run.Out().Send(answer);
    } else if (miniGame == "MiniGameSettingData_LuckyChooseCard" && !hasPlayed) {
        if (!TakePicked(request.operateData))
            return run.Out().SendCode<ErrorMessage>(MessageErrorCode::CardDataNoFound);
        state->miniGameDataBytes = Bytes(JsonUtils::ToJson(dealt));
    } else if (miniGame == "MiniGameSettingData_TheLuckyRoller" && !hasPlayed) {
        answer.content = Roll();
        state->miniGameDataBytes = Bytes(answer.content);
        run.Out().Send(answer);
    }
    hasPlayed = true;
}

std::string EventRoom::Roll() {
    auto prizes = JsonUtils::FromJson<MiniGameSettingData_TheLuckyRoller>(miniGameContent);
    std::vector<int> weights;
    for (const ItemTypeData& prize : prizes.value().itemTypeDatas)
        weights.push_back(prize.probability);
    const ItemTypeData& prize = prizes->itemTypeDatas.at(run.GetDice().PickWeight(weights));
    TheLuckyRollerRuntimeData result;
    result.itemType = prize.itemType;
    if (!prize.values.empty()) result.itemKey = run.GetDice().Pick(prize.values);
    // The value is a type of relic; what was won is told by its key.
    if (prize.itemType == ItemType::Relic) {
        result.itemKey = run.Changes().DrawRelic({result.itemKey}, {1});
        if (result.itemKey.empty()) result = {ItemType::Money, std::to_string(RunChanges::GoldForRelic)};
    }
    return JsonUtils::ToJson(result);
}

// Once the player leaves, when the wheel has come to a stop.
void EventRoom::TakeRolled(const std::string& result) {
    const auto prize = JsonUtils::FromJson<TheLuckyRollerRuntimeData>(result).value();
    constexpr auto cause = GameCauseChangeType::Event;
    if (prize.itemType == ItemType::Money) run.Changes().ChangeMoney(std::stoi(prize.itemKey));
    if (prize.itemType == ItemType::Card)
        run.Changes().AddCard(prize.itemKey, run.Changes().OwnLevel(prize.itemKey), cause);
    if (prize.itemType == ItemType::Relic) run.Changes().AddRelic(prize.itemKey, cause);
}

void EventRoom::Receive(const MiniGameLeave2Server&) {
    Ptr<EventRuntimeData> state = run.Data().eventData->eventRuntimeData;
    if (!state || state->insertGameType != DialogInsertGameType::miniGame) return;
    if (miniGame == "MiniGameSettingData_TheLuckyRoller" && hasPlayed)
        TakeRolled({state->miniGameDataBytes.begin(), state->miniGameDataBytes.end()});
    state->insertGameType = DialogInsertGameType::None;
    state->instertGameKey.clear();
    state->miniGameDataBytes.clear();
    GoTo(nextPage);
    run.Out().Send(MiniGameLeave2Client());
}
