/*
 * Fills static callback slots of lower parts of the client with functions from higher ones, so
 * that the lower parts can call up without including them. SetCallbacks stores the functions and
 * has to run before anything calls through the slots; Client::Start runs it before the window and
 * the first scene exist. StartControllers follows once that scene is created. No state is kept
 * here: it lives in the classes whose slots are set.
 */
#include "app/Callbacks.h"

#include "app/Client.h"
#include "base/Logger.h"
#include "devtools/DevTools.h"
#include "devtools/console/GUIConsole.h"
#include "devtools/replay/DevelopReplayManager.h"
#include "engine/assets/BuiltInResources.h"
#include "engine/assets/TextAsset.h"
#include "engine/scene/FrameLoop.h"
#include "framework/core/ApplicationManager.h"
#include "framework/core/SystemInfoManager.h"
#include "framework/data/config/IniConfigToolManager.h"
#include "framework/data/language/AppLanguage.h"
#include "framework/data/language/LanguageManager.h"
#include "framework/resources/GameObjectManager.h"
#include "framework/resources/MemoryManager.h"
#include "framework/ui/audio/AudioPlayManager.h"
#include "framework/ui/dialogs/WaitingAnimWindowWindow.h"
#include "framework/util/Platform.h"
#include "framework/util/http/HttpClient.h"
#include "game/fight/stage/CharacterViewBase.h"
#include "game/flow/LoginGameController.h"
#include "game/flow/services/AccountMergeController.h"
#include "game/flow/services/AnnouncementController.h"
#include "game/flow/services/RealNameManager.h"
#include "game/flow/services/RemeedCodeController.h"
#include "game/flow/services/StaticReportController.h"
#include "game/meta/store/StoreWindow.h"
#include "game/model/ModelHooks.h"
#include "game/model/fight/FightCharacterBase.h"
#include "game/model/shop/GeneralGameShopController.h"
#include "network/JsonMessageProcessingController.h"
#include "network/NetworkManager.h"
#include "platform/sdk/DesktopHost.h"
#include "platform/sdk/SDKManager.h"
#include "platform/sdk/SDKManagerNew.h"

namespace {

// Reads everything anew on each call through ModelHooks::GetDeviceFacts, so the language is the
// one in use at that moment.
DeviceFacts ReadDeviceFacts() {
    DeviceFacts facts;
    facts.platform = int(Platform::Get());
    // On a full device it may be missing, but an account with a password can still sign in.
    Guard("", [&] { facts.deviceUniqueIdentifier = SystemInfoManager::GetDeviceUniqueIdentifier(); });
    facts.deviceSystemLanguage = int(GetSystemLanguage());
    facts.clientUseLanguage = int(LanguageManager::GetCurrentLanguage());
    facts.clientVersion = ApplicationManager::GetVersion();
    return facts;
}

void SetModelHooks() {
    ModelHooks::SendMessage = [](const std::string& type, const std::string& content) {
        JsonMessageProcessingController::SendMessage(type, content);
    };
    ModelHooks::GetDeviceFacts = &ReadDeviceFacts;
    ModelHooks::PlaySound = [](const std::string& name, float volume) {
        AudioPlayManager::PlaySFX2D(name, volume);
    };
    ModelHooks::GetCharacterPosition = [](const FightCharacterBase& character) {
        // A character without a view is reported at the origin, which a caller can't tell from one
        // that stands there.
        return character.characterViewBase ? character.characterViewBase->pos : Vector3(0);
    };
    ModelHooks::WarmTemplate = [](const std::string& name) {
        // The inner call runs first: an object of the template is taken from the pool and handed
        // straight back, so nobody here keeps it.
        GameObjectManager::DestroyGameObjectByPool(GameObjectManager::CreateGameObjectByPool(name), false);
    };
}

// The desktop answers in place of a phone's host application.
std::unique_ptr<SDKHost> MakeHost() {
    // The host gets Client::Quit to end the program. That only sets a flag, so the frame in which
    // it is called still finishes.
    return std::make_unique<DesktopHost>(&Client::Quit);
}

void StartDeveloperTools(bool isQuickLunch, const CallBack<>& launch) {
    GUIConsole::Init();
    // Both handlers are chained on before Init, so they are in place for whatever Init sets off.
    // They are added without a look for equal ones: a second call would make launch run twice.
    DevelopReplayManager::s_ProfileGUICallBack += &MemoryManager::GUI;
    DevelopReplayManager::OnLunchCallBack += launch;
    DevelopReplayManager::Init(isQuickLunch);
}

}  // namespace

void SetCallbacks() {
    ConnectDevTools();
    IniConfigToolManager::SetSource([](const std::string& name) -> std::optional<std::string> {
        Ptr<TextAsset> text = BuiltInResources::Load<TextAsset>(name);
        // A missing asset gives nullopt, which keeps it apart from a file that is there but empty.
        return text ? std::optional(text->GetText()) : std::nullopt;
    });
    // Only the function is stored here. A DesktopHost is made when the factory gets called.
    SDKManagerNew::SetHostFactory(&MakeHost);
    SDKManager::OnStartRealNameService = [] { RealNameManager::GetInstance().Init(); };
    ApplicationManager::OnStartDeveloperTools = &StartDeveloperTools;
    SetModelHooks();
    WaitingAnimWindowWindow::IsConnect = &NetworkManager::IsConnect;
    // Assigned, not added: it takes the place of whatever this frame step held before.
    FrameLoop::At(FrameStep::Requests) = &HttpClient::Update;
}

void StartControllers() {
    SystemInfoManager::Init();
    LoginGameController::Init();
    AccountMergeController::Init();
    AnnouncementController::Init();
    RemeedCodeController::Init();
    GeneralGameShopController::Init();
    // The controller belongs to the model and the window to the layer above, so they are linked
    // here. Running StartControllers twice would add the handler twice.
    GeneralGameShopController::OnGeneralShopTableDataUpdate += &StoreWindow::InitAllGiftDatas;
    StaticReportController::Init();
}
