#pragma once

#include <vector>

#include "base/Ref.h"

class CardItem;
class GameObject;

using CardItems = std::vector<Ref<CardItem>>;

// A card out of the pool, below that object. It still shows what it was last used for.
Ref<CardItem> TakeCard(const Ref<GameObject>& parent);
// Empties the list; the cards that are out of the pool go back to it.
void ReturnCards(CardItems& cards);
// Side by side, centred on their parent.
void LayOutRow(const CardItems& cards, float spacing);
