/*
 * Stores texts by key in save files, each made of a four-digit length, a digest of that length and
 * the body as the converter spells it. SaveText changes the cached entries of a file and has
 * Save2File write them all with a new digest, while reading goes through Load, which fills the
 * cache. Load does not compare the digest; CheckFile does.
 */
#include "framework/data/records/SaveRecordManager.h"

#include <filesystem>

#include "base/Folders.h"
#include "base/Logger.h"
#include "base/MD5Utils.h"
#include "base/PlainText.h"
#include "base/WholeFile.h"
#include "framework/util/files/PathUtils.h"

static const size_t c_prefixLength = 4;  // digits that tell the length of the digest

SaveRecordManager::SaveRecordManager() : persistentDataPath(Folders::GetPersistentDataPath()) {}

SaveRecordManager& SaveRecordManager::GetStandard() {
    static SaveRecordManager standard;
    return standard;
}

SaveRecordManager& SaveRecordManager::SetCustomDirectory(const std::string& dirName) {
    // The cache goes by file name alone, so entries already loaded are not read again from the new
    // folder, yet the next save writes them there.
    customDirectory = dirName;
    return *this;
}

SaveRecordManager& SaveRecordManager::SetRecordConverter(Ptr<IRecordConverter> newConverter) {
    converter = std::move(newConverter);
    return *this;
}

std::string SaveRecordManager::GetFileDir() const {
    std::string folder = persistentDataPath + "/" + converter->GetSaveDirectoryName();
    return customDirectory.empty() ? folder : folder + "/" + customDirectory;
}

std::string SaveRecordManager::GetFilePath(const std::string& fileName) const {
    CheckFileName(fileName);
    return GetFileDir() + "/" + fileName + converter->GetFileExtend();
}

// Splits a file into digest and body; false when it does not start with a digest.
static bool SplitFile(const std::string& text, std::string& md5, std::string& body) {
    if (text.size() < c_prefixLength) return false;
    int length = 0;
    try {
        length = PlainText::ToInt(std::string_view(text).substr(0, c_prefixLength));
    } catch (const Error&) {
        return false;
    }
    // "0003abcxyz" has the length 3, the digest "abc" and the body "xyz"; with 0009 in front the
    // text would be too short. The sign is tested first because -1 as size_t, added to 4, wraps
    // round to 3 and would pass the size test.
    if (length < 0 || c_prefixLength + size_t(length) > text.size()) return false;
    md5 = text.substr(c_prefixLength, size_t(length));
    body = text.substr(c_prefixLength + size_t(length));
    return true;
}

std::optional<std::string> SaveRecordManager::GetFileTextData(const std::string& fileName,
                                                              std::optional<std::string>& md5) const {
    md5 = std::nullopt;
    std::optional<std::string> text = ReadWholeFile(GetFilePath(fileName));
    if (!text) return std::nullopt;
    std::string digest, body;
    if (!SplitFile(*text, digest, body)) {
        Logger::Error("The save file " + fileName + " has no digest");
        // The whole text serves as the body and md5 stays empty, so Load can still read a file
        // without a digest.
        return text;
    }
    md5 = digest;
    return body;
}

void SaveRecordManager::Save2File(const std::string& fileName, const std::string& ss) const {
    std::string md5 = MD5Utils::GetMD5Base64(ss);
    std::string length = std::to_string(md5.size());
    // Zeros fill the length up to the four characters that SplitFile cuts off: a digest of 24
    // characters gets "0024". The length must not have more than four digits, or the subtraction
    // would wrap.
    WriteWholeFile(GetFilePath(fileName),
                   std::string(c_prefixLength - length.size(), '0') + length + md5 + ss);
}

// Returns the cached entries themselves, so that SaveText can change them in place. A missing or
// empty file is cached as having no entries.
SaveRecordManager::Entries& SaveRecordManager::Load(const std::string& fileName) {
    if (Entries* known = allRecords.Find(fileName)) return *known;
    std::optional<std::string> md5;
    std::optional<std::string> body = GetFileTextData(fileName, md5);
    Entries entries;
    try {
        if (body && !body->empty()) {
            JsonValue tree = converter->Parse(*body);
            if (!tree.AsDictionary()) throw Error("it holds no dictionary");
            entries = JsonUtils::ChangeJsonDataToObjectByType<Entries>(tree);
        }
    } catch (const std::exception& error) {
        Logger::Error("The save file " + fileName + " can't be read: " + error.what());
        // The file is only noted here and empty entries are cached, so reading alone never moves
        // it.
        unreadable.insert(fileName);
    }
    return allRecords[fileName] = std::move(entries);
}

void SaveRecordManager::SaveText(const std::string& fileName, const std::string& key,
                                 const std::string& text) {
    Entries& entries = Load(fileName);
    // Must come before Save2File, which writes to the same path and would replace the damaged
    // file. Erasing the name makes the move happen once.
    if (unreadable.erase(fileName) > 0) SetDamagedFileAside(GetFilePath(fileName));
    entries[key] = text;
    Save2File(fileName, converter->Object2String(entries));
}

void SaveRecordManager::DeleteRecord(const std::string& fileName) {
    allRecords.Remove(fileName);
    unreadable.erase(fileName);
    // For a missing file this returns false and does not throw.
    std::filesystem::remove(GetFilePath(fileName));
}

void SaveRecordManager::DeleteAllRecord() {
    allRecords.Clear();
    unreadable.clear();
    if (!std::filesystem::exists(GetFileDir())) return;
    for (const std::string& path :
         PathUtils::GetDirectoryFilePath(GetFileDir(), {converter->GetFileExtend()})) {
        std::string md5, body;
        // SplitFile serves only as a test here. A plain JSON dictionary starts with a brace where
        // the length should be, so it stays.
        if (SplitFile(ReadWholeFile(path).value_or(""), md5, body)) std::filesystem::remove(path);
    }
    std::error_code isNotEmpty;
    // Removes the folder only when it is empty. The error code takes the failure that files left
    // behind would otherwise throw.
    std::filesystem::remove(GetFileDir(), isNotEmpty);
}

bool SaveRecordManager::CheckSaveFileMD5() {
    Logger::Log("开始检查保存文件的完整性");
    // No folder means nothing to check, which counts as intact. The loop below ends at the first
    // file that fails.
    if (!std::filesystem::exists(GetFileDir())) return true;
    for (const std::string& fileName : PathUtils::GetDirectoryFileNames(GetFileDir())) {
        if (!CheckFile(fileName)) return false;
    }
    return true;
}

bool SaveRecordManager::CheckFile(const std::string& fileName) {
    Load(fileName);
    std::optional<std::string> md5;
    std::optional<std::string> body = GetFileTextData(fileName, md5);
    // Without a digest there is nothing to compare: a missing file passes, and so does a text of
    // three or more characters, while a bare {} with its two fails.
    if (!md5) return !body || body->size() >= 3;
    std::string newMD5 = MD5Utils::GetMD5Base64(*body);
    if (newMD5 == *md5) return true;
    Logger::Error("文件：" + fileName + " md5不正确:" + *md5 + " md5New:" + newMD5 + "\n" + *body);
    return false;
}
