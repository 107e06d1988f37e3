// The part of GuideSyetem that shows a step, and undoes it.
#include "base/PlainText.h"
#include "engine/input/Collider.h"
#include "engine/render/Camera.h"
#include "engine/scene/RenderLayer.h"
#include "engine/scene/Scene.h"
#include "engine/ui/PointerReceiver.h"
#include "framework/data/tables/DataTable.h"
#include "framework/resources/GameObjectManager.h"
#include "framework/ui/Window.h"
#include "framework/util/ReflectionUtils.h"
#include "game/model/rows/GuideRows.h"
#include "game/run/bar/GamePlayerStateWindow.h"
#include "game/run/guide/FollowTextureRunKestro.h"
#include "game/run/guide/GuidePicture.h"
#include "game/run/guide/GuideSyetem.h"
#include "game/run/guide/GuideWindow.h"

namespace {

constexpr const char* Guide3DLayerName = "Guide3D";
// Above all windows. FollowDialogs swaps it for c_loweredDepth while a dialog is open.
constexpr float c_liftedDepth = 100;
constexpr float c_loweredDepth = 1;  // just above the stage

// The places in the column GuideInvokeFunction.
constexpr size_t c_onEnter = 0;
constexpr size_t c_onLeave = 1;

// The lists in the table go by position, so a place with nothing in it is written empty or as
// "null".
bool IsBlank(const std::string& entry) {
    return entry.empty() || entry == "null";
}

// A column with fewer places than moment, or a blank place, means that there is nothing to call.
void Invoke(const GuideDataGenerate& step, size_t moment) {
    if (moment >= step.m_GuideInvokeFunction.size() || IsBlank(step.m_GuideInvokeFunction[moment])) return;
    Values none;
    ReflectionUtils::InvokMethod("GuideInvokeFunctions", step.m_GuideInvokeFunction[moment], none);
}

// The column reads "object,lifted depth,lowered depth": with "SomeCamera,50,2", lifting sets 50
// and lowering sets 2. An empty column or an object that isn't in the scene is passed over, but a
// missing depth that is needed throws.
void ChangeCameraDepth(const GuideDataGenerate& step, bool isLifted) {
    if (step.m_ChangeCameraDepth.empty()) return;
    const auto parts = PlainText::Split(step.m_ChangeCameraDepth, ',');
    const Ref<GameObject> object = Scene::Find(std::string(parts.at(0)));
    if (!object) return;
    object->GetComponent<Camera>()->SetDepth(PlainText::ToFloat(parts.at(isLifted ? 1 : 2)));
    // While lifted, the object takes taps only if the step allows clicks on what it highlights.
    // Lowering enables it again in either case.
    if (const Ref<PointerReceiver> receiver = object->GetComponent<PointerReceiver>())
        receiver->SetEnabled(!isLifted || step.m_CanClickGuideObject);
}

// They stand above the guide.
bool IsDialogOpen() {
    return UIManager::GetUI("NetErrorCodeWindow") || UIManager::GetUI("GeneralDialogWindow");
}

// The top bar, if it is drawn over that window. It has to be lifted with it, or the window would cover it.
Ref<UIWindowBase> GetBarAbove(const UIWindowBase& window) {
    const Ref<UIWindowBase> bar = UIManager::GetUI<GamePlayerStateWindow>();
    const bool isAbove = bar && bar->m_UIType > window.m_UIType && bar->cameraKey == window.cameraKey;
    return isAbove ? bar : nullptr;
}

// Records the object and its whole subtree, because a child may have a layer of its own and one
// value for the root could not restore it.
void RememberLayers(GameObject& object, std::vector<std::pair<Ref<GameObject>, int>>& layers) {
    layers.emplace_back(&object, object.GetLayer());
    for (GameObject* child : object.GetChildren())
        RememberLayers(*child, layers);
}

}  // namespace

// Looks the row up anew on each call, so the result follows m_currentGuideKey from step to step.
// The callers here dereference it unchecked, so the key must name an existing row.
Ptr<GuideDataGenerate> GuideSyetem::GetStep() const {
    return DataGenerateManager<GuideDataGenerate>::GetData(m_currentGuideKey);
}

GuideWindow& GuideSyetem::GetGuideWindow() const {
    return dynamic_cast<GuideWindow&>(*m_guideWindowBase);
}

TalkerPosition GuideSyetem::GetTalkerPosition(const Row& data) {
    return data->GetEnum<TalkerPosition>("TalkerPos");
}

// An empty key stays empty instead of being looked up as a language key.
std::string GuideSyetem::GetTipContent(const Row& data) {
    const std::string key = GuideSystemBase::GetTipContent(data);
    return key.empty() ? key : Localize(key);
}

// --- Showing

void GuideSyetem::GuideBehave() {
    // A dialog that is already open has to stay on top, so the step's camera then starts lowered.
    ChangeCameraDepth(*GetStep(), !IsDialogOpen());
}

// Shows a step once its window is there: the window moves to the guide's camera, its objects are
// marked, and the guide window is filled from the row. ClearGuideBehaveByUI undoes this, so
// whatever is switched off, moved or created here must be remembered for it, as in switchedOff,
// windowSiblingIndex, flowTexObjs and holeTimer.
void GuideSyetem::GuideBehaveByUI(const Ref<UIWindowBase>& ui) {
    const Ptr<GuideDataGenerate> step = GetStep();
    GuideWindow& overlay = GetGuideWindow();
    Invoke(*step, c_onEnter);
    // Of several windows of one name, the one that raised the event is meant.
    const Ref<UIWindowBase> raiser = currentRunGuideData ? currentRunGuideData->window : nullptr;
    m_currentOperationWindow = raiser && raiser->GetUIName() == step->m_GuideWindowName ? raiser : ui;
    UIWindowBase& window = *m_currentOperationWindow;
    // Read before the window changes its camera; ClearGuideBehaveByUI gives the index back.
    windowSiblingIndex = window.GetGameObject()->GetSiblingIndex();
    UIManager::ChangeUICamera(m_currentOperationWindow, overlay.cameraKey);
    if (const Ref<UIWindowBase> bar = GetBarAbove(window)) UIManager::ChangeUICamera(bar, overlay.cameraKey);

    // Has to come before SetFollowTexture, which asks the window for its highlighted objects.
    Highlight(window, *step);
    SetHighLight3DObjectClick();
    // The camera exists only if Lift3DObjects had stage objects to lift. Each step decides anew
    // whether it draws.
    if (guide3DCamera) guide3DCamera->SetEnabled(step->m_HeightLight3DCameraUse);
    overlay.SetMaskCanUse(step->m_CanClickGuideObject);
    overlay.ShowTalker(GetTalkerPosition(m_currentGuideData));
    overlay.ShowTips(GetTipContent(m_currentGuideData), step->m_TipContentPos);
    overlay.SetMaskAlpha(step->m_MaskAlpha);
    SetFollowTexture(window, *step);
    ShowPictures(*step);
    if (!step->m_ShowHoloTrans.empty()) ShowHoleLater(window, step->m_ShowHoloTrans);
    overlay.SetTalkArrow(step->m_CallToNext);
}

// Only what is enabled now is switched off and remembered. A component that was disabled before
// the step therefore stays disabled after it, and one that is passed twice is listed once.
void GuideSyetem::SwitchOff(const Ref<Component>& component) {
    if (!component || !component->GetEnabled()) return;
    component->SetEnabled(false);
    switchedOff.push_back(component);
}

// Marks the fixed objects that the row names, then the window objects that came with the event.
// Only when the event brought none are the row's dynamic items looked up.
void GuideSyetem::Highlight(UIWindowBase& window, const GuideDataGenerate& step) {
    for (const std::string& name : step.m_GuideObjectName) {
        const Ref<GameObject> object = window.GetGuideFixGameObject(name);
        // In a step that is only to be looked at, the highlighted button must not react.
        if (!step.m_CanClickGuideObject) SwitchOff(object->GetComponent<Button>());
        window.SetGuideMode(object);
    }
    if (currentRunGuideData && !currentRunGuideData->highLight2DItemObjects.empty()) {
        for (const Ref<GameObject>& object : currentRunGuideData->highLight2DItemObjects)
            window.SetGuideMode(object);
        return;
    }
    // A missing item is null, and using it throws.
    for (const std::string& name : step.m_GuideItemName)
        window.SetGuideMode(window.GetGuideDynamicCreateItem(name));
}

// The same rule for figures on the stage: if the step allows no clicks, their colliders go through
// SwitchOff, so ClearGuideBehaveByUI turns them on again.
void GuideSyetem::SetHighLight3DObjectClick() {
    if (!currentRunGuideData || GetStep()->m_CanClickGuideObject) return;
    for (const Ref<GameObject>& object : currentRunGuideData->highLight3DObjects)
        for (const Ref<Collider>& collider : object->GetComponentsBelow<Collider>())
            SwitchOff(collider);
}

// Entry i of the column frames highlighted object i. With three objects and two entries the third
// gets no frame; a blank entry skips its object without shifting the others.
void GuideSyetem::SetFollowTexture(UIWindowBase& window, const GuideDataGenerate& step) {
    const std::vector<Ref<GameObject>> highlighted = window.GetHeightLightObjects();
    for (size_t i = 0; i < std::min(highlighted.size(), step.m_FollowTexture.size()); ++i) {
        if (IsBlank(step.m_FollowTexture[i])) continue;
        const auto picture = GuidePicture::ParseTextureNameTransform(step.m_FollowTexture[i]);
        const auto object = GameObjectManager::CreateGameObjectByPool("Image_FollowTexture", highlighted[i]);
        flowTexObjs.push_back(object);
        // Stays hidden until FollowTextureRunKestro has set the sprite and the size on its next
        // frame, or a pooled frame could flash up with its former look.
        object->GetComponent<Image>()->SetEnabled(false);
        object->GetComponent<FollowTextureRunKestro>()->Init(picture.name, picture.pos, picture.size,
                                                             picture.rot);
    }
}

// Picture i is placed relative to the event's stage object i, if there is one; otherwise the
// table's position is used as it stands. An object that lands at (300, 120) and a cell with "0,50"
// put the picture at (300, 170).
void GuideSyetem::ShowPictures(const GuideDataGenerate& step) {
    GuideWindow& overlay = GetGuideWindow();
    for (size_t i = 0; i < step.m_ShowTexture.size(); ++i) {
        GuidePicture picture = GuidePicture::ParseTextureNameTransform(step.m_ShowTexture[i]);
        if (currentRunGuideData && i < currentRunGuideData->highLight3DObjects.size()) {
            const Vector3 place = currentRunGuideData->highLight3DObjects[i]->GetPosition();
            picture.pos += overlay.GetRectTransform()->FromScreenPoint(
                Vector2(Camera::GetMain()->WorldToScreenPoint(place)),
                UIManager::GetCamera("TopCamera").Get());
        }
        overlay.CreateShowTexture(picture.name, picture.prefix, picture.pos, picture.size, picture.rot);
    }
}

// In this cell the text before the "@" is the delay and the name is that of a fixed object in the
// window. The object's own size and rotation are added when the timer fires: a part of 200 by 80
// with "20,10" gets a hole of 220 by 90.
void GuideSyetem::ShowHoleLater(UIWindowBase& window, const std::string& cell) {
    const GuidePicture hole = GuidePicture::ParseTextureNameTransform(cell);
    const Ref<GameObject> part = window.GetGuideFixGameObject(hole.name);
    holeTimer = Timer::DelayCallBack(PlainText::ToFloat(hole.prefix), [this, hole, part] {
        // The timer has fired, so ClearGuideBehaveByUI must no longer find it to destroy.
        holeTimer = nullptr;
        GetGuideWindow().SetHoloEnable(part->GetPosition(), hole.pos,
                                       hole.size + RectTransform::Of(*part).GetSize(),
                                       hole.rot + part->GetEulerAngles());
    });
}

// --- Undoing

void GuideSyetem::ClearGuideBehave() {
    ChangeCameraDepth(*GetStep(), false);
}

// Undoes GuideBehaveByUI. Each list is emptied as it is taken, so a second call restores nothing
// twice. m_currentGuideKey must still name the step that is being left, because its leaving
// function is read from the row at the end.
void GuideSyetem::ClearGuideBehaveByUI(const Ref<UIWindowBase>& ui) {
    for (const Ref<Component>& component : std::exchange(switchedOff, {}))
        if (component) component->SetEnabled(true);
    GuideSystemBase::ClearGuideBehaveByUI(ui);
    // A window that has closed is parked, and gets its place when it opens again.
    if (ui && !UIManager::GetIsExitsHide(ui)) {
        UIManager::ResetUICamera(ui);
        ui->GetGameObject()->SetSiblingIndex(windowSiblingIndex);  // still below what has opened since
    }
    // Nothing records whether this step moved the bar, so it is reset whenever it is open.
    if (const Ref<UIWindowBase> bar = UIManager::GetUI<GamePlayerStateWindow>())
        UIManager::ResetUICamera(bar);
    for (const Ref<GameObject>& object : std::exchange(flowTexObjs, {})) {
        if (!object) continue;
        // Stops the pulse before the frame goes back to the pool, so that its next user doesn't
        // get it with a running animation.
        object->GetComponent<FollowTextureRunKestro>()->Clear();
        GameObjectManager::DestroyGameObjectByPool(object);
    }
    // A step that is left before its delay is over must not open its hole in a later one.
    if (holeTimer) Timer::DestroyTimer(std::exchange(holeTimer, nullptr));
    GuideWindow& overlay = GetGuideWindow();
    overlay.ClearShowTextures();
    overlay.SetHoloDisEnable();
    overlay.SetTalkArrow(false);
    Invoke(*GetStep(), c_onLeave);
}

// --- Figures above the mask

void GuideSyetem::Lift3DObjects() {
    if (!currentRunGuideData || currentRunGuideData->highLight3DObjects.empty()) return;
    const int layer = RenderLayer::ByName(Guide3DLayerName);
    for (const Ref<GameObject>& object : currentRunGuideData->highLight3DObjects) {
        if (!object) continue;
        // Has to precede SetLayerOfTree, or Lower3DObjects would put the objects back on the
        // guide's layer.
        RememberLayers(*object, currentRunGuideData->highLight3DObjectsLayers);
        object->SetLayerOfTree(layer);
    }
    // As a child it also follows the stage camera's moves.
    const Ref<Camera> stage = Camera::GetMain();
    guide3DCamera = GameObject::Create("[Guide3DCamera]", stage->GetGameObject())->AddComponent<Camera>();
    guide3DCamera->SetOrthographic(stage->GetOrthographic());
    guide3DCamera->SetOrthographicSize(stage->GetOrthographicSize());
    // Clearing only the depth keeps the picture of the stage and draws the lifted objects over it.
    guide3DCamera->SetClearFlags(CameraClear::Depth);
    guide3DCamera->SetDepth(IsDialogOpen() ? c_loweredDepth : c_liftedDepth);
    guide3DCamera->SetCullingMask(RenderLayer::Mask(layer));
    guide3DCamera->SetEnabled(GetStep()->m_HeightLight3DCameraUse);
    Logger::Log("Guide3DCamera");
}

// Has to run before currentRunGuideData is let go, because the former layers are stored there.
// Objects destroyed in the meantime are skipped.
void GuideSyetem::Lower3DObjects() {
    if (guide3DCamera) guide3DCamera->GetGameObject()->Destroy();
    if (!currentRunGuideData) return;
    for (const auto& [object, layer] : std::exchange(currentRunGuideData->highLight3DObjectsLayers, {}))
        if (object) object->SetLayer(layer);
}

// Lifted cards and figures are drawn above all windows, so they have to go down for a dialog. The talker
// would be the brightest thing behind it.
void GuideSyetem::FollowDialogs() {
    const bool isFree = !IsDialogOpen();
    if (const Ref<GuideWindow> overlay = UIManager::GetUI<GuideWindow>()) overlay->SetActive("Front", isFree);
    if (m_isOperationUI) SetCamerasLifted(isFree);  // not while a step is being undone
}

// Moves the step's own camera and the guide's 3D camera together; either may be absent.
void GuideSyetem::SetCamerasLifted(bool isLifted) {
    ChangeCameraDepth(*GetStep(), isLifted);
    if (guide3DCamera) guide3DCamera->SetDepth(isLifted ? c_liftedDepth : c_loweredDepth);
}
