#include "framework/util/files/PathUtils.h"

#include <algorithm>
#include <filesystem>

#include "base/Folders.h"
#include "base/Logger.h"

namespace fs = std::filesystem;

namespace {

bool Contains(const std::vector<std::string>& list, const std::string& text) {
    return std::find(list.begin(), list.end(), text) != list.end();
}

// Where the extension begins, or the end of the path.
size_t ExtensionStart(const std::string& path) {
    const size_t dot = path.rfind('.');
    const size_t slash = path.rfind('/');
    return dot == std::string::npos || (slash != std::string::npos && dot < slash) ? path.size() : dot;
}

// The first two pieces between separators.
std::pair<std::string, std::string> SplitTwo(const std::string& text, const std::string& separator) {
    const size_t first = text.find(separator);
    const size_t second = first + separator.size();
    return {text.substr(0, first), text.substr(second, text.find(separator, second) - second)};
}

template <class Filter>
std::vector<std::string> List(const std::string& folder, Filter filter) {
    std::vector<std::string> found;
    for (const auto& entry : fs::directory_iterator(folder))
        if (filter(entry)) found.push_back(entry.path().generic_string());
    std::sort(found.begin(), found.end());
    return found;
}

}  // namespace

std::string PathUtils::CreatePlatformPath(const std::string& path) {
    std::string result = path.starts_with('/') ? "/" : "";
    for (size_t start = 0; start < path.size();) {
        const size_t end = std::min(path.find('/', start), path.size());
        if (end > start) {
            if (!result.empty() && result.back() != '/') result += '/';
            result.append(path, start, end - start);
        }
        start = end + 1;
    }
    return result;
}

std::string PathUtils::CutPath(const std::string& fullPath, const std::string& cutFolderName,
                               bool returnLatterPart, bool includeCutFolderName) {
    const std::string path = ToSlashes(fullPath);
    if (cutFolderName.empty() || path.find(cutFolderName) == std::string::npos) return path;

    const bool isFolder = path.find(cutFolderName + "/") != std::string::npos;
    const bool cutsSlash = isFolder && !includeCutFolderName;
    const auto [former, latter] = SplitTwo(path, cutsSlash ? cutFolderName + "/" : cutFolderName);
    if (returnLatterPart) return includeCutFolderName ? cutFolderName + latter : latter;
    return includeCutFolderName ? former + cutFolderName : former;
}

std::string PathUtils::GetSpecialPath(const std::string& assetPath, SpecialPathType type) {
    switch (type) {
        case SpecialPathType::Resources:
            return Folders::GetDataPath() + "/Resources/" + assetPath;
        case SpecialPathType::Persistent:
            return Folders::GetPersistentDataPath() + "/" + assetPath;
        case SpecialPathType::StreamingAssets:
            return Folders::GetStreamingAssetsPath() + "/" + assetPath;
    }
    return assetPath;
}

std::string PathUtils::RemoveExtension(const std::string& path) {
    return path.substr(0, ExtensionStart(path));
}
std::string PathUtils::GetExtension(const std::string& path) {
    return path.substr(ExtensionStart(path));
}
std::string PathUtils::GetFileName(const std::string& path) {
    return path.substr(path.rfind('/') + 1);
}

std::vector<std::string> PathUtils::RemovePathWithEnds(const std::vector<std::string>& paths,
                                                       const std::vector<std::string>& endsWith) {
    std::vector<std::string> result = paths;
    std::erase_if(result, [&](const std::string& path) { return Contains(endsWith, GetExtension(path)); });
    return result;
}

std::vector<std::string> PathUtils::GetDirectoryFilePath(const std::string& path,
                                                         const std::vector<std::string>& endsWith,
                                                         bool isIncludeChildFolder) {
    if (!fs::is_directory(path)) {
        Logger::Error("不存在目录：" + path);
        return {};
    }
    std::vector<std::string> result;
    if (isIncludeChildFolder)
        for (const auto& folder : ListFolders(path))
            for (auto& file : GetDirectoryFilePath(folder, endsWith, true))
                result.push_back(std::move(file));
    for (const auto& file : ListFiles(path))
        if (endsWith.empty() || Contains(endsWith, GetExtension(file))) result.push_back(ToSlashes(file));
    return result;
}

std::vector<std::string> PathUtils::GetDirectoryFileNames(const std::string& path,
                                                          const std::vector<std::string>& endsWith,
                                                          bool isNeedExtension, bool isIncludeChildFolder) {
    std::vector<std::string> names;
    for (const auto& file : GetDirectoryFilePath(path, endsWith, isIncludeChildFolder))
        names.push_back(isNeedExtension ? GetFileName(file) : RemoveExtension(GetFileName(file)));
    return names;
}

std::vector<std::string> PathUtils::GetDirectorys(const std::string& path, bool isIncludeChildFolder) {
    if (!fs::is_directory(path)) return {};
    const std::vector<std::string> folders = ListFolders(path);
    std::vector<std::string> result = folders;
    if (isIncludeChildFolder)
        for (const auto& folder : folders)
            for (auto& below : GetDirectorys(folder, true))
                result.push_back(std::move(below));
    return result;
}

std::string PathUtils::ToSlashes(std::string path) {
    std::replace(path.begin(), path.end(), '\\', '/');
    return path;
}

std::vector<std::string> PathUtils::ListFiles(const std::string& folder) {
    return List(folder, [](const fs::directory_entry& entry) { return !entry.is_directory(); });
}

// A link to a folder is none: whoever deletes or copies a tree stays inside it.
std::vector<std::string> PathUtils::ListFolders(const std::string& folder) {
    return List(folder,
                [](const fs::directory_entry& entry) { return entry.is_directory() && !entry.is_symlink(); });
}
