/*
 * Registers the enumerations of the m_When columns; RelicGift stands only in rule texts.
 */
#include "localserver/rules/RuleRows.h"

void RegisterRuleTypes() {
    Types::RegisterEnum<RelicMoment>();
    Types::RegisterEnum<BuffMoment>();
}
