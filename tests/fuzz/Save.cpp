#include <cstdint>
#include <cstdlib>
#include <filesystem>
#include <fstream>

#include "base/Folders.h"
#include "base/Utf8.h"
#include "framework/data/records/RecordTable.h"
#include "framework/data/records/SaveRecordManager.h"

// Any file is a record or an Error, and a save manager reads whatever it finds and can write over it.

static void CheckRecord(const std::string& text) {
    try {
        RecordTable table = RecordTable::Analysis(text);
        // Bytes that are no UTF-8 don't survive, as everywhere.
        if (IsUtf8(text) && !(RecordTable::Analysis(RecordTable::Serialize(table)) == table)) std::abort();
    } catch (const Error&) {
    }
}

static void CheckSave(const std::string& text, Ptr<IRecordConverter> converter) {
    SaveRecordManager saves;
    saves.SetRecordConverter(converter);
    std::ofstream(saves.GetFilePath("fuzz"), std::ios::binary) << text;
    saves.CheckSaveFileMD5();
    saves.GetRecord("fuzz", "a", 1);
    saves.GetRecord("fuzz", "b", std::vector<std::string>());
}

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    static const bool isReady = [] {
        Logger::SetEnabled(false);
        Folders::SetPersistentDataPath("/dev/shm/fuzz-save-" + std::to_string(getpid()));
        std::filesystem::create_directories(Folders::GetPersistentDataPath() + "/Record");
        return true;
    }();
    (void)isReady;
    std::string text(reinterpret_cast<const char*>(data), size);
    CheckRecord(text);
    CheckSave(text, MakePtr<JsonRecordConverter>());
    CheckSave(text, MakePtr<YamlRecordConverter>());
    return 0;
}
