#pragma once

// Registers the row classes, the map and the mini-games; part of RegisterModelTypes().
void RegisterRowTypes();
void RegisterMapTypes();
