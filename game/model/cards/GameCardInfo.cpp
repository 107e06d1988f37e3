/*
 * Works out what a card shows: its cost, its values and its rule text. The build has a fixed
 * order, from the table row to the pieces of the template, then to the values those pieces ask
 * for, and last to the joined text; each step reads what earlier ones have filled in. ValueColumns
 * ties value keys to table columns and serves both the filling in of values and the comparison
 * that colours them.
 */
#include "game/model/cards/GameCardInfo.h"

#include <algorithm>
#include <charconv>

#include "base/PlainText.h"
#include "framework/data/tables/DataGenerateManager.h"
#include "game/model/cards/CardDescriptionManager.h"
#include "game/model/fight/FightCardInfo.h"
#include "game/model/rows/CardRows.h"

namespace {

// Levels outside the list take the nearest entry: with {5, 7, 9}, level -1 gives 5 and level 4
// gives 9. The empty list needs its own answer, because size() - 1 would wrap around.
int AtLevel(const std::vector<int>& values, int level) {
    if (values.empty()) return 0;
    return values[std::clamp<size_t>(std::max(level, 0), 0, values.size() - 1)];
}

// Keys stand at even positions with their values behind them; a last key without a value is
// ignored. The pointer is good only while the list is unchanged.
const std::string* FindValue(const std::vector<std::string>& values, const std::string& key) {
    for (size_t i = 0; i + 1 < values.size(); i += 2)
        if (values[i] == key) return &values[i + 1];
    return nullptr;
}

std::optional<int> ParseNumber(const std::string& text) {
    int number = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // The whole text must be a number: "12" passes, while "12%", an empty text or a number too
    // large for int gives nothing.
    if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
    return number;
}

}  // namespace

// The bound row is not copied, so a new owner has to bind its own.
void CardInfoBase::CopyIdentity(const CardInfoBase& other) {
    key = other.key;
    level = other.level;
    id = other.id;
}

GameCardInfo::GameCardInfo(const CardInfoBase& base) {
    CopyIdentity(base);
    Init();
}

GameCardInfo::GameCardInfo(const std::string& cardKey) {
    key = cardKey;
    // Level -1 still shows the numbers and text of the lowest level, because both lookups raise it
    // to 0.
    level = -1;
    newCard = false;
    Init();
}

// The earlier state must be set before Init, which already compares the values with it.
GameCardInfo::GameCardInfo(const std::string& cardKey, int cardLevel, const Ptr<GameCardInfo>& last)
    : newCard(false), lastCardInfo(last) {
    key = cardKey;
    level = cardLevel;
    Init();
}

GameCardInfo::GameCardInfo(const Ptr<FightCardInfo>& card) {
    // A null card leaves the defaults: no key, no row and no text.
    if (!card) return;
    CopyIdentity(*card);
    cost = card->cost;
    data = card->GetData();
    describe = card->describe;
    describeKey = card->describeKey;
    describes = card->describes;
    lossCount = card->lossCount;
}

const Ptr<CardDataGenerate>& GameCardInfo::GetData() {
    // Binding a missing row also rebuilds cost, values and text. A row given through SetData
    // beforehand avoids that.
    if (!data) Init();
    return data;
}

void GameCardInfo::Init() {
    data = DataGenerateManager<CardDataGenerate>::GetData(key);
    ReBuildCardInfoByData();
}

void GameCardInfo::ReBuildCardInfoByData() {
    if (!data) data = DataGenerateManager<CardDataGenerate>::GetData(key);
    cost = GetCost(*data, level);
    // GetCardDescribes still sees the values of the previous build, and CreatDescribe needs the
    // pieces it fetches, so these calls can't change places.
    GetCardDescribes();
    describe = CreatDescribe();
    PackageDescibe();
}

void GameCardInfo::GetCardDescribes() {
    std::string text;
    // Without values yet, as on a first build, the text goes by the key alone. After that the
    // card's own describeKey comes first, then a replacement under its id.
    if (!describe)
        text = CardDescriptionManager::GetDescription(key, level);
    else if (describeKey.empty())
        text = CardDescriptionManager::GetDescription(key, level, id);
    else
        text = CardDescriptionManager::GetCardDescriptionByString(describeKey, level);
    // Set even for an empty text, since CreatDescribe reads the list without a check.
    cardDescribes.emplace();
    if (text.empty()) return;
    // "Deal |Damage| now" becomes "Deal ", "Damage" and " now"; the middle piece is then
    // recognised as a value key.
    for (const std::string_view piece : PlainText::Split(text, '|'))
        cardDescribes->emplace_back(piece);
}

std::vector<std::string> GameCardInfo::CreatDescribe() {
    std::vector<std::string> values;
    for (const ValueColumn& value : ValueColumns()) {
        if (std::ranges::find(*cardDescribes, value.key) == cardDescribes->end()) continue;
        int number = AtLevel((*data).*value.column, level);
        if (value.column == &CardDataGenerate::m_Loss) {
            // The table's count is taken only once. A card with 2 of 3 uses left still shows 2
            // after a rebuild.
            if (lossCount == -1) lossCount = number;
            number = lossCount;
        }
        values.push_back(value.key);
        values.push_back(std::to_string(number));
    }
    return values;
}

void GameCardInfo::PackageDescibe() {
    if (!describe || !cardDescribes) return;
    // Emptied first, so that a second call does not append the text again.
    describes.clear();
    for (const std::string& piece : *cardDescribes) {
        const std::string* value = FindValue(*describe, piece);
        describes += value ? ColouredValue(piece, *value) : piece;
    }
}

std::string GameCardInfo::ColouredValue(const std::string& valueKey, const std::string& value) const {
    std::optional<int> now = ParseNumber(value);
    std::optional<int> before;
    // An earlier state takes the place of the table in the comparison. If it lacks the value,
    // nothing is coloured.
    if (lastCardInfo) {
        const std::string* last =
            lastCardInfo->describe ? FindValue(*lastCardInfo->describe, valueKey) : nullptr;
        if (last) before = ParseNumber(*last);
    } else if (data) {
        before = GetNumFromData(valueKey, *data, level);
    }
    if (!now || !before || *now == *before) return value;
    // A damage of 7 against an earlier 5 turns green; 2 uses left against the table's 3 turn red.
    return (*now > *before ? c_colorGreen : c_colorRed) + value + c_colorEnd + c_boldEnd;
}

bool GameCardInfo::CanLevelUP() {
    // The level is tested first, so a card at the highest level never binds its row here.
    return level < CardMaxLevel && GetData()->m_CardType != CardType::Disturb;
}

int GameCardInfo::GetCost(const CardDataGenerate& row, int level) {
    return AtLevel(row.m_Cost, level);
}
int GameCardInfo::GetDamage(const CardDataGenerate& row, int level) {
    return AtLevel(row.m_Damage, level);
}
int GameCardInfo::GetDamageCount(const CardDataGenerate& row, int level) {
    return AtLevel(row.m_DamageCount, level);
}
int GameCardInfo::GetBuffCount(const CardDataGenerate& row, int level) {
    return AtLevel(row.m_BuffCount, level);
}
int GameCardInfo::GetBait(const CardDataGenerate& row, int level) {
    return AtLevel(row.m_Bait, level);
}
int GameCardInfo::GetActionPointChange(const CardDataGenerate& row, int level) {
    return AtLevel(row.m_ActionPoint, level);
}
int GameCardInfo::GetDrawCount(const CardDataGenerate& row, int level) {
    return AtLevel(row.m_DrawCardNumber, level);
}
int GameCardInfo::GetRecover(const CardDataGenerate& row, int level) {
    return AtLevel(row.m_Recover, level);
}
int GameCardInfo::GetStrengthChange(const CardDataGenerate& row, int level) {
    return AtLevel(row.m_Strength, level);
}
int GameCardInfo::GetSkillChange(const CardDataGenerate& row, int level) {
    return AtLevel(row.m_Skill, level);
}
int GameCardInfo::GetWidowmChange(const CardDataGenerate& row, int level) {
    return AtLevel(row.m_Wisdom, level);
}
int GameCardInfo::GetLimmitCount(const CardDataGenerate& row, int level) {
    return AtLevel(row.m_LimitCount, level);
}
int GameCardInfo::GetBuffTime(const CardDataGenerate& row, int level) {
    return AtLevel(row.m_BuffTime, level);
}
int GameCardInfo::GetLoseCount(const CardDataGenerate& row, int level) {
    return AtLevel(row.m_Loss, level);
}

const std::vector<GameCardInfo::ValueColumn>& GameCardInfo::ValueColumns() {
    // The keys must match the templates letter for letter. ColourKeywords shields the same list,
    // so a key added here is protected from colouring as well.
    static const std::vector<ValueColumn> columns = {
        {"Damage", &CardDataGenerate::m_Damage},
        {"DamageCount", &CardDataGenerate::m_DamageCount},
        {"BuffCount", &CardDataGenerate::m_BuffCount},
        {"Bait", &CardDataGenerate::m_Bait},
        {"ActionPoint", &CardDataGenerate::m_ActionPoint},
        {"DrawCard", &CardDataGenerate::m_DrawCardNumber},
        {"Recover", &CardDataGenerate::m_Recover},
        {"Stength", &CardDataGenerate::m_Strength},
        {"Skill", &CardDataGenerate::m_Skill},
        {"Wisdom", &CardDataGenerate::m_Wisdom},
        {"Limit", &CardDataGenerate::m_LimitCount},
        {"BuffTime", &CardDataGenerate::m_BuffTime},
        {"LossCount", &CardDataGenerate::m_Loss},
    };
    return columns;
}

int GameCardInfo::GetNumFromData(const std::string& key, const CardDataGenerate& row, int level) {
    for (const ValueColumn& value : ValueColumns())
        if (key == value.key) return AtLevel(row.*value.column, level);
    return 0;
}
