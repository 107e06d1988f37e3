/*
 * Gives tests a server and a client that live in one process and are updated in turn by Until on
 * the test's own thread. Messages end up in an inbox for each side, the client's disconnects in
 * reasons, and log lines from whatever thread in one string behind a lock. A test starts the
 * server first, since StartClient connects at once, and then lets Until run until the effect it
 * looks for is there.
 */
#pragma once

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <chrono>
#include <thread>

#include "devtools/lan/core/NetDebug.h"
#include "devtools/lan/core/NetworkClientManager.h"
#include "devtools/lan/core/NetworkServerManager.h"
#include "devtools/lan/transport/TcpFrameTransport.h"
#include "devtools/lan/wire/NetCustomSerializer.h"
#include "devtools/lan/wire/NetDataReader.h"
#include "devtools/lan/wire/NetDataWriter.h"

// A message, a handler that remembers what it got, and a real server and client on loopback.

struct Chat : SimpleNetCore::INetSerializable {
    Chat() = default;
    Chat(std::string text, int number) : text(std::move(text)), number(number) {}
    void Serialize(SimpleNetCore::NetDataWriter& writer) const override {
        writer.Put(text);
        writer.Put(number);
    }
    // Reads in the order in which Serialize writes. The count goes up before the first read, so an
    // attempt that fails on bad bytes is counted too.
    void Deserialize(SimpleNetCore::NetDataReader& reader) override {
        ++readCount;
        text = reader.GetString();
        number = reader.GetInt();
    }
    std::string text;
    int number = 0;
    // Shared by all messages and tests; set it to zero before relying on it.
    inline static int readCount = 0;
};
BOOST_DESCRIBE_STRUCT(Chat, (SimpleNetCore::INetSerializable), (text, number))

struct Inbox : SimpleNetCore::IMessageHandler {
    using IMessageHandler::IMessageHandler;
    void DispatchMessage(const Ptr<SimpleNetCore::Session>& session, const std::string& msgType,
                         const Ptr<SimpleNetCore::INetSerializable>& msgData) override {
        // GetMessage yields null when the data is no Chat. The name of the type is noted instead,
        // so a message of an unknown type is visible too.
        auto chat = SimpleNetCore::NetMessageData{msgType, session, msgData}.GetMessage<Chat>();
        texts.push_back(chat ? chat->text : msgType);
        last = session;
    }
    std::vector<std::string> texts;
    // Stays set after the peer has left, so a test can try to send to a session that has ended.
    Ptr<SimpleNetCore::Session> last;
};

inline int FreePort() {
    int probe = socket(AF_INET, SOCK_STREAM, 0);
    sockaddr_in address{};
    address.sin_family = AF_INET;
    socklen_t size = sizeof address;
    // The port in address is still zero, which asks the system to pick a free one; getsockname
    // then tells which it was.
    bind(probe, reinterpret_cast<sockaddr*>(&address), size);
    getsockname(probe, reinterpret_cast<sockaddr*>(&address), &size);
    // The probe has to let go of the port, or the server couldn't listen on it.
    close(probe);
    return ntohs(address.sin_port);
}

class LanTest : public testing::Test {
protected:
    LanTest() {
        Types::Register<Chat>();
        auto keep = [this](const std::string& line) {
            // Lines may come from the transports' threads while the test reads the log.
            std::lock_guard guard(lock);
            log += line + "\n";
        };
        SimpleNetCore::NetDebug::Log = keep;
        SimpleNetCore::NetDebug::LogError = keep;
    }
    // The hooks refer to this object, so server and client have to end before its log does.
    // Members go in reverse order of declaration, log and lock first, which is why both are reset
    // here by hand before the hooks are put back.
    ~LanTest() override {
        client.reset();
        server.reset();
        SimpleNetCore::NetDebug::Log = SimpleNetCore::LogHook::ToOutput;
        SimpleNetCore::NetDebug::LogError = SimpleNetCore::LogHook::ToErrors;
    }

    Ptr<SimpleNetCore::ServerConfiguration> ServerSettings() {
        return SimpleNetCore::ServerConfiguration::NewDefaultConfiguration(
            MakePtr<SimpleNetCore::TcpFrameTransport>(true), MakePtr<SimpleNetCore::NetCustomSerializer>(),
            serverInbox);
    }
    Ptr<SimpleNetCore::ClientConfiguration> ClientSettings() {
        return SimpleNetCore::ClientConfiguration::NewDefaultConfiguration(
            MakePtr<SimpleNetCore::TcpFrameTransport>(false), MakePtr<SimpleNetCore::NetCustomSerializer>(),
            clientInbox);
    }
    // A failed ASSERT leaves this helper but not the test that called it.
    void StartServer(Ptr<SimpleNetCore::ServerConfiguration> settings) {
        server = std::make_unique<SimpleNetCore::NetworkServerManager>(settings);
        ASSERT_TRUE(server->Start(port));
    }
    void StartClient(Ptr<SimpleNetCore::ClientConfiguration> settings) {
        client = std::make_unique<SimpleNetCore::NetworkClientManager>(settings);
        // Subscribes before Start and Connect, so no change of state is missed. Reasons add up
        // over all clients of a test, as nothing clears them.
        client->OnNetConnectStateChange +=
            [this](SimpleNetCore::NetConnectState state, const SimpleNetCore::EDisconnectInfo& info) {
                if (state == SimpleNetCore::NetConnectState::DisConnected) reasons.push_back(info.Reason);
            };
        client->Start();
        ASSERT_TRUE(client->Connect("127.0.0.1", port));
    }

    // Runs both sides' frames until the condition holds; false after ten seconds.
    template <class F>
    bool Until(F&& condition) {
        // 2000 rounds of 5 ms. The updates are told the same 5 ms, so the time they count roughly
        // follows the real one. The condition is asked once per round, after both updates, and may
        // itself do work such as sending.
        for (int i = 0; i < 2000; ++i) {
            if (server) server->Update(0.005f);
            if (client) client->Update(0.005f);
            if (condition()) return true;
            std::this_thread::sleep_for(std::chrono::milliseconds(5));
        }
        return false;
    }
    // Returns a copy, so the caller can search it without holding the lock.
    std::string GetLog() {
        std::lock_guard guard(lock);
        return log;
    }

    // Chosen once per test: a server that is started again listens where the client looks for it.
    const int port = FreePort();
    Ptr<Inbox> serverInbox = MakePtr<Inbox>(true);
    Ptr<Inbox> clientInbox = MakePtr<Inbox>(false);
    std::vector<SimpleNetCore::EDisconnectReason> reasons;
    std::unique_ptr<SimpleNetCore::NetworkServerManager> server;
    std::unique_ptr<SimpleNetCore::NetworkClientManager> client;

private:
    std::mutex lock;
    std::string log;
};
