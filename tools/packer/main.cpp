#include <sys/stat.h>
#include <unistd.h>

#include <cstdio>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <sstream>

#include "app/RegisterAllTypes.h"
#include "devtools/remote/TRCSettingData.h"
#include "localserver/rules/RuleRows.h"
#include "tools/packer/ContactSheet.h"
#include "tools/packer/MaskWordMakeTool.h"
#include "tools/packer/Packer.h"

namespace {

namespace fs = std::filesystem;

// When neither the sources nor this program have changed, there is nothing to do: most builds end here.
std::string DescribeSources(const std::string& content) {
    std::string list;
    auto add = [&](const fs::path& path) {
        struct stat status {};
        stat(path.c_str(), &status);
        std::ostringstream line;
        line << path.string() << ' ' << status.st_size << ' ' << status.st_mtim.tv_sec << '.'
             << status.st_mtim.tv_nsec << '\n';
        list += line.str();
    };
    add(fs::read_symlink("/proc/self/exe"));
    for (const auto& entry : fs::recursive_directory_iterator(fs::canonical(content)))
        add(entry.path());
    return BundleManifest::HashOf(list);
}

int Pack(const std::string& content, const std::string& output) {
    const std::string stamp = output + "/.packed", sources = DescribeSources(content);
    std::ifstream known(stamp);
    if (std::string(std::istreambuf_iterator<char>(known), {}) == sources) return 0;
    // What a run with mistakes leaves there belongs to no sources.
    fs::remove(stamp);
    if (Packer(content, output).Run() > 0) return 1;
    std::ofstream(stamp) << sources;
    return 0;
}

int SetConsoleLogin(const std::string& content, const std::string& key) {
    const std::string folder = content + "/texts/devtools";
    if (!fs::is_directory(folder)) throw Error("there is no folder " + folder);
    // Not an argument: those can be seen by others, and stay in the shell's history.
    const std::string password = getpass("Password: ");
    return TarvoRemoteConsole::TRCSettingData::SaveLogin(key, password, folder) ? 0 : 1;
}

}  // namespace

int main(int count, char** arguments) {
    try {
        RegisterAllTypes();
        RegisterRuleTypes();
        if (count == 4 && std::string(arguments[1]) == "--words") {
            MaskWordMakeTool::Convert(arguments[2], arguments[3]);
            return 0;
        }
        if (count == 4 && std::string(arguments[2]) == "--console")
            return SetConsoleLogin(arguments[1], arguments[3]);
        if (count == 3) return Pack(arguments[1], arguments[2]);
        if (count == 5 && std::string(arguments[2]) == "--sheet") {
            std::string content = arguments[1];
            ArtRecipes art(content + "/art",
                           content + "/../node_modules/@iconify-json/game-icons/icons.json");
            DrawContactSheet(art, arguments[3], arguments[4]);
            return 0;
        }
        std::fprintf(stderr,
                     "packer CONTENT OUTPUT                 packs the folder CONTENT into the folder OUTPUT\n"
                     "packer CONTENT --sheet PATTERN FILE   draws the pictures whose names fit PATTERN into "
                     "a PNG file\n"
                     "packer CONTENT --console KEY          asks for the remote console's password, and "
                     "stores both\n"
                     "packer --words LIST FILE              writes a list of filtered words, one a line\n");
        return 2;
    } catch (const std::exception& problem) {
        std::fprintf(stderr, "%s\n", problem.what());
        return 1;
    }
}
