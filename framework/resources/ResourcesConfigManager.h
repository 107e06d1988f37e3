#pragma once

#include <string>

#include "framework/data/tables/DataTable.h"
#include "framework/resources/AssetsLoadType.h"

// Knows the resources manifest: the table that says under which path each logical name is found. It is read
// at the first question. Names are asked for in any letter case.
class ResourcesConfigManager {
public:
    static constexpr const char* c_ManifestFileName = "ResourcesManifest";
    static constexpr const char* c_ManifestBundle = "resourcesmanifest";  // the bundle that holds it
    static constexpr const char* c_PathKey = "Path";

    static void Initialize();
    static void LoadResourceConfig();
    // The next question reads the manifest again.
    static void ClearConfig();

    static bool GetIsExitRes(const std::string& resName);
    // Throws Error for an unknown name.
    static std::string GetResourcePath(const std::string& bundleName);
    static std::string GetLoadPath(AssetsLoadType assetsloadType, const std::string& name);
    // The file of a bundle: the downloaded one if there is one, else the packaged one.
    static std::string GetLoadPathBase(AssetsLoadType assetsloadType, const std::string& path);

private:
    static std::string ReadManifestText();
    static std::string ReadManifestBundle();

    static Ptr<DataTable> s_config;
    static bool s_isInit;
};
