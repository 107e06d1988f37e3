/*
 * Works out the picture name and the cleaned rule text for a card's face.
 */
#include "game/cards/hand/FaceContent.h"

#include "base/PlainText.h"
#include "framework/resources/ResourceManager.h"
#include "game/model/cards/GameCardInfo.h"
#include "game/model/rows/CardRows.h"

std::string GetCardPicture(const CardDataGenerate& row) {
    const std::string picture = row.m_CanUnlock ? row.m_MainPicture : "CLT_card_Boomerang";
    return ResourceManager::GetResourceIsExist(picture) ? picture : "CLT_card_Debris";
}

std::string TidyRuleText(const std::string& text) {
    return PlainText::Replace(text, GameCardInfo::c_boldEnd, "");
}
