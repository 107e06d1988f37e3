#pragma once

#include "framework/ui/FadingWindow.h"

struct StartPresentDataContainer;

// Offers the presents with which a run can start. It takes the map's place until the server has confirmed a
// choice, then slides away and lets the map slide in.
class StartPresentWindow : public FadingWindow {
public:
    static constexpr const char* ConfigFileName = "StartPresentData";

    void OnInit() override;
    void OnUIDestroy() override;
    void OnOpen() override;
    void OnClose() override { CleanUp(); }

private:
    void EachFrame() override;
    void CreateOptions();
    void EnableOptions(bool isEnabled);
    void SlideIn();
    void OnConfirmed();
    void SlideOut();

    Ptr<StartPresentDataContainer> container;  // null if the file is missing or broken
    bool isConfirmed = false;
    std::string guideStep;  // the text that the guide shows over the presents
    float readingTime = 0;  // until a tap chooses one
};
BOOST_DESCRIBE_STRUCT(StartPresentWindow, (FadingWindow), ())
