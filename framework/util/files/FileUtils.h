#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/Delegate.h"
#include "base/Ptr.h"

// Reads and writes whole files, as UTF-8 text or as bytes. Reading a missing file is logged and gives an
// empty text or std::nullopt; any other failure to read is an error. Writing and deleting log their failures
// and give false.
class FileUtils {
public:
    // Without a byte-order mark.
    static std::string LoadTextFileByPath(const std::string& path);
    static std::optional<std::string> LoadByteFileByPath(const std::string& path);
    static std::optional<std::vector<std::string>> LoadTextFileLineByPath(const std::string& path);

    static bool CreateTextFile(const std::string& path, std::string_view _data);
    static bool CreateFile(const std::string& path, std::string_view _data);
    static bool DeleteFile(const std::string& path);

    // Does nothing when the target exists and must not be overwritten.
    static void MoveFile(const std::string& oldFilePath, const std::string& newFilePath,
                         bool overwrite = true);
    static void CopyDirectory(const std::string& oldDirectory, const std::string& newDirectory,
                              bool overwrite = true);

    // Empty for a missing file.
    static std::string GetFileMD5(const std::string& filePath);

    // Fetches a text from a web address, a "file://" address or a path, and calls back on a later frame; with
    // an empty text when it can't be had. A routine waits for it with WaitFor.
    struct TextLoad {
        bool isDone = false;
        bool IsDone() const { return isDone; }
    };
    static Ptr<TextLoad> LoadTxtFileIEnumerator(const std::string& path,
                                                const CallBack<const std::string&>& callback);
};
