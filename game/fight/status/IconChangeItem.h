#pragma once

#include <string>

#include "framework/ui/UIBase.h"

class CharacterStatusWindow;

// A short pop-up on a figure that gains armor or a buff. For armor it plays the shield effect. It removes
// itself.
class IconChangeItem : public UIBase {
public:
    static constexpr const char* c_shieldIcon = "CLT_buff_Shield";

    // pos is where the figure stands; num is shown when it is above 0.
    void PlayAnim(const std::string& icon, int num, float delayTime, const Vector3& pos,
                  const Ref<CharacterStatusWindow>& owner);

private:
    void OnUIDestroy() override;
    void AddDefenceEffect();
    void Show();

    Ref<GameObject> defenceEffxct;
    Ref<CharacterStatusWindow> window;
};
BOOST_DESCRIBE_STRUCT(IconChangeItem, (UIBase), ())
