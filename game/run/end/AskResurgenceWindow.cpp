#include "game/run/end/AskResurgenceWindow.h"

#include "framework/ui/UISystemEvent.h"
#include "framework/ui/Window.h"
#include "game/cards/hand/CardContainer.h"
#include "game/fight/FightStatus.h"
#include "game/meta/menu/MainStatus.h"
#include "game/meta/store/StoreWindow.h"
#include "game/model/player/Player.h"
#include "game/model/records/RunRecords.h"
#include "game/model/records/SendRecord.h"
#include "game/run/bar/GamePlayerStateWindow.h"

namespace {

// What the player can open over the offer, by its button or from the bar.
constexpr const char* c_screensAbove[] = {"StoreWindow", "AchievementWindow"};

// Null once it has been answered, while the window is closing.
Ptr<ResurgenceNowData> GetOffer() {
    const Ptr<GameData>& run = Player::GetGameData();
    return run ? run->resurgenceStateData->resurgenceNowData : nullptr;
}

void SendAnswer(bool resurgence) {
    SendRecord(ResurgencePlayer2Server{resurgence});
}

// Only the bar's menu layout shows the player's coins.
void ShowCoinsInBar(bool isShown) {
    const auto bar = UIManager::GetUI<GamePlayerStateWindow>();
    if (!bar) return;
    bar->SetTopMainUI(isShown || ApplicationStatusManager::IsCurrent<MainStatus>());
    bar->ShowPlayerName(!isShown);
    bar->UpdateMainUIValue();
}

// A player who falls in their own turn still holds cards, which would cover the window's buttons.
void MakeWay(bool isOffered) {
    ShowCoinsInBar(isOffered);
    if (ApplicationStatusManager::IsCurrent<FightStatus>())
        CardContainer::GetInstance()->ShowHandRoot(!isOffered);
}

// Above the fight. On one camera, each screen covers those that were opened before it, and the bar stays above
// all of them: they rely on it to show what the player can spend.
void Lift(const Ref<UIWindowBase>& screen) {
    UIManager::ChangeUICamera(screen, "TopCamera");
    if (const auto bar = UIManager::GetUI<GamePlayerStateWindow>())
        UIManager::ChangeUICamera(bar, "TopCamera");
}

}  // namespace

void AskResurgenceWindow::CloseWindow() {
    if (const auto window = UIManager::GetUI<AskResurgenceWindow>()) window->Close();
}

void AskResurgenceWindow::OnOpen() {
    Text_ResCoinNum = GetText("Text_ResCoinNum");
    AddOnClickListener("Button_Exit", [] { SendAnswer(false); });
    AddOnClickListener("Button_Resurgence", {this, &AskResurgenceWindow::OnButton_Resurgence});
    Text_ResCoinNum->SetText(std::to_string(GetOffer()->coin));
    MakeWay(true);
    for (const char* screen : c_screensAbove)
        UISystemEvent::RegisterEvent(screen, UIEvent::OnOpened, &Lift);
    // A relogin enters the fight again, which resets the bar and the hand.
    ListenTo(ApplicationStatusManager::OnStatusChangeCallBack, [] { MakeWay(true); });
}

void AskResurgenceWindow::OnClose() {
    MakeWay(false);
    for (const char* screen : c_screensAbove)
        UISystemEvent::RemoveEvent(screen, UIEvent::OnOpened, &Lift);
    if (const auto bar = UIManager::GetUI<GamePlayerStateWindow>()) UIManager::ResetUICamera(bar);
}

void AskResurgenceWindow::OnButton_Resurgence() {
    const Ptr<ResurgenceNowData> offer = GetOffer();
    if (!offer) return;
    if (Player::GetUserData()->coin >= offer->coin) return SendAnswer(true);
    if (!UIManager::GetUI<StoreWindow>())
        ApplicationStatusManager::GetCurrentAppStatus()->OpenUI<StoreWindow>();
}
