/*
 * Draws an immediate-mode developer GUI with Dear ImGui. Install hooks BeginPass and EndPass into
 * the frame loop; between them the widget calls open the ImGui frame if needed, take a rectangle
 * from the layout or the caller, let ImGui handle the input and mostly draw their text through
 * GuiText. EndPass draws the covers first and the widgets over them, then resets the shared State
 * for the next pass. The areas covered in one pass answer WantsPointer until the next has ended.
 */
#include "engine/gui/Gui.h"

#include <imgui.h>
#include <imgui_internal.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <map>

#include <glm/gtc/matrix_transform.hpp>

#include "base/Error.h"
#include "base/GameTime.h"
#include "engine/gui/GuiDraw.h"
#include "engine/gui/GuiFonts.h"
#include "engine/gui/GuiInput.h"
#include "engine/gui/GuiLayout.h"
#include "engine/gui/GuiText.h"
#include "engine/input/WindowEvents.h"
#include "engine/render/Batch.h"
#include "engine/render/Screen.h"
#include "engine/scene/FrameLoop.h"

namespace {

constexpr int c_smallestFont = 14;
constexpr float c_padding = 8;
// The layout's id for the area outside all windows; a window with this number would pass it the
// same id.
constexpr int c_screenId = -1;

struct Cover {
    Rect place;
    Ptr<Texture> texture;
    Color color;
};

struct State {
    bool isInPass = false;
    bool isFrameOpen = false;
    // Indexed by GuiWidget; 0 means that no size was set and the default applies.
    std::array<int, 5> fontSizes{};
    float scrollBar = 16;
    Color color;
    GuiLayout layout;
    std::map<ImGuiID, int> widgets;  // how many have had the same text in the same window
    std::vector<Cover> covers;
    std::vector<Rect> covered;      // by windows and buttons in this pass
    std::vector<Rect> lastCovered;  // in the one before, for the pointer
};

State& Get() {
    // Never deleted, so the order of destructors at exit does not matter.
    static State& state = *new State;
    return state;
}

ImVec4 Tone(float r, float g, float b, float a = 1) {
    return {r, g, b, a};
}

void CreateContext() {
    ImGui::CreateContext();
    ImGuiIO& io = ImGui::GetIO();
    // Without this ImGui would write its window settings to a file.
    io.IniFilename = nullptr;
    // Allows ImGui to put more than 65535 vertices into one draw list with 16-bit indices; the
    // drawing code has to add each command's vertex offset.
    io.BackendFlags |= ImGuiBackendFlags_RendererHasVtxOffset;
    ImGuiStyle& style = ImGui::GetStyle();
    style.WindowRounding = 6;
    style.FrameRounding = 4;
    // Zero, since the rectangles given to the layout already leave room for the padding.
    style.WindowPadding = {0, 0};
    style.Colors[ImGuiCol_WindowBg] = Tone(0.08f, 0.09f, 0.12f, 0.93f);
    style.Colors[ImGuiCol_Border] = Tone(0.4f, 0.45f, 0.55f, 0.7f);
    style.Colors[ImGuiCol_Button] = Tone(0.2f, 0.26f, 0.36f);
    style.Colors[ImGuiCol_ButtonHovered] = Tone(0.27f, 0.35f, 0.48f);
    style.Colors[ImGuiCol_ButtonActive] = Tone(0.36f, 0.48f, 0.66f);
    style.Colors[ImGuiCol_FrameBg] = Tone(0.16f, 0.18f, 0.24f);
}

// The first widget of a pass opens the frame; a pass without any costs nothing.
void OpenFrame() {
    State& state = Get();
    if (!state.isInPass) throw Error("The developer GUI is drawn in the GUI pass only");
    if (state.isFrameOpen) return;
    if (!ImGui::GetCurrentContext()) CreateContext();
    state.isFrameOpen = true;
    // Fonts and input have to be ready before NewFrame, which works with both.
    GuiFonts::Update();
    GuiInput::Apply();
    ImGuiIO& io = ImGui::GetIO();
    io.DisplaySize = {Gui::GetWidth(), Gui::GetHeight()};
    // ImGui does not accept a step of 0 after its first frame.
    io.DeltaTime = std::max(GameTime::GetUnscaledDeltaTime(), 0.0001f);
    ImGui::GetStyle().ScrollbarSize = state.scrollBar;
    ImGui::NewFrame();
    // What stands outside all windows.
    ImGui::SetNextWindowPos({0, 0});
    ImGui::SetNextWindowSize(io.DisplaySize);
    // This window fills the screen, so it must stay invisible and must not come to the front on a
    // click, or it would cover the others.
    ImGui::Begin("##screen", nullptr,
                 ImGuiWindowFlags_NoDecoration | ImGuiWindowFlags_NoBackground |
                     ImGuiWindowFlags_NoSavedSettings | ImGuiWindowFlags_NoBringToFrontOnFocus |
                     ImGuiWindowFlags_NoFocusOnAppearing);
    state.layout.Begin(c_screenId, {c_padding, c_padding, io.DisplaySize.x - 2 * c_padding,
                                    io.DisplaySize.y - 2 * c_padding});
    // Counting starts again each frame, so that equal texts get the same numbers as in the last
    // one.
    state.widgets.clear();
}

void BeginPass() {
    // While the screen is closed there is no pass: a widget throws, and DrawTexture does nothing.
    Get().isInPass = Screen::IsOpen();
}

void DrawCovers(const State& state) {
    for (const Cover& cover : state.covers) {
        Look look;
        look.tint = cover.color;
        // Top() is y plus height, here the lower edge, and the negative height leads up from it,
        // which keeps the texture upright. A cover at y 10 that is 20 high is written from 30 with
        // height -20.
        Vertex corners[4];
        // Here y counts downwards.
        WriteQuad(corners, {cover.place.x, cover.place.Top(), cover.place.width, -cover.place.height},
                  cover.texture->GetArea(), look);
        Batch::Draw(corners, 4, cover.texture.get());
    }
}

void EndPass() {
    State& state = Get();
    if (state.isFrameOpen) {
        state.layout.End();
        ImGui::End();
        ImGui::Render();
    } else {
        // No widget was drawn, so no text field is left to type in.
        GuiInput::EndTyping();
    }
    // ImGui has ended its frame above even when nothing is drawn, because it cannot begin another
    // before that.
    if (FrameLoop::IsDrawn() && (state.isFrameOpen || !state.covers.empty())) {
        Batch::Discard();
        // Bottom and top are exchanged, so that 0, 0 is the upper left corner and units are
        // pixels, as in ImGui.
        Batch::Begin(glm::ortho(0.0f, Gui::GetWidth(), Gui::GetHeight(), 0.0f, -1.0f, 1.0f));
        DrawCovers(state);
        if (state.isFrameOpen) DrawGui(*ImGui::GetDrawData());
        Batch::Submit(0, Screen::GetPixelWidth(), Screen::GetPixelHeight());
    }
    state.covers.clear();
    // WantsPointer reads the finished list while the next pass fills the other.
    state.lastCovered.swap(state.covered);
    state.covered.clear();
    state.isInPass = state.isFrameOpen = false;
}

int FontSizeOf(GuiWidget widget) {
    const int size = Get().fontSizes[size_t(widget)];
    return size > 0 ? size : Gui::GetDefaultFontSize();
}

// A widget is known by its text, so that a press finds it again when others have appeared before it.
class WidgetId {
public:
    explicit WidgetId(const std::string& text) {
        ImGui::PushID(text.c_str());
        // Tells equal texts in one window apart by their order: two buttons with the same text get
        // 0 and 1. The counter's key depends on the window and on the text pushed above.
        ImGui::PushID(Get().widgets[ImGui::GetID("")]++);
    }
    ~WidgetId() {
        ImGui::PopID();
        ImGui::PopID();
    }
};

// BringToFront finds a window again by this name, so both must build it here.
std::string NameOfWindow(int id) {
    return "##window" + std::to_string(id);
}

// Places count from the corner of the current window. Moving ImGui's cursor there turns them into
// screen pixels, scrolling included, and puts the next ImGui item at that spot.
Rect OnScreen(const Rect& place) {
    ImGui::SetCursorPos({place.x, place.y});
    const ImVec2 corner = ImGui::GetCursorScreenPos();
    return {corner.x, corner.y, place.width, place.height};
}

void DrawLabel(const Rect& place, const std::string& text) {
    const Rect there = OnScreen(place);
    // Claims the area as an ImGui item, so that it counts towards the content that a scroll view
    // can reach.
    ImGui::Dummy({place.width, place.height});
    GuiText::Draw(text, FontSizeOf(GuiWidget::Label), there, TextAnchor::UpperLeft, Get().color);
}

bool DrawButton(const Rect& place, const std::string& text, GuiWidget widget, TextAnchor alignment) {
    const WidgetId id(text);
    Rect there = OnScreen(place);
    Get().covered.push_back(there);
    // ImGui reads a size of 0 as "fit the label" and a negative one as a distance from the right
    // edge, so at least one pixel is asked for.
    const bool isPressed =
        ImGui::Button("##button", {std::max(1.0f, place.width), std::max(1.0f, place.height)});
    if (alignment == TextAnchor::MiddleLeft)
        there = {there.x + c_padding, there.y, there.width - c_padding, there.height};
    GuiText::Draw(text, FontSizeOf(widget), there, alignment, Get().color);
    return isPressed;
}

float ButtonHeight(const std::string& text, GuiWidget widget) {
    // The height depends on where the text wraps, so the width is looked up before Next hands out
    // the place.
    const float width = Get().layout.GetNextWidth();
    return GuiText::MeasureHeight(text, FontSizeOf(widget), width) + c_padding;
}

// Closes a window whatever leaves its draw function.
class OpenWindow {
public:
    OpenWindow(int id, const Rect& place, const std::string& title) {
        State& state = Get();
        ImGui::SetNextWindowPos({place.x, place.y});
        ImGui::SetNextWindowSize({place.width, place.height});
        ImGui::Begin(
            NameOfWindow(id).c_str(), nullptr,
            ImGuiWindowFlags_NoDecoration | ImGuiWindowFlags_NoMove | ImGuiWindowFlags_NoSavedSettings);
        const int size = FontSizeOf(GuiWidget::Label);
        // A font size of 14 gives a title 21 high, and the content starts 8 below it, at 29.
        const float titleHeight = float(size) * 1.5f;
        ImGui::GetWindowDrawList()->AddRectFilled({place.x, place.y}, {place.Right(), place.y + titleHeight},
                                                  IM_COL32(46, 62, 90, 255), 6, ImDrawFlags_RoundCornersTop);
        GuiText::Draw(title, size, {place.x, place.y, place.width, titleHeight}, TextAnchor::MiddleCenter,
                      {});
        state.layout.Begin(id, {c_padding, titleHeight + c_padding, place.width - 2 * c_padding,
                                place.height - titleHeight - 2 * c_padding});
        state.covered.push_back(place);
    }
    ~OpenWindow() {
        Get().layout.End();
        // ImGui wants an End for every Begin, whatever Begin returned.
        ImGui::End();
    }
};

}  // namespace

void Gui::Install() {
    static bool isInstalled = false;
    // A second call would hook the handlers in twice, and each pass would begin and end twice.
    if (std::exchange(isInstalled, true)) return;
    FrameLoop::At(FrameStep::GuiBegin) += &BeginPass;
    FrameLoop::At(FrameStep::GuiEnd) += &EndPass;
    WindowEvents::OnEvent += &GuiInput::HandleEvent;
}

float Gui::GetWidth() {
    return float(Screen::GetPixelWidth());
}
float Gui::GetHeight() {
    return float(Screen::GetPixelHeight());
}

int Gui::GetDefaultFontSize() {
    // 96 dpi gives 12, which is raised to 14; 160 dpi gives 20.
    return std::max(c_smallestFont, int(Screen::GetDpi() * 0.13f));
}

// Sets all kinds of widgets at once and replaces sizes set for single ones. Passing 0 gives 14 and
// not the default size.
void Gui::SetFontSize(int size) {
    Get().fontSizes.fill(std::max(size, c_smallestFont));
}
void Gui::SetFontSize(GuiWidget widget, int size) {
    Get().fontSizes[size_t(widget)] = std::max(size, c_smallestFont);
}
void Gui::SetScrollBarSize(float size) {
    Get().scrollBar = std::max(size, 10.0f);
}
void Gui::SetColor(const Color& color) {
    Get().color = color;
}

// The callback runs while the window is open, so its widgets go into this window's layout and the
// places it gives count from the window's corner.
void Gui::Window(int id, const Rect& place, const std::string& title, const std::function<void()>& draw) {
    OpenFrame();
    const OpenWindow window(id, place, title);
    draw();
}

void Gui::BringToFront(int id) {
    OpenFrame();
    // A window that has never been drawn is not found, and nothing happens.
    if (ImGuiWindow* window = ImGui::FindWindowByName(NameOfWindow(id).c_str()))
        ImGui::BringWindowToDisplayFront(window);
}

// The group stays open as long as the object lives, so it needs a named local variable; nested
// groups then close in reverse order.
Gui::Row::Row() {
    OpenFrame();
    Get().layout.BeginGroup(true);
}
Gui::Row::~Row() {
    Get().layout.EndGroup();
}
Gui::Column::Column() {
    OpenFrame();
    Get().layout.BeginGroup(false);
}
Gui::Column::~Column() {
    Get().layout.EndGroup();
}

Gui::ScrollView::ScrollView(Vector2& position) : position(position) {
    OpenFrame();
    const Rect place = Get().layout.BeginScroll(Get().scrollBar);
    ImGui::SetCursorPos({place.x, place.y});
    // The address of the caller's variable is the id, so the same variable has to be passed in
    // every pass, or the view loses its state.
    ImGui::PushID(&position);
    ImGui::BeginChild("##scroll", {place.width, place.height});
    // Holds the position from the end of the last pass, so a difference comes from the caller.
    // With 120 stored and 0 passed in, the view goes to the top and the destructor stores 0.
    const float* last = ImGui::GetStateStorage()->GetFloatRef(ImGui::GetID("last"), 0);
    wasMoved = position.y != *last;
    if (wasMoved) ImGui::SetScrollY(position.y);
}
Gui::ScrollView::~ScrollView() {
    // What the caller has set takes effect in the next pass; otherwise the user decides.
    if (!wasMoved) position.y = ImGui::GetScrollY();
    // The scroll position and this storage belong to the child window, so both are used before
    // EndChild.
    ImGui::GetStateStorage()->SetFloat(ImGui::GetID("last"), position.y);
    ImGui::EndChild();
    ImGui::PopID();
    Get().layout.EndScroll();
}

void Gui::Label(const std::string& text, bool fillsHeight) {
    OpenFrame();
    GuiLayout& layout = Get().layout;
    const float height = GuiText::MeasureHeight(text, FontSizeOf(GuiWidget::Label), layout.GetNextWidth());
    DrawLabel(layout.Next(height, fillsHeight), text);
}

void Gui::Label(const Rect& place, const std::string& text) {
    OpenFrame();
    DrawLabel(place, text);
}

bool Gui::Button(const std::string& text, bool fillsHeight) {
    OpenFrame();
    const Rect place = Get().layout.Next(ButtonHeight(text, GuiWidget::Button), fillsHeight);
    return DrawButton(place, text, GuiWidget::Button, TextAnchor::MiddleCenter);
}

bool Gui::Button(const std::string& text, float height) {
    OpenFrame();
    return DrawButton(Get().layout.Next(height, false), text, GuiWidget::Button, TextAnchor::MiddleCenter);
}

bool Gui::Button(const Rect& place, const std::string& text) {
    OpenFrame();
    return DrawButton(place, text, GuiWidget::Button, TextAnchor::MiddleCenter);
}

// Keeps no state: the caller passes the value in and must store the result, which is flipped only
// in the pass of the press.
bool Gui::Toggle(bool value, const std::string& text) {
    OpenFrame();
    const std::string marked = (value ? "■ " : "□ ") + text;
    const Rect place = Get().layout.Next(ButtonHeight(marked, GuiWidget::Toggle), false);
    return DrawButton(place, marked, GuiWidget::Toggle, TextAnchor::MiddleLeft) ? !value : value;
}

std::string Gui::TextField(const std::string& text, float height) {
    OpenFrame();
    const int fontSize = FontSizeOf(GuiWidget::TextField);
    const float least = float(fontSize) * 1.5f;
    const Rect place = Get().layout.Next(std::max(height, least), false);
    // The id is the same constant for all fields and not their content, which changes while typing
    // and would cost the field its focus. Fields in one window are told apart by their order.
    const WidgetId id("");
    GuiFonts::Learn(text);
    std::array<char, 4096> buffer{};
    // At most 4095 bytes are taken over, and longer text is cut. The copy writes no end mark; the
    // zeros already in the buffer serve as one.
    text.copy(buffer.data(), buffer.size() - 1);
    ImGui::SetCursorPos({place.x, place.y});
    ImGui::SetNextItemWidth(place.width);
    ImGui::PushFont(GuiFonts::Find(fontSize));
    // Makes the field as high as its place: 30 pixels with a 20 pixel font leave 5 above and
    // below. The font has to be pushed first, as its size is read here.
    ImGui::PushStyleVar(ImGuiStyleVar_FramePadding, {c_padding, (place.height - ImGui::GetFontSize()) / 2});
    ImGui::InputText("##field", buffer.data(), buffer.size());
    ImGui::PopStyleVar();
    ImGui::PopFont();
    return buffer.data();
}

// Only shows the text, in the size of text fields; it cannot be edited.
void Gui::TextArea(const std::string& text) {
    Box(text, FontSizeOf(GuiWidget::TextField));
}

void Gui::Box(const std::string& text, int fontSize) {
    OpenFrame();
    if (fontSize <= 0) fontSize = FontSizeOf(GuiWidget::Box);
    GuiLayout& layout = Get().layout;
    // The text wraps within the width less the padding on both sides, and the box adds the same to
    // the height: text 40 high makes a box of 56.
    const float height =
        GuiText::MeasureHeight(text, fontSize, layout.GetNextWidth() - 2 * c_padding) + 2 * c_padding;
    const Rect place = layout.Next(height, false);
    const Rect there = OnScreen(place);
    ImGui::Dummy({place.width, place.height});
    ImGui::GetWindowDrawList()->AddRectFilled({there.x, there.y}, {there.Right(), there.Top()},
                                              IM_COL32(10, 12, 18, 190), 4);
    GuiText::Draw(
        text, fontSize,
        {there.x + c_padding, there.y + c_padding, there.width - 2 * c_padding, there.height - 2 * c_padding},
        TextAnchor::UpperLeft, Get().color);
}

void Gui::DrawTexture(const Rect& place, const Ptr<Texture>& texture, const Color& color) {
    // Kept until EndPass, which draws it beneath all widgets, whatever the order of the calls. It
    // does not open the ImGui frame, so a pass with covers alone stays cheap.
    if (Get().isInPass && texture && color.a > 0) Get().covers.push_back({place, texture, color});
}

bool Gui::WantsPointer() {
    // Without a context no widget has been drawn yet, and GetIO must not be called.
    if (!ImGui::GetCurrentContext()) return false;
    const ImVec2 pointer = ImGui::GetIO().MousePos;
    const auto isUnder = [=](const Rect& window) { return window.Contains({pointer.x, pointer.y}); };
    const std::vector<Rect>& covered = Get().lastCovered;
    return std::any_of(covered.begin(), covered.end(), isUnder);
}

bool Gui::WantsKeys() {
    // ImGui sets this while a text field is being edited, so buttons and windows alone do not
    // claim the keys.
    return ImGui::GetCurrentContext() && ImGui::GetIO().WantTextInput;
}
