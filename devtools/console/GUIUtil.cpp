#include "devtools/console/GUIUtil.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "base/Value.h"
#include "engine/gui/Gui.h"
#include "framework/util/ApplicationCallbacks.h"

namespace {

constexpr int tipWindowStartID = 1000;

int s_fontSize = 20;
bool s_isInit = false;
int page = 0;
std::vector<std::string> tiplist;
Vector2 TipsScrollPos{0, 0};

Rect TipPlace(int index) {
    float screenWidth = Gui::GetWidth(), screenHeight = Gui::GetHeight();
    Rect place{screenWidth / 4 + 50 * float(index), screenHeight / 4 + 50 * float(index),
               std::floor(screenWidth / 2), std::floor(screenHeight / 2)};
    while (place.Right() > screenWidth)
        place.x -= std::floor(screenWidth / 2);
    while (place.Top() > screenHeight)
        place.y -= std::floor(screenHeight / 2);
    return place;
}

// The long text that is being read. Its pages are found once: going through a whole log takes a while.
struct {
    std::string text;
    std::vector<size_t> pages;  // where they begin
    Vector2 scroll{0, 0};
} reading;

void BeginToRead(const std::string& text) {
    reading = {text, {}, {0, 0}};
    int characters = 0;
    for (size_t at = 0; at < text.size(); ++at) {
        const bool isInsideCharacter = (text[at] & 0xC0) == 0x80;
        if (!isInsideCharacter && characters++ % GUIUtil::maxContent == 0) reading.pages.push_back(at);
    }
}

}  // namespace

void GUIUtil::SetGUIStyle() {
    if (s_isInit) return;
    s_isInit = true;
    SetFontSize(Gui::GetDefaultFontSize());
    Gui::SetScrollBarSize(float(s_fontSize));
}

int GUIUtil::GetFontSize() {
    return s_fontSize;
}

void GUIUtil::SetFontSize(int size) {
    s_fontSize = size;
    Gui::SetFontSize(size);
}

void GUIUtil::PageButtons(int& shownPage, int pageCount, Vector2& scroll) {
    const int before = shownPage;
    {
        Gui::Row row;
        Gui::Label(Concat("第", shownPage + 1, "页 共", pageCount, "页"));
        if (shownPage > 0 && Gui::Button("上一页")) --shownPage;
        if (shownPage + 1 < pageCount && Gui::Button("下一页")) ++shownPage;
    }
    Gui::Row row;
    if (Gui::Button("首页")) shownPage = 0;
    if (Gui::Button("末页")) shownPage = std::max(0, pageCount - 1);
    if (shownPage != before) scroll = {0, 0};
}

void GUIUtil::SafeTextArea(const std::string& text) {
    if (text != reading.text) BeginToRead(text);
    const int count = int(reading.pages.size());
    if (page >= count) page = 0;
    const size_t start = count > 0 ? reading.pages[size_t(page)] : 0;
    const size_t end = page + 1 < count ? reading.pages[size_t(page) + 1] : text.size();
    {
        Gui::ScrollView view(reading.scroll);
        Gui::TextArea(text.substr(start, end - start));
    }
    PageButtons(page, count, reading.scroll);
}

void GUIUtil::ShowTips(const std::string& text) {
    if (tiplist.empty()) ApplicationCallbacks::s_OnApplicationOnGUI += &GUIUtil::DrawTips;
    tiplist.push_back(text);
}

void GUIUtil::DrawTips() {
    int closed = -1;
    int count = int(tiplist.size());
    for (int i = 0; i < count; ++i) {
        Gui::Window(tipWindowStartID + i, TipPlace(i), "TipsWindow", [&] {
            {
                Gui::ScrollView view(TipsScrollPos);
                Gui::Label(tiplist[size_t(i)], true);
            }
            if (Gui::Button("OK")) closed = i;
        });
        Gui::BringToFront(tipWindowStartID + i);
    }
    if (closed >= 0) tiplist.erase(tiplist.begin() + closed);
    if (tiplist.empty()) ApplicationCallbacks::s_OnApplicationOnGUI -= &GUIUtil::DrawTips;
}
