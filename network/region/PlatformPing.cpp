/*
 * Measures one round trip with an ICMP echo. The constructor sends it and the owner then polls
 * IsDone, which reads what has arrived without blocking. GetTime gives milliseconds, or -1 while
 * there is no reply and when sending failed. A factory given to SetFactory replaces this
 * implementation for pings created afterwards.
 */
#include "network/region/PlatformPing.h"

#include <arpa/inet.h>
#include <netinet/icmp6.h>
#include <netinet/in.h>
#include <netinet/ip_icmp.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <chrono>
#include <cstdint>
#include <cstring>
#include <random>

namespace {

using Clock = std::chrono::system_clock;

// The Internet checksum: the 16-bit words are summed, the carries added back and the result
// inverted. Words are taken as they lie in memory, so the result is stored without htons. An odd
// last byte would be left out; Echo has 16 bytes.
uint16_t Checksum(const void* data, size_t size) {
    uint32_t sum = 0;
    for (size_t i = 0; i + 1 < size; i += 2) {
        uint16_t word;
        std::memcpy(&word, static_cast<const char*>(data) + i, sizeof word);
        sum += word;
    }
    // One pass may carry again: 0x1FFFF becomes 0x10000 and only then 1.
    while (sum >> 16)
        sum = (sum & 0xFFFF) + (sum >> 16);
    return uint16_t(~sum);
}

class SystemPing : public PlatformPing {
public:
    // Takes addresses in digits, not host names. Other text leaves the socket at -1, so IsDone is
    // true at once and the time stays -1.
    explicit SystemPing(const std::string& ip) {
        sockaddr_in v4{};
        sockaddr_in6 v6{};
        if (inet_pton(AF_INET, ip.c_str(), &v4.sin_addr) == 1) {
            v4.sin_family = AF_INET;
            Send(AF_INET, IPPROTO_ICMP, ICMP_ECHO, reinterpret_cast<const sockaddr*>(&v4), sizeof v4);
        } else if (inet_pton(AF_INET6, ip.c_str(), &v6.sin6_addr) == 1) {
            v6.sin6_family = AF_INET6;
            Send(AF_INET6, IPPROTO_ICMPV6, ICMP6_ECHO_REQUEST, reinterpret_cast<const sockaddr*>(&v6),
                 sizeof v6);
        }
    }
    ~SystemPing() override {
        if (socket >= 0) close(socket);
    }

    bool IsDone() override {
        // Skips foreign packets until ours is found or nothing is left to read.
        while (socket >= 0 && time < 0 && Receive()) {
        }
        return socket < 0 || time >= 0;
    }
    int GetTime() const override { return time; }

private:
    struct Echo {
        uint8_t type;
        uint8_t code = 0;
        uint16_t checksum = 0;
        uint16_t id = 0;
        uint16_t sequence;
        uint64_t mark;
    };

    void Send(int family, int protocol, uint8_t type, const sockaddr* address, socklen_t size) {
        // Most systems let anybody send echoes this way; others only the administrator, over a raw socket.
        socket = ::socket(family, SOCK_DGRAM | SOCK_NONBLOCK | SOCK_CLOEXEC, protocol);
        if (socket < 0) socket = ::socket(family, SOCK_RAW | SOCK_NONBLOCK | SOCK_CLOEXEC, protocol);
        if (socket < 0) return;
        const int yes = 1;
        // Asks the system to attach the arrival time that ArrivalTime reads.
        setsockopt(socket, SOL_SOCKET, SO_TIMESTAMP, &yes, sizeof yes);
        static std::atomic<uint16_t> s_sequence = 0;
        // The factor repeats the 32 random bits in both halves: 1 would give 0x100000001.
        mark = std::random_device()() * uint64_t{0x100000001} + s_sequence;
        Echo echo{.type = type, .sequence = htons(++s_sequence), .mark = mark};
        // Computed while the field itself is still 0, as the checksum requires.
        echo.checksum = Checksum(&echo, sizeof echo);
        sentAt = Clock::now();
        // Closing here makes IsDone true, so nobody waits for a reply to an echo that never left.
        if (sendto(socket, &echo, sizeof echo, 0, address, size) < 0) {
            close(socket);
            socket = -1;
        }
    }

    // False when nothing more has come.
    bool Receive() {
        char packet[256], control[128];
        iovec part{packet, sizeof packet};
        msghdr message{};
        message.msg_iov = &part;
        message.msg_iovlen = 1;
        message.msg_control = control;
        message.msg_controllen = sizeof control;
        const ssize_t size = recvmsg(socket, &message, 0);
        if (size < 0) return false;
        // Raw sockets get every echo of the machine, with its IP header; ours end with our mark. On loopback
        // the question itself comes by as well.
        if (size < ssize_t(sizeof(Echo))) return true;
        // Counted from the end, so a header in front doesn't matter: of 36 bytes with a 20-byte IP
        // header the echo starts at 20, of 16 bytes at 0.
        const char* start = packet + size - sizeof(Echo);
        uint64_t received;
        std::memcpy(&received, start + offsetof(Echo, mark), sizeof received);
        const auto type = uint8_t(*start);
        if (received != mark || (type != ICMP_ECHOREPLY && type != ICMP6_ECHO_REPLY)) return true;
        const auto took =
            std::chrono::duration_cast<std::chrono::milliseconds>(ArrivalTime(message) - sentAt);
        // The wall clock may be set back in between. A negative time would look like no reply yet,
        // so it becomes 0.
        time = std::max(0, int(took.count()));
        return false;
    }

    // The system notes when a packet comes, which may be long before the frame that asks.
    static Clock::time_point ArrivalTime(msghdr& message) {
        for (cmsghdr* part = CMSG_FIRSTHDR(&message); part; part = CMSG_NXTHDR(&message, part)) {
            if (part->cmsg_level != SOL_SOCKET || part->cmsg_type != SCM_TIMESTAMP) continue;
            timeval at;
            std::memcpy(&at, CMSG_DATA(part), sizeof at);
            return Clock::time_point(std::chrono::seconds(at.tv_sec) + std::chrono::microseconds(at.tv_usec));
        }
        // Without a time stamp the wait until this poll is counted too.
        return Clock::now();
    }

    int socket = -1;
    int time = -1;
    uint64_t mark = 0;
    Clock::time_point sentAt;
};

PlatformPing::Factory s_factory;

}  // namespace

std::unique_ptr<PlatformPing> PlatformPing::Create(const std::string& ip) {
    return s_factory ? s_factory(ip) : std::make_unique<SystemPing>(ip);
}

void PlatformPing::SetFactory(Factory factory) {
    s_factory = std::move(factory);
}
