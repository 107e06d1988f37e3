#pragma once

#include <atomic>
#include <string>
#include <utility>
#include <vector>

#include "base/Delegate.h"

// Uploads a file as a multipart form, each upload on a thread of its own. The callback gets one text that
// begins with the file's path, on that thread: whoever shows it goes through RunOnMainThread.
class HTTPTool {
public:
    // The encoding of the form's headers and fields: that of every text in the program.
    static constexpr const char* DEFAULTENCODE = "UTF-8";

    static void Upload_Request_Thread(const std::string& url, const std::string& file,
                                      const CallBack<const std::string&>& callBack);

    // Breaks off what still runs and waits for its threads. Runs by itself when the application quits.
    static void StopAll();

    // One upload.
    class UpLoadThread {
    public:
        std::string url;
        std::vector<std::string> files;
        std::vector<std::pair<std::string, std::string>> data;  // plain form fields
        CallBack<const std::string&> callBack;
        double connectTimeout = 10;  // seconds
        double stallTimeout = 30;    // seconds without a single byte

        // Returns when the upload has ended, after exactly one call of the callback.
        void Upload_Request();

        std::atomic<bool> isStopped = false;

    private:
        std::string Send() const;
    };
};
