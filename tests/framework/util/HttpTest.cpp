/*
 * Runs the HTTP client, server and upload helper against each other through real sockets on this
 * machine. The client's callbacks are delivered while the test pumps HttpClient, so a test that
 * waits has to keep calling WaitAndUpdate. Uploads report from their own thread instead and pass
 * their result on through RunOnMainThread, which needs RunMainThreadCalls. Handlers run on threads
 * of the server, so what they share with a test must be locked, atomic or read after the answer
 * has arrived. Trusted certificates are a setting of the whole client and have to be reset by the
 * test that changes them.
 */
#include <gtest/gtest.h>
#include <httplib.h>
#include <openssl/pem.h>
#include <openssl/x509v3.h>

#include <atomic>
#include <condition_variable>
#include <thread>

#include "base/MainThread.h"
#include "base/WholeFile.h"
#include "framework/util/ApplicationCallbacks.h"
#include "framework/util/files/FileUtils.h"
#include "framework/util/http/HTTPTool.h"
#include "framework/util/http/HttpClient.h"
#include "framework/util/http/HttpServer.h"
#include "tests/Folders.h"

namespace {

// Turns a request with a callback into a plain call. The callback writes to a local variable,
// which works because the loop doesn't leave before it has run. There is no time limit here, so a
// request that never reports would hang the test.
HttpResponse Await(const std::function<void(HttpClient::Callback)>& start) {
    std::optional<HttpResponse> response;
    start([&](const HttpResponse& answer) { response = answer; });
    while (!response)
        HttpClient::WaitAndUpdate(0.1);
    return *response;
}

HttpResponse Get(const std::string& url, const HttpOptions& options = {}) {
    return Await([&](const HttpClient::Callback& callback) { HttpClient::Get(url, callback, options); });
}

TEST(Http, ServesHandlersAndAFolder) {
    const std::string folder = FreshFolder("served");
    WriteWholeFile(folder + "/version.txt", "file");
    WriteWholeFile(folder + "/api/x", "hidden by the handler");
    // This lies next to the served folder, where only a path with ".." leads.
    WriteWholeFile(folder + "/../secret.txt", "secret");
    HttpServer server;
    server.ServeFolder("/files", folder);
    // A handler answers for every path below its own and goes before the files of the folder. Of
    // two that fit, the longer path wins, so "/files/api/fail" doesn't end up here.
    server.Handle("/files/api/", [](const HttpServer::Request& request, HttpServer::Response& response) {
        response.body = request.method + " " + request.path + " " + request.query.at("q");
    });
    server.Handle("/files/api/fail",
                  [](const HttpServer::Request&, HttpServer::Response&) { throw Error("why"); });
    server.Start();

    EXPECT_EQ(Get(server.GetUrl("/files/version.txt")).body, "file");
    EXPECT_EQ(Get(server.GetUrl("/files/api/x?q=a%20b")).body, "GET /files/api/x a b");
    // "%2e%2e" is ".." in disguise, so the check has to look at the decoded path.
    EXPECT_EQ(Get(server.GetUrl("/files/%2e%2e/secret.txt")).status, 404);

    const HttpResponse failed = Get(server.GetUrl("/files/api/fail"));
    EXPECT_EQ(failed.status, 500);
    // The text of an Error thrown by a handler becomes the body, while error holds the client's
    // own words about the status.
    EXPECT_EQ(failed.body, "why");
    EXPECT_EQ(failed.error, "HTTP status 500");

    // Form fields reach the handler through query, just like those of a URL. The value contains
    // "&", "=", "+" and a space, which would split or change it if the client didn't escape them.
    const HttpResponse posted = Await([&](const HttpClient::Callback& callback) {
        HttpClient::PostForm(server.GetUrl("/files/api/form"), {{"q", "1&2=语 +"}, {"r", ""}}, callback);
    });
    EXPECT_EQ(posted.body, "POST /files/api/form 1&2=语 +");

    EXPECT_THROW(HttpServer().Start(server.GetPort()), Error);
}

TEST(Http, TakesOnlyBodiesThatItCanHold) {
    // Atomic, because the handler counts on a server thread and the test reads on its own.
    std::atomic<int> taken = 0;
    HttpServer server;
    server.Handle("/take", [&](const HttpServer::Request& request, HttpServer::Response& response) {
        taken++;
        response.body = std::to_string(request.body.size());
    });
    server.Start();
    // The library's client is used directly, as it can send bodies in pieces or compressed.
    httplib::Client client("127.0.0.1", server.GetPort());
    const std::string longest(HttpServer::LongestBody, 'x'), type = "text/plain";
    // A body of exactly LongestBody bytes is still taken; one more byte gives 413.
    EXPECT_EQ(client.Post("/take", longest, type)->body, std::to_string(longest.size()));
    EXPECT_EQ(client.Post("/take", longest + "x", type)->status, 413);
    // The others don't tell how much they will take. Their bodies are left unread, which can cost the answer.
    const auto isRefused = [](const httplib::Result& result) { return !result || result->status == 411; };
    // Without a length given beforehand, the library sends this body in chunks and no
    // Content-Length.
    const auto inPieces = [](size_t, httplib::DataSink& sink) {
        sink.write("x", 1);
        sink.done();
        return true;
    };
    EXPECT_TRUE(isRefused(client.Post("/take", inPieces, type)));
    EXPECT_TRUE(isRefused(client.Put("/take", inPieces, type)));
    client.set_compress(true);
    // A compressed body tells its packed length only, not how long it gets when unpacked.
    EXPECT_TRUE(isRefused(client.Post("/take", longest, type)));
    // Just the first request has reached the handler; the refused ones were turned away before it.
    EXPECT_EQ(taken, 1);
}

TEST(Http, TellsProgressAndGivesUp) {
    // Declared before the server, so that they are destroyed after it: the stalled handler uses
    // them by reference.
    std::mutex lock;
    std::condition_variable released;
    bool isReleased = false;
    HttpServer server;
    server.Handle("/big", [](const HttpServer::Request&, HttpServer::Response& response) {
        response.body.assign(3 << 20, 'x');
    });
    server.Handle("/stall", [&](const HttpServer::Request&, HttpServer::Response&) {
        std::unique_lock guard(lock);
        // The flag makes the wait right even if the release comes first or the thread wakes
        // without one.
        released.wait(guard, [&] { return isReleased; });
    });
    server.Start();

    // Without a callback, the request is followed through IsDone and GetProgress, which may stand
    // still between updates but never go back.
    const auto request = HttpClient::Get(server.GetUrl("/big"), nullptr);
    float last = 0;
    while (!request->IsDone()) {
        HttpClient::WaitAndUpdate(0.1);
        EXPECT_GE(request->GetProgress(), last);
        last = request->GetProgress();
    }
    EXPECT_EQ(request->GetProgress(), 1);

    HttpOptions options;
    options.maxBodySize = 1000;
    EXPECT_EQ(Get(server.GetUrl("/big"), options).error, "The answer is longer than 1000 bytes");
    options.stallTimeout = 1;
    const HttpResponse stalled = Get(server.GetUrl("/stall"), options);
    // Status 0 means that no answer came at all, unlike an error status sent by a server.
    EXPECT_EQ(stalled.status, 0);
    EXPECT_FALSE(stalled.IsSuccess());

    const auto cancelled = HttpClient::Get(server.GetUrl("/big"), [] { ADD_FAILURE() << "called back"; });
    HttpClient::Update();
    cancelled->Cancel();
    // A further update would deliver the answer if Cancel had left the callback in place.
    HttpClient::Update();
    {
        // The stalled handler has to be let go before Stop, or its thread would still be waiting
        // while the server shuts down.
        std::lock_guard guard(lock);
        isReleased = true;
    }
    released.notify_all();
    const std::string gone = server.GetUrl("/big");
    server.Stop();
    EXPECT_FALSE(Get(gone).IsSuccess());
    EXPECT_FALSE(Get("file:///etc/passwd").IsSuccess());
}

// A certificate for 127.0.0.1 that nobody has signed but itself.
struct OwnCertificate {
    OwnCertificate() : key(EVP_RSA_gen(2048)), certificate(X509_new()) {
        // Versions count from zero, so 2 stands for X.509 version 3, the first that allows
        // extensions.
        X509_set_version(certificate, 2);
        ASN1_INTEGER_set(X509_get_serialNumber(certificate), 1);
        // Valid from an hour ago until an hour from now, in seconds; the start in the past allows
        // for small differences between clocks.
        X509_gmtime_adj(X509_getm_notBefore(certificate), -3600);
        X509_gmtime_adj(X509_getm_notAfter(certificate), 3600);
        X509_set_pubkey(certificate, key);
        X509_NAME* name = X509_get_subject_name(certificate);
        X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, reinterpret_cast<const unsigned char*>("test"),
                                   -1, -1, 0);
        X509_set_issuer_name(certificate, name);
        // The address has to stand in this extension, since clients compare an IP address with it
        // and not with the common name.
        X509_EXTENSION* address = X509V3_EXT_conf_nid(nullptr, nullptr, NID_subject_alt_name, "IP:127.0.0.1");
        X509_add_ext(certificate, address, -1);
        // X509_add_ext has stored a copy, so this one is still ours to free.
        X509_EXTENSION_free(address);
        // Signing comes last, because it covers all the fields above and a later change would make
        // the signature invalid.
        X509_sign(certificate, key, EVP_sha256());
    }
    ~OwnCertificate() {
        X509_free(certificate);
        EVP_PKEY_free(key);
    }
    // With its key.
    void Save(const std::string& path) const {
        FILE* file = std::fopen(path.c_str(), "w");
        PEM_write_X509(file, certificate);
        // Written without a password, into the same file as the certificate, so that one path can
        // serve the server for both.
        PEM_write_PrivateKey(file, key, nullptr, nullptr, 0, nullptr, nullptr);
        std::fclose(file);
    }
    EVP_PKEY* key;
    X509* certificate;
};

TEST(Http, ChecksCertificatesAndStaysSecure) {
    HttpServer plain;
    plain.Handle("/",
                 [](const HttpServer::Request&, HttpServer::Response& response) { response.body = "plain"; });
    plain.Start();

    const std::string own = FreshFolder("trusted") + "/own.pem";
    OwnCertificate().Save(own);
    httplib::SSLServer secure(own.c_str(), own.c_str());
    // Each connection ends after one request, so none stays open to hold up the shutdown at the
    // end.
    secure.set_keep_alive_max_count(1);
    secure.Get("/hello", [](const httplib::Request&, httplib::Response& to) {
        to.set_content("secure", "text/plain");
    });
    secure.Get("/down",
               [&](const httplib::Request&, httplib::Response& to) { to.set_redirect(plain.GetUrl()); });
    // The port is bound before the thread starts, so its number is known and early connections
    // wait in the queue instead of being refused.
    const std::string url = "https://127.0.0.1:" + std::to_string(secure.bind_to_any_port("127.0.0.1"));
    std::thread thread([&] { secure.listen_after_bind(); });

    // Until its certificate is trusted, the server can't be reached at all, hence status 0 and not
    // an HTTP error.
    EXPECT_EQ(Get(url + "/hello").status, 0);
    HttpClient::SetTrustedCertificates(own);
    EXPECT_EQ(Get(url + "/hello").body, "secure");
    const HttpResponse downgraded = Get(url + "/down");
    EXPECT_EQ(downgraded.error, "Redirect from https to http refused");
    // Nothing from the plain server may get through, not even as the body of a failed answer.
    EXPECT_EQ(downgraded.body, "");
    HttpClient::SetTrustedCertificates("");

    // Ends listen_after_bind in the thread; without it join would wait forever.
    secure.stop();
    thread.join();
}

TEST(Http, LoadsTextsFromAnywhere) {
    HttpServer server;
    server.Handle("/text",
                  [](const HttpServer::Request&, HttpServer::Response& response) { response.body = "web"; });
    server.Start();
    const std::string file = FreshFolder("text") + "/a.txt";
    WriteWholeFile(file, "disk");
    // Web and disk each have one text that exists and one that doesn't. A failed load still calls
    // back, with an empty text.
    for (const auto& [path, text] :
         {std::pair(server.GetUrl("/text"), "web"), std::pair(server.GetUrl("/none"), ""),
          std::pair("file://" + file, "disk"), std::pair(file + "x", "")}) {
        std::optional<std::string> loaded;
        const auto load =
            FileUtils::LoadTxtFileIEnumerator(path, [&](const std::string& content) { loaded = content; });
        // Even a file on the disk must not be delivered inside the call itself, so callers can
        // rely on the callback coming later.
        EXPECT_FALSE(loaded) << path;
        while (!load->IsDone()) {
            HttpClient::WaitAndUpdate(0.01);
            RunMainThreadCalls();
        }
        EXPECT_EQ(loaded, text) << path;
    }
}

// Waits for uploads whose callback comes on another thread. The callback only queues a call, which
// copies the text because the reference may be gone when it runs. outcome is thus written and read
// on the test's thread alone and needs no lock.
class UploadTest : public testing::Test {
protected:
    std::string Upload(const std::string& url, const std::string& file) {
        std::optional<std::string> outcome;
        HTTPTool::Upload_Request_Thread(
            url, file, [&](const std::string& text) { RunOnMainThread([&, text] { outcome = text; }); });
        while (!outcome) {
            std::this_thread::yield();
            RunMainThreadCalls();
        }
        return *outcome;
    }
};

TEST_F(UploadTest, SendsAFileAndTellsTheOutcome) {
    HttpServer server;
    HttpServer::UploadedFile received;
    std::string answer = "ok";
    server.Handle("/upload", [&](const HttpServer::Request& request, HttpServer::Response& response) {
        received = request.files.at("file");
        response.body = answer;
    });
    server.Start();
    const std::string folder = FreshFolder("upload");
    const std::string file = folder + "/a\" x\".txt";
    // The line break and dashes at the end resemble a multipart boundary and must arrive as plain
    // content.
    const std::string content = std::string(100000, 'x') + "\r\n--end";
    WriteWholeFile(file, content);

    EXPECT_EQ(Upload(server.GetUrl("/upload"), file), file + "上传完成 ok");
    // Quotes in the name are sent as "%22", since a bare one would end the quoted name in the
    // part's header.
    EXPECT_EQ(received.fileName, "a%22 x%22.txt");
    EXPECT_EQ(received.contentType, "text/plain");
    // Compared inside EXPECT_TRUE, so that a failure doesn't print 100000 characters.
    EXPECT_TRUE(received.content == content);
    // Only the exact answer "ok" counts as success; another case is a failure even with status
    // 200.
    answer = "OK";
    EXPECT_EQ(Upload(server.GetUrl("/upload"), file), file + "上传失败 OK");
    EXPECT_TRUE(Upload(server.GetUrl("/missing"), file).starts_with(file + "上传失败 \n"));
    EXPECT_TRUE(
        Upload(server.GetUrl("/upload"), folder + "/missing").starts_with(folder + "/missing上传失败 \n"));
}

TEST_F(UploadTest, EndsWhenTheApplicationQuits) {
    httplib::Server silent;  // takes the connection and never answers
    const int port = silent.bind_to_any_port("127.0.0.1");
    const std::string file = FreshFolder("quit") + "/a";
    WriteWholeFile(file, "x");
    std::string outcome;
    HTTPTool::Upload_Request_Thread("http://127.0.0.1:" + std::to_string(port), file,
                                    [&](const std::string& text) { outcome = text; });
    // The quit callback has to end the upload and wait for its report, as outcome is read right
    // after it without a lock.
    ApplicationCallbacks::s_OnApplicationQuit();
    EXPECT_TRUE(outcome.starts_with(file + "上传失败 \n"));
}

}  // namespace
