/*
 * Shows the settings and applies changes at once, except for the language, which is saved and
 * followed by a hint to restart. Music and sound effects share their methods through two Channel
 * descriptions, whose state is static and outlasts the window. Volumes are saved when the window
 * closes or the program quits, the frame rate as soon as it changes. OpenWindow notes whether the
 * main menu is current before OnOpen picks the background by it. Giving up asks first and then
 * sends a record; saving returns to the menu, unless a fight is just about to lead on to its
 * reward.
 */
#include "game/meta/menu/OptionWindow.h"

#include "engine/scene/FrameLoop.h"
#include "engine/ui/controls/Dropdown.h"
#include "framework/data/records/RecordManager.h"
#include "framework/ui/Window.h"
#include "framework/util/ApplicationCallbacks.h"
#include "game/dialogs/NetErrorCodeWindow.h"
#include "game/fight/FightStatus.h"
#include "game/fight/show/ShowManager.h"
#include "game/meta/account/BindLoginPlatformWindow.h"
#include "game/meta/account/GiftCodeWindow.h"
#include "game/meta/menu/MainStatus.h"
#include "game/model/records/RunRecords.h"
#include "game/model/records/SendRecord.h"
#include "game/run/reward/RewardItemWindow.h"
#include "platform/sdk/SDKManager.h"

namespace {

constexpr const char* c_settingsRecord = "GameSettingData";
constexpr const char* c_fpsKey = "TargetFPS";

// Each in its own words. Other languages are not offered.
constexpr std::pair<AppLanguage, const char*> c_languageNames[] = {
    {AppLanguage::Chinese, "简体中文"}, {AppLanguage::ChineseSimplified, "简体中文"},
    {AppLanguage::English, "English"},  {AppLanguage::Portuguese, "língua portuguesa"},
    {AppLanguage::Spanish, "español"},  {AppLanguage::ChineseTraditional, "繁體中文"}};

// Asked at each click, so that a further window opens in the status that is current then.
Ref<IApplicationStatus> Status() {
    return ApplicationStatusManager::GetCurrentAppStatus();
}

// Off on the iPhone; elsewhere on, unless the property is exactly "false".
bool HasGiftCodes() {
    return Platform::Get() != RuntimePlatform::IPhone &&
           SDKManager::GetProperties("RedeemCode", "true") != "false";
}

void Quit() {
    Logger::Warning("退出调用");
    SDKManager::QuitApplication();
}

}  // namespace

// isOpen and lastVolume are references to static members: a const Channel can still change them,
// and a reopened window finds them as they were.
const OptionWindow::Channel OptionWindow::music = {"Slider_Music",
                                                   "Btn_Music",
                                                   "Btn_MusicClose",
                                                   &AudioPlayManager::GetMusicVolume,
                                                   &AudioPlayManager::SetMusicVolume,
                                                   isOpen_music,
                                                   lastMusic};
const OptionWindow::Channel OptionWindow::sfx = {
    "Slider_SFX", "Btn_SFX", "Btn_SFXClose", &AudioPlayManager::GetSFXVolume, &AudioPlayManager::SetSFXVolume,
    isOpen_SFX,   lastSFX};

void OptionWindow::OpenWindow() {
    // Must be set before the window is opened, since OnOpen reads it.
    isFight = !ApplicationStatusManager::IsCurrent<MainStatus>();
    Status()->OpenUI<OptionWindow>();
}

void OptionWindow::OnOpen() {
    InitChannel(music);
    InitChannel(sfx);
    AddOnClickListener("Btn_FPS", {this, &OptionWindow::OnBtn_FPS});
    AddOnClickListener("Button_AccountBind", [] { Status()->OpenUI<BindLoginPlatformWindow>(); });
    AddOnClickListener("Button_GiftCode", [] { Status()->OpenUI<GiftCodeWindow>(); });
    AddOnClickListener("Btn_giveUp", {this, &OptionWindow::OnBtn_giveUp});
    AddOnClickListener("Btn_save", {this, &OptionWindow::OnBtn_save});
    AddOnClickListener("Btn_close", [this] { Close(); });
    AddOnClickListener("Button_Quit", [] { Quit(); });
    // Quitting leaves the window no time to close.
    ListenTo(ApplicationCallbacks::s_OnApplicationQuit, [] { AudioPlayManager::SaveVolume(); });
    SetActive("ImageBG", !isFight);
    SetActive("ImageBgBig", isFight);
    SetActive("Button_GiftCode", HasGiftCodes());
    SetActive("QQ", HasGiftCodes());
    ShowFPS();
    InitLanguages();
}

// A channel that is switched off is saved with volume 0, and InitChannel recognises it by that in
// the next process.
void OptionWindow::OnClose() {
    AudioPlayManager::SaveVolume();
}

// --- Sound

void OptionWindow::InitChannel(const Channel& channel) {
    // A saved volume of 0 in a new process: isOpen turns from true to false, the slider stands at
    // lastVolume, which is 1 by default, and the switch shows off.
    if (channel.getVolume() <= 0) channel.isOpen = false;  // switched off, perhaps in an earlier process
    // Set quietly, since a reported change would reach SetVolume, which switches the channel on.
    GetSlider(channel.slider)->SetValueQuietly(channel.isOpen ? channel.getVolume() : channel.lastVolume);
    ShowSwitch(channel, channel.isOpen);
    if (!channel.isOpen) channel.setVolume(0);
    AddOnClickListener(channel.onButton, [this, &channel] { SwitchOff(channel); });
    AddOnClickListener(channel.offButton, [this, &channel] { SwitchOn(channel); });
}

void OptionWindow::ShowSwitch(const Channel& channel, bool isOn) {
    channel.isOpen = isOn;
    SetActive(channel.onButton, isOn);
    SetActive(channel.offButton, !isOn);
}

// Moving the slider of a silent channel also switches it on. lastVolume stays as it is; SwitchOff
// alone updates it.
void OptionWindow::SetVolume(const Channel& channel, float volume) {
    channel.setVolume(volume);
    ShowSwitch(channel, true);
}

void OptionWindow::SwitchOn(const Channel& channel) {
    GetSlider(channel.slider)->SetValueQuietly(channel.lastVolume);
    SetVolume(channel, channel.lastVolume);
}

// The volume has to be read before it is set to 0, or 0 would be remembered. From 0.4: lastVolume
// becomes 0.4 and the volume 0, and SwitchOn brings back 0.4. The slider is not moved.
void OptionWindow::SwitchOff(const Channel& channel) {
    ShowSwitch(channel, false);
    channel.lastVolume = channel.getVolume();
    channel.setVolume(0);
}

// --- Language and frame rate

void OptionWindow::InitLanguages() {
    // Filled in step with labels, so that an index in the dropdown is also an index here. If the
    // game supports English, a language without a label, and Spanish, both lists have two entries
    // and Spanish is at 1.
    std::vector<AppLanguage> offered;
    std::vector<std::string> labels;
    int current = 0;
    for (const AppLanguage language : LanguageManager::GetSupportLanguages())
        for (const auto& [named, label] : c_languageNames) {
            if (named != language) continue;
            // The size before the push is the index that this language is about to get. If the
            // current language is not offered, the first entry is shown.
            if (language == LanguageManager::GetCurrentLanguage()) current = int(offered.size());
            offered.push_back(language);
            labels.emplace_back(label);
        }
    dropdown_Language = GetPart<Dropdown>("Dropdown_Language");
    dropdown_Language->SetOptions(labels);
    // Quietly, or opening the window would save a language and show the hint.
    dropdown_Language->SetValueQuietly(current);
    // The list is captured by copy, because the local one is gone when the player chooses.
    dropdown_Language->onValueChanged = [offered](int index) {
        LanguageManager::SetSaveUseLanguage(offered.at(size_t(index)));
        MiniHintWindow::ShowHint("UI/Tips/NeedReboot", {}, MiniHintWindow::c_done);
    };
}

void OptionWindow::InitFPSData() {
    // Without a saved choice it is c_defaultFPS.
    FrameLoop::SetTargetFrameRate(RecordManager::GetIntRecord(c_settingsRecord, c_fpsKey, c_defaultFPS));
}

void OptionWindow::ChangeFPS(int fps) {
    RecordManager::TrySaveRecord(c_settingsRecord, c_fpsKey, fps);
    FrameLoop::SetTargetFrameRate(fps);
}

void OptionWindow::ShowFPS() {
    // The mark follows the frame loop's own target, so there is no second state to keep in step.
    SetActive("Img_IsLimFPS", FrameLoop::GetTargetFrameRate() != c_defaultFPS);
}

void OptionWindow::OnBtn_FPS() {
    // From 60 to 30; from any other value back to 60.
    ChangeFPS(FrameLoop::GetTargetFrameRate() == c_defaultFPS ? c_limFPS : c_defaultFPS);
    ShowFPS();
}

// --- Leaving a run

void OptionWindow::OnBtn_giveUp() {
    // The dialog may outlast this window, so the reference is checked. The record is sent in
    // either case. The run is not ended here.
    const NetErrorCodeWindow::ButtonCallBack giveUp = [window = Ref<OptionWindow>(this)] {
        if (window) window->Close();
        SendRecord(PlayerGiveUpGame2Server());
    };
    // The one callback belongs to the first button, Ok; Cancel has none.
    NetErrorCodeWindow::OpenWindow(Localize("UI/MainMenuWindow/GiveUpGame"),
                                   Localize("UI/MainMenuWindow/GiveUp"),
                                   {Localize("UI/Public/Ok"), Localize("UI/Public/Cancel")}, {giveUp});
}

void OptionWindow::OnBtn_save() {
    Close();
    // The end of the fight leads on to the reward by itself, and would be lost with the stage.
    const bool isEnding = ShowManager::GetInsatnece().willFightEnd && !UIManager::GetUI<RewardItemWindow>();
    // With a fight about to end and no reward window yet, the button does no more than close the
    // settings. Once the reward is open, it leaves for the menu.
    if (isEnding && ApplicationStatusManager::IsCurrent<FightStatus>()) return;
    // The show is ended before the status changes. This is also reached from outside a fight, as
    // on the map.
    ShowManager::GetInsatnece().FightEnd();
    ApplicationStatusManager::EnterStatus<MainStatus>();
}
