#pragma once

#include <string>
#include <vector>

#include "base/ClassName.h"
#include "base/OrderedMap.h"
#include "framework/ui/UILayerManager.h"
#include "framework/ui/UITypes.h"
#include "framework/ui/UIWindowBase.h"

class PointerInput;
class UIAnimManager;
class UIStackManager;

// Opens, closes, hides and destroys windows by name. A closed window is kept, switched off, and the next
// opening of its name takes it again; opening a name that is open makes a second one. Each step is told on
// UISystemEvent.
//
// A name whose class or template doesn't exist is logged and opens nothing.
class UIManager {
public:
    static void Init();

    // --- The root and its parts, made on first use
    static Ref<GameObject> GetUIManagerGo();
    static Ref<UILayerManager> GetUILayerManager();
    static Ref<UIAnimManager> GetUIAnimManager();
    static Ref<UIStackManager> GetUIStackManager();
    static PointerInput& GetEventSystem();
    static void SetUIManager(const Ref<GameObject>& instance);
    // All pointer input of the interface.
    static void SetEventSystemEnable(bool enable);

    // --- Cameras of the interface
    static std::vector<std::string> GetCameraNames();
    static Ref<Camera> GetCamera(const std::string& CameraKey = "");
    static void ChangeUICamera(const Ref<UIWindowBase>& ui, const std::string& cameraKey);
    static void ResetUICamera(const Ref<UIWindowBase>& ui);

    // --- Opening
    // A new one, kept closed.
    static Ref<UIWindowBase> CreateUIWindow(const std::string& UIName);
    static Ref<UIWindowBase> OpenUIWindow(const std::string& UIName, const UICallBack& callback = nullptr,
                                          const Values& objs = {});
    // Loads the template first.
    static void OpenUIAsync(const std::string& UIName, const UICallBack& callback = nullptr,
                            const Values& objs = {});

    // --- Closing. The callback runs when the exit animation has ended.
    static void CloseUIWindow(const Ref<UIWindowBase>& UI, bool isPlayAnim = true,
                              const UICallBack& callback = nullptr, const Values& objs = {});
    // The one of that name that was opened last.
    static void CloseUIWindow(const std::string& UIname, bool isPlayAnim = true,
                              const UICallBack& callback = nullptr, const Values& objs = {});
    static void CloseUIWindowCallBack(const Ref<UIWindowBase>& UI, const Values& objs = {});
    static void CloseAllUI(bool isPlayerAnim = false);
    static void CloseLastUI(UIType uiType = UIType::Normal);

    // --- Hiding open windows for a while
    static Ref<UIWindowBase> ShowUI(const Ref<UIWindowBase>& ui);
    static Ref<UIWindowBase> ShowUI(const std::string& UIname);
    static Ref<UIWindowBase> HideUI(const Ref<UIWindowBase>& ui);
    static Ref<UIWindowBase> HideUI(const std::string& UIname);
    static void HideOtherUI(const std::string& UIName);
    static void ShowOtherUI(const std::string& UIName);

    // --- Ending windows for good
    static void DestroyUI(const Ref<UIWindowBase>& UI);
    static void DestroyAllUI();
    static void DestroyAllActiveUI();
    static void DestroyAllHideUI();

    // --- Finding them: the latest of the name, or null
    static Ref<UIWindowBase> GetUI(const std::string& UIname);
    static Ref<UIWindowBase> GetHideUI(const std::string& UIname);
    static bool GetIsExits(const Ref<UIWindowBase>& UI);
    static bool GetIsExitsHide(const Ref<UIWindowBase>& UI);
    static int GetNormalUICount();
    // By the names that input events carry. Unknown ones are errors.
    static Ref<UIWindowBase> GetUIWindowByEventKey(const std::string& eventKey);
    static Ref<UIBase> GetUIBaseByEventKey(const std::string& eventKey);

    // --- The lists
    static void AddUI(const Ref<UIWindowBase>& UI);
    static void RemoveUI(const Ref<UIWindowBase>& UI);
    static void AddHideUI(const Ref<UIWindowBase>& UI);
    static void RemoveHideUI(const Ref<UIWindowBase>& UI);
    static int GetUIID(const std::string& UIname);

    // --- The same by class
    template <class T>
    static Ref<T> CreateUIWindow() {
        return As<T>(CreateUIWindow(ClassName<T>()));
    }
    template <class T>
    static Ref<T> OpenUIWindow() {
        return As<T>(OpenUIWindow(ClassName<T>()));
    }
    template <class T>
    static void OpenUIAsync(const UICallBack& callback = nullptr, const Values& objs = {}) {
        OpenUIAsync(ClassName<T>(), callback, objs);
    }
    template <class T>
    static void CloseUIWindow(bool isPlayAnim = true, const UICallBack& callback = nullptr,
                              const Values& objs = {}) {
        CloseUIWindow(ClassName<T>(), isPlayAnim, callback, objs);
    }
    template <class T>
    static Ref<T> GetUI() {
        return As<T>(GetUI(ClassName<T>()));
    }
    template <class T>
    static Ref<T> GetHideUI() {
        return As<T>(GetHideUI(ClassName<T>()));
    }

private:
    using Windows = std::vector<Ref<UIWindowBase>>;
    using Lists = OrderedMap<std::string, Windows>;

    // Null stays null; a window of another class under that name is an error.
    template <class T>
    static Ref<T> As(const Ref<UIWindowBase>& window) {
        T* typed = dynamic_cast<T*>(window.Get());
        if (window && !typed) throw Error("Specified cast is not valid.");
        return typed;
    }
    static Ref<UIWindowBase> FindLast(Lists& lists, const std::string& UIname);
    static bool IsIn(Lists& lists, const Ref<UIWindowBase>& UI);
    static Windows Snapshot(const Lists& lists);
    static void End(const Ref<UIWindowBase>& UI);

    inline static Ref<GameObject> s_UIManagerGo;
    inline static Ref<UILayerManager> s_UILayerManager;
    inline static Ref<UIAnimManager> s_UIAnimManager;
    inline static Ref<UIStackManager> s_UIStackManager;
    inline static Lists s_UIs;
    inline static Lists s_hideUIs;
};
