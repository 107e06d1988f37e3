#include "framework/util/files/FileUtils.h"

#include <algorithm>
#include <filesystem>

#include "base/Logger.h"
#include "base/MD5Utils.h"
#include "base/MainThread.h"
#include "base/WholeFile.h"
#include "framework/util/files/FileTool.h"
#include "framework/util/files/PathUtils.h"
#include "framework/util/http/HttpClient.h"

namespace fs = std::filesystem;

std::string FileUtils::LoadTextFileByPath(const std::string& path) {
    std::string text = LoadByteFileByPath(path).value_or("");
    if (text.starts_with("\xEF\xBB\xBF")) text.erase(0, 3);
    return text;
}

std::optional<std::string> FileUtils::LoadByteFileByPath(const std::string& path) {
    auto bytes = ReadWholeFile(path);
    if (!bytes) Logger::Log("path dont exists ! : " + path);
    return bytes;
}

std::optional<std::vector<std::string>> FileUtils::LoadTextFileLineByPath(const std::string& path) {
    if (!fs::exists(path)) {
        Logger::Log("path dont exists ! : " + path);
        return std::nullopt;
    }
    const std::string text = LoadTextFileByPath(path);
    std::vector<std::string> lines;
    for (size_t start = 0; start < text.size();) {
        const size_t end = std::min(text.find_first_of("\r\n", start), text.size());
        lines.push_back(text.substr(start, end - start));
        start = end + (text.compare(end, 2, "\r\n") == 0 ? 2 : 1);
    }
    return lines;
}

bool FileUtils::CreateTextFile(const std::string& path, std::string_view _data) {
    return CreateFile(path, _data);
}

bool FileUtils::CreateFile(const std::string& path, std::string_view _data) {
    if (path.empty()) return false;
    try {
        WriteWholeFile(path, _data);
        return true;
    } catch (...) {
        Logger::Error("File written fail: " + path + "  ---:" + CurrentErrorText());
        return false;
    }
}

bool FileUtils::DeleteFile(const std::string& path) {
    try {
        if (fs::is_directory(path)) throw Error("it is a folder");
        fs::remove(path);
        Logger::Log("File Delete: " + path);
        return true;
    } catch (...) {
        Logger::Error("File delete fail: " + path + "  ---:" + CurrentErrorText());
        return false;
    }
}

void FileUtils::MoveFile(const std::string& oldFilePath, const std::string& newFilePath, bool overwrite) {
    if (!fs::exists(oldFilePath) || oldFilePath == newFilePath) return;
    FileTool::CreatFilePath(newFilePath);
    const auto option = overwrite ? fs::copy_options::overwrite_existing : fs::copy_options::skip_existing;
    if (fs::copy_file(oldFilePath, newFilePath, option)) DeleteFile(oldFilePath);
}

void FileUtils::CopyDirectory(const std::string& oldDirectory, const std::string& newDirectory,
                              bool overwrite) {
    const auto option = overwrite ? fs::copy_options::overwrite_existing : fs::copy_options::skip_existing;
    for (const auto& file : PathUtils::GetDirectoryFilePath(oldDirectory)) {
        const std::string target = newDirectory + file.substr(oldDirectory.size());
        FileTool::CreatFilePath(target);
        fs::copy_file(file, target, option);
    }
}

std::string FileUtils::GetFileMD5(const std::string& filePath) {
    const auto bytes = ReadWholeFile(filePath);
    return bytes ? MD5Utils::GetMD5(*bytes) : "";
}

Ptr<FileUtils::TextLoad> FileUtils::LoadTxtFileIEnumerator(const std::string& path,
                                                           const CallBack<const std::string&>& callback) {
    const auto load = MakePtr<TextLoad>();
    const auto finish = [load, callback](const std::string& text) {
        load->isDone = true;
        callback(text);
    };
    if (path.starts_with("http://") || path.starts_with("https://")) {
        HttpClient::Get(path, [finish](const HttpResponse& response) {
            finish(response.IsSuccess() ? response.body : std::string());
        });
        return load;
    }
    const std::string file = path.starts_with("file://") ? path.substr(7) : path;
    RunOnMainThread([file, finish] {
        std::string text;
        Guard("LoadTxtFileIEnumerator Exception: ", [&] { text = LoadTextFileByPath(file); });
        finish(text);
    });
    return load;
}
