#pragma once

#include "framework/ui/UIWindowBase.h"
#include "game/meta/progress/StatisticsItem.h"

// What the player has done in all runs together, a few figures to a page. The server keeps the figures; the
// window only shows them, and leads to the change of the nickname.
class StatisticsWindow : public UIWindowBase {
public:
    inline static bool isOpen = false;

    int GetPageNum() const { return pageNum; }
    // Stays within the pages that exist, and redraws.
    void SetPageNum(int page);
    void UpdateStatistics(int index);

    void OnOpen() override;
    void OnClose() override;
    Routine EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;
    Routine ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;

private:
    void ReadStatistics();
    void Slide(const char* part, std::optional<Vector3> from, const Vector3& to, float time, float delay,
               InterpType interp);

    int maxPage = 0;  // the index of the last page
    int pageNum = 0;
    std::vector<Ref<StatisticsItem>> statisticsItems;
    std::vector<OneStatisticData> oneStatisticDatas;
};
BOOST_DESCRIBE_STRUCT(StatisticsWindow, (UIWindowBase), ())
