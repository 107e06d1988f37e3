#include <cstdint>
#include <cstdlib>
#include <nlohmann/json.hpp>

#include "base/Logger.h"
#include "base/Utf8.h"
#include "base/Vectors.h"
#include "framework/data/records/Deserializer.h"
#include "framework/util/json/JsonReader.h"
#include "framework/util/json/JsonUtils.h"
#include "framework/util/json/JsonWriter.h"

// Any text is a tree or an Error. A tree survives being written and read, everything a strict reader takes is
// taken here too, and a tree fits an object or throws.

namespace {

enum class Mood { Calm, Angry = 5 };
BOOST_DESCRIBE_ENUM(Mood, Calm, Angry)
struct Thing {
    int a = 0;
    uint64_t b = 0;
    float c = 0;
    bool d = false;
    std::string e;
    Mood f = Mood::Calm;
    std::optional<std::string> g;
    std::vector<Ptr<Thing>> h;
    OrderedMap<int, std::string> i;
    Vector3 j{};
    Value k;
};
BOOST_DESCRIBE_STRUCT(Thing, (), (a, b, c, d, e, f, g, h, i, j, k))

void Require(bool holds) {
    if (!holds) std::abort();
}

void CheckTree(const JsonValue& tree) {
    for (const JsonForm* form : {&JsonForm::server, &JsonForm::device, &JsonForm::fields}) {
        std::string text = JsonWriter::Write(tree, *form);
        Require(JsonWriter::Write(JsonReader::ParseWithBareWords(text), *form) == text);
    }
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    Logger::SetEnabled(false);
    std::string_view text(reinterpret_cast<const char*>(data), size);
    std::string problem;
    try {
        JsonValue tree = JsonReader::Parse(text);
        // Other bytes are written as U+FFFD, and two keys may become one.
        if (IsUtf8(text)) CheckTree(tree);
    } catch (const Error& error) {
        problem = error.what();
    }
    if (problem == "Invalid JSON string") Require(!nlohmann::json::accept(text));

    if (auto thing = JsonUtils::FromJson<Thing>(text)) JsonUtils::ToJson(*thing);
    JsonUtils::MaskMembers(std::string(text), {"a", "e"});
    try {
        Deserializer().Deserialize<Thing>(text);
    } catch (const Error&) {
    }
    return 0;
}
