/*
 * Keeps the latest log lines and shows them page by page in a window over the game. Init hooks it
 * up: the logger fills the list, the update switches the window on and off, and the GUI pass draws
 * it. Drawing works on a copy of one page, so the lock is held only briefly.
 */
#include "devtools/console/GUIConsole.h"

#include <algorithm>
#include <deque>
#include <mutex>
#include <vector>

#include "devtools/console/FPSCounter.h"
#include "devtools/console/GUIUtil.h"
#include "engine/gui/Gui.h"
#include "engine/input/Keyboard.h"
#include "engine/input/PointerInput.h"
#include "framework/util/ApplicationCallbacks.h"

namespace {

constexpr size_t c_keptMessages = 20000;  // a long session must not fill the memory

// Guards `entries` alone. It can't be taken twice by one thread, so nothing may log while holding
// it: HandleLog would ask for it again.
std::mutex lock;
std::deque<ConsoleMessage> entries;
FPSCounter fpsCounter;
bool showGUI = false;
bool mTouching = false;  // the gesture has fired and not all fingers have been lifted since
int s_page = 0;
Vector2 scrollPos{0, 0};

// Copied, so that drawing a line may log.
std::vector<ConsoleMessage> LinesOfPage(int& pageCount) {
    std::lock_guard guard(lock);
    constexpr size_t perPage = GUIConsole::c_perPageShowDebug;
    // Rounded up: at 50 lines a page, 101 lines would make 3 pages, and an empty list makes 0.
    pageCount = int((entries.size() + perPage - 1) / perPage);
    // Both ends are held to the list's size, so a page that no longer exists after a clear comes
    // out empty.
    size_t from = std::min(entries.size(), size_t(s_page) * perPage);
    size_t to = std::min(entries.size(), from + perPage);
    return {entries.begin() + long(from), entries.begin() + long(to)};
}

Color ColorOf(LogKind type) {
    if (type == LogKind::Error || type == LogKind::Exception) return {1, 0.35f, 0.3f, 1};
    return type == LogKind::Warning ? Color{1, 0.92f, 0.2f, 1} : Color{1, 1, 1, 1};
}

}  // namespace

void GUIConsole::Init() {
    fpsCounter.Init();
    ApplicationCallbacks::s_OnApplicationUpdate += &GUIConsole::Update;
    ApplicationCallbacks::s_OnApplicationOnGUI += &GUIConsole::OnGUI;
    Logger::AddListener(&GUIConsole::HandleLog);
}

void GUIConsole::HandleLog(const std::string& message, const std::string& stackTrace, LogKind type) {
    std::lock_guard guard(lock);
    if (entries.size() == c_keptMessages) entries.pop_front();
    entries.push_back({message, stackTrace, type});
}

void GUIConsole::Update() {
    size_t fingers = PointerInput::GetTouches().size();
    // Six fingers switch once. Going from six to five and back to six does nothing; all must be
    // lifted first.
    if (!mTouching && fingers > 5) {
        mTouching = true;
        showGUI = !showGUI;
    } else if (fingers == 0) {
        mTouching = false;
    }
    if (Keyboard::WentDown(Key::F12)) showGUI = !showGUI;  // a desktop has no six fingers
}

void GUIConsole::OnGUI() {
    // The close callback runs in every GUI pass while the console is hidden, not just once when it
    // closes.
    if (!showGUI) return onGUICloseCallback();
    GUIUtil::SetGUIStyle();
    onGUICallback();
    float left = Gui::GetWidth() * 0.2f;
    Gui::Window(100, {left + 3, 3, Gui::GetWidth() - left - 6, Gui::GetHeight() - 6}, "Console",
                &ConsoleWindow);
}

void GUIConsole::ConsoleWindow() {
    int pageCount = 0;
    std::vector<ConsoleMessage> lines = LinesOfPage(pageCount);
    {
        Gui::ScrollView view(scrollPos);
        for (const ConsoleMessage& line : lines) {
            Gui::SetColor(ColorOf(line.type));
            Gui::Label(line.type == LogKind::Exception ? line.message + " || " + line.stackTrace
                                                       : line.message);
        }
        // Back to white, or the buttons below would take the colour of the last line.
        Gui::SetColor({1, 1, 1, 1});
    }
    GUIUtil::PageButtons(s_page, pageCount, scrollPos);
    if (Gui::Button("Clear")) {
        // Lines logged since the page was copied go too.
        std::lock_guard guard(lock);
        entries.clear();
    }
}
