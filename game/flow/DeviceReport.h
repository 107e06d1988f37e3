#pragma once

#include <vector>

#include "framework/data/records/KeyValueData.h"

// What the server is told about the device after a login.
std::vector<KeyValueData> GetDeviceReport();
