/*
 * Makes or takes over one TCP socket and carries length-prefixed frames over it. StartReceive
 * reads chunks, EndReceive collects them in a buffer, and ReadData cuts whole payloads out of it
 * for the callback. The threads meet in a few atomics: endReason keeps the first reason for the
 * end, and Disconnect shuts the socket down to wake whoever is blocked on it. Connect has to
 * succeed before Send or StartReceive, unless the session was given an accepted socket.
 */
#include "devtools/lan/transport/SimpleTCP/TCPSession.h"

#include <fcntl.h>
#include <netdb.h>
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cerrno>
#include <cstring>
#include <memory>

#include "base/Error.h"
#include "devtools/lan/transport/SimpleTCP/Logger.h"
#include "devtools/lan/transport/SimpleTCP/Utils.h"
#include "framework/util/RunDetached.h"

namespace SimpleNetCore::SimpleTCP {

TCPSession::TCPSession(const SocketSettings& settings, int acceptedSocket)
    : settings(settings), socket(acceptedSocket), isConnected(acceptedSocket >= 0) {
    if (!isConnected) return;
    Apply();
    // Only accepted sockets get this limit; a session that connects by itself may wait for data
    // without end.
    SetTimeout(SO_RCVTIMEO, settings.ReceiveTimeout);
}

TCPSession::~TCPSession() {
    // Disconnect only shuts the socket down, so the descriptor is given back here.
    if (socket >= 0) close(socket);
}

void TCPSession::Apply() {
    const int noDelay = settings.NoDelay;
    setsockopt(socket, IPPROTO_TCP, TCP_NODELAY, &noDelay, sizeof noDelay);
    SetTimeout(SO_SNDTIMEO, settings.SendTimeout);
}

void TCPSession::SetTimeout(int option, int milliseconds) {
    // 1500 ms become 1 s and 500 * 1000 = 500000 microseconds.
    const timeval timeout{milliseconds / 1000, milliseconds % 1000 * 1000};
    setsockopt(socket, SOL_SOCKET, option, &timeout, sizeof timeout);
}

// Waits for a connection that is being made, in short steps so that it can be given up. Gives 0 or the error.
static int FinishConnect(int socket, const std::atomic<DisconnectReason>& endReason) {
    pollfd waiting{socket, POLLOUT, 0};
    while (endReason == DisconnectReason::None) {
        const int ready = poll(&waiting, 1, 50);
        if (ready < 0 && errno != EINTR) return errno;
        if (ready <= 0) continue;
        // Ready to write only means that the attempt is over; SO_ERROR tells whether it succeeded,
        // with 0 for success.
        int problem = 0;
        socklen_t size = sizeof problem;
        getsockopt(socket, SOL_SOCKET, SO_ERROR, &problem, &size);
        return problem;
    }
    return ECANCELED;
}

static std::shared_ptr<addrinfo> LookUp(const std::string& host, int port) {
    addrinfo wanted{};
    wanted.ai_socktype = SOCK_STREAM;
    addrinfo* found = nullptr;
    const int failure = getaddrinfo(host.c_str(), std::to_string(port).c_str(), &wanted, &found);
    if (failure != 0) throw Error(gai_strerror(failure));
    // The shared pointer frees the list even when nobody collects the result of the lookup any
    // more.
    return {found, freeaddrinfo};
}

// Looks the name up, then tries its addresses in order until one answers. The lookup gets copies
// of its arguments because it may outlast this call. When all addresses fail, the error of the
// last one is thrown.
void TCPSession::Connect(const std::string& ip, int port) {
    // Nothing can end the lookup of a name, but who gives up must not have to wait for it.
    auto lookup = RunDetached([ip, port] { return LookUp(ip, port); });
    while (lookup.wait_for(std::chrono::milliseconds(5)) != std::future_status::ready)
        if (HasEnded()) throw Error(std::strerror(ECANCELED));

    const std::shared_ptr<addrinfo> addresses = lookup.get();
    // Stays when the session is ended before the first address is tried.
    int problem = ECANCELED;
    for (addrinfo* at = addresses.get(); at && endReason == DisconnectReason::None; at = at->ai_next) {
        const int made = ::socket(at->ai_family, SOCK_STREAM | SOCK_CLOEXEC | SOCK_NONBLOCK, 0);
        if (made < 0) {
            problem = errno;
            continue;
        }
        problem = connect(made, at->ai_addr, at->ai_addrlen) == 0 ? 0 : errno;
        if (problem == EINPROGRESS) problem = FinishConnect(made, endReason);
        if (problem != 0) {
            close(made);
            continue;
        }
        // Non-blocking mode served only to make the attempt interruptible; Send and StartReceive
        // count on blocking calls.
        fcntl(made, F_SETFL, fcntl(made, F_GETFL) & ~O_NONBLOCK);
        // Stored before endReason is read again, while Disconnect sets endReason before it reads
        // the socket. Whichever comes second sees the other's step, so a shutdown can't be missed.
        socket = made;
        Apply();
        isConnected = true;
        // Somebody may have given up just before the socket was there to be shut down.
        if (endReason != DisconnectReason::None) Disconnect(endReason);
        return;
    }
    throw Error(std::strerror(problem));
}

bool TCPSession::Send(std::string_view bytes) {
    while (!bytes.empty()) {
        // Without MSG_NOSIGNAL, writing to a closed connection would raise SIGPIPE, which ends the
        // process by default.
        const ssize_t sent = send(socket, bytes.data(), bytes.size(), MSG_NOSIGNAL);
        if (sent < 0 && errno == EINTR) continue;
        if (sent < 0) {
            // After a wanted disconnect the failure is expected and not logged. An expired send
            // timeout also ends up here.
            if (endReason == DisconnectReason::None) Logger::LogError(std::strerror(errno));
            Disconnect(DisconnectReason::ConnectionFailed);
            return false;
        }
        // The system may take less than offered: of 10 bytes with 4 sent, the last 6 go in the
        // next round.
        bytes.remove_prefix(size_t(sent));
    }
    return true;
}

void TCPSession::Disconnect(DisconnectReason reason) {
    auto none = DisconnectReason::None;
    // Succeeds only while no reason is set, so later calls leave the first one in place.
    endReason.compare_exchange_strong(none, reason);
    isConnected = false;
    if (socket >= 0) shutdown(socket, SHUT_RDWR);
}

DisconnectReason TCPSession::StartReceive(const std::function<void(std::string payload)>& onRecevePackets) {
    std::string chunk(64 * 1024, '\0');
    while (endReason == DisconnectReason::None) {
        const ssize_t received = recv(socket, chunk.data(), chunk.size(), 0);
        if (received < 0 && errno == EINTR) continue;
        // 0 means that the peer has closed its side; below 0 is an error or the receive timeout.
        if (received <= 0) break;
        EndReceive(std::string_view(chunk).substr(0, size_t(received)), onRecevePackets);
    }
    // Fills in a reason where none was given, so the result is never None. An exception from the
    // callback skips this and leaves the disconnect to the caller.
    Disconnect(DisconnectReason::ConnectionFailed);
    return endReason;
}

void TCPSession::EndReceive(std::string_view bytes,
                            const std::function<void(std::string payload)>& onRecevePackets) {
    receiveBuffer.WriteBuffer(bytes);
    // One chunk may complete several frames or none; an unfinished one stays in the buffer for the
    // next call.
    for (std::string payload; ReadData(payload);)
        onRecevePackets(std::move(payload));
}

bool TCPSession::ReadData(std::string& payload) {
    const std::string_view buffered = receiveBuffer.Read();
    if (buffered.size() < 4) return false;
    const int length = Utils::BytesToIntBigEndian(buffered);
    // With a limit of 16384, the bytes 0, 0, 64, 1 mean 16385 and end the connection. A set top
    // bit reads as negative.
    if (length < 0 || length > settings.MaxPacketLength) {
        // What follows can't be told apart from a frame any more, so the connection has no use left.
        Logger::Log("Buffer异常保护：" + std::to_string(buffered.size()));
        receiveBuffer.Clear();
        Disconnect(DisconnectReason::ConnectionFailed);
        return false;
    }
    // The prefix is still in the buffer, hence the 4. For length 3 with 6 bytes buffered, only 2
    // of the payload are there, so nothing is removed and the prefix is read again later. Length 0
    // gives an empty payload.
    if (!receiveBuffer.ReadBuffer(payload, 4, size_t(length))) return false;
    receiveBuffer.Remove(size_t(length) + 4);
    return true;
}

std::string TCPSession::GetAddress() const {
    sockaddr_storage address{};
    socklen_t size = sizeof address;
    char text[NI_MAXHOST] = "";
    // On failure the text stays empty, and so does the result.
    if (getpeername(socket, reinterpret_cast<sockaddr*>(&address), &size) == 0)
        getnameinfo(reinterpret_cast<sockaddr*>(&address), size, text, sizeof text, nullptr, 0,
                    NI_NUMERICHOST);
    const std::string_view mapped = "::ffff:";
    // A listener for both families shows IPv4 peers in IPv6 form; dropping the 7 characters leaves
    // the plain IPv4 address.
    return std::string_view(text).starts_with(mapped) ? text + mapped.size() : text;
}

}  // namespace SimpleNetCore::SimpleTCP
