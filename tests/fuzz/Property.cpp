#include <cstdint>
#include <cstdlib>

#include "base/Logger.h"
#include "framework/data/config/IniConfigTool.h"

// Any text is a property file or an Error, and what is written reads the same.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    Logger::SetEnabled(false);
    IniConfigTool file, again;
    try {
        file.ReInit(std::string(reinterpret_cast<const char*>(data), size));
    } catch (const Error&) {
    }
    for (const std::string& key : file.GetAllKeys()) {
        file.GetInt(key, 0);
        file.GetBool(key, false);
    }
    again.ReInit(file.GetSaveContent());
    if (again.GetAllKeys() != file.GetAllKeys() || again.GetSaveContent() != file.GetSaveContent())
        std::abort();
    return 0;
}
