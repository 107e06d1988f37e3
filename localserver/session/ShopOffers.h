#pragma once

#include "localserver/Outbox.h"
#include "localserver/rules/GameTables.h"

// Tells a client what the shops between runs sell: the rows of their table, then the state of each shop.
void SendShops(const GameTables& tables, const Outbox& outbox);
