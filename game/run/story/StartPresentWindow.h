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
    void CreateOptions();
    void SlideIn();
    void OnConfirmed();
    void SlideOut();

    Ptr<StartPresentDataContainer> container;  // null if the file is missing or broken
    bool isConfirmed = false;
};
BOOST_DESCRIBE_STRUCT(StartPresentWindow, (FadingWindow), ())
