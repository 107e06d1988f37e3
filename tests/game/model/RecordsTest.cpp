#include <random>

#include "base/WholeFile.h"
#include "framework/util/json/JsonReader.h"
#include "framework/util/json/JsonUtils.h"
#include "framework/util/json/JsonWriter.h"
#include "framework/util/json/ObjectTree.h"
#include "game/model/fight/FightEvents.h"
#include "game/model/player/PlayerMirror.h"
#include "game/model/records/LoginRecords.h"
#include "game/model/records/NoticeRecords.h"
#include "game/model/records/RoomRecords.h"
#include "game/model/records/RunChangeRecords.h"
#include "game/model/shop/GeneralGameShopController.h"
#include "tests/game/model/ModelTest.h"

namespace {

// Every class that the lists of the model register
std::vector<const ClassInfo*> RegisteredClasses() {
    std::vector<const ClassInfo*> classes;
    for (const auto& file : std::filesystem::directory_iterator(SourceFolder() + "/game/model/types")) {
        std::string source = ReadWholeFile(file.path().string()).value_or("");
        const std::string mark = "Types::Register<";
        for (size_t at = 0; (at = source.find(mark, at)) != std::string::npos;) {
            at += mark.size();
            classes.push_back(Types::Find(source.substr(at, source.find('>', at) - at)));
        }
    }
    return classes;
}

void Fill(const ClassInfo& info, void* object, int depth);

// Puts a value that differs from the default into whatever the type can hold.
void Fill(const ValueType& type, void* value, int depth) {
    switch (type.kind) {
        case ValueKind::Bool:
            type.SetInteger(value, !type.GetInteger(value));
            break;
        case ValueKind::Integer:
            type.SetInteger(value, type.GetInteger(value) + 7);
            break;
        case ValueKind::Enumeration:
            type.SetInteger(value, type.GetEnum().GetMembers().back().number);
            break;
        case ValueKind::Real:
            type.SetReal(value, type.GetReal(value) + 0.5);
            break;
        case ValueKind::Text:
            type.SetText(value, "一 \"quoted\" & text\n");
            break;
        case ValueKind::Object:
            Fill(type.GetClass(), value, depth);
            break;
        case ValueKind::Optional:
            Fill(type.GetElement(), type.Emplace(value), depth);
            break;
        case ValueKind::Pointer:
            if (depth > 0) Fill(type.GetClass(), type.Emplace(value), depth - 1);
            break;
        case ValueKind::List:
            for (int i = 0; i < 2; ++i)
                type.Append(value, [&](void* item) {
                    Fill(type.GetElement(), item, depth);
                    return type.GetElement().kind != ValueKind::Pointer || type.GetElement().GetTarget(item);
                });
            break;
        default:
            FAIL() << "a record holds what JSON can't";
    }
}

void Fill(const ClassInfo& info, void* object, int depth) {
    for (const FieldInfo& field : info.GetFields())
        Fill(*field.type, field.In(object), depth);
}

std::string ToJson(const ClassInfo& info, const void* object) {
    return JsonWriter::Write(ObjectTree::ClassOrStructToJsonObject(info, object, TreeRules()));
}

std::string ThereAndBack(const ClassInfo& info, const std::string& json) {
    std::shared_ptr<void> read = info.CreateShared();
    ObjectTree::JsonObjectToClassOrStruct(JsonReader::Parse(json), info, read.get(), TreeRules());
    return ToJson(info, read.get());
}

class RecordsTest : public ModelTest {};

}  // namespace

TEST_F(RecordsTest, EveryRecordSurvivesJson) {
    std::vector<const ClassInfo*> classes = RegisteredClasses();
    EXPECT_GT(classes.size(), 200u);
    for (const ClassInfo* info : classes) {
        ASSERT_TRUE(info);
        if (info->IsAbstract()) continue;
        SCOPED_TRACE(info->GetName());
        std::shared_ptr<void> record = info->CreateShared();
        std::string fresh = ToJson(*info, record.get());
        EXPECT_EQ(ThereAndBack(*info, "{}"), fresh);
        EXPECT_EQ(ThereAndBack(*info, fresh), fresh);

        Fill(*info, record.get(), 4);
        std::string filled = ToJson(*info, record.get());
        EXPECT_EQ(filled == fresh, info->GetFields().empty());
        EXPECT_EQ(ThereAndBack(*info, filled), filled);
    }
}

TEST_F(RecordsTest, AbsentMembersKeepTheProtocolsDefaults) {
    EXPECT_TRUE(JsonUtils::FromJson<UserData2Client>("{}")->showProbability);
    EXPECT_TRUE(JsonUtils::FromJson<GeneralReceiveMessage2Client>("{}")->state);
    EXPECT_TRUE(JsonUtils::FromJson<GeneralCardsChange2Client>("{}")->addCard);
    EXPECT_EQ(JsonUtils::FromJson<TreasureChestStart2Client>("{}")->selectTimes, 1);
    EXPECT_EQ(JsonUtils::FromJson<TurnAnimEvent>("{}")->effectType, EffectType::Turn);
    auto limits = JsonUtils::FromJson<RequestRealNameState2Client>("{}");
    EXPECT_TRUE(limits->canPlay && limits->adult && limits->realNameStatus == RealNameStatus::NotNeed);
}

TEST_F(RecordsTest, ARecordIsPublishedWithItsCardsWorkedOut) {
    AddCards({{"Strike", {{"Cost", "2|1"}}}}, "hits");
    std::vector<std::string> heard;
    TypeEventHandle<GeneralCardsChange2Client> handler = [&](const auto& e) {
        for (const auto& card : e->cardInfos)
            heard.push_back(card->describes + std::to_string(card->cost));
    };
    GlobalEvent::AddTypeEvent<GeneralCardsChange2Client>(handler);

    const ClassInfo& info = *Types::Find<MessageClassInterface>("GeneralCardsChange2Client");
    JsonUtils::FromJson<MessageClassInterface>(info, R"({"cardInfos":[{"key":"Strike","level":1}]})")
        ->DispatchMessage();
    EXPECT_EQ(heard, std::vector<std::string>{"hits1"});

    auto unknown = JsonUtils::FromJson<MessageClassInterface>(info, R"({"cardInfos":[{"key":"Nonsense"}]})");
    EXPECT_THROW(unknown->DispatchMessage(), Error);
    EXPECT_EQ(heard.size(), 1u);
    GlobalEvent::RemoveTypeEvent<GeneralCardsChange2Client>(handler);
}

// Whatever a peer sends, the worst that happens is an error in the log.
TEST_F(RecordsTest, NoRecordBreaksTheModel) {
    AddCards({{"Strike", {}}}, "|Damage|");
    PlayerMirror::Init();
    GeneralGameShopController::Init();
    Logger::SetEnabled(false);
    const std::vector<std::string> wild = {"null", "-1", "2147483647", "-2147483648", "1e300", "\"Strike\"",
                                           "{}",   "[]", "[null]",     "true",        "\"\"",  "]"};
    std::mt19937 random(1);
    int published = 0;
    for (const ClassInfo* info : Types::Subclasses(ClassOf<MessageClassInterface>())) {
        if (info->IsAbstract()) continue;
        std::shared_ptr<void> record = info->CreateShared();
        Fill(*info, record.get(), 3);
        const std::string json = ToJson(*info, record.get());
        std::vector<size_t> values;  // where a value begins
        for (size_t i = 0; i < json.size(); ++i)
            if (json[i] == ':') values.push_back(i + 1);
        for (int round = 0; round < 40 && !values.empty(); ++round) {
            Player::SetUserData(MakePtr<UserData>());
            size_t start = values[random() % values.size()];
            size_t end = json.find_first_of(",}]", start);
            std::string broken = json.substr(0, start) + wild[random() % wild.size()] + json.substr(end);
            auto read = JsonUtils::FromJson<MessageClassInterface>(*info, broken);
            if (read) published += Guard("", [&] { read->DispatchMessage(); });
        }
    }
    Logger::SetEnabled(true);
    EXPECT_GT(published, 500);
}
