/*
 * Masks secret members before traffic is written to logs. The names to mask are gathered once from
 * the registered record classes. OfEnvelope parses the JSON text inside "Content", masks it member
 * by member and puts it back as text, while OfPayload works on raw text that need not be an
 * envelope. HasSecrets decides by record type whether that work is needed.
 */
#include "network/PublicText.h"

#include <algorithm>
#include <mutex>
#include <unordered_map>
#include <vector>

#include "framework/util/json/JsonReader.h"
#include "framework/util/json/JsonUtils.h"
#include "framework/util/json/JsonWriter.h"
#include "framework/util/json/ObjectTree.h"
#include "game/model/records/MessageClassInterface.h"

namespace {

// The secret members of all records that a server may send. "pw" and "token" are those of its requests.
const std::vector<std::string>& GetSecretNames() {
    // Built at the first call and then kept, so record classes registered later add no names. The
    // record types have to be registered before anything is logged through here.
    static const std::vector<std::string> s_names = [] {
        std::vector<std::string> names = {"pw", "token"};
        for (const ClassInfo* record : Types::Subclasses(ClassOf<MessageClassInterface>()))
            for (const std::string& name : ObjectTree::FindSecrets(*record))
                if (std::find(names.begin(), names.end(), name) == names.end()) names.push_back(name);
        return names;
    }();
    return s_names;
}

bool IsSecret(const std::string& name) {
    const auto& names = GetSecretNames();
    return std::find(names.begin(), names.end(), name) != names.end();
}

// Goes down through lists and dictionaries. {"pw":"a","list":[{"token":"b"}]} becomes
// {"pw":"***","list":[{"token":"***"}]}; a value under a secret name is replaced whole, whatever
// it holds.
void Mask(JsonValue& value) {
    if (auto* list = value.As<JsonValue::List>())
        for (JsonValue& item : *list)
            Mask(item);
    auto* members = value.As<JsonValue::Dictionary>();
    if (!members) return;
    for (JsonMember& member : *members) {
        if (IsSecret(member.key))
            member.value = "***";
        else
            Mask(member.value);
    }
}

}  // namespace

std::string PublicText::OfEnvelope(const JsonValue& envelope) {
    if (!HasSecrets(envelope.GetText("MT"))) return JsonWriter::Write(envelope);
    // Masking is done on a copy, as the caller still uses the envelope.
    JsonValue shown = envelope;
    if (JsonValue* content = shown.Find("Content")) {
        JsonValue record;
        try {
            record = JsonReader::Parse(content->ToText());
            Mask(record);
        } catch (const std::exception&) {
            record = "***";  // what can't be read may hold anything
        }
        *content = JsonWriter::Write(record);
    }
    return JsonWriter::Write(shown);
}

std::string PublicText::OfPayload(const std::string& text) {
    constexpr size_t longest = 4096;
    // Masked before it is cut, so that the cut can't split a secret member before it is
    // recognised.
    return JsonUtils::MaskMembers(text, GetSecretNames()).substr(0, longest);
}

bool PublicText::HasSecrets(const std::string& messageType) {
    static std::mutex s_mutex;
    static std::unordered_map<const ClassInfo*, bool> s_known;
    const ClassInfo* record = Types::Find(messageType);
    if (!record) return messageType != "HB";  // a record of an unknown class may hold anything
    std::lock_guard lock(s_mutex);
    const auto [known, isNew] = s_known.try_emplace(record);
    // The new entry starts as false and gets its real value under the same lock, so no other
    // thread reads the provisional one.
    if (isNew) known->second = !ObjectTree::FindSecrets(*record).empty();
    return known->second;
}
