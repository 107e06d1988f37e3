#pragma once

#include <vector>

#include "framework/data/language/AppLanguage.h"

// Which languages the game ships, and which one a new player gets.
struct LanguageSettingConfig {
    AppLanguage defaultLanguage = AppLanguage::Unknown;
    std::vector<AppLanguage> gameExistLanguages;  // in the order shown to the player
    bool useSystemLanguage = true;
};
BOOST_DESCRIBE_STRUCT(LanguageSettingConfig, (), (defaultLanguage, gameExistLanguages, useSystemLanguage))
