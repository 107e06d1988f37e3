#pragma once

// Registers the classes of the remote console and of the developer scenes.
void RegisterDevToolTypes();
// Before the first scene, in every build: from here on log lines and the game's facts are kept for the remote
// console, and the LAN library knows what device this is.
void ConnectDevTools();
