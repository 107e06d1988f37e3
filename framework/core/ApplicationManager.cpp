/*
 * Brings the application up and then hands on what the engine calls. WhenCreated settles the mode
 * and the settings, and AppLaunch starts the services, takes the release or development path to
 * the first status, and lets BootLogic create the modules. From then on the frame, pause, focus
 * and quit methods go through EachModule first and fire the matching public chain after it. The
 * services started before the mode is looked at are there for global logics and statuses to use.
 */
#include "framework/core/ApplicationManager.h"

#include "base/Logger.h"
#include "base/PlainText.h"
#include "engine/scene/FrameLoop.h"
#include "engine/scene/Scene.h"
#include "framework/core/ApplicationStatusManager.h"
#include "framework/core/GameBootConfig.h"
#include "framework/core/GameInfoCollecter.h"
#include "framework/core/GlobalLogicManager.h"
#include "framework/core/Log.h"
#include "framework/data/language/LanguageManager.h"
#include "framework/resources/HotUpdateManager.h"
#include "framework/resources/MemoryManager.h"
#include "framework/resources/ResourceManager.h"
#include "framework/ui/UIManager.h"
#include "framework/ui/audio/AudioPlayManager.h"
#include "framework/util/Platform.h"
#include "framework/util/ReflectionUtils.h"
#include "framework/util/files/Preferences.h"
#include "framework/util/input/InputManager.h"
#include "framework/util/time/Timer.h"
#include "platform/sdk/SDKManager.h"

static Ref<ApplicationManager> instance;

ApplicationManager& ApplicationManager::GetInstance() {
    // WhenCreated sets the instance; a caller that comes earlier has the scene searched for it.
    if (!instance) instance = Scene::FindComponent<ApplicationManager>();
    return *instance;
}

bool ApplicationManager::HasInstance() {
    return bool(instance);
}

std::string ApplicationManager::GetVersion() {
    return Concat(Platform::GetApplicationVersion(), ".", HotUpdateManager::GetHotUpdateVersion());
}

// --- Launch

void ApplicationManager::WhenCreated() {
    instance = this;
    GameInfoCollecter::AddAppInfoValue("Build App Mode", m_AppMode);
    // Read before OnReadSettings is called, so whatever listens there, such as the command line,
    // has the last word on the mode.
    if (!Platform::IsAuthoring()) Guard("", [this] { ReadStoredMode(); });
    OnReadSettings(*this);
    // From here on the mode is final: the launch below chooses its path by it.
    SetAppMode(m_AppMode);
    SetShowLanguageValue(showLanguageValue);
    AppLaunch();
}

void ApplicationManager::ReadStoredMode() {
    // The name of the present mode is the fallback, so without a stored preference the setting
    // from the scene stands.
    const std::string name = Preferences::GetString("AppMode", EnumName(m_AppMode));
    m_AppMode = PlainText::ToEnum<AppMode>(PlainText::Trim(name));
}

void ApplicationManager::AppLaunch() {
    // Without asset bundles there is no local version to check, and resources load through the
    // other load type.
    if (m_useAssetsBundle) HotUpdateManager::CheckLocalVersion();
    ResourceManager::Initialize(m_useAssetsBundle ? AssetsLoadType::AssetBundle : AssetsLoadType::Resources,
                                useCacheWhenLoadResource);
    AudioPlayManager::Init();
    MemoryManager::Init();
    Timer::Init();
    InputManager::Init();
    UIManager::Init();
    // Hooks the status manager into the update and GUI chains, so a status entered below receives
    // its frames.
    ApplicationStatusManager::Init();
    GlobalLogicManager::Init();
    // In development the tools may hold back the launch step. Then this method runs on to its end
    // before any global logic or status has started, so the lines below must not count on them.
    if (m_AppMode == AppMode::Release)
        StartInRelease();
    else
        StartInDevelopment();
    LanguageManager::Init();
    BootLogic();
    s_OnApplicationModuleInitEnd();
}

void ApplicationManager::StartInRelease() {
    Log::Init(false);
    SDKManager::Init();
    // Global logics start before the status, so that its OnEnterStatus already finds them.
    StartGlobalLogics();
    ApplicationStatusManager::EnterStatus(m_Status, true);
}

void ApplicationManager::StartInDevelopment() {
    CallBack<> launch = CallBack<>::Owned(this, [this] {
        SDKManager::Init();
        StartGlobalLogics();
        // Differs from the release path in that the status gets its test data and is entered
        // without a fade.
        ApplicationStatusManager::EnterTestModel(m_Status);
    });
    // The developer tools call it once recording or replay has been chosen.
    if (OnStartDeveloperTools)
        OnStartDeveloperTools(m_quickLunch, launch);
    else
        launch();
}

void ApplicationManager::StartGlobalLogics() {
    for (const std::string& name : m_globalLogic)
        GlobalLogicManager::InitLogic(name);
}

void ApplicationManager::BootLogic() {
    std::optional<GameBootConfig> config = GameBootConfig::LoadConfig();
    if (!config) Logger::Warning("GameFrameworkConfig is null");
    // Without a configuration the launch goes on with default settings.
    GameBootConfig settings = config.value_or(GameBootConfig());
    FrameLoop::SetRunsInBackground(settings.runInBackground);
    std::vector<Ptr<AppModuleBase>> booted;
    for (const ClassInfo* info : ReflectionUtils::GetChildTypes(ClassOf<AppModuleBase>())) {
        if (info->IsAbstract()) continue;
        Ptr<AppModuleBase> module = info->Create<AppModuleBase>();
        allModules.push_back(module);
        const ClassValue* stored = settings.allAppModuleSetting.Find(info->GetName());
        if (!stored) continue;
        // The stored fields have to be in the module before its first hook runs, and before
        // GetEnable is asked.
        stored->GetValue(*module);
        if (module->GetEnable()) booted.push_back(module);
    }
    // Goes hook by hook, not module by module: every booted module has had OnCreate before the
    // first OnStart. OnEnable is called directly because the module already counts as enabled, so
    // SetEnable(true) would return without calling it.
    for (auto hook : {&AppModuleBase::OnCreate, &AppModuleBase::OnStart, &AppModuleBase::OnEnable})
        for (const Ptr<AppModuleBase>& module : booted)
            Guard("", [&] { ((*module).*hook)(); });
}

// --- What the engine calls

template <class F>
void ApplicationManager::EachModule(F&& hook) {
    for (const Ptr<AppModuleBase>& module : allModules)
        if (module->GetEnable()) hook(*module);
}

void ApplicationManager::EachFrame() {
    EachModule([](AppModuleBase& module) { module.OnUpdate(); });
    s_OnApplicationUpdate();
}

void ApplicationManager::LateFrame() {
    EachModule([](AppModuleBase& module) { module.OnLateUpdate(); });
    s_OnApplicationLateUpdate();
}

void ApplicationManager::FixedFrame() {
    EachModule([](AppModuleBase& module) { module.OnFixedUpdate(); });
    s_OnApplicationFixedUpdate();
}

void ApplicationManager::GuiFrame() {
    EachModule([](AppModuleBase& module) { module.OnGUIUpdate(); });
    s_OnApplicationOnGUI();
}

void ApplicationManager::WhenPaused(bool isPaused) {
    EachModule([=](AppModuleBase& module) { module.OnApplicationPause(isPaused); });
    Guard("", [=] { s_OnApplicationPause(isPaused); });
}

void ApplicationManager::WhenFocused(bool hasFocus) {
    EachModule([=](AppModuleBase& module) { module.OnApplicationFocus(hasFocus); });
    Guard("", [=] { s_OnApplicationFocus(hasFocus); });
}

void ApplicationManager::WhenQuit() {
    EachModule([](AppModuleBase& module) {
        // Runs OnDisable before the quit hook. The module then counts as switched off, and later
        // rounds of EachModule leave it out.
        module.SetEnable(false);
        module.OnApplicationQuit();
    });
    Guard("", [] { s_OnApplicationQuit(); });
}

void ApplicationManager::WhenDestroyed() {
    EachModule([](AppModuleBase& module) { module.OnDestroy(); });
}
