#pragma once

#include <string>

#include "framework/ui/UIBase.h"

class CharacterStatusWindow;

// A number that jumps out of a figure when its life or armor changes, and removes itself.
class StatusChangeItem : public UIBase {
public:
    // The colours only choose among the template's four text styles.
    static constexpr Color c_green{0, 1, 0, 1};
    static constexpr Color c_red{1, 0, 0, 1};
    static constexpr Color c_yellow{1, 1, 0, 1};
    static constexpr Color c_black{0, 0, 0, 1};

    void InitWin(const Ref<CharacterStatusWindow>& window);
    void PlayAnim(const Ref<GameObject>& character, const std::string& text, const Color& color,
                  float delayTime);

private:
    void OnUIDestroy() override;
    void SetStyle(const Color& color);
    void Jump(const Vector3& from, float delayTime);

    Ref<GameObject> go_text;
    Ref<CharacterStatusWindow> characterStatusWindow;
};
BOOST_DESCRIBE_STRUCT(StatusChangeItem, (UIBase), ())
