#pragma once

#include <string>
#include <vector>

#include "base/Delegate.h"
#include "framework/util/DictionaryEX.h"
#include "game/run/guide/EventGuideData.h"
#include "game/run/guide/GuideSystemBase.h"

class Camera;
class Component;
class GuideWindow;
class TimerEvent;
struct GuideDataGenerate;
enum class TalkerPosition;

// The game's tutorial. Screens ask for a guide by its start key in one of three ways: at once, as a trigger
// that waits until its window is on top, or with an EventGuideData, which is queued with the objects to point
// at. The server keeps the passed guides; one that is broken off starts over when it is next asked for.
//
// GuideSyetem.cpp decides when a guide starts, GuideSteps.cpp shows a step and undoes it. Errors are logged
// and never reach the screen that asked.
class GuideSyetem : public GuideSystemBase {
public:
    static GuideSyetem& GetInstance();

    // An unknown start key starts at the stored step.
    void StartGuideByStartKey(const std::string& startKey);
    // The guide starts as soon as its window is on top and the check, if there is one, agrees.
    void AddTriggerGuideByStartKey(const std::string& startKey, const CallBackR<bool>& check = {});
    void AddTriggerGuide(const std::string& key, const CallBackR<bool>& check = {});
    // The key of the guide's first row; empty when no guide has that start key.
    std::string GetConfigKeyByStartKey(const std::string& startKey) const;
    bool IsEventTriggerGuide(const std::string& key) const;

    // For a screen that has come to rest: starts a guide that had to wait for that.
    void StartWaitingGuide();
    void RestartInFightStatus();
    // Drops the guides that wait, and the one that runs.
    void ForgetPlayer();
    void SkipAllGuide();
    // The server's record is the only one that counts, so there is nothing to reconcile.
    void CheckGuideRecordNetEndLocal() {}

private:
    struct TriggerGuideData {
        Ptr<GuideDataGenerate> configData;
        CallBackR<bool> checkCanStartGuide;
    };
    struct EventGuideQueueData : EventGuideData {
        std::string guideID;
        // Every lifted object, children included, with the layer it came from.
        std::vector<std::pair<Ref<GameObject>, int>> highLight3DObjectsLayers;
    };

    // --- GuideSyetem.cpp
    void OnInit() override;
    void OnStart() override;
    void OnCloseGuide() override;
    void GetGuideRecord() override;
    void SaveGuideRecord(const std::string& startKey, const std::string& currentKey) override;
    bool GuideStartCondition(const std::string& key, const Row& data) override;
    bool GuideCallFilter() override;
    void ReceviceCustomEvent(const Ptr<IInputEventBase>&) override;
    void CloseGuideWindow(const Ref<GuideWindowBase>& window) override;

    bool IsScreenFree() const;
    void TryStartTriggerGuide();
    void OnGuideEvent(const Ptr<EventGuideData>& e);
    void StartGuideQueue();
    void OnWindowClose(const Ref<UIWindowBase>& window);
    void OnFightFinish();

    // --- GuideSteps.cpp
    void GuideBehave() override;
    void ClearGuideBehave() override;
    void GuideBehaveByUI(const Ref<UIWindowBase>& ui) override;
    void ClearGuideBehaveByUI(const Ref<UIWindowBase>& ui) override;
    std::string GetTipContent(const Row& data) override;

    Ptr<GuideDataGenerate> GetStep() const;
    GuideWindow& GetGuideWindow() const;
    static TalkerPosition GetTalkerPosition(const Row& data);
    void SwitchOff(const Ref<Component>& component);
    void SetHighLight3DObjectClick();
    void Highlight(UIWindowBase& window, const GuideDataGenerate& step);
    void SetFollowTexture(UIWindowBase& window, const GuideDataGenerate& step);
    void ShowPictures(const GuideDataGenerate& step);
    void ShowHoleLater(UIWindowBase& window, const std::string& cell);
    void FollowDialogs();
    void SetCamerasLifted(bool isLifted);
    void Lift3DObjects();
    void Lower3DObjects();

    inline static Ptr<GuideSyetem> s_instance;

    std::vector<Ptr<GuideDataGenerate>> configs;
    std::vector<TriggerGuideData> triggerGuideDataList;
    DictionaryEX<std::string, Ptr<EventGuideQueueData>> guideQueue;
    Ptr<EventGuideQueueData> currentRunGuideData;  // null unless an event started the running guide
    bool isFightOver = false;

    // What has to be undone
    Ref<Camera> guide3DCamera;
    std::vector<Ref<GameObject>> flowTexObjs;
    std::vector<Ref<Component>> switchedOff;  // buttons and colliders
    Ptr<TimerEvent> holeTimer;
    int windowSiblingIndex = 0;
};
