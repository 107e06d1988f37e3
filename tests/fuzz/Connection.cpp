#include <cstdint>
#include <cstdlib>

#include "base/Logger.h"
#include "framework/util/json/JsonReader.h"
#include "framework/util/json/JsonUtils.h"
#include "game/model/ModelTypes.h"
#include "game/model/records/MessageClassInterface.h"
#include "network/codec/Frames.h"
#include "network/codec/MsgCompressBase.h"

// What the game server sends, on its way from bytes to records: frames, unpacking, the envelope, then the
// class that it names. Each step gives a result or an Error, and where the stream is cut into reads makes no
// difference.

namespace {

std::vector<std::string> Payloads(std::string_view bytes, size_t cut) {
    std::vector<std::string> payloads;
    Frames frames;
    for (std::string_view part : {bytes.substr(0, cut), bytes.substr(cut)})
        frames.Append(part, [&](std::string payload) { payloads.push_back(std::move(payload)); });
    return payloads;
}

void ReadRecord(const std::string& payload) {
    static const std::vector<const ClassInfo*> all = Types::Subclasses(ClassOf<MessageClassInterface>());
    const JsonValue envelope =
        JsonReader::Parse(MsgCompressGzip().DecompressString(Frames::Unescape(payload)));
    const std::string name = envelope.GetText("MT");
    const ClassInfo* type = Types::Find<MessageClassInterface>(name);
    // The fuzzer would hardly guess all names, so an unknown one stands for some class.
    if (!type) type = all[std::hash<std::string>()(name) % all.size()];
    if (const auto record = JsonUtils::FromJson<MessageClassInterface>(*type, envelope.GetText("Content")))
        JsonUtils::ToJson(*record);
}

}  // namespace

extern "C" int LLVMFuzzerInitialize(int*, char***) {
    Logger::SetEnabled(false);
    RegisterModelTypes();
    return 0;
}

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    const std::string_view bytes(reinterpret_cast<const char*>(data), size);
    const std::vector<std::string> payloads = Payloads(bytes, 0);
    if (payloads != Payloads(bytes, size / 2)) std::abort();
    for (const std::string& payload : payloads) {
        try {
            ReadRecord(payload);
        } catch (const Error&) {
        }
    }
    return 0;
}
