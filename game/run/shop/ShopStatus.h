#pragma once

#include "framework/core/IApplicationStatus.h"

// The shop of a run. It returns to the map when the server has confirmed that the player left.
class ShopStatus : public IApplicationStatus {
public:
    void OnEnterStatus() override;
    void OnExitStatus() override;
};
BOOST_DESCRIBE_STRUCT(ShopStatus, (IApplicationStatus), ())
