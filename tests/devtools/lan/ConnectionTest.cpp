/*
 * Drives a real server and client over loopback and judges them by the texts in their inboxes, the
 * reasons for disconnects and the log. The fixture's Until runs the updates of both sides on the
 * test's thread, so a result is waited for rather than read right after the call. Several tests
 * add raw sockets that write frames put together by hand, to send what the real client does not.
 * Where a test waits without Until, the server's updates stand still and its messages stay queued,
 * which some of the limits need in order to show.
 */
#include <list>

#include "devtools/lan/core/Ticks.h"
#include "devtools/lan/login/LoginService.h"
#include "devtools/lan/services/MessageDispatcher.h"
#include "devtools/lan/services/NetServer.h"
#include "devtools/lan/transport/ReliableUdpTransport.h"
#include "devtools/lan/wire/MsgEncryptionRC4.h"
#include "devtools/lan/wire/MsgPackest.h"
#include "framework/util/files/ZipUtils.h"
#include "framework/util/time/DateTime.h"
#include "tests/devtools/lan/Peers.h"

using namespace SimpleNetCore;
using testing::ElementsAre;
using testing::HasSubstr;

// As the bytes that a transport sends for it.
static std::string Frame(const std::string& payload) {
    // The length takes four bytes, highest first, and counts the payload without itself: "abc"
    // goes out as 00 00 00 03 61 62 63.
    return EndianBitConverter(ByteOrder::BigEndian).GetBytes(int(payload.size())) + payload;
}
// The property tells the kind of packet, such as Ping or Data. Write2Bytes puts the header before
// the body, and Frame puts the length before both.
static std::string Packet(uint8_t property, const std::string& body) {
    return Frame(MsgPackest::Write2Bytes(property, body));
}

// A message whose text is longer than the packet.
static const std::string unreadable("1234\x7f\xff\xff\xff", 8);

// With everything on, as the remote console uses it.
TEST_F(LanTest, MessagesPassCompressedAndEncryptedBothWays) {
    auto serverSettings = ServerSettings();
    // The two sides spell the compression differently, "GZIP" here and "gzip" at the client, and
    // must still read each other's messages.
    serverSettings->EnableEncryption().SetMsgCompress("GZIP");
    StartServer(serverSettings);
    auto clientSettings = ClientSettings();
    clientSettings->EnablePing().EnableStatistics().EnableEncryption().SetMsgCompress("gzip");
    StartClient(clientSettings);

    EXPECT_FALSE(client->Connect()) << "one attempt at a time";
    // A message sent before the connection stands is refused, not kept for later. Otherwise
    // "early" would be the first text at the server and the count below would be 202.
    EXPECT_FALSE(client->Send(Chat("early", 0)));
    ASSERT_TRUE(Until([&] { return client->IsConnected; }));

    // More than one batch of the sender, and a text that only fits a frame compressed.
    const std::string large(200'000, 'x');
    for (int i = 0; i < 200; ++i)
        ASSERT_TRUE(client->Send(Chat("第" + std::to_string(i), i)));
    client->Send(Chat(large, 0));
    // 200 short texts and the large one. The checks by index also prove the order, since the large
    // text was sent last and must not overtake the others.
    ASSERT_TRUE(Until([&] { return serverInbox->texts.size() == 201; }));
    EXPECT_EQ(serverInbox->texts[0], "第0");
    EXPECT_EQ(serverInbox->texts[199], "第199");
    EXPECT_EQ(serverInbox->texts[200], large);

    // The inbox remembers the session of its newest message, and that is how the server addresses
    // its answer.
    server->Send(serverInbox->last, Chat("answer", 1));
    // The answer can arrive before a ping has been measured, so both are waited for; until then
    // the ping may be negative.
    ASSERT_TRUE(Until([&] { return !clientInbox->texts.empty() && client->GetPing() >= 0; }));
    EXPECT_THAT(clientInbox->texts, ElementsAre("answer"));
    EXPECT_LT(client->GetPing(), 1000);
    // The 201 packets are the 200 short texts and the large one. Neither the refused "early" nor
    // the ping traffic counts as data.
    EXPECT_THAT(client->GetStatistics().ToString(),
                HasSubstr("ConnectTimes:1\nDisconnectTimes:0\nReceiveDataPackets:1\nSendDataPackets:201\n"));

    client->Disconnect();
    EXPECT_TRUE(client->IsConnected) << "until the event is delivered";
    ASSERT_TRUE(Until([&] { return !client->IsConnected; }));
    EXPECT_THAT(reasons, ElementsAre(EDisconnectReason::DisconnectPeerCalled));
}

TEST_F(LanTest, ASilentServerIsLeftAfterFourUnansweredQuestions) {
    // A plain socket server accepts the connection and takes in what comes, but nothing here ever
    // replies.
    SimpleTCP::Server silent;
    ASSERT_TRUE(silent.Start(port));
    auto settings = ClientSettings();
    // The statistics are needed by allArrived, which compares what the client says it has sent
    // with what has come in.
    settings->DisableMultithreading().EnableStatistics();
    StartClient(settings);
    ASSERT_TRUE(Until([&] { return client->IsConnected; }));

    std::vector<std::string> questions;
    // Empties the server's event queue, keeps the data and skips connects and the like. It is true
    // once no question is still on its way.
    const auto allArrived = [&] {
        SimpleTCP::Message message;
        while (silent.GetNextMessage(message))
            if (message.eventType == SimpleTCP::EventType::Data) questions.push_back(message.data);
        return int64_t(questions.size()) == client->session->GetStatistics()->SendHeatBeatPackets;
    };
    // The first question comes with the 16th step of 500 ms, the others 16 or 17 steps later each; the fifth
    // is not asked any more.
    int steps = 0;
    // Time is passed to Update as a number, so forty simulated seconds need no real ones. The log
    // line ends the loop; 100 steps are the bound if it never comes.
    for (; GetLog().find("ClientHeardBeatUpdate Disconnect!") == std::string::npos && steps < 100; ++steps) {
        client->Update(0.5f);
        // Waits for questions without updating the client, so its clock stands still meanwhile and
        // a slow socket can't shift the count of steps.
        for (int wait = 0; !allArrived() && wait < 10'000; ++wait)
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    // The first wait takes 16 steps and the four after it 16 or 17 each, which gives 80 to 84,
    // inside the allowed 75 to 85.
    EXPECT_NEAR(steps, 5 * 16, 5);
    // A question is a bare header of five bytes with no body.
    EXPECT_EQ(questions, std::vector<std::string>(4, std::string("\0\1\0\0\0", 5)));
    ASSERT_TRUE(Until([&] { return !client->IsConnected; }));
    EXPECT_THAT(reasons, ElementsAre(EDisconnectReason::Timeout));
}

// Both transports are driven as the engine does it. What is too large is dropped, the connection stays.
TEST_F(LanTest, TransportsCarryMessagesUpToTheirLimit) {
    // The first size must pass and each further one must be refused by Send. A failed ASSERT
    // leaves just this lambda, and the test goes on with the next pair.
    auto carry = [&](INetworkTransport& from, INetworkTransport& to, const std::vector<size_t>& sizes) {
        std::vector<size_t> received;
        ASSERT_TRUE(to.Start(port));
        ASSERT_TRUE(from.Connect("localhost", port));
        TransportEventData event;
        ASSERT_TRUE(Until([&] { return from.Receive(event); }));
        ASSERT_EQ(event.type, ENetworkEvent::ConnectEvent);
        for (size_t size : sizes)
            EXPECT_EQ(from.Send(0, std::string(size, 'x')), size == sizes[0]);
        // The three bytes of "end" close the series: once a message of size 3 has come, nothing
        // sent before it can still be under way, so a size that is missing was really dropped.
        EXPECT_TRUE(from.Send(0, "end"));
        ASSERT_TRUE(Until([&] {
            while (to.Receive(event))
                if (event.type == ENetworkEvent::DataEvent) received.push_back(event.data.size());
            return !received.empty() && received.back() == 3;
        }));
        // The inner loop ended with a Receive that found nothing, and that call must have cleared
        // the event.
        EXPECT_EQ(event.connectionId, 0) << "nothing is left of the last event";
        received.pop_back();
        // Both branches expect the first size alone: from {16384, 16385} just 16384 arrives.
        EXPECT_EQ(received, sizes.size() > 1 ? std::vector<size_t>{sizes[0]} : sizes);
        from.Destroy();
        to.Destroy();
        EXPECT_FALSE(from.Send(0, "late"));
    };
    TcpFrameTransport frameClient(false), frameServer(true);
    // 16384 bytes are the most a frame carries; one more is refused by the sender, before anything
    // reaches the peer.
    carry(frameClient, frameServer, {16384, 16385});
    SimpleTCPTransport simpleClient(false), simpleServer(true);
    carry(simpleClient, simpleServer, {3'000'000});
}

TEST_F(LanTest, ABrokenFrameEndsOnlyItsConnectionAndABrokenPacketNone) {
    auto settings = ServerSettings();
    settings->EnableEncryption().SetMsgCompress("gzip");
    int left = 0;
    StartServer(settings);
    server->OnPeerDisconnected += [&](const Ptr<Session>&, const EDisconnectInfo&) { ++left; };
    // This client neither encrypts nor compresses although the server does. Its text still arrives
    // at the end, as a receiver goes by the flags in the packet and not by its own settings.
    StartClient(ClientSettings());
    ASSERT_TRUE(Until([&] { return client->IsConnected; }));

    // Sets the flags of the header directly, so a packet can claim to be encrypted or compressed
    // when its body is not.
    auto packet = [&](int isEncryption, int isCompress, int type, int property, const std::string& body) {
        return Frame(MsgPackest::Write2Bytes(uint8_t(isEncryption), uint8_t(isCompress), uint8_t(type),
                                             uint8_t(property), body));
    };
    SimpleTCP::TCPSession stranger{SimpleTCP::SocketSettings()};
    stranger.Connect("127.0.0.1", port);
    // The frames are all whole, so the reader finds the start of the next one after each bad
    // packet. In order they have no header, a header one byte short, version 1, an unknown
    // property, a body too short to decrypt, compression 7, a body that is no gzip, a body under
    // four bytes, and a text longer than the packet. The last one is readable: four bytes, the
    // length 7 and the type name "Unknown".
    stranger.Send(Frame("") + Frame("1234") + Frame(std::string("\1\0\0\0\0junk", 9)) +
                  packet(0, 0, 0, 77, "") + packet(1, 0, 0, 0, "ab") + packet(0, 1, 7, 0, "abcd") +
                  packet(0, 1, 0, 0, "no gzip") + packet(0, 0, 0, 0, "abc") + packet(0, 0, 0, 0, unreadable) +
                  packet(0, 0, 0, 0, std::string("1234\0\0\0\7Unknown", 15)));
    // "Unknown" was sent last, so once it is here the packets before it have been dealt with and
    // the log can be checked without more waiting.
    ASSERT_TRUE(Until([&] { return !serverInbox->texts.empty(); }));
    // The inbox notes the name of the type when the message is no Chat.
    EXPECT_THAT(serverInbox->texts, ElementsAre("Unknown"));
    for (const char* line :
         {"没有完整的消息头", "消息版本不一致：1 Loacal:0", "By msgProperty:77", "消息解密错误",
          "不支持的压缩方式：7", "解压错误", "消息序列化失败", "No msgType:Unknown"})
        EXPECT_THAT(GetLog(), HasSubstr(line));
    EXPECT_EQ(left, 0);

    // A length that no frame may have: what follows can't be told apart any more.
    stranger.Send(std::string("\x7f\xff\xff\xff", 4));
    // The length 7F FF FF FF claims 2,147,483,647 bytes. Only the stranger has to go for it; the
    // client on the same server goes on sending.
    ASSERT_TRUE(Until([&] { return left == 1; }));
    EXPECT_TRUE(client->Send(Chat("still here", 0)));
    ASSERT_TRUE(Until([&] { return serverInbox->texts.size() == 2; }));
    EXPECT_EQ(serverInbox->texts[1], "still here");
}

TEST_F(LanTest, ALostClientComesBackUntilItIsToldToStop) {
    StartServer(ServerSettings());
    bool isKnown = false;
    server->OnPeerConnected += [&](const Ptr<Session>&) { isKnown = true; };
    auto settings = ClientSettings();
    settings->EnableReconnect();
    StartClient(settings);
    // The client may see the connection before the server does. Without waiting for isKnown, there
    // might be no connection 1 to end below.
    ASSERT_TRUE(Until([&] { return client->IsConnected && isKnown; }));
    // Holding the old session keeps it alive, so a new one can't get the same address and pass for
    // it in the comparison.
    const auto first = client->session;

    server->GetTransport()->Disconnect(1, EDisconnectReason::DisconnectPeerCalled);
    ASSERT_TRUE(Until([&] { return client->session != first; }));
    // The client gets ConnectionFailed, not the reason that was handed to the server's transport.
    // It is this outcome that makes it connect again.
    EXPECT_THAT(reasons, ElementsAre(EDisconnectReason::ConnectionFailed));

    server.reset();
    // With the server gone the client keeps trying. Waiting for Connecting makes sure that
    // Disconnect hits it in the middle of an attempt.
    ASSERT_TRUE(Until([&] { return client->GetConnectState() == NetConnectState::Connecting; }));
    client->Disconnect();
    ASSERT_TRUE(Until([&] { return client->GetConnectState() == NetConnectState::DisConnected; }));
    // The server returns on the same port, so a client that still tried would find it and the
    // check below would fail.
    StartServer(ServerSettings());
    EXPECT_FALSE(server->Start(port)) << "it listens already";
    EXPECT_FALSE(NetworkServerManager(ServerSettings()).Start(port)) << "the port is taken";
    const int64_t start = GetTicks();
    // Until serves as a clock of one and a half seconds here. It keeps updating the client, which
    // therefore has every chance to come back.
    Until([&] { return GetTicks() - start > DateTime::TicksPerSecond * 3 / 2; });
    EXPECT_EQ(client->GetConnectState(), NetConnectState::DisConnected) << "it stays away";
    // Having been told to stop isn't final: an explicit Connect works, and it needs no address
    // after the one in StartClient.
    ASSERT_TRUE(client->Connect());
    ASSERT_TRUE(Until([&] { return client->IsConnected; }));
}

TEST_F(LanTest, ReliableUdpCarriesMessagesForThoseWithTheKey) {
    const auto udp = [](bool isServer, const std::string& key) {
        auto transport = MakePtr<ReliableUdpTransport>(isServer);
        transport->SetConnectKey(key);
        return transport;
    };
    const auto clientWith = [&](const std::string& key) {
        return ClientConfiguration::NewDefaultConfiguration(udp(false, key), MakePtr<NetCustomSerializer>(),
                                                            clientInbox);
    };
    // Without a key the server doesn't start at all, rather than let everyone in.
    EXPECT_FALSE(udp(true, "")->Start(port));
    StartServer(ServerConfiguration::NewDefaultConfiguration(udp(true, "key"), MakePtr<NetCustomSerializer>(),
                                                             serverInbox));
    int came = 0, left = 0;
    server->OnPeerConnected += [&](const Ptr<Session>&) { ++came; };
    server->OnPeerDisconnected += [&](const Ptr<Session>&, const EDisconnectInfo&) { ++left; };

    StartClient(clientWith("other"));
    ASSERT_TRUE(Until([&] { return !reasons.empty(); }));
    // A wrong key is told apart from a server that can't be reached, by a reason of its own.
    EXPECT_THAT(reasons, ElementsAre(EDisconnectReason::ConnectionRejected));

    // Replaces the rejected client; the server runs on and must accept this one.
    StartClient(clientWith("key"));
    ASSERT_TRUE(Until([&] { return client->IsConnected; }));
    // More than a TCP frame of this code takes, and sent uncompressed, so this transport has to
    // carry the size by itself.
    const std::string large(20'000, 'x');
    client->Send(Chat(large, 0));
    ASSERT_TRUE(Until([&] { return !serverInbox->texts.empty(); }));
    server->Send(serverInbox->last, Chat("answer", 1));
    ASSERT_TRUE(Until([&] { return !clientInbox->texts.empty(); }));
    EXPECT_THAT(serverInbox->texts, ElementsAre(large));
    EXPECT_THAT(clientInbox->texts, ElementsAre("answer"));

    client->Disconnect();
    // Waiting for the server's side is necessary, as the client's Disconnect returns before the
    // server has heard of it.
    ASSERT_TRUE(Until([&] { return left == 1; }));
    // The rejected client was never announced: one peer came and the same one left.
    EXPECT_EQ(came, 1);
    // The inbox still holds the session of the peer that left, and sending to it must fail
    // cleanly.
    EXPECT_FALSE(server->Sendbytes(serverInbox->last, "late"));
}

TEST_F(LanTest, AStrangerCanMakeTheServerHoldOnlySoMuch) {
    StartServer(ServerSettings());
    // A compressed data packet. A run of one letter shrinks to very little, so the frame is small
    // while its content is not.
    const auto packed = [](size_t size) {
        return Frame(MsgPackest::Write2Bytes(0, 1, 0, 0, ZipUtils::CompressBytes(std::string(size, 'x'))));
    };
    std::list<SimpleTCP::TCPSession> strangers;
    // One connection more than the server holds, because of the <=. The last one is therefore
    // turned away, while the others stay.
    for (size_t i = 0; i <= TcpFrameTransport::MaxConnections; ++i)
        strangers.emplace_back(SimpleTCP::SocketSettings()).Connect("127.0.0.1", port);
    // Receive returns when the server has ended the connection. Its main thread stands still all the while.
    strangers.back().StartReceive([](std::string) {});
    // 2,000,000 bytes are too much for one message. The two of 600,000 pass that limit singly but
    // not the one for waiting messages, since no update takes the first away before the second
    // comes.
    strangers.front().Send(packed(2'000'000) + packed(600'000) + packed(600'000));
    strangers.front().StartReceive([](std::string) {});
    EXPECT_THAT(GetLog(), HasSubstr("unpacks to more than 1 MB"));
    EXPECT_THAT(GetLog(), HasSubstr("Too many messages are waiting"));

    // One that asks for echoes and never reads them.
    const std::string ping = Packet(MsgProperty::Ping, std::string(16000, 'x'));
    // Packets of 16000 bytes still fit a frame. The second stranger is used because the first has
    // lost its connection. Its unread echoes pile up until the server ends the connection and Send
    // fails, long before 10,000 pings, or 160 MB.
    int sent = 0;
    while (sent < 10'000 && std::next(strangers.begin())->Send(ping))
        ++sent;
    EXPECT_LT(sent, 10'000);
}

TEST_F(LanTest, AStrangerCantFillTheLog) {
    StartServer(ServerSettings());
    int left = 0;
    server->OnPeerDisconnected += [&](const Ptr<Session>&, const EDisconnectInfo&) { ++left; };
    // Counts in one copy of the log, which other threads can't extend while it is searched. With
    // "\n" it yields the number of lines.
    const auto countLines = [&](const char* text) {
        int count = 0;
        const std::string log = GetLog();
        for (size_t at = log.find(text); at != std::string::npos; at = log.find(text, at + 1))
            ++count;
        return count;
    };
    // The newer one connects first and stays to the end, to show that what happens to the others
    // doesn't touch it.
    SimpleTCP::TCPSession newer{SimpleTCP::SocketSettings()}, broken{SimpleTCP::SocketSettings()};
    newer.Connect("127.0.0.1", port);
    broken.Connect("127.0.0.1", port);
    for (int i = 0; i < 50; ++i)
        broken.Send(Packet(MsgProperty::Data, "no"));
    ASSERT_TRUE(Until([&] { return left == 1; }));
    // After 20 faulty packets the connection is ended, so the other 30 leave no line.
    EXPECT_EQ(countLines("消息没有计数"), 20);

    // Some can only be told by the main thread, where thousands may wait by then.
    SimpleTCP::TCPSession busy{SimpleTCP::SocketSettings()};
    busy.Connect("127.0.0.1", port);
    std::string packets;
    for (int i = 0; i < 1000; ++i)
        packets += Packet(MsgProperty::Data, unreadable);
    // The unknown property 76 is noticed on arrival, without the main thread. Its line tells that
    // the thousand packets before it have been received.
    busy.Send(packets + Packet(76, ""));
    // Sleeps instead of calling Until, which would update the server and handle packets before all
    // of them are queued.
    while (countLines("msgProperty:76") == 0)
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
    ASSERT_TRUE(Until([&] { return left == 2; }));
    // Of the thousand packets already waiting, those after the twentieth are dropped without a
    // line, although they arrived before the connection was ended.
    EXPECT_EQ(countLines("消息序列化失败"), 20);

    // What it doesn't know may be meant for a newer server.
    for (int i = 0; i < 1000; ++i)
        newer.Send(Packet(77, ""));
    // After a thousand unknown packets a good one still gets through, so unknown properties don't
    // count as faults that end a connection.
    newer.Send(Packet(MsgProperty::Data, std::string("1234\0\0\0\7Unknown", 15)));
    ASSERT_TRUE(Until([&] { return !serverInbox->texts.empty(); }));
    // The bound covers the whole log, with the lines from all three strangers.
    EXPECT_LT(countLines("\n"), 2 * LogHook::LinesInAMinute + 10);
    EXPECT_EQ(left, 2);
}

TEST_F(LanTest, AClientReadsOnWhateverItsServerSends) {
    SimpleTCP::Server broken;
    ASSERT_TRUE(broken.Start(port));
    StartClient(ClientSettings());
    ASSERT_TRUE(Until([&] { return client->IsConnected; }));
    // 50 unreadable messages are well past the 20 that end a connection at the server; the client
    // has no such limit. SimpleTCP::Server adds the length itself, so Frame isn't used here.
    for (int i = 0; i < 50; ++i)
        broken.Send(1, MsgPackest::Write2Bytes(MsgProperty::Data, unreadable));
    broken.Send(1, MsgPackest::Write2Bytes(MsgProperty::Data, std::string("1234\0\0\0\7Unknown", 15)));
    ASSERT_TRUE(Until([&] { return !clientInbox->texts.empty(); }));
    EXPECT_TRUE(client->IsConnected);
}

TEST_F(LanTest, SilentConnectionsMakeRoom) {
    StartServer(ServerConfiguration::NewDefaultConfiguration(MakePtr<TcpFrameTransport>(true, 300),
                                                             MakePtr<NetCustomSerializer>(), serverInbox));
    std::list<SimpleTCP::TCPSession> silent;
    // Exactly as many as the server holds, so there is no place for the client until some of them
    // are ended.
    for (size_t i = 0; i < TcpFrameTransport::MaxConnections; ++i)
        silent.emplace_back(SimpleTCP::SocketSettings()).Connect("127.0.0.1", port);
    auto settings = ClientSettings();
    // The first attempts may be turned away, and the client has to try again by itself until a
    // place is free.
    settings->EnableReconnect();
    StartClient(settings);
    EXPECT_TRUE(Until([&] {
        // Sends in every round while connected, because a message given to a connection that is
        // then turned away is lost.
        if (client->IsConnected) client->Send(Chat("there is room", 0));
        return !serverInbox->texts.empty();
    }));
}

TEST_F(LanTest, WhoDoesNotLogInMakesRoomToo) {
    using namespace SimpleNetManager;
    ASSERT_TRUE(NetServer::Start(port));
    std::vector<Ptr<Session>> peers;
    NetServer::GetNetManager()->OnPeerConnected +=
        [&](const Ptr<Session>& session) { peers.push_back(session); };
    std::list<SimpleTCP::TCPSession> connections;
    // Waits until the server has announced the peer, so peers[i] belongs to the i-th connection.
    // Update(0) lets no time pass, which keeps the visits exactly as long as the steps below make
    // them.
    const auto connect = [&] {
        connections.emplace_back(SimpleTCP::SocketSettings()).Connect("127.0.0.1", port);
        ASSERT_TRUE(Until([&] {
            NetServer::Update(0);
            return peers.size() == connections.size();
        }));
    };
    connect();
    const auto viewer = MakePtr<Player>(peers[0], "viewer");
    PlayerManager::AddPlayer(viewer);
    connect();
    NetServer::Update(LoginService::LongestVisit / 2);
    connect();
    // Now the first two have been here for two halves, the whole of LongestVisit, and the third
    // for one half. The first stays all the same because a player belongs to it.
    NetServer::Update(LoginService::LongestVisit / 2);
    EXPECT_FALSE(peers[0]->isClosed);
    EXPECT_TRUE(peers[1]->isClosed);
    EXPECT_FALSE(peers[2]->isClosed);
    // Players and NetServer are reached through static calls and outlive this test, so both are
    // put back for the next one.
    PlayerManager::RemovePlayer(viewer);
    NetServer::Stop();
}

TEST_F(LanTest, AMessageIsOnlyBuiltForThoseWhoMaySendIt) {
    using namespace SimpleNetManager;
    const auto dispatcher = MakePtr<MessageDispatcher>(true);
    std::vector<std::string> heard;
    dispatcher->RegisterMsgEvent<Chat>(
        [&](const NetMessageData& message) { heard.push_back(message.GetMessage<Chat>()->text); });
    StartServer(ServerConfiguration::NewDefaultConfiguration(MakePtr<TcpFrameTransport>(true),
                                                             MakePtr<NetCustomSerializer>(), dispatcher));
    Ptr<Session> peer;
    server->OnPeerConnected += [&](const Ptr<Session>& session) { peer = session; };
    StartClient(ClientSettings());
    ASSERT_TRUE(Until([&] { return client->IsConnected && peer; }));

    // The counter is static and other tests raise it too, so it starts from zero here.
    Chat::readCount = 0;
    client->Send(Chat("too early", 0));
    // The refusal shows nowhere but in the log, so the log is what the test waits for.
    ASSERT_TRUE(Until([&] { return GetLog().find("No Login cant use msg:Chat") != std::string::npos; }));
    // The message was refused by its type name alone; Deserialize never ran on bytes from someone
    // who hadn't logged in.
    EXPECT_EQ(Chat::readCount, 0);

    // Being logged in means that a player with this session is known to PlayerManager. The
    // dispatcher asks anew, so the same connection may send from now on.
    const auto player = MakePtr<Player>(peer, "player");
    PlayerManager::AddPlayer(player);
    client->Send(Chat("hello", 0));
    EXPECT_TRUE(Until([&] { return !heard.empty(); }));
    EXPECT_THAT(heard, ElementsAre("hello"));
    PlayerManager::RemovePlayer(player);
}

TEST_F(LanTest, AClientMayChangeItsMindAtAnyTime) {
    StartServer(ServerSettings());
    StartClient(ClientSettings());
    // No update has run since StartClient, so the first attempt is still open. It must be given up
    // at once, or the next Connect would be refused as a second attempt.
    client->Disconnect();
    ASSERT_TRUE(client->Connect());
    ASSERT_TRUE(Until([&] { return client->IsConnected; }));
    client->Send(Chat("second attempt", 0));
    ASSERT_TRUE(Until([&] { return !serverInbox->texts.empty(); }));
    // The abandoned attempt reports its end once, and the second one isn't disturbed by it.
    EXPECT_THAT(reasons, ElementsAre(EDisconnectReason::DisconnectPeerCalled));

    client->Stop();
    // Disconnect after Stop must do no harm, though nothing is left to end.
    client->Disconnect();
    EXPECT_FALSE(client->IsConnected);
}

TEST(LanCipherTest, IsRC4WithAKeyFromItsIndex) {
    // A widely published RC4 test vector, which checks the bare cipher without the key index.
    EXPECT_EQ(MsgEncryptionRC4::Encrypt("Key", "Plaintext"), "\xBB\xF3\x16\xE8\xD9\x40\xAF\x0A\xD3");

    // The first two share their keys; the stranger has the same index but a text of its own.
    MsgEncryptionRC4 one(0), other(0), stranger(0, std::string(60, 'a'));
    Session sender(1), receiver(2);
    const std::string secret = one.Encryption(sender, "hello");
    // Four bytes in front of the five of "hello" tell which key was used.
    EXPECT_EQ(secret.size(), 9u);
    // Has to come before the next check: decrypting ties the receiver's session to the key that
    // the message named.
    EXPECT_EQ(other.Decryption(receiver, secret), "hello");
    EXPECT_EQ(secret.substr(0, 4), other.Encryption(receiver, "back").substr(0, 4)) << "the same key back";
    EXPECT_NE(stranger.Decryption(*MakePtr<Session>(3), secret), "hello");
}
