#pragma once

#include <string>
#include <vector>

#include "base/Ptr.h"
#include "base/Ref.h"
#include "base/Value.h"
#include "base/Vectors.h"

class DataTable;
class GuideWindowBase;
class IInputEventBase;
class InputUIOnClickEvent;
class SingleData;
class UIWindowBase;

// Walks the table GuideData, one row a step: it prepares the step's window, waits for what finishes the step,
// and moves on. One guide runs at a time. It knows nothing of the game, which fills in the hooks.
//
// A guide whose window or object is missing is logged and ended, so that its mask never stays.
class GuideSystemBase : public Referable {
public:
    using Row = Ptr<SingleData>;
    using Names = std::vector<std::string>;

    void Init();
    void Dispose();

    // --- Running. An empty key starts at the stored step; an unknown one throws.
    void Start(const std::string& guideKey = "");
    bool CanStartGuide(const std::string& guideKey);
    bool IsStart() const { return m_isStart; }
    bool GetGuideSwitch() const;
    // Finishes a step that waits for a tap anywhere.
    void Next();
    // The key of the step on the screen; empty while there is none, or its window hasn't opened yet.
    std::string GetShownStep() const { return m_isOperationUI ? m_currentGuideKey : ""; }

    // --- Without any check
    void StartGuide(const Row& guideData);
    void NextGuide();
    void EndGuide();
    // EndGuide without its hook. Neither undoes the current step.
    void CloseGuide();
    void SetCurrent(const Row& data);

    // --- The table
    Row GetGuideDataByName(const std::string& key) const;
    Row GetGuideDataByIndex(int index) const;
    Row GetNextGuideData(const Row& data) const;

    static bool GetGuideStartPoint(const Row& data);
    static bool GetGuideEndPoint(const Row& data);
    static bool GetGuideClosePoint(const Row& data);
    static std::string GetPremise(const Row& data);
    static std::string GetNextGuideNeme(const Row& data);
    static bool GetCallToNext(const Row& data);
    static bool GetClickToNext(const Row& data);
    static Names GetCustomEvent(const Row& data);
    static bool GetConditionToNext(const Row& data);
    static std::string GetGuideWindowName(const Row& data);
    static Names GetGuideObjectNames(const Row& data);
    static Names GetGuideItemNames(const Row& data);
    static Vector3 GetTipContentPos(const Row& data);
    static float GetMaskAlpha(const Row& data);
    // "List.Item[2]" gives "Item".
    static std::string GetObjName(const std::string& path);

protected:
    static constexpr const char* c_guideRecordName = "GuideRecord";

    // --- Hooks
    virtual void OnInit() {}
    virtual void OnStart() {}
    virtual void OnCloseGuide() {}
    virtual void OnEndGuide() {}  // of each step
    virtual void GetGuideRecord();
    virtual void SaveGuideRecord(const std::string& startKey, const std::string& currentKey);
    virtual bool GuideStartCondition(const std::string& key, const Row& data);
    virtual bool GuideEndCondition() { return GetGuideEndPoint(m_currentGuideData); }
    virtual bool GuideCloseCondition() { return GetGuideClosePoint(m_currentGuideData); }
    virtual bool GuideNextCondition() { return true; }
    virtual void GuideBehave() {}
    virtual void GuideBehaveByUI(const Ref<UIWindowBase>& ui);
    virtual void ClearGuideBehaveByUI(const Ref<UIWindowBase>& ui);
    virtual void ClearGuideBehave() {}
    virtual Ref<GuideWindowBase> OpenGuideWindow();
    virtual bool GuideClickFilter(const Ptr<InputUIOnClickEvent>& e);
    virtual bool GuideCallFilter() { return true; }
    virtual void ReceviceCustomEvent(const Ptr<IInputEventBase>&) {}
    virtual void CloseGuideWindow(const Ref<GuideWindowBase>& window);
    virtual void OnCurrentGuideFinish() {}
    virtual std::string GetTipContent(const Row& data);

    // Undoes what the current step has changed.
    void ClearGuideLogic();
    // Undoes the step and ends the running guide, if any, without passing it.
    void BreakOff();
    // The same for a guide that can't go on. It won't start again in this process.
    void Abandon();
    bool IsAbandoned(const std::string& guideKey) const;

    bool m_isInit = false;
    bool m_isStart = false;
    bool m_isRegister = false;
    bool m_isOperationUI = false;  // the step has found its window
    Ref<GuideWindowBase> m_guideWindowBase;
    Ref<UIWindowBase> m_currentOperationWindow;
    Ptr<DataTable> m_guideData;
    Row m_currentGuideData;
    std::string m_currentGuideKey;
    std::string m_startGuideKey;

private:
    Row LoadFirstGuide();
    void GuideLogic();
    void TakeWindow(const Ref<UIWindowBase>& ui, const char* errorPrefix);
    bool IsWaitingFor(const Ref<UIWindowBase>& ui) const;
    void AddListeners();
    void RemoveListeners();

    void ReceviceClickEvent(const Ptr<InputUIOnClickEvent>& e);
    void ReceviceUIOpenEvent(const Ref<UIWindowBase>& ui);
    void ReceviceUIShowEvent(const Ref<UIWindowBase>& ui);
    void ReceviceUICloseEvent(const Ref<UIWindowBase>&) {}
    void Update();
    void WatchWindow();

    Names listenedEvents;
    Names abandonedGuides;
    float waitedTime = 0;  // for the step's window
};
