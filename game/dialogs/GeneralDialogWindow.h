#pragma once

#include <string>
#include <vector>

#include "framework/ui/PopUpWindow.h"
#include "game/model/player/PlayerRecords.h"

// A title, a text, up to three buttons and, if there are any, the rewards that it tells about. A button calls
// its callback, when it has one, and closes the dialog.
//
//     GeneralDialogWindow::OpenWindow(title, text, {ok, cancel}, {{this, &Shop::OnOk}});
class GeneralDialogWindow : public PopUpWindow {
public:
    using ButtonCallBack = CallBack<const Ref<GeneralDialogWindow>&>;
    using Rewards = std::vector<Ptr<UserRewardData>>;

    // In the current status.
    static Ref<GeneralDialogWindow> OpenWindow(const std::string& title, const std::string& content,
                                               const std::vector<std::string>& buttonsText,
                                               const std::vector<ButtonCallBack>& buttonsCallBack = {},
                                               const Rewards& rewardDatas = {});

    void Init(const std::string& title, const std::string& content,
              const std::vector<std::string>& buttonsText, const std::vector<ButtonCallBack>& callBacks,
              const Rewards& rewardDatas);
    using UIBase::Init;
    void InitRewardInfo(const Rewards& rewardDatas);
    void ClearGoodItem() { CleanItem(); }

    void OnOpen() override;
    void OnClose() override;

    void OnButton_0() { OnButton(0); }
    void OnButton_1() { OnButton(1); }
    void OnButton_2() { OnButton(2); }

private:
    void OnButton(size_t index);

    std::vector<ButtonCallBack> buttonsCallBack;
};
BOOST_DESCRIBE_STRUCT(GeneralDialogWindow, (PopUpWindow), ())
