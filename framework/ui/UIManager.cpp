/*
 * Keeps the windows in two lists by name, the open ones and the hidden ones ready for use again,
 * and leads each window through its life. Opening takes a hidden window or makes a new one, moves
 * it to the open list, tells the stack, puts it in its layer and starts the enter animation.
 * Closing takes it out of the open list, plays the exit animation if asked, and then puts it among
 * the hidden. In between it is in neither list, and its status CloseAnim is what marks it.
 * Destroying returns the object to the pool. The root and its managers are shared and fetched on
 * first use.
 */
#include "framework/ui/UIManager.h"

#include <algorithm>

#include "base/Logger.h"
#include "engine/input/PointerInput.h"
#include "engine/scene/Scene.h"
#include "framework/resources/GameObjectManager.h"
#include "framework/resources/ResourceManager.h"
#include "framework/ui/UIAnimManager.h"
#include "framework/ui/UIStackManager.h"
#include "framework/ui/UISystemEvent.h"

using WindowStatus = UIWindowBase::WindowStatus;

static std::string NameOf(const Ref<UIWindowBase>& UI) {
    // The object's name is the key of both lists, so a window mustn't be renamed while it is in
    // one of them: it would no longer be found for removal.
    return UI->GetGameObject()->GetName();
}

// --- The root

void UIManager::Init() {
    // Both are tested because SetUIManager sets the root without the stack manager. In that case
    // the given root is kept, and Init goes on to fetch what is missing.
    if (s_UIManagerGo && s_UIStackManager) return;
    Ref<GameObject> root = s_UIManagerGo ? s_UIManagerGo : Scene::Find("UIManager");
    if (!root) root = GameObjectManager::CreateGameObjectByPool("UIManager");
    SetUIManager(root);
    s_UIStackManager = root->GetComponent<UIStackManager>();
}

void UIManager::SetUIManager(const Ref<GameObject>& instance) {
    s_UIManagerGo = instance;
    s_UILayerManager = instance->GetComponent<UILayerManager>();
    s_UIAnimManager = instance->GetComponent<UIAnimManager>();
}

Ref<GameObject> UIManager::GetUIManagerGo() {
    // This getter and the three below call Init when their part is missing, so callers needn't do
    // so first.
    if (!s_UIManagerGo) Init();
    return s_UIManagerGo;
}
Ref<UILayerManager> UIManager::GetUILayerManager() {
    if (!s_UILayerManager) Init();
    return s_UILayerManager;
}
Ref<UIAnimManager> UIManager::GetUIAnimManager() {
    if (!s_UIAnimManager) Init();
    return s_UIAnimManager;
}
Ref<UIStackManager> UIManager::GetUIStackManager() {
    if (!s_UIStackManager) Init();
    return s_UIStackManager;
}

PointerInput& UIManager::GetEventSystem() {
    // Made on the first call and shared by all later ones.
    static PointerInput input;
    return input;
}

void UIManager::SetEventSystemEnable(bool enable) {
    GetEventSystem().SetEnabled(enable);
}

// --- Cameras

std::vector<std::string> UIManager::GetCameraNames() {
    std::vector<std::string> names;
    for (const auto& data : GetUILayerManager()->UICameraList)
        names.push_back(data.m_key);
    return names;
}

Ref<Camera> UIManager::GetCamera(const std::string& CameraKey) {
    return GetUILayerManager()->GetUICameraDataByKey(CameraKey).m_camera;
}

void UIManager::ChangeUICamera(const Ref<UIWindowBase>& ui, const std::string& cameraKey) {
    // The window's own cameraKey stays unchanged. ResetUICamera can therefore undo the change, and
    // the next OpenUIWindow puts the window back under its own camera.
    GetUILayerManager()->SetLayer(*ui, cameraKey);
}

void UIManager::ResetUICamera(const Ref<UIWindowBase>& ui) {
    GetUILayerManager()->SetLayer(*ui, ui->cameraKey);
}

// --- Opening

static bool IsWindowClass(const std::string& UIName) {
    return Types::Find<UIWindowBase>(UIName) != nullptr;
}

// A new object of the window's template; null, with one error, when the class or the template is missing.
static Ref<UIWindowBase> MakeWindow(const std::string& UIName) {
    if (!IsWindowClass(UIName)) {
        Logger::Error("UIManager: there is no window ->" + UIName + "<-");
        return nullptr;
    }
    Ref<GameObject> object;
    try {
        // A failure to make the object is logged and not passed on; the null reference that
        // remains ends the method below.
        object = GameObjectManager::CreateGameObjectByPool(UIName, UIManager::GetUIManagerGo());
    } catch (...) {
        Logger::Error("UIManager: no template for ->" + UIName + "<- " + CurrentErrorText());
    }
    if (!object) return nullptr;
    const Ref<UIWindowBase> ui = object->GetComponent<UIWindowBase>();
    if (!ui) {
        // Without a window class nothing would ever manage this object, so it goes straight back
        // to the pool.
        GameObjectManager::DestroyGameObjectByPool(object);
        Logger::Error("UIManager: the template ->" + UIName + "<- has no window class");
    }
    return ui;
}

// Makes a window without opening it and leaves it in the hidden list, where the next OpenUIWindow
// of that name finds it. It can therefore also prepare a window ahead of time. Returns null when
// MakeWindow fails.
Ref<UIWindowBase> UIManager::CreateUIWindow(const std::string& UIName) {
    const Ref<UIWindowBase> ui = MakeWindow(UIName);
    if (!ui) return nullptr;
    UISystemEvent::Dispatch(ui, UIEvent::OnInit);
    ui->windowStatus = WindowStatus::Create;
    // The number is chosen before the window enters a list, so the window doesn't count itself.
    Guard(UIName + "OnInit Exception: ", [&] { ui->InitWindow(GetUIID(UIName)); });
    AddHideUI(ui);
    GetUILayerManager()->SetLayer(*ui);
    return ui;
}

Ref<UIWindowBase> UIManager::OpenUIWindow(const std::string& UIName, const UICallBack& callback,
                                          const Values& objs) {
    // Uses the hidden window that was added last, and makes one only when there is none. Open
    // windows aren't looked at, so a second call while the first window is open gives a second
    // window of the same name.
    Ref<UIWindowBase> ui = GetHideUI(UIName);
    if (!ui) ui = CreateUIWindow(UIName);
    if (!ui) return nullptr;
    // Nothing has changed yet when the window asks for a camera that isn't there.
    GetUILayerManager()->GetUICameraDataByKey(ui->cameraKey);

    ui->Renew();
    // RemoveHideUI throws for a window that isn't hidden. That holds for both ways of getting one,
    // since CreateUIWindow also leaves its window in the hidden list.
    RemoveHideUI(ui);
    AddUI(ui);
    GetUIStackManager()->OnUIOpen(ui);
    GetUILayerManager()->SetLayer(*ui);
    ui->windowStatus = WindowStatus::OpenAnim;
    UISystemEvent::Dispatch(ui, UIEvent::OnOpen);
    Guard(UIName + " OnOpen Exception: ", [&] { ui->OnOpen(); });
    UISystemEvent::Dispatch(ui, UIEvent::OnOpened);
    if (GetIsExits(ui)) GetUIAnimManager()->StartEnterAnim(ui, callback, objs);  // OnOpen may close it
    return ui;
}

void UIManager::OpenUIAsync(const std::string& UIName, const UICallBack& callback, const Values& objs) {
    // Tested before loading starts, so a wrong name doesn't load anything.
    if (!IsWindowClass(UIName)) {
        Logger::Error("UIManager: there is no window ->" + UIName + "<-");
        return;
    }
    // Captures by value, because the callback may run after this call has returned and its
    // arguments are gone.
    ResourceManager::LoadAsync(UIName, [=](const Ptr<Asset>& loaded) {
        // Runs even when nothing was loaded; MakeWindow then reports what is missing.
        OpenUIWindow(UIName, callback, objs);
        // The window holds a load of its own.
        if (loaded) ResourceManager::DestoryAssetsCounter(UIName, 1);
    });
}

// --- Closing

void UIManager::CloseUIWindow(const Ref<UIWindowBase>& UI, bool isPlayAnim, const UICallBack& callback,
                              const Values& objs) {
    // Comes first, so from here on GetUI no longer finds the window. It throws when the window
    // isn't open, and so a second close during the exit animation is an error.
    RemoveUI(UI);
    UI->RemoveAllListener();
    if (!isPlayAnim) {
        CloseUIWindowCallBack(UI, objs);
        return;
    }
    // Holds its own copy of the callback, which is needed until the animation ends. The callback
    // runs before the window is marked closed and hidden, so it still sees the status CloseAnim.
    const UICallBack completion = [callback](const Ref<UIWindowBase>& ui, const Values& values) {
        Guard(NameOf(ui) + " close callback Exception: ", [&] { callback(ui, values); });
        CloseUIWindowCallBack(ui, values);
    };
    UI->windowStatus = WindowStatus::CloseAnim;
    GetUIAnimManager()->StartExitAnim(UI, completion, objs);
}

void UIManager::CloseUIWindow(const std::string& UIname, bool isPlayAnim, const UICallBack& callback,
                              const Values& objs) {
    // When several windows of the name are open, the one opened last is closed.
    if (const Ref<UIWindowBase> ui = GetUI(UIname))
        CloseUIWindow(ui, isPlayAnim, callback, objs);
    else
        Logger::Error("CloseUIWindow Error UI ->" + UIname + "<-  not Exist!");
}

// The last step of both ways of closing. The window is told before it is hidden, and OnClosed is
// sent once it is in the hidden list, so a listener to that event can already open it again.
void UIManager::CloseUIWindowCallBack(const Ref<UIWindowBase>& UI, const Values&) {
    UI->windowStatus = WindowStatus::Close;
    UISystemEvent::Dispatch(UI, UIEvent::OnClose);
    Guard(NameOf(UI) + " OnClose Exception: ", [&] { UI->OnClose(); });
    GetUIStackManager()->OnUIClose(UI);
    AddHideUI(UI);
    UISystemEvent::Dispatch(UI, UIEvent::OnClosed);
}

void UIManager::CloseAllUI(bool isPlayerAnim) {
    // A window may close others on its way.
    for (const Ref<UIWindowBase>& ui : Snapshot(s_UIs))
        if (GetIsExits(ui)) CloseUIWindow(ui, isPlayerAnim);
}

void UIManager::CloseLastUI(UIType uiType) {
    GetUIStackManager()->CloseLastUIWindow(uiType);
}

// --- Hiding

Ref<UIWindowBase> UIManager::ShowUI(const Ref<UIWindowBase>& ui) {
    // Changes the status and what is visible, not the lists: the window has to be open already.
    ui->windowStatus = WindowStatus::Open;
    UISystemEvent::Dispatch(ui, UIEvent::OnShow);
    Guard(NameOf(ui) + " OnShow Exception: ", [&] {
        ui->Show();
        ui->OnShow();
    });
    return ui;
}

Ref<UIWindowBase> UIManager::HideUI(const Ref<UIWindowBase>& ui) {
    // The window stays in the open list, unlike after closing, so GetUI still finds it and ShowUI
    // can bring it back.
    ui->windowStatus = WindowStatus::Hide;
    UISystemEvent::Dispatch(ui, UIEvent::OnHide);
    Guard(NameOf(ui) + " OnHide Exception: ", [&] {
        ui->Hide();
        ui->OnHide();
    });
    return ui;
}

Ref<UIWindowBase> UIManager::ShowUI(const std::string& UIname) {
    // The lookup's result isn't tested, so a window of this name has to be open. The same goes for
    // HideUI by name.
    return ShowUI(GetUI(UIname));
}
Ref<UIWindowBase> UIManager::HideUI(const std::string& UIname) {
    return HideUI(GetUI(UIname));
}

void UIManager::HideOtherUI(const std::string& UIName) {
    for (const Ref<UIWindowBase>& ui : Snapshot(s_UIs))
        if (NameOf(ui) != UIName) HideUI(ui);
}

void UIManager::ShowOtherUI(const std::string& UIName) {
    for (const Ref<UIWindowBase>& ui : Snapshot(s_UIs))
        if (NameOf(ui) != UIName) ShowUI(ui);
}

// --- Ending

void UIManager::End(const Ref<UIWindowBase>& UI) {
    // The common end of a window. Callers take it out of its list first, since nothing is removed
    // from the lists here.
    UISystemEvent::Dispatch(UI, UIEvent::OnDestroy);
    Guard("OnDestroy :", [&] { UI->Dispose(); });
    GetUIStackManager()->OnUIClose(UI);
    // The object goes back to the pool and may be handed out again, so its status and state are
    // set back before that.
    UI->windowStatus = WindowStatus::Create;
    UI->Renew();
    GameObjectManager::DestroyGameObjectByPool(UI->GetGameObject(), true);
}

void UIManager::DestroyUI(const Ref<UIWindowBase>& UI) {
    Logger::Log("UIManager DestroyUI " + NameOf(UI));
    // Looks before it removes, because both removals throw when the window isn't there. One that
    // is playing its exit animation is in neither list and goes straight to End.
    if (GetIsExitsHide(UI))
        RemoveHideUI(UI);
    else if (GetIsExits(UI))
        RemoveUI(UI);
    End(UI);
}

void UIManager::DestroyAllUI() {
    DestroyAllActiveUI();
    DestroyAllHideUI();
}

void UIManager::DestroyAllActiveUI() {
    // Copies the windows and clears the list before ending any of them, so code that runs on
    // OnDestroy finds no half-ended window in it.
    const Windows ended = Snapshot(s_UIs);
    s_UIs.Clear();
    for (const Ref<UIWindowBase>& ui : ended)
        if (ui) End(ui);
}

void UIManager::DestroyAllHideUI() {
    const Windows ended = Snapshot(s_hideUIs);
    s_hideUIs.Clear();
    for (const Ref<UIWindowBase>& ui : ended)
        if (ui) End(ui);
}

// --- Finding

Ref<UIWindowBase> UIManager::FindLast(Lists& lists, const std::string& UIname) {
    // Returns the window of that name added last, or null. Empty references are dropped on the
    // way, so this lookup also changes the list.
    Windows* windows = lists.Find(UIname);
    if (!windows) return nullptr;
    std::erase(*windows, nullptr);  // whatever was destroyed behind the manager's back
    return windows->empty() ? nullptr : windows->back();
}

bool UIManager::IsIn(Lists& lists, const Ref<UIWindowBase>& UI) {
    // Null is tested first, since NameOf would need its object.
    const Windows* windows = UI ? lists.Find(NameOf(UI)) : nullptr;
    return windows && std::find(windows->begin(), windows->end(), UI) != windows->end();
}

UIManager::Windows UIManager::Snapshot(const Lists& lists) {
    Windows all;
    // The result is grouped by name, and follows the order of adding within one name. It isn't the
    // order in which windows of different names were opened.
    for (const auto& [name, windows] : lists)
        std::copy_if(windows.begin(), windows.end(), std::back_inserter(all),
                     [](const Ref<UIWindowBase>& ui) { return bool(ui); });
    return all;
}

Ref<UIWindowBase> UIManager::GetUI(const std::string& UIname) {
    return FindLast(s_UIs, UIname);
}
Ref<UIWindowBase> UIManager::GetHideUI(const std::string& UIname) {
    return FindLast(s_hideUIs, UIname);
}
bool UIManager::GetIsExits(const Ref<UIWindowBase>& UI) {
    return IsIn(s_UIs, UI);
}
bool UIManager::GetIsExitsHide(const Ref<UIWindowBase>& UI) {
    return IsIn(s_hideUIs, UI);
}
int UIManager::GetNormalUICount() {
    return GetUIStackManager()->GetCount(UIType::Normal);
}

Ref<UIWindowBase> UIManager::GetUIWindowByEventKey(const std::string& eventKey) {
    // The name is what stands before the last '@': "Shop@1" is looked up under "Shop". Hidden
    // windows aren't searched, so a key of one of those ends in the error.
    const std::string name = eventKey.substr(0, eventKey.rfind('@'));
    if (const Windows* windows = s_UIs.Find(name))
        for (const Ref<UIWindowBase>& ui : *windows)
            if (ui && ui->GetUIEventKey() == eventKey) return ui;
    throw Error("UIManager: GetUIWindowByEventKey error dont find UI name: ->" + eventKey + "<-  " + name);
}

// The parts of a key are joined until they name an item: an item's key holds that of its parent.
Ref<UIBase> UIManager::GetUIBaseByEventKey(const std::string& eventKey) {
    // Whatever follows a dot isn't part of the element's key and is cut off.
    const std::string key = eventKey.substr(0, eventKey.find('.'));
    // Starts at the '@', so underscores in the window's name don't split it: "My_Shop@0_Item@1"
    // gives the window "My_Shop@0".
    size_t end = key.find('_', key.find('@'));
    Ref<UIBase> element = GetUIWindowByEventKey(key.substr(0, end));
    // For "Shop@0_Big_Item@2" the first round tries "Shop@0_Big". No child has that key, so the
    // element stays the window. The next round tries the whole key and finds the item. After a hit
    // the search goes on inside that child.
    while (end != std::string::npos) {
        end = key.find('_', end + 1);
        const std::string running = key.substr(0, end);
        Logger::Log("uiEventKey " + running);
        const Ref<UIBase> child = element->FindChildByKey(running);
        if (child) element = child;
        // The whole key is used up without a match, so GetItemByKey is called for the error it
        // throws.
        if (!child && end == std::string::npos) return element->GetItemByKey(running);
    }
    return element;
}

// --- The lists

void UIManager::AddUI(const Ref<UIWindowBase>& UI) {
    // The first window of a name also creates its list here.
    s_UIs[NameOf(UI)].push_back(UI);
    UI->Show();
}

void UIManager::AddHideUI(const Ref<UIWindowBase>& UI) {
    s_hideUIs[NameOf(UI)].push_back(UI);
    UI->Hide();
}

void UIManager::RemoveUI(const Ref<UIWindowBase>& UI) {
    // Strict on purpose of order: a null window, an unknown name and a window that isn't in the
    // list each throw. Callers who aren't sure ask GetIsExits first.
    if (!UI) throw Error("UIManager: RemoveUI error UI is null: !");
    const std::string name = NameOf(UI);
    Windows* windows = s_UIs.Find(name);
    if (!windows)
        throw Error("UIManager: RemoveUI error dont find UI name: ->" + name + "<-  " + UI->GetClassName());
    if (std::erase(*windows, UI) == 0)
        throw Error("UIManager: RemoveUI error dont find UI: ->" + name + "<-  " + UI->GetClassName());
}

void UIManager::RemoveHideUI(const Ref<UIWindowBase>& UI) {
    if (!UI) throw Error("UIManager: RemoveUI error l_UI is null: !");
    const std::string name = NameOf(UI);
    Windows* windows = s_hideUIs.Find(name);
    // The same rule as in RemoveUI, for the hidden list.
    if (!windows || std::erase(*windows, UI) == 0)
        throw Error("UIManager: RemoveUI error dont find: " + name + "  " + UI->GetClassName());
}

// The next number that no window of the name has, whether it is open, closing or kept.
int UIManager::GetUIID(const std::string& UIname) {
    const Windows* open = s_UIs.Find(UIname);
    const Windows* kept = s_hideUIs.Find(UIname);
    // A window in its exit animation is in neither list but still has its number, so these are
    // gathered from the objects below the root and picked by status and name.
    Windows closing = GetUIManagerGo()->GetComponentsBelow<UIWindowBase>(true);
    std::erase_if(closing, [&](const Ref<UIWindowBase>& ui) {
        return ui->windowStatus != WindowStatus::CloseAnim || NameOf(ui) != UIname;
    });
    const auto isTaken = [](const Windows* windows, int id) {
        return windows && std::any_of(windows->begin(), windows->end(), [id](const Ref<UIWindowBase>& ui) {
                   return ui && ui->GetUIID() == id;
               });
    };
    // Starts at the number of open windows and goes up past those taken. With 0 and 2 open it
    // starts at 2, finds that taken and returns 3; the gap at 1 isn't filled. Numbers have to
    // differ within a name, because GetUIWindowByEventKey returns the first window whose key
    // matches.
    int id = open ? int(open->size()) : 0;
    while (isTaken(open, id) || isTaken(kept, id) || isTaken(&closing, id))
        id++;
    return id;
}
