/*
 * Shares the steps for options, account binding and dialogs among tests, and records the log so
 * that they can check what client and server reported. The listener is registered for the life of
 * the fixture and appends under a lock, and the counting takes the same lock. The opening steps
 * build on each other: signing out goes through the binding window, which goes through the
 * options, so they need the main menu on screen.
 */
#pragma once

#include <mutex>

#include "engine/input/Keyboard.h"
#include "framework/data/config/IniConfigToolManager.h"
#include "game/dialogs/NetErrorCodeWindow.h"
#include "game/meta/account/BindLoginPlatformWindow.h"
#include "game/meta/menu/MainMenuWindow.h"
#include "game/meta/menu/OptionWindow.h"
#include "game/model/player/Player.h"
#include "tests/play/support/PlayFixture.h"

// The played client, with the steps that the tests of the options and the services share.
class AccountFixture : public PlayFixture {
protected:
    AccountFixture() { Logger::AddListener(keepLine); }
    ~AccountFixture() override { Logger::RemoveListener(keepLine); }

    // Forgets the properties that were set before.
    void SetProperties(std::initializer_list<std::pair<const char*, const char*>> properties) {
        // Clearing also drops the path to the test's server table, so that is put back before the
        // new values. An empty list therefore restores the defaults.
        IniConfigToolManager::Clear();
        if (server)
            IniConfigToolManager::SetString("Channel", "SelectNetworkPath", clientOptions.serverTable);
        for (const auto& [key, value] : properties)
            IniConfigToolManager::SetString("Channel", key, value);
    }

    static Ref<OptionWindow> OpenOptions() {
        Tap(WaitFor<MainMenuWindow>()->GetGameObject("Button_Setting"));
        return WaitFor<OptionWindow>();
    }

    static Ref<BindLoginPlatformWindow> OpenBinding() {
        Tap(OpenOptions()->GetGameObject("Button_AccountBind"));
        return WaitFor<BindLoginPlatformWindow>();
    }
    static void SignOut() { Tap(OpenBinding()->GetGameObject("Button_Logout")); }

    static void TypeInto(const Ref<InputField>& field, const std::string& text) {
        // Emptied first, so that a second entry replaces the old text: "wrong" followed by
        // "secret" gives "secret". The tap gives the field the focus that the typed keys need.
        field->SetText("");
        Tap(field->GetGameObject());
        Keyboard::Type(text);
        Run(0.2f);
    }

    // The number completes the button's name, so 2 taps "Button_2". Waits for the dialog to open,
    // then gives it time to close.
    static void AnswerDialog(int button) {
        Tap(WaitFor<NetErrorCodeWindow>()->GetGameObject(Concat("Button_", button)));
        Run(1);
    }

    // Whether an active text below the object contains this one.
    static bool Shows(const Ref<GameObject>& object, const std::string& text) {
        for (const Ref<Text>& label : object->GetComponentsBelow<Text>(false))
            if (label->GetText().find(text) != std::string::npos) return true;
        return false;
    }
    // Looks once and doesn't wait; without an open hint window the answer is false.
    static bool ShowsHint(const std::string& key, const Values& parameters = {}) {
        const Ref<MiniHintWindow> hints = UIManager::GetUI<MiniHintWindow>();
        return hints && Shows(hints->GetGameObject(), Localize(key, parameters));
    }

    // In the log of client and server.
    int CountLines(const std::string& text) {
        const std::lock_guard lock(mutex);
        return int(std::ranges::count_if(
            lines, [&](const std::string& line) { return line.find(text) != std::string::npos; }));
    }
    // A report that was logged before the call satisfies this as well.
    bool ServerGetsReport(const std::string& report) {
        return RunUntil([&] { return CountLines(Player::user->userID + ": " + report) > 0; });
    }

private:
    std::mutex mutex;
    std::vector<std::string> lines;
    // Declared after the mutex and the lines it uses, so both exist when it is created. The
    // destructor body removes it before any of them is destroyed.
    Logger::Listener keepLine = [this](const std::string& text, const std::string&, LogKind) {
        const std::lock_guard lock(mutex);
        lines.push_back(text);
    };
};
