#include "game/cards/hand/FaceContent.h"

#include "framework/resources/ResourceManager.h"
#include "game/meta/collection/CollectWindow.h"
#include "game/model/cards/GameCardInfo.h"
#include "game/model/rows/CardRows.h"

std::string GetCardPicture(const CardDataGenerate& row) {
    const std::string picture = CollectWindow::CanShowCard(row) ? row.m_MainPicture : "CLT_card_Boomerang";
    return ResourceManager::GetResourceIsExist(picture) ? picture : "CLT_card_Debris";
}

std::string TidyRuleText(std::string text) {
    const std::string& gap = GameCardInfo::c_boldEnd;
    for (const std::string next : {" ", "\u00A0", ".", ",", ":", "。", "，", "："})
        for (std::size_t at; (at = text.find(gap + next)) != std::string::npos;)
            text.erase(at, gap.size());
    return text;
}
