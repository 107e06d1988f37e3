#pragma once

#include "framework/ui/UIWindowBase.h"

class TypewriteEffect;
struct StoryTalkDataGenerate;

// A short dialogue over the map or a fight: the rows of one talk in the table StoryTalkData. The speakers
// slide in from the left and the right, their lines are typed out, and a tap anywhere goes on.
class StoryTalkWindow : public UIWindowBase {
public:
    // Plays that talk in the current status and calls back with its id at the end, or at once if there is no
    // such talk. The first monster of the group, if one is named, speaks the lines that have no head.
    static void OpenThisWindow(int id, const CallBack<int>& l_callBack = {},
                               const std::string& randomMonsterKey = "");
    // The head "Father" stands for the hero, whose picture depends on the profession.
    static std::string GetFatherHead(const std::string& name);

    void InitTalk();
    void NextSentence();
    void EndTalk();
    void ReSetSentenceTimer() { nextSentenceTimer = c_nextSentenceStepTime; }
    void UpdateSentenceTimer();

    void CreatMonster(const std::string& randomMonsterKey);
    void ClearMonster();

    void OnOpen() override;
    void OnClose() override;
    Routine EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;
    Routine ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;

private:
    using Rows = std::vector<Ptr<StoryTalkDataGenerate>>;
    static constexpr float c_nextSentenceStepTime = 0.5f;

    void EachFrame() override { UpdateSentenceTimer(); }
    void UpdateTalk();
    void ShowSpeaker(const StoryTalkDataGenerate& line);
    void HideSpeaker(bool isLeft);
    void TypeLine(const StoryTalkDataGenerate& line);
    void ClearSpeakers();

    inline static Rows allTalkData;
    inline static Rows oneTalkData;
    inline static int nowTalkID = 0;
    inline static Ref<StoryTalkWindow> storyTalkWindow;

    Ref<TypewriteEffect> m_nameTyper, m_contentTyper;
    CallBack<int> callBack;
    size_t talkIndex = 0;
    Ref<GameObject> monsterHead;
    float nextSentenceTimer = 0;  // seconds until the next tap counts
};
BOOST_DESCRIBE_STRUCT(StoryTalkWindow, (UIWindowBase), ())
