#pragma once

#include <string>
#include <vector>

#include "framework/ui/PopUpWindow.h"
#include "game/model/player/PlayerRecords.h"

// The dialog for what the server refuses, and for any question with up to three answers: a title, a text or a
// list of rewards, and the buttons. Each button calls its callback, when it has one, and closes the dialog.
class NetErrorCodeWindow : public PopUpWindow {
public:
    using ButtonCallBack = CallBack<const Ref<NetErrorCodeWindow>&>;
    using Rewards = std::vector<Ptr<UserRewardData>>;

    // Outside of any status. The window may be kept, to close it from elsewhere.
    static Ref<NetErrorCodeWindow> OpenWindow(const std::string& title, const std::string& content,
                                              const std::vector<std::string>& buttonsText,
                                              const std::vector<ButtonCallBack>& callBacks = {});
    static Ref<NetErrorCodeWindow> OpenWindow(const std::string& title, const Rewards& rewards,
                                              const std::vector<std::string>& buttonsText,
                                              const std::vector<ButtonCallBack>& callBacks = {});

    void OnOpen() override;
    void OnClose() override;

    // Long texts are written smaller.
    static int GetFontSize(const std::string& content);

private:
    void ShowButtons(const std::vector<std::string>& buttonsText,
                     const std::vector<ButtonCallBack>& callBacks);
    void ShowRewards(const Rewards& rewards);
    void OnButton(size_t index);

    std::vector<ButtonCallBack> buttonsCallBack;
};
BOOST_DESCRIBE_STRUCT(NetErrorCodeWindow, (PopUpWindow), ())
