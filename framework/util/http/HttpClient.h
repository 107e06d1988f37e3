#pragma once

#include <cstdint>
#include <string>
#include <utility>
#include <vector>

#include "base/Delegate.h"
#include "base/Ptr.h"

// The one HTTP client of the game. Requests run side by side without a thread of ours: the frame loop calls
// Update, and each request ends with one call of its callback on the main thread. Certificates are checked,
// and a redirect never leads from https back to http.

struct HttpResponse {
    int status = 0;     // 0 when no answer came
    std::string error;  // empty when the answer came and its status is below 400
    std::string body;   // whatever arrived, also beside an error

    bool IsSuccess() const { return error.empty(); }
};

struct HttpOptions {
    double connectTimeout = 10;  // seconds until the connection stands
    double stallTimeout = 15;    // seconds without a single byte
    double totalTimeout = 0;     // seconds for everything; 0: as long as bytes come
    int64_t maxBodySize = 0;     // a longer body is an error; 0: any size
    std::vector<std::pair<std::string, std::string>> headers;
};

// A request on its way. Dropping it changes nothing: the client keeps it until it has ended.
class HttpRequest {
public:
    using Callback = CallBack<const HttpResponse&>;

    // Made by HttpClient only.
    HttpRequest(const std::string& url, Callback callback);

    const std::string& GetUrl() const { return url; }
    bool IsDone() const { return isDone; }

    // 0 to 1; 0 while the size is unknown.
    float GetProgress() const;

    // Ends the request without calling back.
    void Cancel();

private:
    friend class HttpTransfer;
    friend class HttpClient;

    std::string url;
    Callback callback;
    int64_t received = 0;
    int64_t total = 0;  // 0 unless the server told it
    bool isDone = false;
    bool isCancelled = false;
};

class HttpClient {
public:
    using Callback = HttpRequest::Callback;
    using Fields = std::vector<std::pair<std::string, std::string>>;

    static Ptr<HttpRequest> Get(const std::string& url, Callback callback, const HttpOptions& options = {});
    // Form fields in their order, URL-encoded.
    static Ptr<HttpRequest> PostForm(const std::string& url, const Fields& fields, Callback callback,
                                     const HttpOptions& options = {});
    static Ptr<HttpRequest> Post(const std::string& url, const std::string& body,
                                 const std::string& contentType, Callback callback,
                                 const HttpOptions& options = {});

    // A callback that only keeps the response, for who waits until the request is done.
    static Callback KeepIn(const Ptr<HttpResponse>& response);

    // Moves all requests on and calls back for those that ended. The frame loop calls it; it never waits.
    static void Update();
    // For programs without a frame loop: waits for network traffic, for so long at the most, then updates.
    static void WaitAndUpdate(double seconds);

    // Ends every request without calling back. At quit.
    static void Shutdown();

    // Trust the certificates in this file (PEM) in place of the system's: for devices that have none of their
    // own, and for tests.
    static void SetTrustedCertificates(const std::string& path);

    static std::string UrlEncode(const std::string& text);
};
