#pragma once

#include "framework/ui/FadingWindow.h"

// The hub between runs: a great door with two crossed swords before it. The door leads into a run; the places
// around it to the collection, the shops, the tasks and the boards. Going through the door pulls the swords
// away and moves the view into it; coming back moves the view out again.
class MainMenuWindow : public FadingWindow {
public:
    // Raised as a global event when the counts of daily tasks have changed.
    static constexpr const char* Sign_RedPointUpdate = "Sign_RedPointUpdate";

    // Labels the door: start a run, or continue the current one, with a button to give it up. With `end` it
    // offers a new run although the finished one has not been dropped yet.
    void UpdateNormalButton(bool end);
    // Most buttons ignore taps meanwhile.
    bool IsDoorMoving() const { return isStartAnim; }
    inline static CallBack<> OnDoorClosed;

    void OnOpen() override;
    void OnClose() override;
    Routine EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;

private:
    using ModelView = Ptr<UIModelShowTool::UIModelShowData>;

    void AddButtons();
    void CreateModelViews();
    ModelView ShowModel(const std::string& rawImage, const std::string& model, float size);
    static void SetModelActive(const ModelView& view, bool isActive);

    void OnButton_Start();
    void OnButton_GiveUp();
    void OnButton_NewStoryGame();
    void OnButton_ContinueStoryGame();
    void OnButton_Endless();
    void OnButton_Normal() { UpdateNormalButton(false); }
    void OpenStore();
    void OnButton_PetStore();
    void OnButton_RankingList();
    void OnButton_Collect();
    void Button_ExpandStore();
    void OnButton_DailyTask();
    void OnButton_Setting();
    void OnButton_Quit();

    void StartGame();
    void OpenRunSetup();
    void ShowGiveUpBtn(bool show);
    void OnGameOver() { UpdateNormalButton(true); }
    void RedPointUpdate();

    void OpenDoorAnim();
    void ZoomIn();
    void ShowClosedDoor(bool isShown);
    void CloseDoorAnim();
    void ReturnSwords();

    bool isStartAnim = false;                // a door animation runs
    inline static bool isNoOpenAnim = true;  // the first opening shows the door as it stands
    ModelView EFX_fire;
    ModelView EFX_doorLoop;
    ModelView EFX_doorOpen;
    ModelView EFX_doorClose;
    Vector3 v3_SwordStartPos0{-13.9f, 48.2f, 0};
    Vector3 v3_SwordEndPos0{-777, 757, 0};
    Vector3 v3_SwordStartPos1{13.3f, 48.2f, 0};
    Vector3 v3_SwordEndPos1{777, 757, 0};
};
BOOST_DESCRIBE_STRUCT(MainMenuWindow, (FadingWindow), ())
