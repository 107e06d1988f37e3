#pragma once

#include "localserver/account/Account.h"
#include "localserver/rules/GameTables.h"

// Tells a player what the shops between runs sell: the rows of their tables, the personal prices, then the
// state of each shop.
void SendShops(const GameTables& tables, const Account& account);
// The personal prices alone. The client keeps them with the account, and loses them when a new one comes.
void SendDiscounts(const GameTables& tables, const Account& account);

// With the discount, if there is one.
int PriceOf(const StoreDataGenerate& goods);
bool IsSoldOut(const StoreDataGenerate& goods, const Account& account);
// Goods with a limit are counted, and their shop is sent again.
void CountPurchase(const GameTables& tables, const StoreDataGenerate& goods, Account& account);
