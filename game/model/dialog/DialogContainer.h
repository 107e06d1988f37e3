#pragma once

#include <string>
#include <vector>

#include "framework/data/config/ParameterData.h"
#include "framework/data/language/InsertLangusgeText.h"
#include "game/model/Enumerations.h"
#include "game/model/cards/GameCardInfo.h"

// Where the cards of a choice come from.
enum class CardResouceFromType { UnlockCard, GamePlayerHave, AllCardProfessionData };
BOOST_DESCRIBE_ENUM(CardResouceFromType, UnlockCard, GamePlayerHave, AllCardProfessionData)

// A call that the server carries out.
struct JavaFunctionInvokData {
    std::string functionName;
    std::vector<ParameterData> parameterDatas;
};
BOOST_DESCRIBE_STRUCT(JavaFunctionInvokData, (), (functionName, parameterDatas))

struct FilterCardData {
    CardResouceFromType cardResouceFromType = CardResouceFromType::UnlockCard;
    std::vector<CardType> cardTypes;   // empty: any
    std::vector<std::string> cardTag;  // empty: any; "null" stands for cards without tags
    std::string cardKey;               // one named card, whatever the rest says
    bool isLevelUpCard = false;
};
BOOST_DESCRIBE_STRUCT(FilterCardData, (), (cardResouceFromType, cardTypes, cardTag, cardKey, isLevelUpCard))

// The cards that an option asks the player for.
struct DialogChooseCardData {
    bool useDialogChooseCard = false;
    std::vector<FilterCardData> filterCardDatas;
    int minChooseNumber = 0;
    int maxChooseNumber = 0;
    bool canCancel = false;
};
BOOST_DESCRIBE_STRUCT(DialogChooseCardData, (),
                      (useDialogChooseCard, filterCardDatas, minChooseNumber, maxChooseNumber, canCancel))

struct ConditionContentItem {
    bool lockState = false;  // set when the page is shown
    std::vector<ProfessionType> professionTypes;
    std::vector<JavaFunctionInvokData> checkIsLockFunctions;
    std::string showItemContent;
    std::vector<InsertLangusgeText> insertLangusgeTexts;
    std::vector<JavaFunctionInvokData> selectItemFunctions;
    int nextDialogContentItemID = -1;
    DialogInsertGameType insertGameType = DialogInsertGameType::None;
    std::string instertGameKey;
    std::vector<std::string> miniGameParas;
    DialogChooseCardData dialogChooseCardData;
    bool useRandomOption = false;
    int randomWeighting = 0;

    bool GetIsLevelUp() const;
    // The cards that the filters let through, one filter after the other.
    std::vector<Ptr<GameCardInfo>> GetFilterChooseCards() const;
    static bool FilterCard(const FilterCardData& filter, const CardDataGenerate& row);
};
BOOST_DESCRIBE_STRUCT(ConditionContentItem, (),
                      (lockState, professionTypes, checkIsLockFunctions, showItemContent, insertLangusgeTexts,
                       selectItemFunctions, nextDialogContentItemID, insertGameType, instertGameKey,
                       miniGameParas, dialogChooseCardData, useRandomOption, randomWeighting))

struct DialogContentItem {
    int id = 0;
    std::string showTextureName;  // empty: as on the page before
    std::string showContentText;  // likewise
    int randomConditionNumber = 0;
    std::vector<Ptr<ConditionContentItem>> conditionContentItems;
};
BOOST_DESCRIBE_STRUCT(DialogContentItem, (),
                      (id, showTextureName, showContentText, randomConditionNumber, conditionContentItems))

// The script of a story event: its pages with their options. The client shows them; the rules in them (next
// page, effects, locks, inserted games) are carried out by the server.
struct DialogContainer {
    std::string titleName;
    std::vector<Ptr<DialogContentItem>> allContents;

    // The page of that id, wherever it stands, or null.
    Ptr<DialogContentItem> GetContentItem(int id) const;
};
BOOST_DESCRIBE_STRUCT(DialogContainer, (), (titleName, allContents))

// The presents that a run can begin with.
struct StartPresentContentDataItem {
    std::vector<ProfessionType> professionTypes;
    std::string showItemContent;
    std::vector<InsertLangusgeText> insertLangusgeTexts;
    bool useRandomOption = false;
    int randomWeighting = 0;
    std::vector<JavaFunctionInvokData> selectItemFunctions;
};
BOOST_DESCRIBE_STRUCT(StartPresentContentDataItem, (),
                      (professionTypes, showItemContent, insertLangusgeTexts, useRandomOption,
                       randomWeighting, selectItemFunctions))

struct StartPresentDataContainer {
    int randomItemNumber = 0;
    std::vector<StartPresentContentDataItem> contentDataItems;
};
BOOST_DESCRIBE_STRUCT(StartPresentDataContainer, (), (randomItemNumber, contentDataItems))
