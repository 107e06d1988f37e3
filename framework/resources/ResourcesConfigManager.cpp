#include "framework/resources/ResourcesConfigManager.h"

#include "base/Logger.h"
#include "base/PlainText.h"
#include "framework/resources/DownloadedBundles.h"
#include "framework/resources/ResourceIOTool.h"
#include "framework/resources/ResourceManager.h"
#include "framework/util/files/PathTool.h"

Ptr<DataTable> ResourcesConfigManager::s_config;
bool ResourcesConfigManager::s_isInit = false;

void ResourcesConfigManager::Initialize() {
    LoadResourceConfig();
}

void ResourcesConfigManager::LoadResourceConfig() {
    s_config = DataTable::Analysis(ReadManifestText());
    s_config->m_tableName = c_ManifestFileName;
    s_isInit = true;
}

void ResourcesConfigManager::ClearConfig() {
    s_isInit = false;
}

std::string ResourcesConfigManager::ReadManifestText() {
    if (ResourceManager::GetLoadType() == AssetsLoadType::Resources)
        return ResourceIOTool::ReadStringByResource(std::string(c_ManifestFileName) + ".txt");
    return ReadManifestBundle();
}

std::string ResourcesConfigManager::ReadManifestBundle() {
    const std::string bundle = c_ManifestBundle;
    if (!DownloadedBundles::GetHash(bundle).empty()) {
        Logger::Log("LoadResourceConfig 读取沙盒路径");
        try {
            return ResourceIOTool::ReadStringByBundle(DownloadedBundles::GetPath(bundle));
        } catch (const std::exception& problem) {
            Logger::Error(std::string("The downloaded content is not used: ") + problem.what());
            DownloadedBundles::Forget();
        }
    }
    Logger::Log("LoadResourceConfig 读取stream路径");
    return ResourceIOTool::ReadStringByBundle(PathTool::GetAbsolutePath(ResLoadLocation::Streaming, bundle));
}

bool ResourcesConfigManager::GetIsExitRes(const std::string& resName) {
    if (!s_isInit) Initialize();
    return s_config->ContainsKey(PlainText::ToLower(resName));
}

std::string ResourcesConfigManager::GetResourcePath(const std::string& bundleName) {
    if (!s_isInit) Initialize();
    const std::string name = PlainText::ToLower(bundleName);
    if (!s_config->ContainsKey(name)) throw Error("RecourcesConfigManager can't find ->" + name + "<-");
    return (*s_config)[name].GetString(c_PathKey).value_or("");
}

std::string ResourcesConfigManager::GetLoadPath(AssetsLoadType assetsloadType, const std::string& name) {
    const std::string path = GetResourcePath(name);
    return assetsloadType == AssetsLoadType::Resources ? path : GetLoadPathBase(assetsloadType, path);
}

std::string ResourcesConfigManager::GetLoadPathBase(AssetsLoadType /*assetsloadType*/,
                                                    const std::string& path) {
    if (!DownloadedBundles::GetHash(path).empty()) return DownloadedBundles::GetPath(path);
    return PathTool::GetAbsolutePath(ResLoadLocation::Streaming, path);
}
