/*
 * Fills one attribute entry from its buff row, or hides it when the count is zero or less.
 */
#include "game/run/bar/PlayerStateItem.h"

#include "base/PlainText.h"
#include "framework/ui/Window.h"
#include "game/model/rows/FightRows.h"

void PlayerStateItem::InitItem(const std::string& buffID, int num) {
    GetGameObject()->SetActive(num > 0);
    if (num <= 0) return;
    const Ptr<BuffDataGenerate> buff = DataGenerateManager<BuffDataGenerate>::GetData(buffID);
    const std::string count = std::to_string(num);
    SetImageSprite("Icon", buff->m_Icon);
    SetTextByLanguagePath("Name", buff->m_Name);
    // The placeholder is replaced after localizing: a count of 3 puts "3" into the translated
    // text.
    SetText("Dec", PlainText::Replace(Localize(buff->m_Description), "|BuffCount|", count));
    SetText("Num", count);
}
