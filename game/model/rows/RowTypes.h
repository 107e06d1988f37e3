#pragma once

// Registers the row classes and the records of the map under their names; part of RegisterModelTypes().
void RegisterRowTypes();
void RegisterMapTypes();
