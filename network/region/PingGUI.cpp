/*
 * Draws the overlay and starts its pings. Results come through callbacks that append to
 * resultString, and GuiFrame shows whatever has gathered there so far, so drawing doesn't wait for
 * a ping.
 */
#include "network/region/PingGUI.h"

#include "base/PlainText.h"
#include "engine/gui/Gui.h"
#include "network/region/TarvoPingManager.h"

// Used for single pings and for the search for the best host alike.
static constexpr float c_timeout = 4;

void PingGUI::Ping(const std::string& host, int times) {
    TarvoPingManager::Ping(
        host, c_timeout, times,
        TarvoPingManager::PingCallBack::Owned(
            this, [this](const std::string& report, const TarvoPingManager::PingStatistics&) {
                resultString.push_back(report);
            }));
}

void PingGUI::PingAll() {
    for (const std::string& host : hostLists)
        Ping(host, pingTime);
}

void PingGUI::GuiFrame() {
    constexpr float height = 60;
    Gui::SetFontSize(GuiWidget::Box, 35);
    Gui::SetFontSize(GuiWidget::TextField, 32);
    Gui::SetFontSize(GuiWidget::Label, 35);
    Gui::SetFontSize(GuiWidget::Button, 30);

    Gui::Label("URL：");
    // The field returns the edited text, which has to be stored or the typing would be lost by the
    // next frame.
    customURL = Gui::TextField(customURL, height);
    {
        Gui::Row row;
        // This button has a fixed count of 4; pingTime applies to the two that use the list.
        if (Gui::Button("Ping", height)) Ping(customURL, 4);
        if (Gui::Button("Ping List All", height)) PingAll();
        if (Gui::Button("PingGetOptimalItem", height))
            TarvoPingManager::PingGetOptimalItem(
                hostLists,
                TarvoPingManager::OptimalCallBack::Owned(
                    this, [this](const auto& best) { resultString.push_back(best.ToString()); }),
                c_timeout, pingTime);
        if (Gui::Button("Clear", height)) resultString.clear();
    }
    Gui::Label("Ping Times：");
    // Made from pingTime anew each time, so text that is no number leaves the old count standing.
    const std::string times = Gui::TextField(std::to_string(pingTime), height);
    try {
        pingTime = PlainText::ToInt(times);
    } catch (const Error&) {
        // Half a number, while it is typed.
    }
    Gui::ScrollView view(pos);
    for (const std::string& result : resultString)
        Gui::Box(result);
}
