/*
 * Strips surplus gaps by searching for the gap together with each listed follower and erasing only
 * the gap.
 */
#include "game/fight/cards/RuleText.h"

#include "game/model/cards/GameCardInfo.h"

std::string TidyRuleText(std::string text) {
    const std::string& gap = GameCardInfo::c_boldEnd;
    for (const std::string next : {" ", "\u00A0", ".", ",", ":", "。", "，", "："})
        for (std::size_t at; (at = text.find(gap + next)) != std::string::npos;)
            text.erase(at, gap.size());
    return text;
}
