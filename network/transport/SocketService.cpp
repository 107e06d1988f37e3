/*
 * Runs one connection at a time on a thread of its own and lets other threads send through it.
 * Connect stops the current Connection, reports its end if nobody has yet, and makes the next. Run
 * then opens the socket and stays in Talk, a poll loop over the socket and an eventfd. Send queues
 * bytes under writeMutex and writes what it can; Talk writes the rest. Whoever sets isOver first
 * reports the end. Stop joins the old thread before a new one starts, so the read buffer and the
 * lookup need no lock.
 */
#include "network/transport/SocketService.h"

#include <arpa/inet.h>
#include <netdb.h>
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/eventfd.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cerrno>
#include <chrono>
#include <cstring>
#include <thread>
#include <utility>

#include "base/Error.h"
#include "base/Logger.h"
#include "base/Value.h"
#include "framework/util/RunDetached.h"

namespace {

[[noreturn]] void ThrowErrno(int number, const std::string& prefix = "") {
    throw Error(prefix + std::strerror(number));
}

// The first IPv4 address of a host, in digits.
std::string LookUp(const std::string& host) {
    addrinfo wanted{};
    wanted.ai_family = AF_INET;
    addrinfo* found = nullptr;
    const int problem = getaddrinfo(host.c_str(), nullptr, &wanted, &found);
    if (problem != 0) throw Error(gai_strerror(problem));
    char text[INET_ADDRSTRLEN] = "";
    inet_ntop(AF_INET, &reinterpret_cast<const sockaddr_in*>(found->ai_addr)->sin_addr, text, sizeof text);
    freeaddrinfo(found);
    return text;
}

// The end has been reported already, or was wanted: the heartbeat's thread may be sending just then.
void WarnOfLateSend() {
    Logger::Warning("Send Error: the connection has ended");
}

}  // namespace

class SocketService::Connection {
public:
    // The settings are copied, so a later SetIPAddress or SetDomain touches only the next
    // connection. The thread may report Connecting before the constructor has returned.
    Connection(SocketService& service, int number)
        : service(service),
          number(number),
          host(service.m_IPaddress),
          port(service.m_port),
          protocol(service.m_protocolType),
          mayLose(service.m_mayLose),
          wakeUp(eventfd(0, EFD_NONBLOCK | EFD_CLOEXEC)),
          thread([this] { Run(); }) {}
    ~Connection() {
        Join();
        close(wakeUp);
    }

    void Send(std::string_view bytes);

    // Lets the thread stop, which it does at once. False when the connection had already ended by itself.
    bool End() {
        // The exchange lets one caller alone see true, even when a failing Send and Stop meet
        // here. The write then gets the thread out of poll, which in Talk has no timeout.
        const bool wasAlive = !isOver.exchange(true);
        eventfd_write(wakeUp, 1);
        return wasAlive;
    }
    // After End: from here on the connection reports nothing.
    void Join() {
        if (thread.joinable()) thread.join();
    }
    bool IsConnected() const { return isConnected; }

private:
    void Run();
    void Open();
    // False when the connection ends meanwhile.
    bool FindAddress(in_addr& address);
    void Talk();
    void Read();
    void SendDatagram(std::string_view bytes);
    // Writes what the system takes; the rest stays.
    void Flush();
    void Break();
    void Report(NetworkState state) {
        if (!isOver) service.m_connectStatusCallback(state);
    }

    SocketService& service;
    const int number;
    const std::string host;
    const int port;
    const ProtocolType protocol;
    const bool mayLose;
    const int wakeUp;

    std::atomic<bool> isOver = false;
    // Stays true after the end, so Stop can tell a broken connection from a failed attempt.
    std::atomic<bool> isConnected = false;

    std::mutex writeMutex;  // of the two below: frames of two threads never mix
    int socket = -1;
    std::string unsent;

    std::thread thread;  // last: it uses all of the above
};

void SocketService::Connection::Run() {
    try {
        Report(NetworkState::Connecting);
        Open();
        if (!isOver) {
            isConnected = true;
            service.isConnect = true;
            Report(NetworkState::Connected);
            Talk();
        }
    } catch (...) {
        const std::string problem = CurrentErrorText();
        if (isConnected) {
            if (!isOver) Logger::Error(problem);
            Break();
        } else if (!isOver.exchange(true)) {
            Logger::Error(Concat("IP :", host, " Port: ", port, " :", problem));
            // Not through Report, which would be silent now that isOver is set.
            service.m_connectStatusCallback(NetworkState::FaildToConnect);
        }
    }
    // By now isOver is set on every path, so a Send that gets the lock later turns back before it
    // touches the socket. Without the lock, close could hit a descriptor that a Send is writing
    // to.
    std::lock_guard lock(writeMutex);
    if (socket >= 0) close(socket);
    socket = -1;
}

bool SocketService::Connection::FindAddress(in_addr& address) {
    if (inet_pton(AF_INET, host.c_str(), &address) == 1) return true;
    std::future<std::string>& lookup = service.lookup;
    // A lookup left by an earlier attempt is taken up again if it was for the same host. After get
    // the future is no longer valid, so the next attempt asks anew.
    if (!lookup.valid() || service.lookupHost != host) {
        service.lookupHost = host;
        lookup = RunDetached([host = host] { return LookUp(host); });
    }
    // Waits in steps of 5 ms, because the eventfd can't interrupt a future: End is noticed at the
    // next step.
    while (lookup.wait_for(std::chrono::milliseconds(5)) != std::future_status::ready)
        if (isOver) return false;
    const std::string found = lookup.get();
    Logger::Log("解析域名：" + found);
    inet_pton(AF_INET, found.c_str(), &address);
    return true;
}

void SocketService::Connection::Open() {
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_port = htons(uint16_t(port));
    if (!FindAddress(address.sin_addr)) return;
    const int kind = protocol == ProtocolType::Udp ? SOCK_DGRAM : SOCK_STREAM;
    const int opened = ::socket(AF_INET, kind | SOCK_NONBLOCK | SOCK_CLOEXEC, int(protocol));
    if (opened < 0) ThrowErrno(errno);
    {
        std::lock_guard lock(writeMutex);
        socket = opened;
    }
    const int yes = 1;
    if (protocol == ProtocolType::Tcp) setsockopt(opened, IPPROTO_TCP, TCP_NODELAY, &yes, sizeof yes);
    if (connect(opened, reinterpret_cast<const sockaddr*>(&address), sizeof address) == 0) return;
    if (errno != EINPROGRESS) ThrowErrno(errno);
    pollfd waiting[] = {{opened, POLLOUT, 0}, {wakeUp, POLLIN, 0}};
    // A signal or the wake-up of a Send is no connection.
    while (!waiting[0].revents && !isOver) {
        if (poll(waiting, 2, c_connectTimeout) == 0) ThrowErrno(ETIMEDOUT);
        eventfd_t count;
        if (waiting[1].revents) eventfd_read(wakeUp, &count);
    }
    int problem = 0;
    socklen_t size = sizeof problem;
    // poll also returns when the connect has failed, so only SO_ERROR tells success from failure.
    getsockopt(opened, SOL_SOCKET, SO_ERROR, &problem, &size);
    if (problem != 0) ThrowErrno(problem);
}

void SocketService::Connection::Talk() {
    while (!isOver) {
        pollfd waiting[] = {{socket, POLLIN, 0}, {wakeUp, POLLIN, 0}};
        {
            std::lock_guard lock(writeMutex);
            // POLLOUT is asked for only while bytes wait: a socket with room is writable all the
            // time, and poll would return at once, over and over.
            if (!unsent.empty()) waiting[0].events |= POLLOUT;
        }
        if (poll(waiting, 2, -1) < 0 && errno != EINTR) ThrowErrno(errno);
        if (waiting[1].revents) {
            eventfd_t count;
            eventfd_read(wakeUp, &count);
        }
        if (waiting[0].revents & POLLOUT) {
            std::lock_guard lock(writeMutex);
            Flush();
        }
        if (waiting[0].revents & (POLLIN | POLLERR | POLLHUP)) Read();
    }
}

// With mayLose an empty datagram or ECONNREFUSED is passed over. Otherwise a count of 0 means that
// the server has closed the stream, and Break reports it.
void SocketService::Connection::Read() {
    const ssize_t count = recv(socket, service.m_readData.get(), c_readSize, 0);
    if (count > 0)
        service.DealByte(number, {service.m_readData.get(), size_t(count)});
    else if (mayLose && (count == 0 || errno == ECONNREFUSED))
        return;
    else if (count == 0)
        Break();
    else if (errno != EAGAIN && errno != EINTR)
        ThrowErrno(errno, "Receive Error: ");
}

// Runs on the caller's thread. An exception leaves the inner block before Break, so writeMutex is
// free again when the callback runs. A failure caught here ends the whole connection.
void SocketService::Connection::Send(std::string_view bytes) {
    try {
        std::lock_guard lock(writeMutex);
        if (isOver) return WarnOfLateSend();
        if (socket < 0) throw Error("Send Error: there is no connection yet");
        if (mayLose) return SendDatagram(bytes);
        const bool wasWaiting = !unsent.empty();
        // c_longestQueue is 16,777,216 bytes: with 16,777,000 waiting, 200 more fit and 300 make
        // it throw.
        if (unsent.size() + bytes.size() > c_longestQueue)
            throw Error("Send Error: the server does not read");
        unsent += bytes;
        // If older bytes were waiting, the thread has been woken already and will write these
        // after them, in order.
        if (wasWaiting) return;
        Flush();
        if (!unsent.empty()) eventfd_write(wakeUp, 1);
    } catch (...) {
        Logger::Error(CurrentErrorText());
        Break();
    }
}

void SocketService::Connection::SendDatagram(std::string_view bytes) {
    if (send(socket, bytes.data(), bytes.size(), MSG_NOSIGNAL) < 0)
        Logger::Error(std::string("Send Error: ") + std::strerror(errno));
}

// Call with writeMutex held. With 5000 bytes waiting, of which the system takes 3000 and then
// answers EAGAIN, sent is 3000 and the erase leaves 2000 for the thread. MSG_NOSIGNAL gives EPIPE
// in place of the SIGPIPE that would by default end the process.
void SocketService::Connection::Flush() {
    size_t sent = 0;
    while (sent < unsent.size()) {
        const ssize_t count = send(socket, unsent.data() + sent, unsent.size() - sent, MSG_NOSIGNAL);
        if (count < 0 && errno == EINTR) continue;
        if (count < 0 && errno == EAGAIN) break;
        if (count < 0 && (errno == EPIPE || errno == ECONNRESET)) {
            // The server has hung up. Its last words may still wait to be read, and Read notices the end.
            Logger::Error(std::string("Send Error: ") + std::strerror(errno));
            return unsent.clear();
        }
        if (count < 0) ThrowErrno(errno, "Send Error: ");
        sent += size_t(count);
    }
    unsent.erase(0, sent);
}

// One break is one report, whoever notices it first.
void SocketService::Connection::Break() {
    if (!End()) return;
    service.isConnect = false;
    service.m_connectStatusCallback(NetworkState::ConnectBreak);
}

SocketService::SocketService() : m_readData(new char[c_readSize]) {}

SocketService::~SocketService() {
    Dispose();
}

void SocketService::Dispose() {
    std::lock_guard change(changeMutex);
    Stop();
}

void SocketService::Send(std::string_view sendbytes) {
    // The copy keeps the Connection alive if Stop drops it meanwhile. Sending happens outside
    // mutex, so Stop can still take current away.
    std::shared_ptr<Connection> connection;
    {
        std::lock_guard lock(mutex);
        connection = current;
    }
    if (connection)
        connection->Send(sendbytes);
    else
        WarnOfLateSend();
}

// Not to be called from a callback that the connection's own thread is running: Stop would join
// that thread from itself. An end that Stop returns is reported before the new thread starts, so
// it can't come after the new Connecting.
void SocketService::Connect() {
    std::lock_guard change(changeMutex);
    if (const std::optional<NetworkState> outcome = Stop()) {
        if (*outcome == NetworkState::FaildToConnect)
            Logger::Error(
                Concat("IP :", m_IPaddress, " Port: ", m_port, " :no answer until the next attempt"));
        m_connectStatusCallback(*outcome);
    }
    std::lock_guard lock(mutex);
    current = std::make_shared<Connection>(*this, ++lastNumber);
}

// Reports ConnectBreak whatever Stop returns, even when there was no connection.
void SocketService::Close() {
    std::lock_guard change(changeMutex);
    Stop();
    m_connectStatusCallback(NetworkState::ConnectBreak);
}

std::optional<NetworkState> SocketService::Stop() {
    std::shared_ptr<Connection> last;
    {
        std::lock_guard lock(mutex);
        std::swap(last, current);
    }
    if (!last) return std::nullopt;
    const bool wasAlive = last->End();
    last->Join();
    // Read after Join, when the thread can no longer change it.
    const bool wasConnected = last->IsConnected();
    isConnect = false;
    if (!wasAlive) return std::nullopt;
    return wasConnected ? NetworkState::ConnectBreak : NetworkState::FaildToConnect;
}

void SocketService::DealByte(int connection, std::string_view bytes) {
    m_byteCallBack(connection, bytes);
}
