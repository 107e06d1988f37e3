/*
 * Fills a row with an icon and a localized text.
 */
#include "game/run/setup/WeeklyItem.h"

#include "game/model/rows/FightRows.h"
#include "game/model/rows/ProgressRows.h"

void WeeklyItem::InitItem(const RelicDataGenerate& relicDataGenerate) {
    SetImageSprite("Icon", relicDataGenerate.m_Icon);
    SetTextByLanguagePath("info", relicDataGenerate.m_explain);
}

void WeeklyItem::InitItem(const ActivityDataGenerate& activityDataGenerate, size_t activityIndex) {
    // at() throws when the index is past the end of a list, so callers must stay within both.
    SetImageSprite("Icon", activityDataGenerate.m_iconNames.at(activityIndex));
    SetTextByLanguagePath("info", activityDataGenerate.m_content.at(activityIndex));
}
