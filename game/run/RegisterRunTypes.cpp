/*
 * The body is empty, so a call registers nothing.
 */
#include "game/run/RegisterRunTypes.h"

void RegisterRunTypes() {}
