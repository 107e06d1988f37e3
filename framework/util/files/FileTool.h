#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

using FileExecuteHandle = std::function<void(const std::string& file)>;

// Default stands for the platform's own, which is UTF-8 as well.
enum class TextEncoding { Default, UTF8, UTF16BigEndian, UTF16LittleEndian };

// Creates, copies, empties and walks folders, and tells how a text file is encoded. The Safe forms skip what
// fails; the others pass the first failure on. Extensions are given without their dot.
class FileTool {
public:
    // All missing folders: those above a file, or the path itself.
    static void CreatFilePath(const std::string& filepath);
    static void CreatPath(const std::string& path);

    // Both leave the folder itself, empty.
    static void DeleteDirectory(const std::string& path);
    static void SafeDeleteDirectory(const std::string& path);

    // Never replaces a file.
    static void CopyDirectory(const std::string& sourcePath, const std::string& destinationPath);
    static void SafeCopyDirectory(const std::string& sourcePath, const std::string& destinationPath);

    static std::string RemoveExpandName(const std::string& name);
    static std::string GetExpandName(const std::string& name);  // with its dot
    static std::string GetFileNameByPath(const std::string& path);
    static std::string GetFileNameBySring(const std::string& path);
    static std::string GetUpperPath(const std::string& path);
    static void ChangeFileName(const std::string& path, const std::string& newName);

    // An empty destFile rewrites the source.
    static void ConvertFileEncoding(const std::string& sourceFile, const std::string& destFile,
                                    TextEncoding targetEncoding);
    static TextEncoding GetEncodingType(const std::string& FILE_NAME);
    static TextEncoding GetEncodingTypeOf(std::string_view data);
    // Data that ends within a character is an error.
    static bool IsUTF8Bytes(std::string_view data);

    // Calls for every file of the tree; an error in one call is logged and the walk goes on.
    static void RecursionFileExecute(const std::string& path, const std::optional<std::string>& expandName,
                                     const FileExecuteHandle& handle);
    static std::vector<std::string> GetAllFileNamesByPath(
        const std::string& path, const std::optional<std::vector<std::string>>& expandNames = std::nullopt);
    // No list lets everything pass, an empty one only names without a dot.
    static bool ExpandFilter(const std::string& name,
                             const std::optional<std::vector<std::string>>& expandNames);
};
