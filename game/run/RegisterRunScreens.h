#pragma once

// Makes the screens of a run, and the bar above all of them, known by name. Once, at the start.
void RegisterRunScreens();
