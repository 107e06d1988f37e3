#include "app/ClientOptions.h"

#include <cstdio>

#include "base/Types.h"

namespace {

constexpr const char* usage =
    "client [options]\n"
    "  --mode NAME       Release (as players get it), QA or Developing\n"
    "  --status NAME     the screen to start in, such as LogoStatus\n"
    "  --server URL      table of the game servers to choose from\n"
    "  --language NAME   ChineseSimplified or English\n"
    "  --size WxH        of the window\n"
    "  --full-screen\n"
    "  --bundles         load from bundles and bring them up to date\n"
    "  --menu            development builds: choose recording or replay first\n"
    "  --authoring       the developers' keys\n"
    "  --log             keep a log file\n"
    "  --content FOLDER  packed content\n"
    "  --data FOLDER     what the game stores\n";

}  // namespace

ClientOptions ClientOptions::Read(int count, char** words) {
    ClientOptions options;
    auto take = [&](int& at) -> std::string {
        if (++at >= count) throw Error(std::string(words[at - 1]) + " lacks its value\n" + usage);
        return words[at];
    };
    for (int i = 1; i < count; ++i) {
        std::string word = words[i];
        if (word == "--mode") {
            options.mode = ParseEnum<AppMode>(take(i));
            if (!options.mode) throw Error("there is no such mode\n" + std::string(usage));
        } else if (word == "--status") {
            options.status = take(i);
        } else if (word == "--server") {
            options.serverTable = take(i);
        } else if (word == "--language") {
            options.language = take(i);
        } else if (word == "--size") {
            if (std::sscanf(take(i).c_str(), "%dx%d", &options.width, &options.height) != 2)
                throw Error("a size is written 1920x1080\n" + std::string(usage));
        } else if (word == "--content") {
            options.contentFolder = take(i);
        } else if (word == "--data") {
            options.dataFolder = take(i);
        } else if (word == "--full-screen") {
            options.fullScreen = true;
        } else if (word == "--bundles") {
            options.useBundles = true;
        } else if (word == "--menu") {
            options.showMenu = true;
        } else if (word == "--authoring") {
            options.isAuthoring = true;
        } else if (word == "--log") {
            options.openLog = true;
        } else {
            throw Error(usage);
        }
    }
    return options;
}
