#pragma once

#include "framework/core/IApplicationStatus.h"

class BonfireWindow;

// A bonfire. It tells the window when the server has carried out the player's choice.
class BonfireStatus : public IApplicationStatus {
public:
    void OnEnterStatus() override;
    void OnExitStatus() override;

private:
    void OnComplete();

    Ref<BonfireWindow> win;
};
BOOST_DESCRIBE_STRUCT(BonfireStatus, (IApplicationStatus), ())
