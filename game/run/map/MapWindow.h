#pragma once

#include "framework/ui/UIWindowBase.h"

// The map of the run.
class MapWindow : public UIWindowBase {};
