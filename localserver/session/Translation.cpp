#include "localserver/session/Translation.h"

#include "framework/data/language/LanguageManager.h"
#include "framework/data/tables/DataTable.h"

bool ReadsChinese(const Account& account) {
    const auto language = static_cast<AppLanguage>(account.language);
    return language == AppLanguage::Chinese || language == AppLanguage::ChineseSimplified;
}

std::string Translate(const GameTables& tables, const Account& account, const std::string& key) {
    const AppLanguage language =
        ReadsChinese(account) ? AppLanguage::ChineseSimplified : AppLanguage::English;
    const size_t cut = key.rfind('/');
    const Ptr<DataTable> texts =
        DataTable::Analysis(tables.Text(LanguageManager::GetLanguageDataName(language, key.substr(0, cut))));
    return (*texts)[key.substr(cut + 1)].GetString(LanguageManager::c_valueKey).value_or(key);
}
