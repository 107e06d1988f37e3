/*
 * Sends a file to a server as a multipart form with libcurl, one thread per upload.
 * Upload_Request_Thread enters the thread in s_running and returns at once; the thread builds a
 * FormBody, lets libcurl pull it through FormBody::Read and reports the outcome as one text. Other
 * threads end an upload through isStopped, which libcurl polls by way of CheckStopped. s_lock
 * guards the list, whose finished entries go when the next upload starts or at StopAll.
 */
#include "framework/util/http/HTTPTool.h"

#include <curl/curl.h>

#include <algorithm>
#include <cstdio>
#include <fstream>
#include <list>
#include <memory>
#include <mutex>
#include <thread>

#include "base/Logger.h"
#include "base/PlainText.h"
#include "base/Ptr.h"
#include "framework/util/ApplicationCallbacks.h"
#include "framework/util/files/PathUtils.h"
#include "framework/util/time/DateTime.h"

namespace {

// Its thread never outlives it.
struct Running {
    ~Running() {
        // Set before the join, which would otherwise wait for the whole transfer.
        upload->isStopped = true;
        thread.join();
    }
    Ptr<HTTPTool::UpLoadThread> upload;
    std::atomic<bool> isDone = false;
    std::thread thread;
};

std::mutex s_lock;
std::list<Running> s_running;

// Marks the border between the parts; the time makes it one that no file holds.
std::string NewBoundary() {
    char digits[17];
    std::snprintf(digits, sizeof(digits), "%llx", static_cast<unsigned long long>(DateTime::GetNowTicks()));
    return std::string(27, '-') + digits;
}

// A name from outside can't end its quotes or begin a new header line.
std::string Escape(std::string name) {
    for (const auto& [from, to] : {std::pair("\"", "%22"), std::pair("\r", "%0D"), std::pair("\n", "%0A")})
        name = PlainText::Replace(name, from, to);
    return name;
}

// The body of the form, read piece by piece: texts in memory and files on the disk, one behind the other.
class FormBody {
public:
    // Each separator begins with the line break that ends the part before it. With the boundary B,
    // the field a=1 becomes "\r\n--B", its header line, an empty line and "1"; Close then adds
    // "\r\n--B--\r\n".
    explicit FormBody(const std::string& boundary) : separator("\r\n--" + boundary) {}

    void AddField(const std::string& name, const std::string& value) {
        AddText(separator + "\r\nContent-Disposition: form-data; name=\"" + Escape(name) + "\"\r\n\r\n" +
                value);
    }
    void AddFile(const std::string& path) {
        AddText(separator + "\r\nContent-Disposition: form-data; name=\"file\"; filename=\"" +
                Escape(PathUtils::GetFileName(path)) + "\"\r\nContent-Type: text/plain\r\n\r\n");
        Piece piece;
        // Opened at its end, so tellg gives the size. The announced length is built on it: a file
        // that grows later is sent only up to this size.
        piece.file.open(path, std::ios::binary | std::ios::ate);
        if (!piece.file) throw Error("Could not find file ->" + path + "<-");
        piece.size = piece.file.tellg();
        piece.file.seekg(0);
        pieces.push_back(std::move(piece));
    }
    void Close() { AddText(separator + "--\r\n"); }

    // Counts only what has been added, so it is asked after Close: libcurl announces this sum and
    // the server expects exactly that many bytes.
    int64_t GetSize() const {
        int64_t size = 0;
        for (const auto& piece : pieces)
            size += piece.size;
        return size;
    }

    static size_t Read(char* to, size_t, size_t count, void* self) {
        return static_cast<FormBody*>(self)->ReadNext(to, count);
    }

private:
    struct Piece {
        std::string text;
        std::ifstream file;
        int64_t size = 0;
        int64_t done = 0;
    };

    void AddText(std::string text) {
        Piece piece;
        piece.size = int64_t(text.size());
        piece.text = std::move(text);
        pieces.push_back(std::move(piece));
    }

    size_t ReadNext(char* to, size_t count) {
        // Passes over empty files as well: to libcurl a result of 0 is the end of the body, so it
        // must not come between two pieces. One call stays within one piece: 10 bytes read with a
        // count of 4 go out as 4, 4 and 2.
        while (current < pieces.size() && pieces[current].done == pieces[current].size)
            ++current;
        if (current == pieces.size()) return 0;
        Piece& piece = pieces[current];
        const auto wanted = std::min(int64_t(count), piece.size - piece.done);
        if (piece.file.is_open()) {
            // A file that has become shorter since would leave the server waiting.
            if (!piece.file.read(to, wanted)) return CURL_READFUNC_ABORT;
        } else {
            piece.text.copy(to, size_t(wanted), size_t(piece.done));
        }
        piece.done += wanted;
        return size_t(wanted);
    }

    std::string separator;
    std::vector<Piece> pieces;
    size_t current = 0;
};

size_t AppendAnswer(char* bytes, size_t, size_t count, void* answer) {
    static_cast<std::string*>(answer)->append(bytes, count);
    return count;
}

// A result other than 0 makes libcurl break off with an error. It asks about once a second even
// when no bytes move.
int CheckStopped(void* isStopped, curl_off_t, curl_off_t, curl_off_t, curl_off_t) {
    return *static_cast<const std::atomic<bool>*>(isStopped) ? 1 : 0;
}

}  // namespace

void HTTPTool::Upload_Request_Thread(const std::string& url, const std::string& file,
                                     const CallBack<const std::string&>& callBack) {
    static const bool s_isChained = [] {
        ApplicationCallbacks::s_OnApplicationQuit += &HTTPTool::StopAll;
        return true;
    }();
    (void)s_isChained;
    curl_global_init(CURL_GLOBAL_DEFAULT);  // must not happen on the thread

    auto upload = MakePtr<UpLoadThread>();
    upload->url = url;
    upload->files = {file};
    upload->callBack = callBack;

    std::lock_guard guard(s_lock);
    // Joins under the lock, but only threads that have set isDone, their last step, so no callback
    // is still running in them.
    s_running.remove_if([](const Running& one) { return one.isDone.load(); });
    // A list never moves its elements, so the thread can keep this reference while others are
    // added and removed.
    Running& running = s_running.emplace_back();
    running.upload = upload;
    running.thread = std::thread([&running, upload] {
        upload->Upload_Request();
        running.isDone = true;
    });
}

// The entries leave the list under the lock but are joined after it, when running is destroyed,
// because a callback that starts an upload needs the lock. All flags are set before the first
// join, so the uploads wind down side by side. Not to be called from an upload's callback: that
// thread would wait for itself.
void HTTPTool::StopAll() {
    std::list<Running> running;
    {
        std::lock_guard guard(s_lock);
        running.swap(s_running);
    }
    for (auto& one : running)
        one.upload->isStopped = true;
}

// Only the exact answer "ok" is a success. A stopped upload ends in the catch and is told as
// failed. The texts begin with files[0], so files must not be empty.
void HTTPTool::UpLoadThread::Upload_Request() {
    Logger::Log("Upload_Request " + url);
    std::string logged;
    std::string told;
    try {
        const std::string answer = Send();
        const bool isSuccess = answer == "ok";
        logged = files[0] + (isSuccess ? " 上传完成 " : "上传失败 ") + answer;
        told = files[0] + (isSuccess ? "上传完成 " : "上传失败 ") + answer;
    } catch (...) {
        logged = told = files[0] + "上传失败 \n" + CurrentErrorText();
    }
    Logger::Log(logged);
    Guard("Upload_Request callback Exception: ", [&] { callBack(told); });
}

std::string HTTPTool::UpLoadThread::Send() const {
    const std::string boundary = NewBoundary();
    FormBody body(boundary);
    for (const auto& [name, value] : data)
        body.AddField(name, value);
    for (const auto& file : files)
        body.AddFile(file);
    body.Close();

    const std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> easy(curl_easy_init(), &curl_easy_cleanup);
    if (!easy) throw Error("The HTTP client can't start a request");
    curl_slist* lines =
        curl_slist_append(nullptr, ("Content-Type: multipart/form-data; boundary=" + boundary).c_str());
    lines = curl_slist_append(lines, "Expect:");  // the body follows at once
    const std::unique_ptr<curl_slist, decltype(&curl_slist_free_all)> headers(lines, &curl_slist_free_all);

    std::string answer;
    const auto set = [&](CURLoption option, auto value) { curl_easy_setopt(easy.get(), option, value); };
    set(CURLOPT_URL, url.c_str());
    set(CURLOPT_PROTOCOLS_STR, "http,https");
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_QUICK_EXIT, 1L);  // quitting never waits for a name that is looked up
    set(CURLOPT_POST, 1L);
    set(CURLOPT_HTTPHEADER, headers.get());
    set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(body.GetSize()));
    set(CURLOPT_READFUNCTION, &FormBody::Read);
    set(CURLOPT_READDATA, &body);
    set(CURLOPT_WRITEFUNCTION, &AppendAnswer);
    set(CURLOPT_WRITEDATA, &answer);
    set(CURLOPT_NOPROGRESS, 0L);
    set(CURLOPT_XFERINFOFUNCTION, &CheckStopped);
    set(CURLOPT_XFERINFODATA, &isStopped);
    set(CURLOPT_CONNECTTIMEOUT_MS, long(connectTimeout * 1000));
    set(CURLOPT_LOW_SPEED_LIMIT, 1L);
    set(CURLOPT_LOW_SPEED_TIME, long(stallTimeout));

    const CURLcode result = curl_easy_perform(easy.get());
    if (result != CURLE_OK) throw Error(curl_easy_strerror(result));
    long status = 0;
    curl_easy_getinfo(easy.get(), CURLINFO_RESPONSE_CODE, &status);
    // To libcurl a 404 is a completed transfer, so the status is checked separately. Redirects
    // aren't followed here: a 302 passes and its body is the answer.
    if (status >= 400) throw Error("HTTP status " + std::to_string(status));
    return answer;
}
