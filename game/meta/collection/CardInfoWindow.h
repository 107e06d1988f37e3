#pragma once

#include <vector>

#include "framework/ui/UIWindowBase.h"

class CardUIItem;
class UICardKeyItem;
struct GameCardInfo;

// Shows one card large, with the explanations of its keywords. The player can preview its other levels, or
// switch to a legend of the card's parts.
class CardInfoWindow : public UIWindowBase {
public:
    inline static bool isOpen = false;  // set by the card that opened it

    // Call right after opening.
    void InitCard(const Ptr<GameCardInfo>& card);

    int GetNowLevel() const { return nowLevel; }
    void SetNowLevel(int level);
    void ChangeCardLevel();
    void UpdateCard(const Ptr<GameCardInfo>& card);
    void ShowCardExplain(bool show);

    void OnInit() override;
    void OnOpen() override;
    void OnClose() override;
    void OnUIDestroy() override;
    Routine EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;
    Routine ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;

private:
    void StepLevel(int step);
    void InitCardKey(const GameCardInfo& card);
    void ClearCardKey();

    Ptr<GameCardInfo> gameCardInfo;
    int nowLevel = 0;
    Ref<CardUIItem> cardUIItem;
    std::vector<Ref<UICardKeyItem>> uICardKeyItems;
    bool isShowExplain = false;
    Ref<Text> Button_ShowExplain_Text;
};
BOOST_DESCRIBE_STRUCT(CardInfoWindow, (UIWindowBase), ())
