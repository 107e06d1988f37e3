#pragma once

#include <string>
#include <vector>

#include "base/ClassName.h"
#include "base/Delegate.h"
#include "base/Types.h"
#include "engine/scene/Routine.h"

class UIWindowBase;

// A screen state of the application: the logo, the login, the main menu, the map, a fight. It owns the
// windows that it opened, so leaving it closes them. Statuses are made once, by their class name, and kept.
class IApplicationStatus : public Referable {
public:
    using ChangSceneFinish = CallBack<>;

    virtual void OnCreate() {}
    // Prepares test data when a development build starts in this status.
    virtual void EnterStatusTestData() {}
    virtual void OnEnterStatus() {}
    virtual void OnExitStatus() {}
    virtual void OnUpdate() {}
    virtual void OnGUI() {}
    virtual Routine InChangeScene(ChangSceneFinish handle);

    // --- Windows of this status. Opening one whose class or template is missing logs an error and returns
    // null.
    Ref<UIWindowBase> OpenUI(const std::string& name);
    template <class T>
    Ref<T> OpenUI();
    template <class T>
    void OpenUIAsync();

    void CloseUI(const Ref<UIWindowBase>& ui, bool isPlayAnim = true);
    // The latest open window of that class, if this status opened it.
    template <class T>
    void CloseUI(bool isPlayAnim = true);
    void CloseAllUI(bool isPlayAnim = true);

    Ref<UIWindowBase> GetUI(const std::string& name) const;
    template <class T>
    Ref<T> GetUI() const;
    template <class T>
    bool IsUIOpen() const;
    bool Owns(const Ref<UIWindowBase>& ui) const;
    Ref<UIWindowBase> GetStatusTopUIWindow() const;
    int GetUIListCount() const { return int(m_uiList.size()); }
    // Sorted by layer type and place among siblings, if asked.
    std::vector<Ref<UIWindowBase>> GetUIList(bool isSort) const;
    static int SortUIWindow(const UIWindowBase& w, const UIWindowBase& b);

private:
    void OpenUIAsync(const std::string& name);
    void CloseUI(const std::string& name, bool isPlayAnim);
    bool IsUIOpen(const std::type_info& type) const;

    std::vector<Ref<UIWindowBase>> m_uiList;
};

template <class T>
Ref<T> IApplicationStatus::OpenUI() {
    return dynamic_cast<T*>(OpenUI(ClassName<T>()).Get());
}

template <class T>
void IApplicationStatus::OpenUIAsync() {
    OpenUIAsync(ClassName<T>());
}

template <class T>
void IApplicationStatus::CloseUI(bool isPlayAnim) {
    CloseUI(ClassName<T>(), isPlayAnim);
}

template <class T>
Ref<T> IApplicationStatus::GetUI() const {
    return dynamic_cast<T*>(GetUI(ClassName<T>()).Get());
}

template <class T>
bool IApplicationStatus::IsUIOpen() const {
    return IsUIOpen(typeid(T));
}

BOOST_DESCRIBE_STRUCT(IApplicationStatus, (), ())
