#include "platform/sdk/DeviceUniqueIdentifierHandle.h"

#include "base/Encoding.h"
#include "base/Folders.h"
#include "base/PlainText.h"
#include "base/WholeFile.h"
#include "framework/util/crypto/RandomBytes.h"

std::string DeviceUniqueIdentifierHandle::GetUniqueIdentifier() {
    std::string path = Folders::GetPersistentDataPath() + "/device";
    std::string identifier = ReadWholeFile(path).value_or("");
    if (identifier.empty()) {
        identifier = PlainText::ToLower(Encoding::ToUpperHex(RandomBytes(16)));
        WriteWholeFile(path, identifier, true);
    }
    return identifier;
}
