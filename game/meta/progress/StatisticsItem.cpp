#include "game/meta/progress/StatisticsItem.h"

#include "framework/ui/Window.h"

void StatisticsItem::InitItem(const OneStatisticData& data) {
    oneStatisticData = data;
    SetTextByLanguagePath("Text", "UI/Statistics/" + data.key);
    SetText("Num", data.value);
    SetActive("Field", true);
}

void StatisticsItem::InitItem() {
    oneStatisticData.reset();
    SetText("Text", "");
    SetText("Num", "");
    SetActive("Field", false);
}
