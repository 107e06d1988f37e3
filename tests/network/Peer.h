#pragma once

#include <arpa/inet.h>
#include <netinet/in.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <string>
#include <string_view>
#include <vector>

#include "base/Error.h"

// The server's end of a connection, in the hands of a test. Nothing here waits for longer than five seconds.
class Peer {
public:
    Peer() {
        listener = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof address;
        if (bind(listener, reinterpret_cast<sockaddr*>(&address), size) != 0) throw Error("no port");
        getsockname(listener, reinterpret_cast<sockaddr*>(&address), &size);
        Listen();
    }
    ~Peer() {
        Drop();
        Deafen();
        for (int filler : fillers)
            close(filler);
    }
    int GetPort() const { return ntohs(address.sin_port); }

    void Listen() { listen(listener, 16); }
    // From now on attempts to connect get no answer: the queue of waiting connections is full.
    void Stall() {
        listen(listener, 0);
        for (int i = 0; i < 8; i++) {
            fillers.push_back(socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0));
            if (connect(fillers.back(), reinterpret_cast<sockaddr*>(&address), sizeof address) == 0) continue;
            pollfd waiting{fillers.back(), POLLOUT, 0};
            if (poll(&waiting, 1, 100) == 0) return;
        }
        throw Error("the queue does not fill");
    }
    // Refuses connections from now on.
    void Deafen() {
        if (listener >= 0) close(listener);
        listener = -1;
    }

    void Accept() {
        if (!TryAccept(5000)) throw Error("nobody connected");
    }
    bool TryAccept(int milliseconds) {
        Drop();
        pollfd waiting{listener, POLLIN, 0};
        if (poll(&waiting, 1, milliseconds) <= 0) return false;
        connection = accept4(listener, nullptr, nullptr, SOCK_CLOEXEC);
        return connection >= 0;
    }
    void Drop() {
        if (connection >= 0) close(connection);
        connection = -1;
        tail.clear();
    }

    void Send(std::string_view bytes) {
        if (send(connection, bytes.data(), bytes.size(), MSG_NOSIGNAL) != ssize_t(bytes.size()))
            throw Error("could not send");
    }
    // The next frame without its end.
    std::string Read() {
        size_t end;
        while ((end = tail.find('&')) == std::string::npos) {
            Wait(connection);
            char bytes[4096];
            const ssize_t count = recv(connection, bytes, sizeof bytes, 0);
            if (count <= 0) throw Error("the client is gone");
            tail.append(bytes, size_t(count));
        }
        std::string frame = tail.substr(0, end);
        tail.erase(0, end + 1);
        return frame;
    }
    // So many bytes, whatever they are.
    std::string ReadBytes(size_t size) {
        std::string bytes(size, '\0');
        for (size_t have = 0; have < size;) {
            Wait(connection);
            const ssize_t count = recv(connection, bytes.data() + have, size - have, 0);
            if (count <= 0) throw Error("the client is gone");
            have += size_t(count);
        }
        return bytes;
    }
    // Gives every frame that is there.
    template <class Take>
    void ReadAll(Take take) {
        pollfd waiting{connection, POLLIN, 0};
        while (tail.find('&') != std::string::npos || poll(&waiting, 1, 0) > 0)
            take(Read());
    }
    // Says that nothing more will come, and reads until the client has hung up.
    template <class Take>
    void End(Take take) {
        shutdown(connection, SHUT_WR);
        try {
            for (;;)
                take(Read());
        } catch (const Error&) {
            Drop();
        }
    }
    // Cuts the connection as a torn cable does: what is on its way is lost.
    void Tear() {
        const linger atOnce{1, 0};
        setsockopt(connection, SOL_SOCKET, SO_LINGER, &atOnce, sizeof atOnce);
        Drop();
    }

private:
    static void Wait(int socket) {
        pollfd waiting{socket, POLLIN, 0};
        if (poll(&waiting, 1, 5000) <= 0) throw Error("nothing came");
    }

    sockaddr_in address{};
    int listener = -1;
    int connection = -1;
    std::vector<int> fillers;
    std::string tail;
};
