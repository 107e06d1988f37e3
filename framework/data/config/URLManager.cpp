/*
 * Keeps the address table once it has been found; until then each look-up tries again, so a
 * configuration that appears later is still picked up.
 */
#include "framework/data/config/URLManager.h"

#include "framework/data/config/ConfigManager.h"

static const char* const c_configName = "URLConfig";
static Ptr<ConfigData> urlTable;

void URLManager::Init() {
    if (!urlTable && ConfigManager::GetIsExistConfig(c_configName))
        urlTable = ConfigManager::GetData(c_configName);
}

std::optional<std::string> URLManager::GetURL(const std::string& urlKey) {
    Init();
    const SingleField* url = urlTable ? urlTable->Find(urlKey) : nullptr;
    return url ? std::optional<std::string>(url->GetString()) : std::nullopt;
}
