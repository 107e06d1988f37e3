/*
 * Takes the client through its life: Start prepares types, folders, callbacks, window and first
 * scene, Run turns frames, and End takes things down. The calls belong in that order. The one
 * piece of state here is isEnding, which Quit sets and nothing resets, so after a Quit another Run
 * would prepare and return without a frame.
 */
#include "app/Client.h"

#include <filesystem>

#include "app/Callbacks.h"
#include "app/RegisterAllTypes.h"
#include "base/Folders.h"
#include "base/MemoryReserve.h"
#include "base/WholeFile.h"
#include "engine/assets/BuiltInResources.h"
#include "engine/assets/Font.h"
#include "engine/assets/Template.h"
#include "engine/audio/AudioMixer.h"
#include "engine/gui/Gui.h"
#include "engine/input/WindowEvents.h"
#include "engine/render/CameraPass.h"
#include "engine/render/Screen.h"
#include "engine/render/text/FontFace.h"
#include "engine/scene/FrameLoop.h"
#include "engine/scene/Scene.h"
#include "framework/core/ApplicationManager.h"
#include "framework/core/IApplicationStatus.h"
#include "framework/core/Log.h"
#include "framework/data/config/IniConfigToolManager.h"
#include "framework/data/language/LanguageManager.h"
#include "framework/util/Platform.h"
#include "framework/util/http/HttpClient.h"
#include "network/region/IPGeolocationManager.h"
#include "platform/sdk/SDKInterfaceDefine.h"

namespace {

// Written by Quit and read by Run between frames. It is a plain bool without synchronization, so
// Quit belongs on the thread that runs the frames.
bool isEnding = false;

void SetFolders(const ClientOptions& options) {
    if (!options.dataFolder.empty()) Folders::SetPersistentDataPath(options.dataFolder);
    auto program = std::filesystem::read_symlink("/proc/self/exe");
    // The content is looked for beside the program's folder: for /opt/game/bin/client that is
    // /opt/game/content. A folder from the options goes before it, and when neither is there the
    // data path stays as it was.
    std::string built = program.parent_path().parent_path().string() + "/content";
    if (!options.contentFolder.empty())
        Folders::SetDataPath(options.contentFolder);
    else if (std::filesystem::exists(built))
        Folders::SetDataPath(built);
}

// The command line goes before what the first scene and the channel say.
void Override(const ClientOptions& options, ApplicationManager& root) {
    // An option that was not given leaves the scene's value alone. The two flags work one way
    // only: they can switch bundles on and the quick start off, not the reverse.
    if (options.mode) root.m_AppMode = *options.mode;
    if (!options.status.empty()) root.m_Status = options.status;
    if (options.useBundles) root.m_useAssetsBundle = true;
    if (options.showMenu) root.m_quickLunch = false;
}

// A server of one's own also tells where the player is, so nobody else is asked.
void UseServer(const std::string& table) {
    IniConfigToolManager::SetString(SDKInterfaceDefine::FileName_ChannelProperties,
                                    SDKInterfaceDefine::PropertiesKey_SelectNetworkPath, table);
    // Cuts the table's address at its last slash: host/a/regions.json gives host/a. Without a
    // slash the whole text stays.
    IPGeolocationManager::SetServices({"", table.substr(0, table.rfind('/')), "", "", ""});
}

}  // namespace

void Client::Start(const ClientOptions& options) {
    RegisterAllTypes();
    // Needs the registered types, so it comes after RegisterAllTypes. It stands before
    // Screen::Open so that a mistyped name fails without a window appearing.
    if (!options.status.empty() && !Types::Find<IApplicationStatus>(options.status))
        throw Error("there is no screen " + options.status);
    SetFolders(options);
    RemoveAbandonedTemporaryFiles(Folders::GetPersistentDataPath());
    SetCallbacks();
    Platform::SetAuthoring(options.isAuthoring);
    if (options.language) LanguageManager::SetSaveUseLanguage(*options.language);
    if (!options.serverTable.empty()) UseServer(options.serverTable);

    Screen::Open("Lantern Deep", options.width, options.height);
    if (options.fullScreen) Screen::SetFullScreen(true);
    WindowEvents::Start();
    WindowEvents::OnClose += &Client::Quit;
    CameraPass::Install();
    Gui::Install();
    FontFace::SetDefault(BuiltInResources::Load<Font>("Font_Main"));

    // Has to be set before first->Create(), because the root in that scene is what gets
    // overridden. The options are captured by value, since the stored callback may outlive the
    // reference passed to Start.
    ApplicationManager::OnReadSettings = [options](ApplicationManager& root) { Override(options, root); };
    Ptr<Template> first = BuiltInResources::Load<Template>("FirstScene");
    if (!first) throw Error("there is no packed content in " + Folders::GetDataPath());
    first->Create();
    if (options.openLog) Log::Init(true);
    StartControllers();
}

void Client::Prepare() {
    CameraPass::Prepare();
    AudioMixer::HasDevice();   // opens it
    MemoryReserve::Fetch(96);  // for the main menu
}

void Client::Run() {
    Prepare();
    // The flag is looked at only between frames, so a frame that has begun is always run to its
    // end unless it throws.
    while (!isEnding)
        FrameLoop::Run();
}

void Client::Quit() {
    isEnding = true;
}

void Client::End() {
    // The scene is cleared last, so its objects still exist while the loop quits and the HTTP
    // client shuts down.
    FrameLoop::Quit();
    HttpClient::Shutdown();
    Scene::Clear();
}
