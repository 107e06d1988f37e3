/*
 * Checks the KCP transport from single segments up to whole messages over UDP. Kcp gets its time
 * as an argument and hands its datagrams to a callback, so tests can set the clock and play the
 * line themselves. Two ends first talk over a simulated bad line; later UdpPeer echoes messages
 * over a real socket that loses datagrams, with NetworkManager at the other end.
 */
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <random>

#include "network/transport/KCPService.h"
#include "tests/network/NetworkFixture.h"

using namespace std::string_literals;
using enum NetworkState;
using testing::ElementsAre;

TEST(Kcp, TheHeadOfASegmentIsWhatPeersExpect) {
    std::string sent;
    Kcp kcp(1, [&](std::string_view datagram) { sent += datagram; });
    kcp.Send("hi");
    kcp.Update(0x01020304);
    // Numbers go out with the low byte first: the time 0x01020304 appears as 04 03 02 01. The
    // suffix s keeps the zero bytes, at which a plain C string would end.
    EXPECT_EQ(sent, "\x01\0\0\0\x51\0\x80\0\x04\x03\x02\x01\0\0\0\0\0\0\0\0\x02\0\0\0hi"s);

    // The answer names the time and the number of what came, and the first number that is missing.
    sent.clear();
    // This segment carries time 9, which the answer repeats. It also names 1 as the first missing
    // number, which confirms "hi", so the next update sends nothing but the answer.
    kcp.Input("\x01\0\0\0\x51\0\x80\0\x09\0\0\0\0\0\0\0\x01\0\0\0\x03\0\0\0you"s, 0x01020304);
    EXPECT_EQ(kcp.Receive(), "you");
    kcp.Update(0x01020304 + 10);
    EXPECT_EQ(sent, "\x01\0\0\0\x52\0\x80\0\x09\0\0\0\0\0\0\0\x01\0\0\0\0\0\0\0"s)
        << "and nothing is sent again";
}

// Two ends on a line that loses, repeats and overtakes, while the clock wraps.
TEST(Kcp, EveryMessageArrivesOnceAndInOrder) {
    struct Datagram {
        uint32_t arrivesAt;
        std::string bytes;
    };
    std::mt19937 random(7);
    // 4096 ms before the 32-bit clock wraps. At 5 ms a round it passes zero after about 820
    // rounds, in the middle of the traffic.
    uint32_t now = 0xFFFFF000;
    std::vector<Datagram> lines[2];
    const auto put = [&](std::vector<Datagram>& line) {
        return [&](std::string_view datagram) {
            EXPECT_LE(datagram.size(), Kcp::c_longestDatagram);
            const int luck = int(random() % 10);
            // Of ten datagrams, on average three are lost, one comes twice and six come once. Each
            // copy draws its own delay of 5 to 64 ms, which lets later ones overtake.
            const int copies = luck < 3 ? 0 : luck == 9 ? 2 : 1;
            for (int copy = 0; copy < copies; copy++)
                line.push_back({now + 5 + uint32_t(random() % 60), std::string(datagram)});
        };
    };
    // Each end writes to the line that the other one reads.
    Kcp ends[] = {{1, put(lines[1])}, {1, put(lines[0])}};

    std::vector<std::string> sent, received[2];
    // The number in front makes each message different, so a lost, repeated or misplaced one shows
    // in the comparison.
    for (int i = 0; i < 400; i++)
        sent.push_back(std::to_string(i) + std::string(random() % 5000, 'x'));
    sent.push_back(std::string(Kcp::c_longestMessage, 'y'));
    for (Kcp& end : ends)
        for (const std::string& message : sent)
            end.Send(message);

    // At most 100 seconds of simulated time; the loop ends as soon as both sides have everything.
    for (int i = 0; i < 20000 && (received[0].size() < sent.size() || received[1].size() < sent.size());
         i++) {
        now += 5;
        for (int side : {0, 1}) {
            // After an erase the next datagram moves into the same place, so the index advances
            // only past those still on their way.
            for (size_t at = 0; at < lines[side].size();) {
                if (!Kcp::IsReached(now, lines[side][at].arrivesAt)) {
                    at++;
                    continue;
                }
                ends[side].Input(lines[side][at].bytes, now);
                lines[side].erase(lines[side].begin() + ptrdiff_t(at));
            }
            // A slow reader fills the window of its peer now and then.
            if (i / 100 % 3 == 0) continue;
            // Not reached in rounds 0 to 99, 300 to 399 and so on; what has arrived must be kept
            // until then.
            while (std::optional<std::string> message = ends[side].Receive())
                received[side].push_back(std::move(*message));
        }
        for (Kcp& end : ends)
            end.Update(now);
    }
    // EXPECT_EQ would print hundreds of long texts on failure.
    EXPECT_TRUE(received[0] == sent);
    EXPECT_TRUE(received[1] == sent);
    EXPECT_THROW(ends[0].Send(std::string(Kcp::c_longestMessage + 1, 'x')), Error);
}

TEST(Kcp, StrangeDatagramsAreIgnored) {
    int datagrams = 0;
    Kcp kcp(1, [&](std::string_view) { datagrams++; });
    const std::string good = "\x01\0\0\0\x51\0\x80\0\0\0\0\0\0\0\0\0\0\0\0\0\x02\0\0\0hi"s;
    std::string otherConversation = good, tooLong = good, unknown = good, farAhead = good, endless = good;
    // Each copy spoils one thing: another conversation, a length of 3 with two bytes present, an
    // unknown command, the number 256 far ahead of the expected 0, and a fragment count of 255.
    // The cut one has 23 bytes, one less than a head.
    otherConversation[0] = 2;
    tooLong[20] = 3;
    unknown[4] = 99;
    farAhead[13] = 1;
    endless[5] = '\xFF';
    endless[12] = 1;
    for (const std::string& datagram :
         {""s, good.substr(0, 23), otherConversation, tooLong, unknown, farAhead, endless})
        kcp.Input(datagram, 0);
    EXPECT_FALSE(kcp.Receive());
    // An acknowledgement that claims a round trip of three weeks.
    kcp.Input("\x01\0\0\0\x52\0\x80\0\x01\0\0\x90\0\0\0\0\0\0\0\0\0\0\0\0"s, 0);
    // The proper segment still arrives, so none of the strange ones has taken its place or moved
    // the expected number.
    kcp.Input(good, 0);
    EXPECT_EQ(kcp.Receive(), "hi");
    EXPECT_FALSE(kcp.Receive());

    kcp.Send("lost");
    kcp.Update(0);
    // Forgets the first sending, so that only the repetition is counted.
    datagrams = 0;
    kcp.Update(1000);
    EXPECT_EQ(datagrams, 1) << "the claimed time does not delay sending it again";
}

// The server's end, in the hands of a test. It loses a third of the datagrams in both directions.
class UdpPeer {
public:
    UdpPeer() {
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        Listen();
    }
    ~UdpPeer() { Close(); }
    void Listen() {
        socket = ::socket(AF_INET, SOCK_DGRAM | SOCK_CLOEXEC | SOCK_NONBLOCK, 0);
        socklen_t size = sizeof address;
        if (bind(socket, reinterpret_cast<sockaddr*>(&address), size) != 0) throw Error("no port");
        // The first bind asks for port 0 and the system picks one. It is stored back in the
        // address, so a Listen after Close takes the same port again.
        getsockname(socket, reinterpret_cast<sockaddr*>(&address), &size);
    }
    void Close() {
        if (socket >= 0) close(socket);
        socket = -1;
    }
    int GetPort() const { return ntohs(address.sin_port); }

    // Sends back what it reads.
    void Work() {
        const auto now = uint32_t(
            std::chrono::duration_cast<std::chrono::milliseconds>(steady_clock::now().time_since_epoch())
                .count());
        char bytes[2048];
        socklen_t size = sizeof client;
        // The socket does not block, so the loop ends when nothing is waiting. It also notes the
        // sender's address, to which the answers go.
        for (ssize_t count; (count = recvfrom(socket, bytes, sizeof bytes, 0,
                                              reinterpret_cast<sockaddr*>(&client), &size)) >= 0;)
            if (!IsLost()) kcp.Input({bytes, size_t(count)}, now);
        while (std::optional<std::string> message = kcp.Receive()) {
            received += *message;
            kcp.Send(*message);
        }
        kcp.Update(now);
    }

    std::string received;

private:
    using steady_clock = std::chrono::steady_clock;
    bool IsLost() { return random() % 3 == 0; }

    int socket = -1;
    std::mt19937 random{3};
    sockaddr_in address{}, client{};
    // The conversation number must be the game's own, as datagrams of another conversation are
    // ignored.
    Kcp kcp{KCPService::c_conversation, [this](std::string_view datagram) {
                if (!IsLost())
                    sendto(socket, datagram.data(), datagram.size(), 0, reinterpret_cast<sockaddr*>(&client),
                           sizeof client);
            }};
};

TEST_F(NetworkFixture, TheGameCanSpeakOverDatagrams) {
    Use<JsonNetworkService, KCPService>();
    UdpPeer peer;
    // Closed, but its port stays known. Datagrams need no handshake, so the game reports a
    // connection although nobody listens.
    peer.Close();
    NetworkManager::SetServer("localhost", peer.GetPort());
    NetworkManager::Connect();
    EXPECT_TRUE(Reports({Connecting, Connected}));
    // Sent before there is anybody to read it.
    JsonValue record;
    record.Set("Content", std::string(200000, 'x'));
    NetworkManager::SendMessage("Big", record);
    NetworkManager::SendMessage("Small", JsonValue());
    // Sending to a port without a listener must not be reported as a break.
    EXPECT_FALSE(RunUntil([&] { return !states.empty(); }, 0.1));

    peer.Listen();
    // The peer has no thread of its own and works only while the condition is checked. Both
    // messages must come back whole and in order despite the losses.
    EXPECT_TRUE(RunUntil([&] {
        peer.Work();
        return messages.size() >= 2;
    }));
    EXPECT_THAT(messages, ElementsAre("Big" + std::string(200000, 'x'), "Small"));
    NetworkManager::DisConnect();
    EXPECT_TRUE(Reports({ConnectBreak}));
    EXPECT_FALSE(NetworkManager::IsConnect());

    // A name must be found also without a handshake, so this attempt fails as it does over TCP.
    NetworkManager::SetServer("no such host", 1);
    NetworkManager::Connect();
    EXPECT_TRUE(Reports({Connecting, FaildToConnect}));
}
