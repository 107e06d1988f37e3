#pragma once

#include "framework/ui/PopUpWindow.h"

class Dropdown;

// The settings: sound, language and frame rate. In the main menu it also leads to account binding and gift
// codes; anywhere else it offers the ways out of a run.
class OptionWindow : public PopUpWindow {
public:
    static constexpr int c_defaultFPS = 60;
    static constexpr int c_limFPS = 30;

    // In the current status.
    static void OpenWindow();
    // Applies the frame rate that the player chose.
    static void InitFPSData();
    void ChangeFPS(int fps);

    // For the sliders of the template.
    void MusicVolumeChange(float volume) { SetVolume(music, volume); }
    void SFXVolumeChange(float volume) { SetVolume(sfx, volume); }

    void OnOpen() override;
    void OnClose() override;

private:
    // Music or sound effects: its controls, its volume and its switch.
    struct Channel {
        const char* slider;
        const char* onButton;  // shown while the channel is on
        const char* offButton;
        float (*getVolume)();
        void (*setVolume)(float);
        bool& isOpen;
        float& lastVolume;  // before it was switched off
    };

    void InitChannel(const Channel& channel);
    void ShowSwitch(const Channel& channel, bool isOn);
    void SetVolume(const Channel& channel, float volume);
    void SwitchOn(const Channel& channel);
    void SwitchOff(const Channel& channel);

    void InitLanguages();
    void ShowFPS();
    void OnBtn_FPS();
    void OnBtn_giveUp();
    void OnBtn_save();

    inline static bool isFight = false;  // opened outside the main menu
    inline static bool isOpen_music = true;
    inline static bool isOpen_SFX = true;
    inline static float lastMusic = 1;
    inline static float lastSFX = 1;
    static const Channel music, sfx;

    Ref<Dropdown> dropdown_Language;
};
BOOST_DESCRIBE_STRUCT(OptionWindow, (PopUpWindow), ())
