#pragma once

#include "framework/ui/UIWindowBase.h"

struct GameRelicInfo;

// Lists the rules that the run's difficulty changes. It drops in over the map at the start of a run.
class ShowDifficultyEffectWindow : public UIWindowBase {
public:
    void Init(const std::vector<Ptr<GameRelicInfo>>& effects);
    using UIBase::Init;

    void OnOpen() override;
    void OnClose() override { CleanUp(); }
    Routine EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;
    Routine ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;

private:
    Ref<GameObject> Content_Obj;
    Ref<GameObject> Item_Obj;  // the hidden model of a row
};
BOOST_DESCRIBE_STRUCT(ShowDifficultyEffectWindow, (UIWindowBase), ())
