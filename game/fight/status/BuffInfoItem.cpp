/*
 * Fills a buff's row in a list. The first update looks up the table row, sets the icon and fades
 * in; later ones refresh only the texts, until ReleaseItem clears isInit.
 */
#include "game/fight/status/BuffInfoItem.h"

#include "framework/ui/Window.h"
#include "game/fight/status/BuffItem.h"
#include "game/model/fight/FightCharacterBase.h"
#include "game/model/rows/FightRows.h"

void BuffInfoItem::UpdateInfo(const FightBuffInfo& buff) {
    if (!isInit) {
        data = DataGenerateManager<BuffDataGenerate>::GetData(buff.key);
        SetImageSprite("Icon", BuffItem::CreatBuffIconName(*data));
        AddAnimData(AnimSystem::TguiAlpha(GetGameObject(), 0, 1, {.time = 0.1f}));
        isInit = true;
    }
    SetText("text", data->m_Description);
    SetText("num", std::to_string(buff.count));
    SetActive("timeBg", data->m_ShowTime);
    SetText("time", std::to_string(buff.time));
}
