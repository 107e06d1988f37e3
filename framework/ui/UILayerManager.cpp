/*
 * Finds the camera a window belongs to and fits the window under the parent of its layer there.
 * The references in the camera list are checked once at creation, and the rest of the code reads
 * that list without changing it. SetLayer looks up the camera by key, picks the parent by the
 * window's type, and then resets scale, size and place. Windows of the type GameUI leave that path
 * early and keep more of their own layout.
 */
#include "framework/ui/UILayerManager.h"

#include "base/Logger.h"
#include "engine/ui/RectTransform.h"
#include "framework/ui/UIWindowBase.h"

void UILayerManager::WhenCreated() {
    for (size_t i = 0; i < UICameraList.size(); i++) {
        const UICameraData& data = UICameraList[i];
        // A generic lambda, because the camera and the layer parents are references of different
        // types. A missing one is only logged, and creation goes on.
        const auto check = [&](const auto& reference, const char* text) {
            if (!reference) Logger::Error(Concat(text, data.m_key, " index : ", i));
        };
        check(data.m_root, "UILayerManager :Root is null!  key : ");
        check(data.m_camera, "UILayerManager :Camera is null!  key : ");
        check(data.m_GameUILayerParent, "UILayerManager :GameUILayerParent is null! key : ");
        check(data.m_FixedLayerParent, "UILayerManager :FixedLayerParent is null! key : ");
        check(data.m_NormalLayerParent, "UILayerManager :NormalLayerParent is null! key : ");
        check(data.m_TopbarLayerParent, "UILayerManager :TopbarLayerParent is null! key : ");
        check(data.m_UpperParent, "UILayerManager :m_UpperParent is null! key : ");
        check(data.m_PopUpLayerParent, "UILayerManager :popUpLayerParent is null! key : ");
    }
}

// The result refers to an entry of UICameraList, so it mustn't be kept beyond a change to that
// list.
const UILayerManager::UICameraData& UILayerManager::GetUICameraDataByKey(const std::string& key) const {
    if (key.empty()) {
        if (UICameraList.empty()) throw Error("UICameraList is null ! ");
        return UICameraList.front();
    }
    for (const UICameraData& data : UICameraList)
        if (data.m_key == key) return data;
    throw Error("Dont Find UILayerData by " + key);
}

static Ref<GameObject> FindLayerParent(const UILayerManager::UICameraData& data, UIType type) {
    switch (type) {
        case UIType::GameUI:
            return data.m_GameUILayerParent;
        case UIType::Fixed:
            return data.m_FixedLayerParent;
        case UIType::Normal:
            return data.m_NormalLayerParent;
        case UIType::TopBar:
            return data.m_TopbarLayerParent;
        case UIType::Upper:
            return data.m_UpperParent;
        case UIType::PopUp:
            return data.m_PopUpLayerParent;
    }
    // Reached for a value outside the listed types; SetLayer then leaves the window under its
    // present parent.
    return nullptr;
}

void UILayerManager::SetLayer(UIWindowBase& ui, const std::optional<std::string>& cameraKey) const {
    // No key and an empty key differ: without one the window's own cameraKey counts, while an
    // empty one picks the first camera. An unknown key throws here, before the window is touched.
    const UICameraData& data = GetUICameraDataByKey(cameraKey.value_or(ui.cameraKey));
    GameObject& object = *ui.GetGameObject();
    const Ref<GameObject> parent = FindLayerParent(data, ui.m_UIType);
    // Attaches the window only when the parent differs, so one that is already in its layer isn't
    // attached again.
    if (parent && object.GetParent() != parent.Get()) object.SetParent(parent);

    RectTransform& rect = RectTransform::Of(object);
    object.SetLocalScale({1, 1, 1});
    rect.SetSizeDelta({0, 0});
    if (ui.m_UIType == UIType::GameUI) {
        const Vector3 place = object.GetLocalPosition();
        // Keeps x and y and sets the depth to zero. Anchors and the order among siblings stay as
        // they are for this type.
        object.SetLocalPosition({place.x, place.y, 0});
        return;
    }
    // Anchors at opposite corners, with the size of zero set above, make the window fill its
    // layer.
    rect.SetAnchors({0, 0}, {1, 1});
    rect.SetAnchoredPosition3D({0, 0, ui.m_PosZ});
    object.SetAsLastSibling();
}
