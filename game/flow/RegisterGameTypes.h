#pragma once

// Makes the classes of the game itself known by name: the lists of all its folders. Once, at the start.
void RegisterGameTypes();
