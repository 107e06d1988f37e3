#pragma once

// The ready-made windows, controls and sounds below this folder that templates and tables name.
void RegisterUIWidgetTypes();
