#pragma once

#include <fstream>
#include <string>
#include <vector>

#include "base/Delegate.h"
#include "framework/util/input/IInputEventBase.h"

// Makes a session repeatable. While recording, every input event and every random draw is written down as it
// happens; a replay feeds the same events back at the same game times and lets the random source return the
// same numbers. A development build starts through here: at once, or from a menu with game time stopped.
class DevelopReplayManager {
public:
    // The normal start of the game, run after the choice.
    inline static CallBack<> OnLunchCallBack;
    // Draws the frame rate and other figures.
    inline static CallBack<> s_ProfileGUICallBack;

    static void Init(bool isQuickLunch);
    static void ChoseReplayMode(bool isReplay, const std::string& replayFileName = "");
    static bool IsReplay();
    // The recording clock in seconds; every new input event is stamped with it.
    static float GetCurrentTime();

    // --- Recordings: two files of one base name
    static std::string GetReplayFileName();
    static std::string GetReplayEventFilePath(const std::string& fileName);
    static std::string GetReplayRandomFilePath(const std::string& fileName);
    static std::vector<std::string> GetRelpayFileNames();

    static void OpenWriteFileStream(const std::string& fileName);
    static void WriteInputEvent(const std::string& line);
    static void WriteRandomRecord(int random);
    static void OnEveryEventCallBack(const std::string& eventName, const Ptr<IInputEventBase>& inputEvent);

    // Nothing changes when a line can't be read.
    static void LoadReplayFile(const std::string& replayFileName);

    static void LoadEventStream(const std::vector<std::string_view>& lines);
    static void LoadRandomList(const std::vector<std::string_view>& lines);

    // --- For the menu (in DevelopMenu.cpp)
    // Runs the action once the developer has confirmed the question.
    static void OpenWarnWindow(const std::string& question, const CallBack<>& action);
    // Shows an upload's result as a tip; from any thread.
    static void UploadCallBack(const std::string& result);

    static void SaveScreenShot(const std::string& path);

private:
    static void StartReplay(const std::string& replayFileName);
    static void StartRecording();
    static void RecordUpdate();
    static void ReplayUpdate();
    static void HotKeys();
    static void RecordPanel();
    static void ReplayPanel();
    static void ProfileSwitch();
    static void ProfileOnly();
};
