/*
 * Collects log lines and the lookup's answer in two strings that Draw shows in each GUI pass. The
 * listener hands its lines to the main thread, so logStr is touched there alone; it is registered
 * from WhenStarted to WhenDestroyed.
 */
#include "devtools/scenes/TestIP.h"

#include "base/MainThread.h"
#include "devtools/remote/ConsoleMessages.h"
#include "engine/gui/Gui.h"
#include "framework/util/json/JsonUtils.h"
#include "network/region/IPGeolocationManager.h"

static constexpr float c_buttonHeight = 75;
static constexpr int c_boxFontSize = 35;

void TestIP::WhenStarted() {
    // Any thread may log, but only the main one may look at the scene.
    listener = [self = Ref<TestIP>(this)](const std::string& text, const std::string&, LogKind kind) {
        // The line is put together before the hand-over, so the task owns its text; self is tested
        // inside the task, as the component may be gone by then.
        RunOnMainThread([self, line = "[" + EnumName(kind) + "]" + text + "\n"] {
            if (self) self->logStr += line;
        });
    };
    Logger::AddListener(listener);
}

void TestIP::WhenDestroyed() {
    if (listener) Logger::RemoveListener(listener);
}

void TestIP::GuiFrame() {
    Gui::Window(11, {0, 0, Gui::GetWidth(), Gui::GetHeight()}, "TestIP", [this] { Draw(); });
}

void TestIP::Draw() {
    if (Gui::Button("Get IPGeolocation", c_buttonHeight)) LookUp();
    if (Gui::Button("Clear", c_buttonHeight)) {
        showDetail.clear();
        logStr.clear();
    }
    // Opened after the buttons, so they stay put while the box and the log scroll.
    Gui::ScrollView view(pos);
    Gui::Box(showDetail, c_boxFontSize);
    Gui::Label(logStr);
}

void TestIP::LookUp() {
    showDetail = "Start Get IP。。。。";
    IPGeolocationManager::GetIPGeolocation(
        IPGeolocationManager::ResultCallBack::Owned(this, [this](const Ptr<IPGeolocationDetail>& detail) {
            showDetail = detail ? JsonUtils::ToJson(*detail) : "Get IP failed!";
        }));
}
