#include "framework/util/http/HttpServer.h"

#include <httplib.h>

#include <algorithm>
#include <mutex>
#include <thread>
#include <utility>

#include "base/Error.h"

// The library's limit only holds for a body that tells its length and is what it says.
static bool HasPlainBody(const httplib::Request& request) {
    return request.has_header("Content-Length") && !request.has_header("Transfer-Encoding") &&
           !request.has_header("Content-Encoding");
}

// The files of a form. Newer versions of the library keep them in it; the other place can go with Debian 13.
template <class T>
static const auto& FilesOf(const T& request) {
    if constexpr (requires { request.form; })
        return request.form.files;
    else
        return request.files;
}

struct HttpServer::Impl {
    httplib::Server server;
    std::thread thread;
    std::string host;
    int port = 0;
    std::mutex lock;  // of the handlers, which may be added while the server runs
    std::map<std::string, Handler> handlers;

    Handler FindHandler(const std::string& path) {
        std::lock_guard guard(lock);
        if (const auto exact = handlers.find(path); exact != handlers.end()) return exact->second;
        // Of all folders above the path, the last in the map's order is the longest.
        for (auto handler = handlers.rbegin(); handler != handlers.rend(); ++handler)
            if (handler->first.ends_with('/') && path.starts_with(handler->first)) return handler->second;
        return nullptr;
    }

    void Answer(const httplib::Request& from, httplib::Response& to, const Handler& handler) {
        Request request;
        request.method = from.method;
        request.path = from.path;
        request.query.insert(from.params.begin(), from.params.end());
        request.headers.insert(from.headers.begin(), from.headers.end());
        for (const auto& [name, file] : FilesOf(from))
            request.files[name] = {file.filename, file.content_type, file.content};
        request.body = from.body;

        Response response;
        try {
            handler(request, response);
        } catch (...) {
            response = {};
            response.status = 500;
            response.body = CurrentErrorText();
        }
        to.status = response.status;
        for (const auto& [name, value] : response.headers)
            to.set_header(name, value);
        to.set_content(response.body, response.contentType);
    }
};

HttpServer::HttpServer() : impl(std::make_unique<Impl>()) {
    impl->server.set_payload_max_length(LongestBody);
    // An idle connection would hold up Stop.
    impl->server.set_keep_alive_max_count(1);
    // By default the library shares its port with other programs, and each of them gets a part of the
    // requests.
    impl->server.set_socket_options([](socket_t socket) {
        const int yes = 1;
        setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    });
    // Files are looked for before the handlers of a GET, so a handler has to be asked before both. A POST has
    // no body yet at that point and takes its usual way.
    impl->server.set_pre_routing_handler(
        [this](const httplib::Request& request, httplib::Response& response) {
            const bool isRead = request.method == "GET" || request.method == "HEAD";
            if (!isRead && !HasPlainBody(request)) {
                response.status = 411;
                return httplib::Server::HandlerResponse::Handled;
            }
            const Handler handler = isRead ? impl->FindHandler(request.path) : nullptr;
            if (!handler) return httplib::Server::HandlerResponse::Unhandled;
            impl->Answer(request, response, handler);
            return httplib::Server::HandlerResponse::Handled;
        });
    impl->server.Post(".*", [this](const httplib::Request& request, httplib::Response& response) {
        if (const Handler handler = impl->FindHandler(request.path))
            impl->Answer(request, response, handler);
        else
            response.status = 404;
    });
}

HttpServer::~HttpServer() {
    Stop();
}

void HttpServer::Handle(const std::string& path, Handler handler) {
    std::lock_guard guard(impl->lock);
    impl->handlers[path] = std::move(handler);
}

void HttpServer::ServeFolder(const std::string& mountPoint, const std::string& folder) {
    if (!impl->server.set_mount_point(mountPoint, folder))
        throw Error("Can't serve folder ->" + folder + "<-");
}

int HttpServer::Start(int port, const std::string& host) {
    if (impl->thread.joinable()) throw Error("The HTTP server runs already");
    if (port == 0)
        port = impl->server.bind_to_any_port(host);
    else if (!impl->server.bind_to_port(host, port))
        port = -1;
    if (port <= 0) throw Error("The HTTP server can't listen on " + host);
    impl->host = host;
    impl->port = port;
    impl->thread = std::thread([this] { impl->server.listen_after_bind(); });
    while (!impl->server.is_running())
        std::this_thread::yield();
    return port;
}

void HttpServer::Stop() {
    if (!impl->thread.joinable()) return;
    impl->server.stop();
    impl->thread.join();
    impl->port = 0;
}

int HttpServer::GetPort() const {
    return impl->port;
}

std::string HttpServer::GetUrl(const std::string& path) const {
    const std::string host = impl->host == "0.0.0.0" ? "127.0.0.1" : impl->host;
    return "http://" + host + ":" + std::to_string(impl->port) + path;
}
