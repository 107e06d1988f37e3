#include "platform/sdk/DeviceUniqueIdentifierHandle.h"

#include <openssl/rand.h>

#include "base/Error.h"
#include "framework/util/Folders.h"
#include "framework/util/WholeFile.h"

namespace {

std::string MakeIdentifier() {
    unsigned char bytes[16];
    if (RAND_bytes(bytes, sizeof bytes) != 1) throw Error("the system gives no random numbers");
    std::string text;
    for (unsigned char byte : bytes) {
        text += "0123456789abcdef"[byte >> 4];
        text += "0123456789abcdef"[byte & 15];
    }
    return text;
}

}  // namespace

std::string DeviceUniqueIdentifierHandle::GetUniqueIdentifier() {
    std::string path = Folders::GetPersistentDataPath() + "/device";
    std::string identifier = ReadWholeFile(path).value_or("");
    if (identifier.empty()) {
        identifier = MakeIdentifier();
        WriteWholeFile(path, identifier, true);
    }
    return identifier;
}
