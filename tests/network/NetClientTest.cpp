/*
 * Drives a NetClientManager over a real local TCP connection, with a Peer in the same process
 * playing the server. The two ends have to be joined by Connect before frames can pass; JSON
 * frames then leave through SendMessage and arrive through Peer.Send, where an '&' ends each one.
 * Plug-ins are added test by test and watch or answer that traffic. The results are read from the
 * states, messages and log that NetworkFixture gathers while it runs frames.
 */
#include "network/plugin/HeartBeatNetPlugin.h"
#include "network/plugin/MessageDispatcherNetPlugin.h"
#include "network/plugin/NetClientManager.h"
#include "network/plugin/PingNetPlugin.h"
#include "network/plugin/StatisticalNetPlugin.h"
#include "tests/network/NetworkFixture.h"
#include "tests/network/Peer.h"

using enum NetworkState;
using testing::ElementsAre;

class NetClientTest : public NetworkFixture {
protected:
    NetClientTest() { client.Init<JsonNetworkService, SocketService>(ProtocolType::Tcp); }
    // The client starts first and the peer accepts afterwards, which works because the listening
    // socket already queues connections. Reports also empties the list of states, so a test sees
    // just what follows the connection.
    void Connect() {
        client.SetServer("127.0.0.1", peer.GetPort());
        client.Connect();
        peer.Accept();
        EXPECT_TRUE(Reports({Connecting, Connected}));
    }
    Peer peer;
    NetClientManager client;
};

class BrokenPlugin : public NetPluginBase {
public:
    void OnReceiveMsg(const NetWorkMessage&) override { throw Error("broken"); }
};

TEST_F(NetClientTest, PlugInsSeeWhatIsSentAndReceived) {
    client.AddPlugin<BrokenPlugin>();
    auto* dispatcher = client.AddPlugin<MessageDispatcherNetPlugin>();
    const NetStatistics& statistics = client.AddPlugin<StatisticalNetPlugin>()->statistics;
    // Adding a plug-in type a second time gives back the instance that is already there.
    EXPECT_EQ(client.AddPlugin<MessageDispatcherNetPlugin>(), dispatcher);
    EXPECT_EQ(client.GetPlugin<HeartBeatNetPlugin>(), nullptr);
    EXPECT_EQ(statistics.GetPacketLossPercent(), 0u);
    // Nothing is kept for later: the first frame the peer reads below is "Hello", not "Early".
    client.SendMessage("Early", JsonValue());
    EXPECT_TRUE(Logged("socket 未连接！"));

    Connect();
    client.SendMessage("Hello", JsonValue());
    EXPECT_EQ(peer.Read(), R"({"MT":"Hello"})");
    JsonValue record;
    record.Set("Content", "x");
    client.SendMessage(record);
    EXPECT_TRUE(Logged("消息没有加 MT 字段！"));
    record.Set("MT", "Own");
    client.SendMessage(record);
    EXPECT_EQ(peer.Read(), R"({"Content":"x","MT":"Own"})");

    // Three frames in one piece. The one with an empty type is logged and not published, so
    // messages holds A and B and the dispatcher counts 2. BrokenPlugin was added first and throws,
    // yet the plug-ins after it still get their turn.
    peer.Send(R"({"MT":""}&{"MT":"A"}&{"MT":"B"}&)");
    EXPECT_TRUE(RunUntil([&] { return messages.size() >= 2; }));
    EXPECT_THAT(messages, ElementsAre("A", "B"));
    EXPECT_TRUE(Logged("ReceviceMeaasge m_MessageType is null !"));
    EXPECT_TRUE(Logged("BrokenPlugin.OnReceiveMsg \nbroken"));
    EXPECT_EQ(dispatcher->msgCount, 2);
    EXPECT_EQ(statistics.ToString(),
              "BytesReceived: 0\nPacketsReceived: 2\nBytesSent: 0\nPacketsSent: 1\nPacketLoss: 0\n"
              "PacketLossPercent: 0\n");

    // Quitting closes the socket, so the peer's Read meets the end of the stream and throws.
    ApplicationCallbacks::s_OnApplicationQuit();
    EXPECT_FALSE(client.IsConnect());
    EXPECT_FALSE(client.GetRemoteIPEndPort());
    EXPECT_THROW(peer.Read(), Error) << "the connection is closed";
}

// It answers on the transport's thread, which whoever disconnects has to wait for.
class AnsweringPlugin : public NetPluginBase {
public:
    // Atomic, because the transport's thread sets it while the test's thread polls it.
    std::atomic<bool> isAnswering = false;
    void OnReceiveMsg(const NetWorkMessage&) override {
        isAnswering = true;
        std::this_thread::sleep_for(std::chrono::milliseconds(100));
        s_network->SendMessage("Answer", JsonValue());
    }
};

TEST_F(NetClientTest, PlugInsMayAnswerWhileTheConnectionEnds) {
    const auto* plugin = client.AddPlugin<AnsweringPlugin>();
    client.AddPlugin<MessageDispatcherNetPlugin>();
    Connect();
    peer.Send(R"({"MT":"Question"}&)");
    EXPECT_TRUE(RunUntil([&] { return plugin->isAnswering.load(); }));
    // This falls into the plug-in's 100 ms of sleep, so its SendMessage runs while the connection
    // is being ended. Neither side may block the other for good.
    client.DisConnect();
    EXPECT_TRUE(Reports({ConnectBreak}));
}

TEST_F(NetClientTest, OnlyAnsweredHeartbeatsKeepItsOwnConnection) {
    NetClientManager other;
    other.Init<JsonNetworkService, SocketService>(ProtocolType::Tcp);
    Peer otherPeer;
    other.SetServer("127.0.0.1", otherPeer.GetPort());
    other.AddPlugin<HeartBeatNetPlugin>(100);  // dead after 1200 ms
    other.Connect();
    otherPeer.Accept();

    client.AddPlugin<MessageDispatcherNetPlugin>();
    EXPECT_EQ(client.AddPlugin<HeartBeatNetPlugin>(100)->GetHeatBeatSendSpaceTime(), 100);
    Connect();
    const auto start = std::chrono::steady_clock::now();
    // 2500 ms is more than twice the 1200 ms after which silence counts as death. The loop runs no
    // frames; each Read blocks until the next heartbeat has come.
    while (std::chrono::steady_clock::now() - start < std::chrono::milliseconds(2500)) {
        EXPECT_EQ(peer.Read(), R"({"MT":"HB"})");
        peer.Send(R"({"MT":"HB"}&)");
    }
    EXPECT_TRUE(client.IsConnect());
    EXPECT_FALSE(other.IsConnect()) << "answers to one connection keep no other";
    EXPECT_TRUE(Reports({ConnectBreak}));
}

class EchoAfterSomeFrames : public PlatformPing {
public:
    explicit EchoAfterSomeFrames(int time) : time(time) {}
    // Says no three times and yes from the fourth question on.
    bool IsDone() override { return ++asked > 3; }
    int GetTime() const override { return time; }

private:
    int time;
    int asked = 0;
};

TEST_F(NetClientTest, ThePingIsThatOfTheLastEcho) {
    std::vector<std::string> pinged;
    PlatformPing::SetFactory([&](const std::string& ip) {
        pinged.push_back(ip);
        // The first echo takes 42 ms and the later ones fail with -1; a failure must not replace
        // the 42.
        return std::make_unique<EchoAfterSomeFrames>(pinged.size() == 1 ? 42 : -1);
    });
    client.SetServer("127.0.0.1", 1);
    client.AddPlugin<MessageDispatcherNetPlugin>();
    const PingNetPlugin* plugin = client.AddPlugin<PingNetPlugin>();
    EXPECT_TRUE(RunUntil([&] { return pinged.size() >= 3; }, 10, 0.1f));
    EXPECT_EQ(plugin->Ping, 42);
    EXPECT_EQ(pinged.front(), "127.0.0.1");
    // The factory refers to the local vector, so it has to go before the test returns.
    PlatformPing::SetFactory(nullptr);
}
