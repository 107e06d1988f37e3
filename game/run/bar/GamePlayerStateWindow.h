#pragma once

#include <string>
#include <vector>

#include "framework/core/IApplicationStatus.h"
#include "framework/ui/UIWindowBase.h"

class PlayerStateItem;
struct ModifyNickname2Client;

// The bar along the top of the screen, from the first main menu until the logout. Between runs it shows the
// player's name, coins and fragments; in a run the health, gold, level and pet. Changes that windows
// show as flying pictures land on it, and a fight moves its numbers step by step.
class GamePlayerStateWindow : public UIWindowBase {
public:
    // The bar that was opened last.
    inline static Ref<GamePlayerStateWindow> Instance;

    static void OpenWindow();
    static void CloseWinow();
    static void UpdateUI();

    // --- Where flying pictures land, from the bar's middle in world units; zero without an open bar
    static Vector3 GetUIPos_HP() { return GetUIPos("Image_HP"); }
    static Vector3 GetUIPos_Coin() { return GetUIPos("Image_Coin"); }
    static Vector3 GetUIPos_Debris() { return GetUIPos("Image_Debris"); }
    static Vector3 GetUIPos_Money() { return GetUIPos("Image_Money"); }
    static Vector3 GetUIPos_Pet() { return GetUIPos("Image_Pet"); }
    static Vector3 GetUIPos_CardDeck() { return GetUIPos("Button_Cards"); }
    static Vector3 GetUIPos_Relic() { return GetUIPos("Button_Relics"); }

    // --- The menu layout or the run layout, with the current values
    void OnStatusChangeEvent(IApplicationStatus& status);
    void UpdateGameUIValue();
    void UpdateMainUIValue();
    void UpdatePlayerStates();

    // --- For windows that change the bar while they are open
    void SetTopMainUI(bool active);
    void SetAllClose();
    void ShowPlayerName(bool active);
    void ShowLevelState(bool active);
    void SetNickName(const std::string& name);
    void ReleaseAchievementEFX();

    // --- The numbers of a fight that is being shown: they follow the show, the player's data is ahead
    void UpdateAllInfo();
    void ChangeHp(int hp);
    void ChangeMaxHp(int hp);
    void ChangePetPower(int power);

    void OnOpen() override;
    void OnClose() override;

private:
    static Vector3 GetUIPos(const char* target);

    void ListenToRecords();
    void AddButtons();
    void CreateStateItems();
    void ShowHp();
    void OnNickname(const Ptr<ModifyNickname2Client>& e);

    void OnButton_Option();
    void OnButton_Map();
    void OnButton_Cards();
    void OnButton_Relics();
    void OnText_PlayerName();
    void OnImage_HP_BG();
    void OnBtn_Achievement();
    void OnBtn_Community();

    int currentHp = 0;
    int currentHp_max = 0;
    int petPower = 0;
    std::vector<Ref<PlayerStateItem>> playerStateItems;
    Ptr<UIModelShowTool::UIModelShowData> EFX_Achievement;
};
BOOST_DESCRIBE_STRUCT(GamePlayerStateWindow, (UIWindowBase), ())
