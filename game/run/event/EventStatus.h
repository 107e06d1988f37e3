#pragma once

#include <string>

#include "framework/core/IApplicationStatus.h"

class MiniGameDialogWindow;
struct DialogGameToNextPage2Client;

// A story event. It gives the dialog window its script and turns its pages. The server also turns pages
// during a fight or a mini-game inside the event; those are stored, and shown when the player is back.
class EventStatus : public IApplicationStatus {
public:
    void OnCreate() override;
    void OnEnterStatus() override;
    void OnExitStatus() override;

private:
    void OnNextPage(const Ptr<DialogGameToNextPage2Client>& e);

    Ref<MiniGameDialogWindow> win;         // null while another status is current
    std::string dialogGameConfigFileName;  // the script that is loaded, or empty
};
BOOST_DESCRIBE_STRUCT(EventStatus, (IApplicationStatus), ())
