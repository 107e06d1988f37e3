#pragma once

#include <string>

#include "framework/ui/FadingWindow.h"

class Animator;
struct MiniGamePlayerOperate2Client;

// The tap race: a bar drains and every tap raises it; the player wins by reaching the crown before the
// hourglass runs out. The client decides the result and reports it once. The window stays until the server
// has ended the game.
class ClickGameWindow : public FadingWindow {
public:
    // Prepares a game, which starts a second later. The bar's values run from 0 to 1.
    void InitWindow(float l_from, float l_to, float l_decSpeed, float l_addSpeed, float l_maxTime,
                    const CallBack<bool>& l_callBack);
    using UIWindowBase::InitWindow;
    // Starts the counting, or stops it and shows the result.
    void StartClick(bool start, bool resule);
    void SendResult(bool isSccess);
    // 75.9 gives 01:15"
    static std::string GetTime(float v);

    float GetValue() const { return value; }
    void SetValue(float newValue);

    void OnOpen() override;
    void OnClose() override;

private:
    void EachFrame() override;
    void PrepareGame();
    void Finish(bool isWon);
    void OnButton_Click();
    void OnAnswer(const Ptr<MiniGamePlayerOperate2Client>& e);
    void UpdateBar();
    void UpdateCrown();

    float value = 0;
    float to = 1;
    float decSpeed = 0;  // per second
    float addSpeed = 0;  // per tap
    float maxTime = 0;
    float time = 0;
    CallBack<bool> callBack;  // empty once the result is reported
    bool startClick = false;
    bool showTime = false;
    bool toLeft = true;
    Ref<Animator> animator;  // of the hourglass
};
BOOST_DESCRIBE_STRUCT(ClickGameWindow, (FadingWindow), ())
