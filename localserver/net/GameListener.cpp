/*
 * Runs the whole network side on one thread that polls an event counter, the listening socket and
 * all connections. Read cuts bytes into requests, Take unwraps each and hands it to the
 * connection's session, and the session's answers come back through Send, which only queues them;
 * Write sends them once they are due. The mutex guards the world and the connections and is free
 * only while the thread waits in poll, which is when callers of With get their turn. A connection
 * that fails is just marked, and Run removes it at the end of the round.
 */
#include "localserver/net/GameListener.h"

#include <arpa/inet.h>
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/eventfd.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <cstring>
#include <deque>
#include <vector>

#include "base/Logger.h"
#include "framework/util/json/JsonReader.h"
#include "framework/util/json/JsonWriter.h"
#include "game/model/records/LoginRecords.h"

using namespace std::chrono_literals;

namespace {

constexpr auto c_saveInterval = 5s;
// In bytes, for the unsent answers of one connection.
constexpr size_t c_longestQueue = 64 << 20;
constexpr size_t c_longestRequest = 64 << 10;  // seventy times what the game sends

[[noreturn]] void FailWithErrno(const std::string& what) {
    throw Error(what + ": " + std::strerror(errno));
}

// The content travels as a string inside the envelope. Without one the field is left out, as in
// the answer to a heartbeat.
std::string Envelope(std::string_view type, const std::string* content) {
    JsonValue envelope;
    envelope.Set("MT", type);
    if (content) envelope.Set("Content", *content);
    return JsonWriter::Write(envelope);
}

}  // namespace

struct GameListener::Connection {
    struct Part {
        Clock::time_point due;  // a scripted delay holds answers back
        std::string bytes;
    };
    int socket = -1;
    Frames frames{c_longestRequest};
    std::deque<Part> queue;
    // The sum of the bytes in the queue. Send and Write must both keep it right, since the limit
    // is tested against it.
    size_t queued = 0;
    // Set instead of deleting at once, because Run still holds plain pointers to the connections
    // during a round.
    bool isBroken = false;
    std::unique_ptr<Session> session;

    ~Connection() {
        // The session goes first, while the queue and the socket still exist, because its callback
        // refers to this connection.
        session = nullptr;
        close(socket);
    }
};

GameListener::GameListener(World& world) : world(world) {}

GameListener::~GameListener() {
    Stop();
}

int GameListener::Start(const std::string& host, int port) {
    listener = socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0);
    if (listener < 0) FailWithErrno("the game port can't be opened");
    int yes = 1;
    // Lets a restarted server have its port again while old connections still linger in the
    // system.
    setsockopt(listener, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_port = htons(uint16_t(port));
    if (inet_pton(AF_INET, host.c_str(), &address.sin_addr) != 1) throw Error("no IPv4 address: " + host);
    socklen_t size = sizeof address;
    if (bind(listener, reinterpret_cast<sockaddr*>(&address), size) != 0 || listen(listener, 16) != 0)
        FailWithErrno("the game port can't be had");
    // For port 0 the system has chosen one, and only this call tells which.
    getsockname(listener, reinterpret_cast<sockaddr*>(&address), &size);
    wakeUp = eventfd(0, EFD_NONBLOCK | EFD_CLOEXEC);
    // Needed for a second Start, since Stop leaves the flag set.
    isStopping = false;
    thread = std::thread([this] { Run(); });
    return ntohs(address.sin_port);
}

void GameListener::Stop() {
    // Makes a second call, or one without a Start, do nothing; the destructor relies on that.
    if (!thread.joinable()) return;
    isStopping = true;
    // Comes after the flag, or the thread could wake up, see no reason to end and wait again.
    eventfd_write(wakeUp, 1);
    // Must happen before the lock, because the thread takes the same mutex to finish its round.
    thread.join();
    std::lock_guard lock(mutex);
    connections.clear();
    SaveAccounts(true);
    close(listener);
    close(wakeUp);
}

void GameListener::WakeUp() {
    eventfd_write(wakeUp, 1);
}

void GameListener::DropAll() {
    std::lock_guard lock(mutex);
    for (auto& connection : connections)
        shutdown(connection->socket, SHUT_RDWR);
}

void GameListener::Run() {
    while (!isStopping) {
        // The first two places are fixed, so the connection talking[i] is found at waiting[i + 2].
        std::vector<pollfd> waiting = {{wakeUp, POLLIN, 0}, {listener, POLLIN, 0}};
        std::vector<Connection*> talking;
        int timeout;
        {
            std::lock_guard lock(mutex);
            auto now = Clock::now();
            for (auto& connection : connections) {
                // Asking for POLLOUT with nothing due would make poll return at once, again and
                // again, as a socket can nearly always take more.
                bool isDue = !connection->queue.empty() && connection->queue.front().due <= now;
                waiting.push_back(
                    {connection->socket, static_cast<short>(POLLIN | (isDue ? POLLOUT : 0)), 0});
                talking.push_back(connection.get());
            }
            timeout = NextTimeout(now);
        }
        if (poll(waiting.data(), waiting.size(), timeout) < 0 && errno != EINTR) return;
        eventfd_t calls;
        // Resets the counter; otherwise poll would report it in every round.
        if (waiting[0].revents) eventfd_read(wakeUp, &calls);
        std::lock_guard lock(mutex);
        for (size_t i = 0; i < talking.size(); ++i) {
            if (waiting[i + 2].revents & (POLLIN | POLLERR | POLLHUP)) Read(*talking[i]);
            // Tried even if poll said nothing about writing, so that answers to what was just read
            // leave in the same round.
            if (!talking[i]->isBroken) Write(*talking[i]);
        }
        connections.remove_if([](const auto& connection) { return connection->isBroken; });
        if (waiting[1].revents) Accept();
        SaveAccounts(false);
    }
}

// Until something that was held back is due. What is due already waits for its peer to take it.
int GameListener::NextTimeout(Clock::time_point now) const {
    // One second at most, so that a pending save is looked at even when nobody sends.
    auto next = now + 1s;
    for (const auto& connection : connections)
        if (!connection->queue.empty() && connection->queue.front().due > now)
            next = std::min(next, connection->queue.front().due);
    // Rounded up: 0.4 ms cut to 0 would make the loop spin until the moment comes.
    return int(std::chrono::ceil<std::chrono::milliseconds>(next - now).count());
}

void GameListener::Accept() {
    int socket = accept4(listener, nullptr, nullptr, SOCK_NONBLOCK | SOCK_CLOEXEC);
    if (socket < 0) return;
    int yes = 1;
    setsockopt(socket, IPPROTO_TCP, TCP_NODELAY, &yes, sizeof yes);
    auto made = std::make_unique<Connection>();
    Connection* connection = made.get();
    connection->socket = socket;
    // The callback may keep the plain pointer because the connection owns the session.
    connection->session = std::make_unique<Session>(world, [this, connection](const Outbox::Letter& letter) {
        std::string content = letter.GetContent();
        Send(*connection, Envelope(letter.GetType(), &content));
    });
    connections.push_back(std::move(made));
}

// Only a little at a time, or who sends without a pause would hold up the others.
void GameListener::Read(Connection& connection) {
    char bytes[4096];
    const ssize_t count = recv(connection.socket, bytes, sizeof bytes, 0);
    if (count < 0 && (errno == EAGAIN || errno == EINTR)) return;
    // A count of 0 means that the peer has closed. That and a request that can't be handled both
    // end the connection.
    const bool isSound =
        count > 0 && Guard("connection: ", [&] {
            connection.frames.Append({bytes, size_t(count)}, [&](const std::string& payload) {
                // One read can bring several requests; after one that breaks the connection the
                // rest are passed over.
                if (!connection.isBroken) Take(connection, payload);
            });
        });
    if (!isSound) connection.isBroken = true;
}

void GameListener::Take(Connection& connection, const std::string& payload) {
    std::string type, content;
    bool isRead = Guard("message: ", [&] {
        JsonValue envelope = JsonReader::Parse(Frames::Unescape(payload));
        type = envelope.GetText("MT");
        content = envelope.GetText("Content");
    });
    // An unreadable message is dropped, and the connection goes on.
    if (!isRead) return;
    // The client comes back with its old key, is refused, and tells the player why.
    if (connection.session->IsReplaced() && type != Types::NameOf<UserLogin2Server>()) {
        connection.isBroken = true;
        return;
    }
    if (type == "HB") return Send(connection, Envelope("HB", nullptr));
    // Analytics come at any time and would upset the script's count of requests.
    if (type == "ClientReport2Server") return connection.session->Receive(type, content);
    // At 0 the connection breaks and -1 switches the script off again. With 2, two requests pass
    // and the third breaks it.
    if (world.script.dropAfter == 0) {
        world.script.dropAfter = -1;
        connection.isBroken = true;
        return;
    }
    if (world.script.dropAfter > 0) --world.script.dropAfter;
    connection.session->Receive(type, content);
    isUnsaved = true;
}

void GameListener::Send(Connection& connection, const std::string& payload) {
    std::string bytes = Frames::Escape(payload) + Frames::c_endChar;
    connection.queued += bytes.size();
    // A peer that takes nothing more is given up.
    if (connection.queued > c_longestQueue) connection.isBroken = true;
    connection.queue.push_back(
        {Clock::now() + std::chrono::milliseconds(world.script.delay), std::move(bytes)});
}

void GameListener::Write(Connection& connection) {
    auto& queue = connection.queue;
    while (!queue.empty() && queue.front().due <= Clock::now()) {
        std::string& bytes = queue.front().bytes;
        // Without MSG_NOSIGNAL, writing to a peer that has gone would raise SIGPIPE and end the
        // program.
        ssize_t count = send(connection.socket, bytes.data(), bytes.size(), MSG_NOSIGNAL);
        if (count < 0) {
            if (errno == EAGAIN || errno == EINTR) return;
            // The player has left. The last requests may still wait to be read, and Read notices the end.
            queue.clear();
            connection.queued = 0;
            return;
        }
        connection.queued -= size_t(count);
        // The socket may take only a part. Of 10000 bytes with 4000 taken, the other 6000 stay in
        // front for the next try.
        bytes.erase(0, size_t(count));
        if (bytes.empty()) queue.pop_front();
    }
}

void GameListener::SaveAccounts(bool atOnce) {
    if (!isUnsaved || (!atOnce && Clock::now() - lastSave < c_saveInterval)) return;
    // Set before the attempt, so that a failed save is tried again after the interval and not in
    // every round.
    lastSave = Clock::now();
    // On a full disk it tries again later.
    isUnsaved = !Guard("accounts: ", [&] { world.accounts.Save(); });
}
