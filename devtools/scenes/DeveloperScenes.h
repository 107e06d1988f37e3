#pragma once

// Registers the developer scenes, each with a status that starts it: --status CardTestStatus.
void RegisterDeveloperScenes();
