#include "platform/sdk/DeviceUniqueIdentifierHandle.h"

#include "framework/util/Encoding.h"
#include "framework/util/Folders.h"
#include "framework/util/PlainText.h"
#include "framework/util/RandomBytes.h"
#include "framework/util/WholeFile.h"

std::string DeviceUniqueIdentifierHandle::GetUniqueIdentifier() {
    std::string path = Folders::GetPersistentDataPath() + "/device";
    std::string identifier = ReadWholeFile(path).value_or("");
    if (identifier.empty()) {
        identifier = PlainText::ToLower(Encoding::ToUpperHex(RandomBytes(16)));
        WriteWholeFile(path, identifier, true);
    }
    return identifier;
}
