#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "framework/core/AppModuleBase.h"
#include "framework/util/ApplicationCallbacks.h"

// The root of the running application: one component in the first scene that decides the build mode, starts
// every framework service in a fixed order, enters the first status, and turns each engine callback into
// calls of the application modules and then of one public callback chain.
class ApplicationManager : public Component, public ApplicationCallbacks {
public:
    static ApplicationManager& GetInstance();
    static bool HasInstance();
    // The application's version, then ".", then that of its downloaded resources.
    static std::string GetVersion();

    // Development builds start their tools first; these call the launch step once the developer has chosen.
    // Without tools the game starts at once.
    inline static CallBack<bool, const CallBack<>&> OnStartDeveloperTools;

    // May change the settings before the launch, as the command line does.
    inline static CallBack<ApplicationManager&> OnReadSettings;

    // --- Settings, from the first scene's template and the command line
    AppMode m_AppMode = AppMode::Developing;
    bool m_useAssetsBundle = false;
    bool m_recordInput = true;
    bool m_quickLunch = true;
    std::string m_Status;
    std::vector<std::string> m_globalLogic;
    bool showLanguageValue = false;
    bool useCacheWhenLoadResource = true;

    // The status that was switched to last.
    inline static std::string currentStatus;

    bool GetUseAssetsBundle() const { return m_useAssetsBundle; }

private:
    void WhenCreated() override;
    void EachFrame() override;
    void LateFrame() override;
    void FixedFrame() override;
    void GuiFrame() override;
    void WhenPaused(bool isPaused) override;
    void WhenFocused(bool hasFocus) override;
    void WhenQuit() override;
    void WhenDestroyed() override;

    void ReadStoredMode();
    void AppLaunch();
    void StartInRelease();
    void StartInDevelopment();
    void StartGlobalLogics();
    void BootLogic();
    // Calls the hook of every module that is switched on.
    template <class F>
    void EachModule(F&& hook);

    std::vector<Ptr<AppModuleBase>> allModules;
};

BOOST_DESCRIBE_STRUCT(ApplicationManager, (Component),
                      (m_AppMode, m_useAssetsBundle, m_recordInput, m_quickLunch, m_Status, m_globalLogic,
                       showLanguageValue, useCacheWhenLoadResource))
