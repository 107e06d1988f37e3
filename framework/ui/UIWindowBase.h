#pragma once

#include "engine/scene/Routine.h"
#include "framework/ui/UIBase.h"
#include "framework/ui/UITypes.h"

// The base class of every window. The class, its template and the name it is opened by are the same:
//
//     class TreasureWindow : public PopUpWindow {
//         void OnOpen() override {
//             AddOnClickListener("Button_Close", [this] { Close(); });
//             for (const Ptr<UserRewardData>& reward : rewards)
//                 CreateItem<GoodItem>("GoodItem", "Content")->InitItem(reward);
//         }
//         void OnClose() override { CleanUp(); }
//     };
//     BOOST_DESCRIBE_STRUCT(TreasureWindow, (PopUpWindow), ())
//     ...
//     Types::Register<TreasureWindow>();  // in the folder's list
//
// A closed window loses its listeners and is kept for reuse. OnInit runs once and OnOpen at every opening,
// so add listeners in OnOpen. FadingWindow, PopUpWindow and SlidingWindow bring the usual animations.
class UIWindowBase : public UIBase {
public:
    enum class WindowStatus { Create, Open, Close, OpenAnim, CloseAnim, Hide };
    BOOST_DESCRIBE_NESTED_ENUM(WindowStatus, Create, Open, Close, OpenAnim, CloseAnim, Hide)

    // --- From the template
    std::string cameraKey;  // the UI camera that draws it; empty for the default one
    UIType m_UIType = UIType::GameUI;
    Ref<GameObject> m_bgMask;  // darkens what is behind the window
    Ref<GameObject> m_uiRoot;  // holds everything else; the animations move it
    float m_PosZ = 0;          // depth inside its layer

    // Written by the window manager.
    WindowStatus windowStatus = WindowStatus::Create;

    // Closes the window, through the current status if that opened it. Does nothing if it is already closed.
    void Close(bool isPlayAnim = true);

    // --- Hooks for subclasses, see also UIBase
    virtual void OnOpen() {}
    virtual void OnClose() {}
    virtual void OnHide() {}
    virtual void OnShow() {}
    virtual void OnRefresh() {}
    // The animations: routines that call animComplete(this, callBack, objs) when they have ended, such as
    //     const Ptr<AnimData> fade = AnimSystem::TguiAlpha(m_uiRoot, 0.f, 1, {.time = 0.3f});
    //     co_await AnimSystem::WaitEnd(fade);
    //     animComplete(this, callBack, objs);
    // The default ones complete at once.
    virtual Routine EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs);
    virtual void OnCompleteEnterAnim() {}
    virtual Routine ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs);
    virtual void OnCompleteExitAnim() {}
    virtual void Show();
    virtual void Hide();

    // --- Refreshing: by hand, or whenever a global event comes, until the window closes
    void Refresh(const Values& args = {});
    using UIBase::AddEventListener;
    void AddEventListener(const GlobalEvent::EnumKey& l_Event);
    void RemoveAllListener() override;

    // Called once, by the window manager.
    void InitWindow(int id);

protected:
    UIWindowBase() = default;

private:
    void RecursionInitUI(UIBase& uiBase, std::vector<Ref<UILifeCycleInterface>>& UIList);

    std::vector<GlobalEvent::EnumKey> m_EventNames;
};
BOOST_DESCRIBE_STRUCT(UIWindowBase, (UIBase), (cameraKey, m_UIType, m_bgMask, m_uiRoot, m_PosZ))
