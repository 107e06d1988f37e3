#pragma once

#include <string>

#include "localserver/account/Account.h"
#include "localserver/rules/GameTables.h"

bool ReadsChinese(const Account& account);
// A text in the player's language, by its full key. Some records carry texts that the client shows as they
// come.
std::string Translate(const GameTables& tables, const Account& account, const std::string& key);
