/*
 * Fills a row from a relic's data: name and explanation are language paths, the icon a sprite.
 */
#include "game/run/story/ShowDifficultyEffectItem.h"

#include "game/model/rows/FightRows.h"

void ShowDifficultyEffectItem::Init(const RelicDataGenerate& c) {
    SetTextByLanguagePath("Text_Name", c.m_name);
    SetTextByLanguagePath("Text_Content", c.m_explain);
    SetImageSprite("Image_Icon", c.m_Icon);
}
