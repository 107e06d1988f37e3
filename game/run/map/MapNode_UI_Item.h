#pragma once

#include "framework/ui/UIBase.h"
#include "game/model/map/MapNode.h"

class Drawable;

// One room on the map: a seal with the sign of its type, or the figure of the level's boss. It shows whether
// the room is passed, can be entered next, or is where the hero stands.
class MapNode_UI_Item : public UIBase {
public:
    using ClickCallBack = CallBack<const Ref<MapNode_UI_Item>&>;

    Ptr<MapNode> mapNode;

    void Init(const Ptr<MapNode>& node, Vector2 nomalItemSize, Vector2 bossItemSize,
              const ClickCallBack& callBack);
    using UIBase::Init;
    void OnUIDestroy() override { Release(); }

    void OnItemClick();
    // The pulse of a room that can be entered next. The boss never pulses: his glow shines brighter.
    void ShowCanClickAnim(bool isOn);

    // --- The boss's figure. ClearBoss removes it; Release gives it its own colours back first.
    void CreatBoss();
    void Release();
    void ClearBoss();

private:
    bool IsBoss() const { return mapNode->mapItemType == MapItemType::Boss; }
    void ReportEntry() const;
    Ref<Drawable> GetBossFigure() const;

    Ref<Image> imageIcon;
    Ref<GameObject> passIcon_Obj;
    Ref<GameObject> Image_CanClick;
    bool isPass = false;
    Ptr<UIModelShowTool::UIModelShowData> monsterHead;
    ClickCallBack clickItemCallBack;
};
BOOST_DESCRIBE_STRUCT(MapNode_UI_Item, (UIBase), ())
