#pragma once

#include <vector>

#include "game/meta/start/LoginConfigData.h"

// The ways to sign in that this device offers: those that the channel names, in its order, or else all that
// fit the device. Row is one of the table's two row classes.
template <class Row = LoginConfigDataGenerate>
std::vector<Ptr<Row>> GetOfferedLogins();
