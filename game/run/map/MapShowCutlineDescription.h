#pragma once

#include "framework/ui/UIBase.h"
#include "game/model/Enumerations.h"

// The pop-up of the map's legend: it explains one type of room.
class MapShowCutlineDescription : public UIBase {
public:
    // --- From the template
    Ref<GameObject> Image_CutlineIcon;
    Ref<GameObject> Text_ShowDescription;
    Ref<GameObject> m_root;  // the panel that scales in
    Ref<GameObject> m_bg;    // dims the map

    void Init(MapItemType type);
    using UIBase::Init;
    void Show();
    void Hide();
};
BOOST_DESCRIBE_STRUCT(MapShowCutlineDescription, (UIBase),
                      (Image_CutlineIcon, Text_ShowDescription, m_root, m_bg))
