#include <gmock/gmock.h>

#include "app/RegisterAllTypes.h"
#include "framework/ui/input/ScrollRectInput.h"
#include "tests/framework/ui/UIFixture.h"

// Every window of the game opens once, in a program of its own: so only real windows are registered. Without
// a running game many of them stop half-way, which is fine here. What fails is a window without a template,
// and one that asks for a part its template doesn't have.
class AllWindowsTest : public UIFixture {
protected:
    static bool IsMissingPart(const std::string& text) {
        for (const char* sign :
             {"GetGameObject error", "<- is Null !", "UIManager: no template", "has no window class"})
            if (text.find(sign) != std::string::npos) return true;
        return false;
    }
    // A plain ScrollRect isn't recorded for replays, and a ScrollRectInput that no window has initialised is
    // stuck.
    static void CheckScrollViews(const UIWindowBase& window) {
        for (const Ref<ScrollRect>& view : window.GetGameObject()->GetComponentsBelow<ScrollRect>(true)) {
            const auto* input = dynamic_cast<ScrollRectInput*>(view.Get());
            EXPECT_TRUE(input && !input->m_UIEventKey.empty())
                << window.GetClassName() << ": " << view->GetGameObject()->GetName()
                << " needs a ScrollRectInput";
        }
    }
};

TEST_F(AllWindowsTest, TheirTemplatesHaveTheirParts) {
    RegisterAllTypes();
    std::vector<std::string> missing;
    for (const ClassInfo* info : Types::Subclasses(ClassOf<UIWindowBase>())) {
        if (info->IsAbstract() || info->GetName() == "DragUIInput") continue;
        errors.clear();
        const Ref<UIWindowBase> window = UIManager::OpenUIWindow(info->GetName());
        Frames(1);
        if (window) CheckScrollViews(*window);
        if (UIManager::GetIsExits(window)) UIManager::CloseUIWindow(window, false);
        std::copy_if(errors.begin(), errors.end(), std::back_inserter(missing), IsMissingPart);
    }
    EXPECT_THAT(missing, testing::IsEmpty());
}
