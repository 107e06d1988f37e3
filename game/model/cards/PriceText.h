#pragma once

#include <string>

#include "game/model/Enumerations.h"

// The name of a currency in the player's language; empty for no currency.
std::string GetPriceText(PriceType type);
