/*
 * Talks to a local server over one blocking TCP connection on the loopback address. Send wraps a
 * record in an envelope, escapes it and ends it with the sign &. Next reads bytes into the frame
 * cutter, whose callback queues each whole message, and Wait takes from that queue until the
 * wanted type turns up. The half-read frame and the queue outlive a call, so messages that arrive
 * together are handed out one by one.
 */
#pragma once

#include <arpa/inet.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <deque>
#include <optional>
#include <string>

#include "framework/util/json/JsonReader.h"
#include "framework/util/json/JsonUtils.h"
#include "framework/util/json/JsonWriter.h"
#include "network/codec/Frames.h"

// A bare client of the game's protocol for tests: sends records and waits for the answers.
class TestClient {
public:
    struct Message {
        std::string type;
        std::string content;
    };

    explicit TestClient(int port) : handle(socket(AF_INET, SOCK_STREAM, 0)) {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_port = htons(uint16_t(port));
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        if (connect(handle, reinterpret_cast<sockaddr*>(&address), sizeof address) != 0)
            throw Error("the test client can't connect");
    }
    ~TestClient() { close(handle); }
    TestClient(const TestClient&) = delete;

    template <class T>
    void Send(const T& record) {
        JsonValue envelope;
        envelope.Set("Content", JsonUtils::ToJson(record));
        envelope.Set("MT", Types::NameOf<T>());
        SendRaw(Frames::Escape(JsonWriter::Write(envelope)) + "&");
    }
    void SendRaw(const std::string& bytes) { EXPECT_TRUE(TrySend(bytes)); }
    // False when the connection has broken.
    bool TrySend(const std::string& bytes) {
        // A partial write counts as a break. MSG_NOSIGNAL makes a write to a closed connection
        // fail with an error instead of ending the test program with SIGPIPE.
        return send(handle, bytes.data(), bytes.size(), MSG_NOSIGNAL) == ssize_t(bytes.size());
    }

    // The next message, or std::nullopt when the connection has broken or nothing comes for five seconds.
    std::optional<Message> Next() {
        while (messages.empty()) {
            pollfd waiting{handle, POLLIN, 0};
            char bytes[65536];
            // The five seconds start anew with each read, so a message that comes in pieces may
            // take longer in all.
            if (poll(&waiting, 1, 5000) != 1) return std::nullopt;
            ssize_t count = recv(handle, bytes, sizeof bytes, 0);
            if (count <= 0) return std::nullopt;
            frames.Append({bytes, size_t(count)}, [this](const std::string& payload) {
                JsonValue envelope = JsonReader::Parse(Frames::Unescape(payload));
                messages.push_back({envelope.GetText("MT"), envelope.GetText("Content")});
            });
        }
        Message message = messages.front();
        messages.pop_front();
        return message;
    }
    // Skips what comes before it.
    template <class T>
    T Wait() {
        // Skipped messages are gone for good, so waits must follow the order in which the server
        // answers.
        while (auto message = Next())
            if (message->type == Types::NameOf<T>()) return JsonUtils::FromJson<T>(message->content).value();
        throw Error("no " + Types::NameOf<T>() + " has come");
    }

private:
    int handle;
    Frames frames;
    std::deque<Message> messages;
};
