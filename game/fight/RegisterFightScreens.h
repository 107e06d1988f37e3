#pragma once

// The components of the fight that templates name.
void RegisterFightScreens();
