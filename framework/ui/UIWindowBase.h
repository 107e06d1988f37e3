#pragma once

#include "engine/scene/Routine.h"
#include "framework/ui/UIBase.h"
#include "framework/ui/UITypes.h"

// The base of every window. Its class, its template and the name it is opened by are one and the same text:
//
//     class ShopWindow : public UIWindowBase {
//         void OnOpen() override {
//             SetTextByLanguagePath("Title", "UI/ShopWindow/Title");
//             AddOnClickListener("Button_Buy", {this, &ShopWindow::OnBuy});
//         }
//         void OnBuy();
//     };
//     BOOST_DESCRIBE_STRUCT(ShopWindow, (UIWindowBase), ())
//     ...
//     Types::Register<ShopWindow>("ShopWindow");                    // in the folder's list
//
// A closed window is kept for the next opening, but without its handlers. OnInit runs once, OnOpen each time:
// so handlers are registered in OnOpen.
class UIWindowBase : public UIBase {
public:
    enum class WindowStatus { Create, Open, Close, OpenAnim, CloseAnim, Hide };
    BOOST_DESCRIBE_NESTED_ENUM(WindowStatus, Create, Open, Close, OpenAnim, CloseAnim, Hide)

    // --- From the template
    std::string cameraKey;  // which camera of the interface draws it; empty is the first
    UIType m_UIType = UIType::GameUI;
    Ref<GameObject> m_bgMask;  // the dark cover behind it, and the part that holds everything else: what the
    Ref<GameObject> m_uiRoot;  // animations of a window move
    float m_PosZ = 0;          // depth inside its layer

    // Written by the window manager.
    WindowStatus windowStatus = WindowStatus::Create;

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
    // These have none and end at once.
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

    // Once, by the window manager.
    void InitWindow(int id);

protected:
    UIWindowBase() = default;

private:
    void RecursionInitUI(UIBase& uiBase, std::vector<Ref<UILifeCycleInterface>>& UIList);

    std::vector<GlobalEvent::EnumKey> m_EventNames;
};
BOOST_DESCRIBE_STRUCT(UIWindowBase, (UIBase), (cameraKey, m_UIType, m_bgMask, m_uiRoot, m_PosZ))
