/*
 * Pings the hosts of its list as soon as it is created, then gathers the reports and draws them.
 */
#pragma once

#include <string>
#include <vector>

#include "base/Vectors.h"
#include "engine/scene/Component.h"

// A developer's overlay that pings hosts and shows the reports.
class PingGUI : public Component {
public:
    std::vector<std::string> hostLists = {"localhost", "deb.debian.org", "example.com"};
    // How many times each host is pinged, not a duration.
    int pingTime = 4;

private:
    BOOST_DESCRIBE_CLASS(PingGUI, (Component), (hostLists, pingTime), (), ())

    void WhenCreated() override { PingAll(); }
    void GuiFrame() override;
    void PingAll();
    void Ping(const std::string& host, int times);

    // Grows with every result until the Clear button empties it.
    std::vector<std::string> resultString;
    Vector2 pos;
    std::string customURL;
};
