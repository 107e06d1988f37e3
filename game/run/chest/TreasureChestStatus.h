#pragma once

#include "framework/core/IApplicationStatus.h"

class TimerEvent;

// A treasure chest. When the server fills it again, the window closes and opens once more.
class TreasureChestStatus : public IApplicationStatus {
public:
    void OnEnterStatus() override;
    void OnExitStatus() override;

private:
    void OnNewChest();
    void OpenChest();
    void CancelReopening();

    Ptr<TimerEvent> reopening;
};
BOOST_DESCRIBE_STRUCT(TreasureChestStatus, (IApplicationStatus), ())
