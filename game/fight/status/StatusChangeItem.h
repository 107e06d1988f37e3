#pragma once

#include <string>
#include <vector>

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
    Rect AreaAt(const Vector3& landing) const;
    Vector3 KeepOnScreen(Vector3 landing) const;
    Vector3 FindLanding() const;
    void Jump(const Vector3& from, float delayTime);

    inline static std::vector<Ref<StatusChangeItem>> shownNumbers;  // of all figures

    Ref<GameObject> go_text;
    Ref<CharacterStatusWindow> characterStatusWindow;
    Rect area;  // what it covers where it lands, in the world
};
BOOST_DESCRIBE_STRUCT(StatusChangeItem, (UIBase), ())
