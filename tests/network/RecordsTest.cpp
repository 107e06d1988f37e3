/*
 * Checks how typed records travel as JSON messages and come back as events.
 * JsonMessageProcessingController turns a record into a message named after its class, with the
 * record itself as text under Content. In the other direction a received message is turned into a
 * record by its name and published through GlobalEvent. The tests also look at the log and at the
 * serialized events, which must not give away what a record keeps secret.
 */
#include "base/GlobalEvent.h"
#include "framework/data/config/ConfigManager.h"
#include "framework/data/config/TextResources.h"
#include "framework/data/records/JsonTool.h"
#include "game/model/records/LoginRecords.h"
#include "game/model/records/NoticeRecords.h"
#include "game/model/records/RunRecords.h"
#include "network/JsonMessageProcessingController.h"
#include "tests/network/NetworkFixture.h"
#include "tests/network/Peer.h"

using testing::ElementsAre;

class RecordsTest : public NetworkFixture {
protected:
    // The base class has already set up the NetworkManager with the JSON service; here the
    // controller is added and a connection made, so each test can send at once.
    RecordsTest() {
        JsonMessageProcessingController::Init();
        NetworkManager::SetServer("127.0.0.1", peer.GetPort());
        NetworkManager::Connect();
        peer.Accept();
        EXPECT_TRUE(RunUntil([] { return NetworkManager::IsConnect(); }));
    }
    // Adds the end of the frame and waits until one more message event has come. That event also
    // comes for a message whose record cannot be read, so broken content does not hang the wait.
    void Receive(const std::string& frame) {
        const size_t before = messages.size();
        peer.Send(frame + "&");
        EXPECT_TRUE(RunUntil([&] { return messages.size() > before; }));
    }
    Peer peer;
};

TEST_F(RecordsTest, ARecordTravelsUnderItsName) {
    JsonMessageProcessingController::SendMessage(GameEnterMapNode2Server{.nodeID = 3});
    // Content is a string that holds JSON, not a nested object, hence the escaped quotes. A record
    // without fields still sends "{}".
    EXPECT_EQ(peer.Read(), R"({"Content":"{\"nodeID\":3}","MT":"GameEnterMapNode2Server"})");
    JsonMessageProcessingController::SendMessage(UserLogout2Server());
    EXPECT_EQ(peer.Read(), R"({"Content":"{}","MT":"UserLogout2Server"})");
}

TEST_F(RecordsTest, TheConfigurationCanAskForEnumerationNumbers) {
    // The configuration lives for one round and the source refers to it, so Init has to read it
    // within that round.
    for (bool wantsNumbers : {true, false}) {
        const ConfigData config{{"WritesEnumerationNumbers", SingleField(wantsNumbers)}};
        TextResources::SetSource({[](const std::string& name) { return name == "NetworkConfig"; },
                                  [&](const std::string&) { return JsonTool::Dictionary2Json(config); },
                                  [](const std::string&, int) {}});
        JsonMessageProcessingController::Init();
        UserRegister2Server request;
        request.loginType = LoginPlatform::Steam;
        JsonMessageProcessingController::SendMessage(request);
        // Steam goes out as 24 when numbers are wanted and under its name otherwise.
        EXPECT_THAT(peer.Read(), testing::HasSubstr(wantsNumbers ? ":24," : "Steam"));
        // Without this the second round could still find the first round's configuration in the
        // cache.
        ConfigManager::CleanCache();
    }
    TextResources::SetSource({});
}

TEST_F(RecordsTest, ReceivedRecordsArePublishedAndResultsToldToo) {
    std::vector<std::string> heard;
    // A result is heard under a general name and as its base class, whatever record it came in;
    // the other handler below hears one type of record.
    const EventHandle onResult = [&](const Values& arguments) {
        const auto result = arguments.at(0).Get<Ptr<CodeMessageBase>>();
        heard.push_back("code " + std::to_string(result->code) + result->e);
    };
    const TypeEventHandle<MapEnterNode2Client> onNode = [&](const Ptr<MapEnterNode2Client>& record) {
        heard.push_back("node " + std::to_string(record->nodeID));
    };
    GlobalEvent::AddEvent("ErrorCodeMessage", onResult);
    GlobalEvent::AddTypeEvent<MapEnterNode2Client>(onNode);
    Receive(R"({"MT":"MapEnterNode2Client","Content":"{\"nodeID\":3}"})");
    Receive(R"({"MT":"ErrorMessage","Content":"{\"code\":30002,\"e\":\" late\"}"})");
    // Neither a node that is no number nor a message without Content may reach the handlers, so
    // heard stays at two entries.
    Receive(R"({"MT":"MapEnterNode2Client","Content":"{\"nodeID\":\"three\"}"})");
    Receive(R"({"MT":"MapEnterNode2Client"})");
    // Classes that are no records of the server are out of its reach.
    Receive(R"({"MT":"GameEnterMapNode2Server","Content":"{}"})");
    Receive(R"({"MT":"InputNetworkMessageEvent","Content":"{}"})");
    // Both handlers write into a local vector and have to be gone before it is.
    GlobalEvent::RemoveEvent("ErrorCodeMessage", onResult);
    GlobalEvent::RemoveTypeEvent<MapEnterNode2Client>(onNode);
    EXPECT_THAT(heard, ElementsAre("node 3", "code 30002 late"));
    EXPECT_TRUE(Logged("No MessgaeType :InputNetworkMessageEvent"));
}

TEST_F(RecordsTest, SecretsReachNeitherLogNorRecording) {
    UserLogin2Server login;
    login.typeKey = "my-key";
    login.pw = "my-word";
    JsonMessageProcessingController::SendMessage(login);
    // The server gets the real values; it is the log and the recording that must not show them.
    EXPECT_THAT(peer.Read(), testing::HasSubstr("my-word"));

    SendSMSData2Server message;
    message.phoneNumber = "my-phone";
    message.parameters = {"my-code"};
    JsonMessageProcessingController::SendMessage(message);
    EXPECT_THAT(peer.Read(), testing::HasSubstr("my-code"));

    std::string recorded;
    InputManager::AddAllEventListener<InputNetworkMessageEvent>(
        [&](const Ptr<InputNetworkMessageEvent>& e) { recorded = e->Serialize(); });
    // The secret sits one level down, inside user, and has to be found there too.
    Receive(R"({"MT":"UserLogin2Client","Content":"{\"user\":{\"userID\":\"7\",\"typeKey\":\"my-key\"}}"})");
    // Sent without Receive, which waits for a message event: this frame has no MT to be published
    // under. The next frame follows on the same connection, so once it has arrived this one has
    // been handled.
    peer.Send(R"({"Content":"{\"typeKey\":\"my-key\"}"}&)");
    Receive(
        R"({"MT":"UserLogin2Client","Content":"{\"user\":{\"typeKey\":\"my-key\"},\"code\":\"no number\"}"})");
    EXPECT_TRUE(Logged("Message error"));
    // The message still shows up in the log by its type, so the check below does not pass merely
    // because nothing was logged.
    EXPECT_TRUE(Logged("MT:UserLogin2Server"));
    for (const char* secret : {"my-key", "my-word", "my-phone", "my-code"})
        EXPECT_FALSE(Logged(secret)) << secret;
    // This is the last message, the one whose code is no number; its typeKey is masked although
    // the record could not be read.
    EXPECT_THAT(recorded, testing::HasSubstr("***"));
    EXPECT_THAT(recorded, testing::Not(testing::HasSubstr("my-key")));
}

// What a recording keeps of an event is enough to play it back.
TEST_F(RecordsTest, ARecordedMessageReadsAsTheLiveOne) {
    InputNetworkMessageEvent live, replayed;
    live.m_MessgaeType = "MapEnterNode2Client";
    live.SetData(
        JsonValue(JsonValue::Dictionary{{"MT", "MapEnterNode2Client"}, {"Content", "{\"nodeID\":3}"}}));
    // The result is not used; the call stands before the copy because m_content is what gets taken
    // over.
    live.Serialize();
    replayed.m_content = live.m_content;
    // The replayed event never had SetData called, so its data has to be rebuilt from m_content
    // alone.
    EXPECT_EQ(replayed.GetData(), live.GetData());
}
