/*
 * Reads and replaces whole files through POSIX descriptors. A write fills a temporary file whose
 * name carries the process id and a counter. RemoveAbandonedTemporaryFiles reads that id back to
 * learn whether the writer still runs, so the name pattern in both places must stay the same.
 * System call failures end in Fail, which takes its reason from errno.
 */
#include "base/WholeFile.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <cerrno>
#include <csignal>
#include <cstdio>
#include <cstring>
#include <filesystem>
#include <utility>

#include "base/Error.h"

namespace {

[[noreturn]] void Fail(const std::string& what, const std::string& path) {
    throw Error(what + " ->" + path + "<- " + std::strerror(errno));
}

// Closes the file on every way out.
class OpenFile {
public:
    OpenFile(const std::string& path, int flags, mode_t mode = 0)
        : file(open(path.c_str(), flags | O_CLOEXEC, mode)) {}
    ~OpenFile() { Close(); }
    OpenFile(const OpenFile&) = delete;
    OpenFile& operator=(const OpenFile&) = delete;

    bool IsOpen() const { return file >= 0; }
    int Get() const { return file; }
    // The descriptor is given up before closing, so it is closed once even though the destructor
    // calls this again. Calling it directly lets a writer see a failed close, which the destructor
    // would drop.
    bool Close() {
        const int closing = std::exchange(file, -1);
        return closing < 0 || close(closing) == 0;
    }

private:
    int file;
};

bool WriteAll(int file, std::string_view bytes) {
    while (!bytes.empty()) {
        const ssize_t written = write(file, bytes.data(), bytes.size());
        if (written < 0 && errno == EINTR) continue;
        if (written < 0) return false;
        // write may take fewer bytes than it was given; the rest goes out in the next round.
        bytes.remove_prefix(size_t(written));
    }
    return true;
}

// Two writers of one file, in one process or in two, never share a temporary file. One that is there already
// was left by a killed process of the same number: in a container that may be any earlier start of the game.
std::string TemporaryNameFor(const std::string& path) {
    static std::atomic<unsigned> s_count = 0;
    std::string name;
    do {
        // The first name for "save.json" in process 4711 is "save.json.4711-1.tmp".
        name = path + "." + std::to_string(getpid()) + "-" + std::to_string(++s_count) + ".tmp";
    } while (access(name.c_str(), F_OK) == 0);
    return name;
}

}  // namespace

std::optional<std::string> ReadWholeFile(const std::string& path) {
    OpenFile file(path, O_RDONLY);
    if (!file.IsOpen()) {
        // ENOTDIR means that a part of the path is itself a file, so the wanted file can't exist
        // either.
        if (errno == ENOENT || errno == ENOTDIR) return std::nullopt;
        Fail("Can't open", path);
    }
    std::string bytes;
    struct stat info = {};
    // The size only saves reallocations. Reading goes on until read returns 0, so a file that has
    // grown meanwhile still arrives up to its end.
    if (fstat(file.Get(), &info) == 0 && info.st_size > 0) bytes.reserve(size_t(info.st_size));
    char chunk[65536];
    for (;;) {
        const ssize_t count = read(file.Get(), chunk, sizeof(chunk));
        if (count < 0 && errno == EINTR) continue;
        if (count < 0) Fail("Can't read", path);
        if (count == 0) return bytes;
        bytes.append(chunk, size_t(count));
    }
}

void WriteWholeFile(const std::string& path, std::string_view bytes, bool secret) {
    const auto folder = std::filesystem::path(path).parent_path();
    if (!folder.empty()) {
        std::error_code error;
        std::filesystem::create_directories(folder, error);
        if (error) throw Error("Can't create folder ->" + folder.string() + "<- " + error.message());
    }
    const std::string temporary = TemporaryNameFor(path);
    // O_EXCL makes this fail if the name has been taken since it was checked. The mode is set at
    // creation, so a secret is at no moment readable by others.
    OpenFile file(temporary, O_WRONLY | O_CREAT | O_EXCL, secret ? 0600 : 0644);
    if (!file.IsOpen()) Fail("Can't create", temporary);
    // The order matters: the target keeps its old content until the rename, and a rename before
    // the flush could leave a cut file under the final name after a crash.
    if (!WriteAll(file.Get(), bytes) || fsync(file.Get()) != 0 || !file.Close() ||
        std::rename(temporary.c_str(), path.c_str()) != 0) {
        // unlink may overwrite errno, which Fail still needs.
        const int reason = errno;
        unlink(temporary.c_str());
        errno = reason;
        Fail("Can't write", path);
    }
}

std::string SetDamagedFileAside(const std::string& path) {
    std::string aside = path + ".damaged";
    // An earlier file of that name is replaced.
    if (std::rename(path.c_str(), aside.c_str()) != 0) Fail("Can't set aside", path);
    return aside;
}

void CheckFileName(std::string_view name) {
    bool refused = name.empty() || name.front() == '/' || name.find('\\') != std::string_view::npos;
    for (const char c : name)
        refused = refused || static_cast<unsigned char>(c) < 0x20 || c == 0x7f;
    // Compares whole parts between slashes: "a/../b" is refused, "a..b" passes. Without a further
    // slash the end is the size, and the next start lies beyond it, which ends the loop.
    for (size_t start = 0; start <= name.size() && !refused;) {
        const size_t end = std::min(name.find('/', start), name.size());
        refused = name.substr(start, end - start) == "..";
        start = end + 1;
    }
    if (refused) throw Error("Not a file name ->" + std::string(name) + "<-");
}

void RemoveAbandonedTemporaryFiles(const std::string& folder) {
    std::error_code error;
    for (std::filesystem::recursive_directory_iterator entry(folder, error), end; !error && entry != end;
         entry.increment(error)) {
        const std::filesystem::path& path = entry->path();
        int writer = 0;
        unsigned number = 0;
        // For "save.json.4711-1.tmp" the stem's extension is ".4711-1", which gives writer 4711.
        // Signal 0 only asks whether the process exists. Any failure but ESRCH, such as a missing
        // permission, leaves the file alone. Zero and negative ids would address process groups.
        if (path.extension() == ".tmp" &&
            std::sscanf(path.stem().extension().c_str(), ".%9d-%9u", &writer, &number) == 2 && writer > 0 &&
            kill(writer, 0) != 0 && errno == ESRCH)
            unlink(path.c_str());
    }
}
