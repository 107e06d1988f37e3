#pragma once

#include "base/Ref.h"

class CardUIItem;

// A window in which the player picks some of the flat cards that it shows.
class CardPicker {
public:
    virtual ~CardPicker() = default;

    // Toggles the card; true if it is picked now.
    virtual bool SelectOneCard(const Ref<CardUIItem>& item) = 0;
};
