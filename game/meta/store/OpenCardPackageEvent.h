#pragma once

#include "framework/util/input/InputOperationEventProxy.h"

// The player has dropped a pack on the store's counter. The tutorial waits for it.
struct OpenCardPackageEvent : IInputOperationEventBase {};
BOOST_DESCRIBE_STRUCT(OpenCardPackageEvent, (IInputOperationEventBase), ())
