#include "framework/util/files/FileTool.h"

#include <algorithm>
#include <bit>
#include <filesystem>

#include "base/Logger.h"
#include "base/Utf8.h"
#include "base/WholeFile.h"
#include "framework/util/files/PathUtils.h"

namespace fs = std::filesystem;

namespace {

std::string RequireFile(const std::string& path) {
    auto bytes = ReadWholeFile(path);
    if (!bytes) throw Error("Could not find file ->" + path + "<-");
    return std::move(*bytes);
}

std::string DecodeUtf16(std::string_view bytes, bool isBigEndian) {
    std::u16string units;
    for (size_t i = 2; i + 1 < bytes.size(); i += 2) {
        const auto first = static_cast<unsigned char>(bytes[i]);
        const auto second = static_cast<unsigned char>(bytes[i + 1]);
        units += char16_t(isBigEndian ? first << 8 | second : second << 8 | first);
    }
    return FromUtf16(units);
}

std::string EncodeUtf16(const std::string& text, bool isBigEndian) {
    std::string bytes;
    for (const char16_t unit : u'\uFEFF' + ToUtf16(text)) {
        const char high = char(unit >> 8);
        const char low = char(unit & 0xff);
        bytes += isBigEndian ? high : low;
        bytes += isBigEndian ? low : high;
    }
    return bytes;
}

std::string Decode(const std::string& bytes) {
    const TextEncoding encoding = FileTool::GetEncodingTypeOf(bytes);
    if (encoding == TextEncoding::UTF16BigEndian || encoding == TextEncoding::UTF16LittleEndian)
        return DecodeUtf16(bytes, encoding == TextEncoding::UTF16BigEndian);
    return bytes.starts_with("\xEF\xBB\xBF") ? bytes.substr(3) : bytes;
}

// Every entry of a folder gets one call; failures of single entries are skipped when the caller says so.
template <class Call>
void ForEach(const std::vector<std::string>& entries, bool isSafe, Call call) {
    for (const auto& entry : entries) {
        try {
            call(entry);
        } catch (const std::exception&) {
            if (!isSafe) throw;
        }
    }
}

// Links count as what they are, so that nothing outside the folder is touched.
std::vector<std::string> ListAll(const std::string& folder) {
    std::vector<std::string> entries;
    for (const auto& entry : fs::directory_iterator(folder))
        entries.push_back(entry.path().string());
    return entries;
}

void Copy(const std::string& source, const std::string& destination, bool isSafe) {
    FileTool::CreatPath(destination);
    const auto target = [&](const std::string& entry) {
        return destination + "/" + PathUtils::GetFileName(entry);
    };
    ForEach(PathUtils::ListFiles(source), isSafe,
            [&](const std::string& file) { fs::copy_file(file, target(file)); });
    ForEach(PathUtils::ListFolders(source), isSafe,
            [&](const std::string& folder) { Copy(folder, target(folder), isSafe); });
}

}  // namespace

void FileTool::CreatFilePath(const std::string& filepath) {
    CreatPath(fs::path(filepath).parent_path().string());
}

void FileTool::CreatPath(const std::string& path) {
    if (!path.empty()) fs::create_directories(path);
}

void FileTool::DeleteDirectory(const std::string& path) {
    for (const auto& entry : ListAll(path))
        fs::remove_all(entry);
}

void FileTool::SafeDeleteDirectory(const std::string& path) {
    std::error_code ignored;
    if (!fs::is_directory(path, ignored)) return;
    ForEach(ListAll(path), true, [](const std::string& entry) {
        if (fs::is_directory(fs::symlink_status(entry))) SafeDeleteDirectory(entry);
        fs::remove(entry);
    });
}

void FileTool::CopyDirectory(const std::string& sourcePath, const std::string& destinationPath) {
    Copy(sourcePath, destinationPath, false);
}
void FileTool::SafeCopyDirectory(const std::string& sourcePath, const std::string& destinationPath) {
    Copy(sourcePath, destinationPath, true);
}

std::string FileTool::RemoveExpandName(const std::string& name) {
    return PathUtils::RemoveExtension(name);
}
std::string FileTool::GetExpandName(const std::string& name) {
    return PathUtils::GetExtension(name);
}
std::string FileTool::GetFileNameByPath(const std::string& path) {
    return PathUtils::GetFileName(path);
}
std::string FileTool::GetFileNameBySring(const std::string& path) {
    return PathUtils::GetFileName(path);
}

std::string FileTool::GetUpperPath(const std::string& path) {
    const size_t slash = path.rfind('/');
    return slash == std::string::npos ? "" : path.substr(0, slash);
}

void FileTool::ChangeFileName(const std::string& path, const std::string& newName) {
    if (fs::is_regular_file(path)) fs::rename(path, newName);
}

void FileTool::ConvertFileEncoding(const std::string& sourceFile, const std::string& destFile,
                                   TextEncoding targetEncoding) {
    const std::string text = Decode(RequireFile(sourceFile));
    const bool isBigEndian = targetEncoding == TextEncoding::UTF16BigEndian;
    const bool isUtf16 = isBigEndian || targetEncoding == TextEncoding::UTF16LittleEndian;
    WriteWholeFile(destFile.empty() ? sourceFile : destFile, isUtf16 ? EncodeUtf16(text, isBigEndian) : text);
}

TextEncoding FileTool::GetEncodingType(const std::string& FILE_NAME) {
    return GetEncodingTypeOf(RequireFile(FILE_NAME));
}

// UTF-16 is told by its mark and the first character, which is taken to be a plain one.
TextEncoding FileTool::GetEncodingTypeOf(std::string_view data) {
    using namespace std::string_view_literals;
    if (IsUTF8Bytes(data) || data.starts_with("\xEF\xBB\xBF"sv)) return TextEncoding::UTF8;
    if (data.starts_with("\xFE\xFF\x00"sv)) return TextEncoding::UTF16BigEndian;
    if (data.starts_with("\xFF\xFE\x41"sv)) return TextEncoding::UTF16LittleEndian;
    return TextEncoding::Default;
}

bool FileTool::IsUTF8Bytes(std::string_view data) {
    int expected = 0;  // continuation bytes still to come
    for (const char c : data) {
        const int ones = std::countl_one(static_cast<unsigned char>(c));
        if (expected > 0) {
            if (ones != 1) return false;
            --expected;
        } else if (ones > 0) {
            if (ones == 1 || ones > 6) return false;
            expected = ones - 1;
        }
    }
    if (expected > 0) throw Error("非预期的byte格式");
    return true;
}

void FileTool::RecursionFileExecute(const std::string& path, const std::optional<std::string>& expandName,
                                    const FileExecuteHandle& handle) {
    for (const auto& file : PathUtils::ListFiles(path))
        if (!expandName || file.ends_with("." + *expandName))
            Guard("RecursionFileExecute Error :" + file + " Exception:", [&] { handle(file); });
    for (const auto& folder : PathUtils::ListFolders(path))
        RecursionFileExecute(folder, expandName, handle);
}

std::vector<std::string> FileTool::GetAllFileNamesByPath(
    const std::string& path, const std::optional<std::vector<std::string>>& expandNames) {
    std::vector<std::string> result;
    for (auto& file : PathUtils::ListFiles(path))
        if (ExpandFilter(file, expandNames)) result.push_back(std::move(file));
    for (const auto& folder : PathUtils::ListFolders(path))
        for (auto& file : GetAllFileNamesByPath(folder, expandNames))
            result.push_back(std::move(file));
    return result;
}

bool FileTool::ExpandFilter(const std::string& name,
                            const std::optional<std::vector<std::string>>& expandNames) {
    if (!expandNames) return true;
    if (expandNames->empty()) return name.find('.') == std::string::npos;
    return std::any_of(expandNames->begin(), expandNames->end(),
                       [&](const std::string& expandName) { return name.ends_with("." + expandName); });
}
