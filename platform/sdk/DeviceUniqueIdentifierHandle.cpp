/*
 * Keeps one random identity for the device. A well-formed one in the file is reused; otherwise a
 * new one is written there before it is returned, and damaged text is set aside first. A missing,
 * unreadable or empty file leaves nothing to set aside.
 */
#include "platform/sdk/DeviceUniqueIdentifierHandle.h"

#include "base/Encoding.h"
#include "base/Folders.h"
#include "base/PlainText.h"
#include "base/WholeFile.h"
#include "framework/util/crypto/RandomBytes.h"

// Each byte becomes two hex digits, so 16 bytes make an identifier of 32 characters.
static constexpr int c_byteCount = 16;

static bool IsIdentifier(const std::string& text) {
    return text.size() == size_t(2 * c_byteCount) &&
           text.find_first_not_of("0123456789abcdef") == std::string::npos;
}

std::string DeviceUniqueIdentifierHandle::GetUniqueIdentifier() {
    const std::string path = Folders::GetPersistentDataPath() + "/device";
    std::string identifier(PlainText::Trim(ReadWholeFile(path).value_or("")));
    if (IsIdentifier(identifier)) return identifier;
    if (!identifier.empty()) SetDamagedFileAside(path);  // what is left of it opens no account of the player
    identifier = PlainText::ToLower(Encoding::ToUpperHex(RandomBytes(c_byteCount)));
    WriteWholeFile(path, identifier, true);
    return identifier;
}
