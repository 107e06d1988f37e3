/*
 * Builds small off-stage scenes, each with a camera that renders one model into a texture for the
 * interface to show. CreateModelData makes the whole chain (top, camera, root, model, texture) and
 * puts it in the shared modelShowList. A view's place follows from its index there, so adding or
 * disposing of one lays the whole list out again. Create makes a similar view outside the list, at
 * a fixed place, and AddDrag connects drags on a UI object to a model's rotation.
 */
#include "framework/ui/UIModelShowTool.h"

#include "framework/resources/GameObjectManager.h"
#include "framework/ui/input/ModelRotate.h"

static constexpr Vector3 s_ShowSpace{0, 20, 0};
static constexpr Vector3 s_StartPosition{5000, 5000, 5000};
static constexpr float c_defaultOrthographicSize = 0.72f;
static constexpr float c_defaultFOV = 60;

// Resets the model's own transform, so placing, turning and scaling are left to the root. The
// layer goes to the whole tree, because the view's camera draws a single layer and would miss
// children left on another.
static Ref<GameObject> CreateModel(const std::string& prefabName, const Ref<GameObject>& root, int layer) {
    const Ref<GameObject> model = GameObjectManager::CreateGameObject(prefabName);
    model->SetParent(root, false);
    model->SetLocalPosition({0, 0, 0});
    model->SetLocalEulerAngles({0, 0, 0});
    model->SetLocalScale({1, 1, 1});
    model->SetLayerOfTree(layer);
    return model;
}

static Ref<Camera> CreateCamera(const Ref<GameObject>& top, const ModelShowOptions& options) {
    const Ref<Camera> camera = GameObject::Create("Camera", top)->AddComponent<Camera>();
    camera->SetClearFlags(CameraClear::SolidColor);
    camera->SetBackgroundColor(options.backgroundColor);
    camera->SetOrthographic(options.orthographic);
    camera->SetOrthographicSize(options.orthographicSize.value_or(c_defaultOrthographicSize));
    camera->SetFieldOfView(options.orthographicSize.value_or(c_defaultFOV));
    camera->SetNearClipPlane(options.nearClippingPlane);
    camera->SetFarClipPlane(options.farClippingPlane);
    camera->SetDepth(100);
    // The model must be on this same layer to be seen; CreateModelData takes both from
    // options.layerName.
    camera->SetCullingMask(RenderLayer::Mask(RenderLayer::ByName(options.layerName)));
    return camera;
}

static Ptr<RenderTexture> CreateTexture(const Vector3& size) {
    return RenderTexture::Create(int(size.x), int(size.y));
}

Ptr<UIModelShowTool::UIModelShowData> UIModelShowTool::CreateModelData(const std::string& prefabName,
                                                                       const ModelShowOptions& options) {
    const Ptr<UIModelShowData> data = MakePtr<UIModelShowData>();
    data->top = GameObject::Create("UIShowModelCamera");
    data->camera = CreateCamera(data->top, options);
    // The root hangs under the camera, so localPosition counts from the camera and moving top
    // carries the whole view along.
    data->root = GameObject::Create("Root", data->camera->GetGameObject());
    data->root->SetLocalPosition(options.localPosition);
    data->root->SetEulerAngles(options.eulerAngles);
    data->root->SetLocalScale(options.localScale);
    // The view isn't listed yet and everything made so far hangs under top, so destroying top is
    // enough when the model can't be made.
    try {
        data->model = CreateModel(prefabName, data->root, RenderLayer::ByName(options.layerName));
    } catch (...) {
        data->top->Destroy();
        throw;
    }
    data->renderTexture = CreateTexture(options.texSize);
    data->camera->SetTargetTexture(data->renderTexture);
    modelShowList.push_back(data);
    ResetModelShowPosition();
    return data;
}

// The entry leaves the list before the layout runs, so the views after it each move down one
// place.
void UIModelShowTool::DisposeModelShow(const Ptr<UIModelShowData>& data) {
    data->Dispose();
    std::erase(modelShowList, data);
    ResetModelShowPosition();
}

void UIModelShowTool::ResetModelShowPosition() {
    // The third view, i = 2, stands at (5000, 5040, 5000). An entry whose top is gone is skipped
    // but still takes up its place while it is listed.
    for (size_t i = 0; i < modelShowList.size(); i++)
        if (modelShowList[i]->top)
            modelShowList[i]->top->SetPosition(s_StartPosition + float(i) * s_ShowSpace);
}

void UIModelShowTool::UIModelShowData::Dispose() {
    // The model came from GameObjectManager and goes back through it first, before the tree that
    // holds it is destroyed.
    if (model) GameObjectManager::DestroyGameObject(model);
    if (top) top->Destroy();
    renderTexture = nullptr;  // lives on only in an image that still shows it
}

// Needs a living model, whose layer is read before it is destroyed. The root stays, so the new
// model takes over the old one's place, angles and scale.
void UIModelShowTool::UIModelShowData::ChangeModel(const std::string& modelName) {
    const int layer = model->GetLayer();
    GameObjectManager::DestroyGameObject(model);
    model = CreateModel(modelName, root, layer);
}

Ref<GameObject> UIModelShowTool::Create(const std::string& prefabName, Ptr<RenderTexture>& tex) {
    // The root stands 100 before the camera here, beyond the usual far plane of 20, so the plane
    // is moved out to 1000.
    const ModelShowOptions options{.backgroundColor = {0, 0, 0, 0.019607844f}, .farClippingPlane = 1000};
    const Ref<Camera> camera = CreateCamera(GameObject::Create("UIModelShow"), options);
    camera->GetGameObject()->SetLocalPosition({0, 5000, 0});
    const Ref<GameObject> root = GameObject::Create("Root", camera->GetGameObject());
    root->SetLocalPosition({0, 0, 100});
    root->SetEulerAngles(options.eulerAngles);
    tex = CreateTexture(options.texSize);
    camera->SetTargetTexture(tex);
    return CreateModel(prefabName, root, RenderLayer::UI);
}

void UIModelShowTool::AddDrag(const Ref<GameObject>& UIObj, const Ref<GameObject>& modelObj) {
    const Ref<ModelRotate> rotate = modelObj->AddComponent<ModelRotate>();
    Ref<EventTrigger> trigger = UIObj->GetComponent<EventTrigger>();
    if (!trigger) trigger = UIObj->AddComponent<EventTrigger>();
    // Assigning replaces the entries the trigger had, so a trigger already on the object keeps no
    // other events.
    trigger->triggers = {GetEvent(EventTriggerType::Drag, {rotate.Get(), &ModelRotate::OnDrag})};
}

EventTrigger::Entry UIModelShowTool::GetEvent(EventTriggerType,
                                              const Delegate<void(const PointerEventData&)>& eventFun) {
    return {EventTriggerType::Drag, eventFun};
}
