#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/Ptr.h"
#include "base/Types.h"

struct CardDataGenerate;
struct FightCardInfo;

struct CardInfoBase {
    std::string key;
    int level = 0;  // -1 when not owned
    int id = 0;     // tells the cards of a deck or a fight apart

    void CopyIdentity(const CardInfoBase& other);

    Ptr<CardDataGenerate> data;  // not sent: the row of the key, once bound
};
BOOST_DESCRIBE_STRUCT(CardInfoBase, (), (key, level, id))

// A card of the collection, reduced to its numbers. The game itself uses GameCardInfo.
struct UserDataCardInfo : CardInfoBase {
    bool newCard = true;
    int number = 1;
};
BOOST_DESCRIBE_STRUCT(UserDataCardInfo, (CardInfoBase), (newCard, number))

// A card of the collection, of a run's deck or of an offer. From its key and level it works out the cost,
// the values and the rule text; values that differ from the table's, or from those of the card's earlier
// state, are coloured.
struct GameCardInfo : CardInfoBase {
    static constexpr int CardMaxLevel = 4;

    // Marks of a value that got worse or better
    static inline const std::string c_colorRed = "<color=#FF4133>";
    static inline const std::string c_colorGreen = "<color=#62fe62>";
    static inline const std::string c_colorYellow = "<color=#FFFF00>";
    static inline const std::string c_bold;
    static inline const std::string c_colorEnd = "</color>";
    static inline const std::string c_boldEnd = "<color=#BEA379FF>\u00A0</color>";  // a no-break space

    int lossCount = -1;  // uses left of a card that wears out; -1 until taken from the table
    int cost = 0;
    std::string describeKey;                           // replaces the text of the card's row
    std::optional<std::vector<std::string>> describe;  // the values: key, value, key, value...
    bool newCard = true;                               // the player has not seen it yet
    int number = 0;                                    // copies owned

    // Not sent
    int openInfo = 0;                                       // fragments shown beside the card
    std::optional<std::vector<std::string>> cardDescribes;  // the text's template, cut into pieces
    std::string describes;                                  // the rule text
    Ptr<GameCardInfo> lastCardInfo;                         // the earlier state to compare values with

    GameCardInfo() = default;
    explicit GameCardInfo(const CardInfoBase& base);
    explicit GameCardInfo(const std::string& cardKey);  // a card that is not owned
    GameCardInfo(const std::string& cardKey, int level, const Ptr<GameCardInfo>& lastCardInfo);
    explicit GameCardInfo(const Ptr<FightCardInfo>& card);  // as it is, nothing is worked out anew

    // The card's row, bound on first use.
    const Ptr<CardDataGenerate>& GetData();
    void SetData(const Ptr<CardDataGenerate>& row) { data = row; }

    // Binds the row and works out everything from it.
    void Init();
    void RefreshCardInfo() { Init(); }
    void ReBuildCardInfoByData();

    void GetCardDescribes();                   // fetches the template
    std::vector<std::string> CreatDescribe();  // the values that the template asks for
    void PackageDescibe();                     // puts the values into the template
    const std::string& GetDescribe() const { return describes; }

    bool CanLevelUP();

    // A value of the row at a level; levels outside the row's list take its nearest entry.
    static int GetCost(const CardDataGenerate& row, int level);
    static int GetDamage(const CardDataGenerate& row, int level);
    static int GetDamageCount(const CardDataGenerate& row, int level);
    static int GetBuffCount(const CardDataGenerate& row, int level);
    static int GetBait(const CardDataGenerate& row, int level);
    static int GetActionPointChange(const CardDataGenerate& row, int level);
    static int GetDrawCount(const CardDataGenerate& row, int level);
    static int GetRecover(const CardDataGenerate& row, int level);
    static int GetStrengthChange(const CardDataGenerate& row, int level);
    static int GetSkillChange(const CardDataGenerate& row, int level);
    static int GetWidowmChange(const CardDataGenerate& row, int level);
    static int GetLimmitCount(const CardDataGenerate& row, int level);
    static int GetBuffTime(const CardDataGenerate& row, int level);
    static int GetLoseCount(const CardDataGenerate& row, int level);
    // The values that a rule text can ask for, in the order in which a card lists them.
    struct ValueColumn {
        const char* key;
        std::vector<int> CardDataGenerate::*column;
    };
    static const std::vector<ValueColumn>& ValueColumns();
    // The value that a value key such as "Damage" stands for; 0 for any other text.
    static int GetNumFromData(const std::string& key, const CardDataGenerate& row, int level);

private:
    std::string ColouredValue(const std::string& valueKey, const std::string& value) const;
};
BOOST_DESCRIBE_STRUCT(GameCardInfo, (CardInfoBase), (lossCount, cost, describeKey, describe, newCard, number))
