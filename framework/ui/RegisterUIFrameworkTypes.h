#pragma once

// The components of this folder that templates name, and its input events.
void RegisterUIFrameworkTypes();
