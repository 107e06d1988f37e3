#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>

// A small HTTP server: it answers by handlers, serves a folder, or both; handlers come first. It listens on
// the loopback interface unless told otherwise. Handlers run on the server's own threads, several at once.
class HttpServer {
public:
    struct UploadedFile {
        std::string fileName;
        std::string contentType;
        std::string content;
    };

    struct Request {
        std::string method;
        std::string path;
        std::map<std::string, std::string> query;  // also the fields of an URL-encoded form
        std::map<std::string, std::string> headers;
        std::map<std::string, UploadedFile> files;  // of a multipart form, by field name
        std::string body;
    };

    struct Response {
        int status = 200;
        std::string contentType = "text/plain; charset=utf-8";
        std::map<std::string, std::string> headers;
        std::string body;
    };

    using Handler = std::function<void(const Request&, Response&)>;

    // A request with more is refused, and so is one whose length can't be told before it is read.
    static constexpr size_t LongestBody = 1 << 20;

    HttpServer();
    ~HttpServer();
    HttpServer(const HttpServer&) = delete;
    HttpServer& operator=(const HttpServer&) = delete;

    // Answers GET and POST for exactly this path, or for all below it when it ends with '/'. Of several, the
    // longest path answers. An error in a handler gives status 500 with its text.
    void Handle(const std::string& path, Handler handler);
    // Serves the files below `folder` under the path `mountPoint`, such as "/" or "/Android".
    void ServeFolder(const std::string& mountPoint, const std::string& folder);

    // Port 0 takes a free one. Gives the port; an error when it can't be had.
    int Start(int port = 0, const std::string& host = "127.0.0.1");
    void Stop();

    int GetPort() const;
    // "http://127.0.0.1:<port>" + path.
    std::string GetUrl(const std::string& path = "/") const;

private:
    struct Impl;
    std::unique_ptr<Impl> impl;
};
