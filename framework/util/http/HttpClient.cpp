/*
 * Runs HTTP requests side by side on the caller's thread with libcurl's multi interface. Get and
 * Post wrap a shared HttpRequest in an HttpTransfer, which owns the libcurl handle and the
 * response, and hand it to the one Transfers object. Nothing moves until Update: it drops
 * cancelled transfers, lets libcurl work, takes out the finished ones and only then calls back.
 * There is no lock, so requests, Update and Shutdown belong on one thread.
 */
#include "framework/util/http/HttpClient.h"

#include <curl/curl.h>
#include <strings.h>

#include <algorithm>
#include <cmath>
#include <memory>
#include <utility>

#include "base/Encoding.h"
#include "base/Logger.h"

namespace {

std::string s_trustedCertificates;

bool IsSecure(const char* url) {
    return url && strncasecmp(url, "https:", 6) == 0;
}

// A server on this machine is never reached through a proxy.
bool IsLocal(const std::string& url) {
    return url.starts_with("http://127.0.0.1") || url.starts_with("http://localhost");
}

// Rounds up to at least 1, since 0 would switch the stall check off: 0.2 gives 1 and 2.5 gives 3.
long Seconds(double seconds) {
    return std::max(1L, std::lround(std::ceil(seconds)));
}

}  // namespace

// One request while libcurl works on it.
class HttpTransfer {
public:
    HttpTransfer(Ptr<HttpRequest> request, const HttpOptions& options)
        : request(std::move(request)), options(options) {
        easy = curl_easy_init();
        if (!easy) throw Error("The HTTP client can't start a request");
        // Through this, because the parameter of the same name has been moved from.
        Set(CURLOPT_URL, this->request->url.c_str());
        Set(CURLOPT_PRIVATE, this);
        Set(CURLOPT_ERRORBUFFER, errorText);
        Set(CURLOPT_PROTOCOLS_STR, "http,https");
        Set(CURLOPT_NOSIGNAL, 1L);
        Set(CURLOPT_QUICK_EXIT, 1L);  // a name that is still looked up holds up neither a frame nor the end
        SetRedirects();
        SetTimeouts();
        Set(CURLOPT_WRITEFUNCTION, &HttpTransfer::OnBody);
        Set(CURLOPT_WRITEDATA, this);
        Set(CURLOPT_NOPROGRESS, 0L);
        Set(CURLOPT_XFERINFOFUNCTION, &HttpTransfer::OnProgress);
        Set(CURLOPT_XFERINFODATA, this);
        if (IsLocal(this->request->url)) Set(CURLOPT_PROXY, "");
        if (!s_trustedCertificates.empty()) Set(CURLOPT_CAINFO, s_trustedCertificates.c_str());
        for (const auto& [name, value] : options.headers)
            AddHeader(name + ": " + value);
    }
    ~HttpTransfer() {
        curl_easy_cleanup(easy);
        curl_slist_free_all(headers);
    }
    // libcurl holds the addresses of this object and of errorText, so a transfer has to stay where
    // it was made.
    HttpTransfer(const HttpTransfer&) = delete;
    HttpTransfer& operator=(const HttpTransfer&) = delete;

    void SetPost(const std::string& body, const std::string& contentType) {
        AddHeader("Content-Type: " + contentType);
        AddHeader("Expect:");  // the body follows at once
        Set(CURLOPT_POST, 1L);
        // The size comes before the body: COPYPOSTFIELDS copies that many bytes at once. Without
        // it libcurl would measure up to the first zero byte and cut a binary body short.
        Set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(body.size()));
        Set(CURLOPT_COPYPOSTFIELDS, body.data());
    }

    bool IsCancelled() const { return request->isCancelled; }

    // Cancellation is asked for again here, because an earlier callback of the same Update may
    // have cancelled this request.
    void CallBack() const {
        if (request->isCancelled) return;
        Guard("HttpClient callback Exception: ", [&] { request->callback(response); });
    }

    // When libcurl failed, its detailed text goes before the general one, but neither replaces a
    // reason that OnBody or OnEachRequest has left. A status from 400 on does replace such a
    // reason, and it is the error when libcurl itself succeeded.
    void Finish(CURLcode result) {
        long status = 0;
        curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &status);
        response.status = int(status);
        if (result != CURLE_OK && response.error.empty())
            response.error = errorText[0] ? errorText : curl_easy_strerror(result);
        else if (status >= 400)
            response.error = "HTTP status " + std::to_string(status);
        request->isDone = true;
    }

    CURL* easy = nullptr;
    Ptr<HttpRequest> request;
    HttpResponse response;

private:
    // curl_easy_setopt is variadic and converts nothing, so a value must already have the type its
    // option expects: 1L, not 1.
    template <class V>
    void Set(CURLoption option, V value) {
        curl_easy_setopt(easy, option, value);
    }

    void AddHeader(const std::string& line) {
        headers = curl_slist_append(headers, line.c_str());
        Set(CURLOPT_HTTPHEADER, headers);
    }

    void SetRedirects() {
        Set(CURLOPT_FOLLOWLOCATION, 1L);
        Set(CURLOPT_MAXREDIRS, 8L);
        Set(CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
        Set(CURLOPT_PREREQFUNCTION, &HttpTransfer::OnEachRequest);
        Set(CURLOPT_PREREQDATA, this);
    }

    void SetTimeouts() {
        Set(CURLOPT_CONNECTTIMEOUT_MS, long(options.connectTimeout * 1000));
        Set(CURLOPT_LOW_SPEED_LIMIT, 1L);
        Set(CURLOPT_LOW_SPEED_TIME, Seconds(options.stallTimeout));
        if (options.totalTimeout > 0) Set(CURLOPT_TIMEOUT_MS, long(options.totalTimeout * 1000));
    }

    // Before each request of a redirect chain: once it was secure it stays so.
    static int OnEachRequest(void* self, char*, char*, int, int) {
        auto& transfer = *static_cast<HttpTransfer*>(self);
        const char* url = nullptr;
        curl_easy_getinfo(transfer.easy, CURLINFO_EFFECTIVE_URL, &url);
        // Remembered before the test below. The chain http, https, http sets isSecure at the
        // second request and is refused at the third; http to http passes.
        if (IsSecure(url)) transfer.isSecure = true;
        if (IsSecure(url) || !transfer.isSecure) return CURL_PREREQFUNC_OK;
        transfer.response.error = "Redirect from https to http refused";
        return CURL_PREREQFUNC_ABORT;
    }

    static size_t OnBody(char* bytes, size_t, size_t count, void* self) {
        auto& transfer = *static_cast<HttpTransfer*>(self);
        auto& body = transfer.response.body;
        const int64_t limit = transfer.options.maxBodySize;
        // Tested before the append, so the body never exceeds the limit: with a limit of 10 and 8
        // bytes kept, a piece of 4 is refused whole. Returning less than count makes libcurl end
        // the transfer with an error.
        if (limit > 0 && int64_t(body.size() + count) > limit) {
            transfer.response.error = "The answer is longer than " + std::to_string(limit) + " bytes";
            return 0;
        }
        body.append(bytes, count);
        return count;
    }

    // Takes only the download's numbers, so sending a large body doesn't show in GetProgress.
    static int OnProgress(void* self, curl_off_t total, curl_off_t received, curl_off_t, curl_off_t) {
        auto& request = *static_cast<HttpTransfer*>(self)->request;
        request.total = total;
        request.received = received;
        return 0;
    }

    // A copy, since the caller's options may be gone long before the request ends.
    HttpOptions options;
    curl_slist* headers = nullptr;
    char errorText[CURL_ERROR_SIZE] = "";
    bool isSecure = false;
};

namespace {

// All requests on their way.
class Transfers {
public:
    Transfers() {
        curl_global_init(CURL_GLOBAL_DEFAULT);
        multi = curl_multi_init();
    }
    ~Transfers() {
        // Handles must leave the multi handle before either is cleaned up.
        Clear();
        curl_multi_cleanup(multi);
    }

    void Add(std::unique_ptr<HttpTransfer> transfer) {
        curl_multi_add_handle(multi, transfer->easy);
        running.push_back(std::move(transfer));
    }

    void Update() {
        std::erase_if(running, [this](const auto& transfer) {
            // Removed from libcurl first, as the erase then destroys the handle.
            if (transfer->IsCancelled()) curl_multi_remove_handle(multi, transfer->easy);
            return transfer->IsCancelled();
        });
        int count = 0;
        curl_multi_perform(multi, &count);
        // Callbacks may start requests or end them all, so they run when the lists are in order again.
        for (const auto& transfer : TakeFinished())
            transfer->CallBack();
    }

    // Without any request on its way this still sleeps for the full time; 0.05 waits up to 50 ms.
    void Wait(double seconds) { curl_multi_poll(multi, nullptr, 0, int(seconds * 1000), nullptr); }

    void Clear() {
        for (const auto& transfer : running) {
            curl_multi_remove_handle(multi, transfer->easy);
            transfer->request->Cancel();
        }
        running.clear();
    }

private:
    std::vector<std::unique_ptr<HttpTransfer>> TakeFinished() {
        std::vector<std::unique_ptr<HttpTransfer>> finished;
        int left = 0;
        while (const CURLMsg* message = curl_multi_info_read(multi, &left)) {
            if (message->msg != CURLMSG_DONE) continue;
            // Copied now, because removing the handle below makes the message invalid.
            const CURLcode result = message->data.result;
            const auto found = std::find_if(running.begin(), running.end(), [&](const auto& one) {
                return one->easy == message->easy_handle;
            });
            if (found == running.end()) continue;
            curl_multi_remove_handle(multi, (*found)->easy);
            (*found)->Finish(result);
            // Ownership moves to the result, so a callback that clears running can't destroy a
            // transfer that is being reported.
            finished.push_back(std::move(*found));
            running.erase(found);
        }
        return finished;
    }

    CURLM* multi = nullptr;
    std::vector<std::unique_ptr<HttpTransfer>> running;
};

Transfers& GetTransfers() {
    static Transfers s_transfers;
    return s_transfers;
}

}  // namespace

// Failed and cancelled requests also count as 1. Otherwise 512 of 2048 bytes give 0.25.
float HttpRequest::GetProgress() const {
    if (isDone) return 1;
    return total > 0 ? float(double(received) / double(total)) : 0;
}

// Only sets flags; the next Update takes the transfer away from libcurl. isDone is set too, so
// that a loop waiting for IsDone ends.
void HttpRequest::Cancel() {
    isCancelled = true;
    isDone = true;
}

HttpRequest::HttpRequest(const std::string& url, Callback callback)
    : url(url), callback(std::move(callback)) {}

Ptr<HttpRequest> HttpClient::Get(const std::string& url, Callback callback, const HttpOptions& options) {
    // Fetched before the transfer is made, as its constructor initialises libcurl globally. Post
    // keeps the same order.
    Transfers& transfers = GetTransfers();
    auto request = MakePtr<HttpRequest>(url, std::move(callback));
    transfers.Add(std::make_unique<HttpTransfer>(request, options));
    return request;
}

// The fields a = "1 2" and b = "x&y" become a=1%202&b=x%26y.
Ptr<HttpRequest> HttpClient::PostForm(const std::string& url, const Fields& fields, Callback callback,
                                      const HttpOptions& options) {
    std::string body;
    for (const auto& [name, value] : fields) {
        if (!body.empty()) body += '&';
        body += UrlEncode(name) + '=' + UrlEncode(value);
    }
    return Post(url, body, "application/x-www-form-urlencoded", std::move(callback), options);
}

Ptr<HttpRequest> HttpClient::Post(const std::string& url, const std::string& body,
                                  const std::string& contentType, Callback callback,
                                  const HttpOptions& options) {
    Transfers& transfers = GetTransfers();
    auto request = MakePtr<HttpRequest>(url, std::move(callback));
    auto transfer = std::make_unique<HttpTransfer>(request, options);
    transfer->SetPost(body, contentType);
    transfers.Add(std::move(transfer));
    return request;
}

// The lambda holds a Ptr of its own to the response. After a cancel nothing is written to it.
HttpClient::Callback HttpClient::KeepIn(const Ptr<HttpResponse>& response) {
    return [response](const HttpResponse& answer) { *response = answer; };
}

void HttpClient::Update() {
    GetTransfers().Update();
}

void HttpClient::WaitAndUpdate(double seconds) {
    GetTransfers().Wait(seconds);
    GetTransfers().Update();
}

// The multi handle stays, so new requests can still be started afterwards.
void HttpClient::Shutdown() {
    GetTransfers().Clear();
}

// Read when a transfer is made, so requests already on their way keep their former setting.
void HttpClient::SetTrustedCertificates(const std::string& path) {
    s_trustedCertificates = path;
}

std::string HttpClient::UrlEncode(const std::string& text) {
    std::string result;
    // By reference, because ToUpperHex gets the address of this one byte. Text beyond ASCII is
    // encoded byte by byte: é in UTF-8 becomes %C3%A9.
    for (const char& c : text) {
        if (isalnum(static_cast<unsigned char>(c)) || c == '-' || c == '.' || c == '_' || c == '~')
            result += c;
        else
            result += '%' + Encoding::ToUpperHex({&c, 1});
    }
    return result;
}
