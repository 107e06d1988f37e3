#pragma once

#include <string>
#include <vector>

#include "framework/ui/UIWindowBase.h"

// Short messages that rise, stay for a moment and fade, each for itself, the newest on top. One window, which
// belongs to no status, shows them all.
//
//     MiniHintWindow::ShowHint("UI/Tips/NeedReboot");
class MiniHintWindow : public UIWindowBase {
public:
    // Most hints say why something can't be done.
    static constexpr const char* c_refused = "SFX_UI_Error";
    static constexpr const char* c_done = "Button_09";

    // A text of the player's language with its parameters, or a text as it is.
    static void ShowHint(const std::string& langKey, const Values& pars = {},
                         const std::string& sound = c_refused);
    static void ShowHint2(const std::string& content);

    void ShowContent(const std::string& langKey, const Values& pars, const std::string& sound = c_refused);
    void ShowContent(const std::string& content, const std::string& sound = c_refused);
    void RecycleItem(const Ref<GameObject>& item);

    void OnOpen() override;

private:
    static MiniHintWindow& GetWindow();
    void Rise(const Ref<GameObject>& item);
    void Fade(const Ref<GameObject>& item);

    inline static Ref<MiniHintWindow> win;

    Ref<GameObject> Items;
    Ref<GameObject> MiniHintItem;
    std::vector<Ref<GameObject>> itemCaches;
};
BOOST_DESCRIBE_STRUCT(MiniHintWindow, (UIWindowBase), ())
