#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/Ptr.h"
#include "base/Vectors.h"
#include "engine/input/EventTrigger.h"
#include "engine/render/Camera.h"
#include "engine/scene/GameObject.h"

// How a model is shown in the interface, where that differs from the usual.
struct ModelShowOptions {
    std::string layerName = "UI";
    bool orthographic = true;
    std::optional<float> orthographicSize = std::nullopt;  // half the height that is seen; 0.72
    Color backgroundColor{0, 0, 0, 0};
    Vector3 localPosition{0, 0, 10};  // before the camera
    Vector3 eulerAngles{0, 180, 0};
    Vector3 localScale{1, 1, 1};
    Vector3 texSize{512, 512, 100};  // width, height, bits of depth
    float nearClippingPlane = 0.2f;
    float farClippingPlane = 20;
};

// Shows figures and effects inside flat windows: each stands far from the scene before a camera of its own,
// and its picture goes into a raw image.
class UIModelShowTool {
public:
    class UIModelShowData {
    public:
        Ref<GameObject> top;
        Ref<GameObject> root;  // holds the model, before the camera
        Ref<GameObject> model;
        Ref<Camera> camera;
        Ptr<RenderTexture> renderTexture;

        void Dispose();
        void ChangeModel(const std::string& modelName);
    };

    static Ptr<UIModelShowData> CreateModelData(const std::string& prefabName,
                                                const ModelShowOptions& options = {});
    static void DisposeModelShow(const Ptr<UIModelShowData>& data);
    // Every view stands clear of the others.
    static void ResetModelShowPosition();
    static const std::vector<Ptr<UIModelShowData>>& GetModelShowList() { return modelShowList; }

    // One that nobody lists: the model, and its picture.
    static Ref<GameObject> Create(const std::string& prefabName, Ptr<RenderTexture>& tex);

    // Dragging over the UI object turns the model.
    static void AddDrag(const Ref<GameObject>& UIObj, const Ref<GameObject>& modelObj);
    // An entry for drags, whatever the type says.
    static EventTrigger::Entry GetEvent(EventTriggerType type,
                                        const Delegate<void(const PointerEventData&)>& eventFun);

private:
    inline static std::vector<Ptr<UIModelShowData>> modelShowList;
};
