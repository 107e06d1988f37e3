/*
 * Checks over loopback connections how the network layer reports changes of state, cuts and
 * numbers what it receives, and sends. NetworkManager is the game's side, while the test steers
 * Peer as the server. State changes and messages collect in the fixture, and each Reports covers
 * the changes since the one before, so the order of expectations counts. Some tests depend on real
 * time, and their pauses are chosen against the limits noted beside them.
 */
#include <future>

#include "network/service/HeartBeatBase.h"
#include "tests/network/NetworkFixture.h"
#include "tests/network/Peer.h"

using enum NetworkState;
using std::chrono::steady_clock;
using testing::ElementsAre;

class ConnectionTest : public NetworkFixture {
protected:
    // Uses up the reports of connecting, so that a test's own expectations begin with what happens
    // afterwards.
    void Connect() {
        NetworkManager::SetServer("127.0.0.1", peer.GetPort());
        NetworkManager::Connect();
        peer.Accept();
        EXPECT_TRUE(Reports({Connecting, Connected}));
    }
    Peer peer;
};

TEST_F(ConnectionTest, EveryChangeIsReportedOnce) {
    // Disconnecting is reported even though there was no connection yet.
    NetworkManager::DisConnect();
    EXPECT_TRUE(Reports({ConnectBreak}));
    Connect();
    EXPECT_TRUE(NetworkManager::IsConnect());
    NetworkManager::Connect();
    EXPECT_TRUE(Reports({ConnectBreak, Connecting, Connected}));
    // Comes after the report on purpose: the system completes a TCP handshake for a listening
    // socket before anybody accepts it.
    peer.Accept();
}

TEST_F(ConnectionTest, ABreakByTheServerIsOneReport) {
    Connect();
    peer.Drop();
    EXPECT_TRUE(Reports({ConnectBreak}));
    EXPECT_FALSE(NetworkManager::IsConnect());
    // Sending on a broken connection is only logged; it must not bring a second report of the same
    // break.
    NetworkManager::SendMessage("X", {});
    EXPECT_TRUE(Logged("socket 未连接！"));
    EXPECT_FALSE(RunUntil([&] { return !states.empty(); }, 0.2));
}

TEST_F(ConnectionTest, AServerThatCannotBeReachedIsAFailedAttempt) {
    peer.Deafen();
    NetworkManager::SetServer("127.0.0.1", peer.GetPort());
    NetworkManager::Connect();
    EXPECT_TRUE(Reports({Connecting, FaildToConnect}));
    EXPECT_TRUE(Logged("IP :127.0.0.1 Port: " + std::to_string(peer.GetPort())));

    // A name that can't be looked up ends like a refused connection, with one failed attempt.
    NetworkManager::SetServer("no such host", 1);
    NetworkManager::Connect();
    EXPECT_TRUE(Reports({Connecting, FaildToConnect}));
    // The transport itself takes numeric addresses only; names are accepted by SetServer.
    EXPECT_THROW(SocketService().SetIPAddress("localhost", 1), Error);
}

TEST_F(ConnectionTest, ASendDuringTheAttemptIsNoConnection) {
    peer.Stall();
    NetworkManager::SetServer("127.0.0.1", peer.GetPort());
    NetworkManager::Connect();
    EXPECT_TRUE(Reports({Connecting}));
    EXPECT_FALSE(RunUntil([&] { return !states.empty(); }, 0.3));
    // The attempt is still open here. A send must neither complete it nor make IsConnect true.
    NetworkManager::SendMessage(std::string_view("early"));
    EXPECT_FALSE(RunUntil(&NetworkManager::IsConnect, 0.3));
}

TEST_F(ConnectionTest, ServiceAndTransportCanBeChosenByName) {
    NetworkManager::Init("JsonNetworkService", "SocketService");
    // SocketService is a transport and not a message service. The refused call must leave a
    // working pair behind, as the rest of the test connects and sends JSON.
    EXPECT_THROW(NetworkManager::Init("SocketService", "SocketService"), Error);
    NetworkManager::SetServer("127.0.0.1", peer.GetPort());
    NetworkManager::Connect();
    peer.Accept();
    ASSERT_TRUE(RunUntil(&NetworkManager::IsConnect));
    NetworkManager::SendMessage("X", {});
    EXPECT_EQ(peer.Read(), R"({"MT":"X"})");
}

TEST_F(ConnectionTest, AHostNameIsLookedUp) {
    NetworkManager::SetServer("localhost", peer.GetPort());
    NetworkManager::Connect();
    peer.Accept();
    EXPECT_TRUE(Reports({Connecting, Connected}));
}

TEST_F(ConnectionTest, FramesAreCutWhereTheyEndWhateverTheReads) {
    Connect();
    const std::string text =
        R"({"MT":"A","Content":"é<FCP:AND>汉"}&{"MT":"B"}&&not json&{"no":"type"}&{"MT":"C"}&)";
    // Single bytes with a pause between them split the escape <FCP:AND> and the characters of
    // several bytes across reads. The same text then comes in one piece and must give the same
    // result.
    for (char byte : text) {
        peer.Send({&byte, 1});
        std::this_thread::sleep_for(std::chrono::microseconds(200));
    }
    peer.Send(text);
    EXPECT_TRUE(RunUntil([&] { return messages.size() >= 6; }));
    // Each entry is the type followed by the content. The empty frame, the broken one and the one
    // without a type give no message, so three remain from each pass.
    EXPECT_THAT(messages, ElementsAre("Aé&汉", "B", "C", "Aé&汉", "B", "C"));
    EXPECT_TRUE(Logged("Message error ->not json<-"));

    // The type of 10000 letters gives no message: seven are the six from before and D. The log
    // must not repeat the long text in full either.
    peer.Send("{\"MT\":\"" + std::string(10000, 'x') + R"("}&{"MT":"D"}&)");
    EXPECT_TRUE(RunUntil([&] { return messages.back() == "D"; }));
    EXPECT_EQ(messages.size(), 7u);
    EXPECT_FALSE(Logged(std::string(5000, 'x')));
}

TEST_F(ConnectionTest, RepeatedNumbersAreDroppedAndEachConnectionCountsAnew) {
    const auto send = [&](int code) {
        peer.Send(R"({"MT":"N","MsgCode":)" + std::to_string(code) + R"(,"Content":")" +
                  std::to_string(code) + "\"}&");
    };
    Connect();
    // A jump ahead from 2 to 5 is accepted and the next number expected is then 6, so the late 4
    // is dropped and 6 passes.
    for (int code : {0, 1, 2, 5, 4, 6})
        send(code);
    // Messages without a number are let through. The unfinished one stays behind when the
    // connection drops, and must not be joined to the first bytes of the next connection.
    peer.Send(R"({"MT":"end"}&{"MT":"half)");
    EXPECT_TRUE(RunUntil([&] { return !messages.empty() && messages.back() == "end"; }));
    EXPECT_THAT(messages, ElementsAre("N0", "N1", "N2", "N5", "N6", "end"));
    EXPECT_TRUE(Logged("MsgCode error currentCode 6 server code 4"));

    messages.clear();
    peer.Drop();
    EXPECT_TRUE(Reports({ConnectBreak}));
    Connect();
    // Number 0 would be a repeat on the old connection; it arrives because the count starts again.
    send(0);
    EXPECT_TRUE(RunUntil([&] { return !messages.empty(); }));
    EXPECT_THAT(messages, ElementsAre("N0"));
}

TEST_F(ConnectionTest, WhatIsSentIsPlainAsciiAndNeverHoldsTheEndSign) {
    Connect();
    JsonValue envelope;
    envelope.Set("Content", R"({"name":"R&B 汉😀"})");
    NetworkManager::SendMessage("Rename", envelope);
    EXPECT_EQ(peer.Read(), R"({"Content":"{\"name\":\"R<FCP:AND>B \u6c49\ud83d\ude00\"}","MT":"Rename"})");
}

// A server that stops reading must not hold up the game, and is given up in the end.
TEST_F(ConnectionTest, SendingNeverWaits) {
    Connect();
    const std::string bytes(1 << 20, 'x');
    auto longest = steady_clock::duration::zero();
    // Up to 64 MiB, more than the socket buffers are expected to take while the server reads
    // nothing. The loop ends early once the connection is given up.
    for (int i = 0; i < 64 && NetworkManager::IsConnect(); i++) {
        const auto start = steady_clock::now();
        NetworkManager::SendMessage(std::string_view(bytes));
        longest = std::max(longest, steady_clock::now() - start);
    }
    EXPECT_LT(longest, std::chrono::seconds(2));  // one that waits would wait for ever
    EXPECT_TRUE(Reports({ConnectBreak}));
    EXPECT_TRUE(Logged("Send Error: "));
}

TEST_F(ConnectionTest, TheLastWordsOfAServerArriveAlsoDuringASend) {
    std::promise<void> hold;
    std::mutex mutex;  // of both texts
    std::string received, reported;
    // Declared after the mutex and the texts, so it is destroyed before the things its callbacks
    // use.
    SocketService service;
    service.m_connectStatusCallback = [&](NetworkState state) {
        std::lock_guard lock(mutex);
        reported += EnumName(state) + " ";
    };
    // The callback holds up the receiving side after the first bytes, so that the break is met by
    // a send while "last" is still unread. The future is shared because a std::function must be
    // copyable.
    service.m_byteCallBack = [&, held = hold.get_future().share()](int, std::string_view bytes) {
        {
            std::lock_guard lock(mutex);
            received += bytes;
        }
        // Waits outside the lock; otherwise isThere could not look at the texts in the meantime.
        // Once the promise is set, later calls return at once.
        held.wait_for(std::chrono::seconds(5));
    };
    const auto isThere = [&](const std::string& text, const std::string& expected) {
        return RunUntil([&] {
            std::lock_guard lock(mutex);
            return text == expected;
        });
    };
    service.SetIPAddress("127.0.0.1", peer.GetPort());
    service.Connect();
    peer.Accept();
    peer.Send("first ");
    EXPECT_TRUE(isThere(received, "first "));
    peer.Send("last");
    peer.Drop();
    // The first send after the drop may still succeed, as TCP learns of the closed end only from
    // its answer. So it is repeated until one fails.
    EXPECT_TRUE(RunUntil([&] {
        service.Send("too late");
        return Logged("Send Error: ");
    }));
    hold.set_value();
    EXPECT_TRUE(isThere(reported, "Connecting Connected ConnectBreak "));
    EXPECT_TRUE(isThere(received, "first last"));
}

// What listeners do to the connection takes effect at once and is reported like anything else.
TEST_F(ConnectionTest, ListenersMayDisconnectAndConnect) {
    bool hasReconnected = false;
    InputManager::AddAllEventListener<InputNetworkConnectStatusEvent>(
        [&](const Ptr<InputNetworkConnectStatusEvent>& e) {
            if (e->m_status != ConnectBreak || hasReconnected) return;
            // Set before Connect, so that no further break starts another attempt.
            hasReconnected = true;
            NetworkManager::Connect();
        });
    InputManager::AddAllEventListener<InputNetworkMessageEvent>(
        [](const Ptr<InputNetworkMessageEvent>&) { NetworkManager::DisConnect(); });
    Connect();
    peer.Send(R"({"MT":"Leave"}&)");
    EXPECT_TRUE(Reports({ConnectBreak, Connecting, Connected}));
}

class FastHeartBeat : public HeartBeatBase {};

// A silent line that is connected again at once after each drop.
class ReconnectingHeartBeat : public HeartBeatBase {
public:
    std::atomic<int> drops = 0;
    void SendHeartBeatMessage() override {}

protected:
    // Always connected and never answered, so only the passing of time can cause a drop.
    bool IsConnect() const override { return true; }
    bool GetHeartBeatMessage() override { return false; }
    void DisConnect() override { ++drops; }
};

TEST_F(ConnectionTest, ANewConnectionGetsItsFullTimeAfterADrop) {
    ReconnectingHeartBeat heartBeat;
    heartBeat.Init(500);  // dead after 2000 ms
    EXPECT_TRUE(RunUntil([&] { return heartBeat.drops > 0; }));
    // Longer than one interval of 500 ms but well below 2000 ms: a second drop in this pause would
    // mean that the time had not started again.
    std::this_thread::sleep_for(std::chrono::milliseconds(600));
    heartBeat.Dispose();
    EXPECT_EQ(heartBeat.drops, 1);
}

// Connected again within one step of the heartbeat, which never sees the line down.
TEST_F(ConnectionTest, ANewConnectionGetsItsFullTimeAfterASilentOne) {
    NetworkManager::InitHeartBeat<FastHeartBeat>(1000);  // dead after 3000 ms
    Connect();
    // Each of the two pauses is below 3000 ms, but together they are above it. A connection that
    // inherited the silence of the old one would be cut.
    std::this_thread::sleep_for(std::chrono::milliseconds(2000));
    NetworkManager::Connect();
    peer.Accept();
    EXPECT_TRUE(Reports({ConnectBreak, Connecting, Connected}));
    std::this_thread::sleep_for(std::chrono::milliseconds(2000));
    EXPECT_TRUE(NetworkManager::IsConnect());
}

TEST_F(ConnectionTest, OnlyAnsweredHeartbeatsKeepTheConnection) {
    NetworkManager::InitHeartBeat<FastHeartBeat>(100);  // dead after 1200 ms
    Connect();
    const auto start = steady_clock::now();
    // More than twice the limit of 1200 ms, so the connection survives only because of the
    // answers.
    while (steady_clock::now() - start < std::chrono::milliseconds(2500)) {
        EXPECT_EQ(peer.Read(), R"({"MT":"HB"})");
        peer.Send(R"({"MT":"HB"}&)");
    }
    Frame();
    EXPECT_TRUE(NetworkManager::IsConnect());
    EXPECT_TRUE(messages.empty()) << "heartbeats are no events";
    // Other traffic does not replace an answer: with the heartbeats unanswered from here on, the
    // connection is dropped.
    peer.Send(R"({"MT":"Other"}&)");
    EXPECT_TRUE(Reports({ConnectBreak}));
    EXPECT_TRUE(Logged("HeartBeat Break connect"));
}
