/*
 * Maps plain names to text files in one folder of the persistent location, and reads, writes and
 * lists them. Reading and writing both go through GetPath, so a name passes CheckFileName before a
 * path is built from it.
 */
#include "framework/data/records/PersistentFileManager.h"

#include "base/WholeFile.h"
#include "framework/util/files/FileTool.h"
#include "framework/util/files/PathTool.h"
#include "framework/util/files/PathUtils.h"

static const char* const directoryName = "PersistentFile";
static const char* const expandName = "txt";

std::string PersistentFileManager::GetPath(const std::string& name) {
    CheckFileName(name);
    return PathTool::GetAbsolutePath(ResLoadLocation::Persistent,
                                     PathTool::GetRelativelyPath(directoryName, name, expandName));
}

std::string PersistentFileManager::GetData(const std::string& name) {
    // The caller can't tell a missing file from an empty one.
    return ReadWholeFile(GetPath(name)).value_or("");
}

void PersistentFileManager::SaveData(const std::string& name, const std::string& content) {
    WriteWholeFile(GetPath(name), content);
}

std::vector<std::string> PersistentFileManager::GetFileList() {
    std::string folder = PathTool::GetAbsolutePath(ResLoadLocation::Persistent, directoryName);
    // Comes before the listing, as the folder may not exist until something has been saved.
    FileTool::CreatPath(folder);
    return PathUtils::GetDirectoryFileNames(folder, {{".txt"}}, false, false);
}
