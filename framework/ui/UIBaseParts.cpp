// The part of UIBase that looks up components of its parts and sets what they show.
#include "base/PlainText.h"
#include "engine/render/TextMesh.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/InputField.h"
#include "engine/ui/controls/ScrollRect.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/RawImage.h"
#include "engine/ui/graphics/Text.h"
#include "framework/data/language/LanguageManager.h"
#include "framework/resources/ResourceManager.h"
#include "framework/resources/ResourcesConfigManager.h"
#include "framework/ui/TGUITool.h"
#include "framework/ui/UIManager.h"

Ref<RectTransform> UIBase::GetRectTransform(const std::string& name) {
    // The lookups by name all go through GetPart, which is told the component type and the name of
    // the calling method. A lookup for another kind of component follows the same pattern.
    return GetPart<RectTransform>(name, "GetRectTransform");
}
Ref<RectTransform> UIBase::GetRectTransform() const {
    // A rect given through SetRectTransform comes first; without one the object's own is used.
    if (m_rectTransform) return m_rectTransform;
    return GetGameObject()->GetRect();
}

void UIBase::SetRectTransform(const Ref<RectTransform>& rect) {
    // Setting null brings GetRectTransform back to the object's own rect.
    m_rectTransform = rect;
}
Ref<UIBase> UIBase::GetUIBase(const std::string& name) {
    return GetPart<UIBase>(name, "GetUIBase");
}
Ref<Image> UIBase::GetImage(const std::string& name) {
    return GetPart<Image>(name, "GetImage");
}
Ref<Text> UIBase::GetText(const std::string& name) {
    return GetPart<Text>(name, "GetText");
}
Ref<TextMesh> UIBase::GetTextMesh(const std::string& name) {
    return GetPart<TextMesh>(name, "GetTextMesh");
}
Ref<Toggle> UIBase::GetToggle(const std::string& name) {
    return GetPart<Toggle>(name, "GetToggle");
}
Ref<Button> UIBase::GetButton(const std::string& name) {
    return GetPart<Button>(name, "GetButton");
}
Ref<InputField> UIBase::GetInputField(const std::string& name) {
    return GetPart<InputField>(name, "GetInputField");
}
Ref<ScrollRect> UIBase::GetScrollRect(const std::string& name) {
    return GetPart<ScrollRect>(name, "GetScrollRect");
}
Ref<RawImage> UIBase::GetRawImage(const std::string& name) {
    return GetPart<RawImage>(name, "GetRawImage");
}
Ref<Slider> UIBase::GetSlider(const std::string& name) {
    return GetPart<Slider>(name, "GetSlider");
}
Ref<Canvas> UIBase::GetCanvas(const std::string& name) {
    return GetPart<Canvas>(name, "GetCanvas");
}
Ref<LongPressAcceptor> UIBase::GetLongPressComp(const std::string& name) {
    return GetPart<LongPressAcceptor>(name, "GetLongPressComp");
}
Ref<DragAcceptor> UIBase::GetDragComp(const std::string& name) {
    return GetPart<DragAcceptor>(name, "GetDragComp");
}

// --- Texts

void UIBase::SetText(const std::string& TextID, const std::string& content) {
    // Tables write a line break as a backslash and an n.
    GetText(TextID)->SetText(PlainText::Replace(content, "\\n", "\n"));
}
void UIBase::SetTextColor(const std::string& TextID, const Color& color) {
    // Like its neighbours, this uses the result of the lookup without testing it, so the name has
    // to be that of an existing part with the right component.
    GetText(TextID)->SetColor(color);
}
void UIBase::SetInputText(const std::string& TextID, const std::string& content) {
    // The content goes in as it is. Unlike in SetText, a backslash followed by an n stays as two
    // characters.
    GetInputField(TextID)->SetText(content);
}
void UIBase::SetMeshText(const std::string& TextID, const std::string& txt) {
    GetTextMesh(TextID)->SetText(txt);
}

void UIBase::SetTextByLanguage(const std::string& textID, const std::string& contentID, const Values& objs) {
    // Looks in the module "default"; SetTextByLangeage is the form for other modules. In both,
    // objs goes along to the language manager with the id.
    GetText(textID)->SetText(LanguageManager::GetContent("default", contentID, objs));
}
void UIBase::SetTextByLangeage(const std::string& textID, const std::string& moduleName,
                               const std::string& contentID, const Values& objs) {
    GetText(textID)->SetText(LanguageManager::GetContent(moduleName, contentID, objs));
}
void UIBase::SetTextByLanguagePath(const std::string& textID, const std::string& languagePath,
                                   const Values& objs) {
    // Takes one key for the whole path instead of a module and an id.
    GetText(textID)->SetText(LanguageManager::GetContentByKey(languagePath, objs));
}

// --- Pictures

void UIBase::SetImageSprite(const std::string& imgName, const std::string& name, bool is_nativesize) {
    SetImageSprite(GetImage(imgName), name, is_nativesize);
}

void UIBase::SetImageSprite(const Ref<Image>& image, const std::string& name, bool is_nativesize) {
    // An unknown resource is logged and the image is left as it was, with nothing added to the
    // counts.
    if (!ResourcesConfigManager::GetIsExitRes(name)) {
        Logger::Error("SetImageSprite 资源不存在! ->" + name + "<-");
        return;
    }
    // Counts successful settings by name, because ClearLoadSprite has to hand back the same
    // number. Setting "icon" three times gives a count of 3, even if it was on the same image each
    // time. A setting that fails isn't counted.
    if (TGUITool::SetImageSprite(image, name, is_nativesize)) loadSpriteNames[name]++;
}

void UIBase::ClearLoadSprite() {
    // The counts are taken out of the member before they are handed back, so a second call finds
    // none and can't release the same uses twice.
    for (const auto& [name, count] : std::exchange(loadSpriteNames, {}))
        ResourceManager::DestoryAssetsCounter(name, count);
}

void UIBase::SetImageColor(const std::string& ImageID, const Color& color) {
    GetImage(ImageID)->SetColor(color);
}
void UIBase::SetImageAlpha(const std::string& ImageID, float alpha) {
    GetImage(ImageID)->SetAlpha(alpha);
}
void UIBase::SetImageFillAmount(const std::string& ImageID, float value) {
    GetImage(ImageID)->SetFillAmount(value);
}

// --- State and place

void UIBase::SetSlider(const std::string& sliderID, float value) {
    GetSlider(sliderID)->SetValue(value);
}
void UIBase::SetActive(const std::string& gameObjectID, bool isShow) {
    GetGameObject(gameObjectID)->SetActive(isShow);
}
void UIBase::SetEnabeled(const std::string& ID, bool enable) {
    // Goes through GetButton, so the ID has to name a button and not just some object.
    GetButton(ID)->SetEnabled(enable);
}
void UIBase::SetButtonInteractable(const std::string& ID, bool enable) {
    GetButton(ID)->SetInteractable(enable);
}

void UIBase::SetPosition(const std::string& TextID, float x, float y, float z, bool islocal) {
    // Reaches the object by way of its rect transform, so the part needs one. GetPosition looks up
    // the object directly.
    GameObject& object = *GetRectTransform(TextID)->GetGameObject();
    islocal ? object.SetLocalPosition({x, y, z}) : object.SetPosition({x, y, z});
}
void UIBase::SetAnchoredPosition(const std::string& ID, float x, float y) {
    GetRectTransform(ID)->SetAnchoredPosition({x, y});
}
void UIBase::SetScale(const std::string& TextID, float x, float y, float z) {
    GetGameObject(TextID)->SetLocalScale({x, y, z});
}
void UIBase::SetWidth(const std::string& TextID, float width, float height) {
    // Sets both sides in spite of its name; a caller that means to change the width alone has to
    // pass the present height as well.
    GetRectTransform(TextID)->SetSizeDelta({width, height});
}
void UIBase::SetRectWidth(const std::string& TextID, float value, float height) {
    // The value is a margin for each of two sides: 15 gives a width of -30, which is 30 less than
    // the distance between the anchors. That makes sense for a rect whose anchors stretch with its
    // parent. The height is used as given.
    GetRectTransform(TextID)->SetSizeDelta({-2 * value, height});
}
void UIBase::SetSizeDelta(float w, float h) {
    // Works on this element's own rect, or on the one set in its place by SetRectTransform.
    GetRectTransform()->SetSizeDelta({w, h});
}

Vector3 UIBase::GetPosition(const std::string& name, bool islocal) {
    const Ref<GameObject> object = GetGameObject(name);
    return islocal ? object->GetLocalPosition() : object->GetPosition();
}

static Vector3 GetRootScale(const std::string& cameraKey) {
    // An empty key means the first camera, and an unknown one throws, so both conversions below do
    // the same.
    return UIManager::GetUILayerManager()->GetUICameraDataByKey(cameraKey).m_root->GetLocalScale();
}
Vector3 UIBase::WorldPosToUIPos(const Vector3& worldPos, const std::string& cameraKey) {
    // Takes account of the root's scale alone, not of its position or rotation. With a scale of
    // 0.01 a world value of 2 becomes 200 in the UI. No part of the scale may be zero.
    return worldPos / GetRootScale(cameraKey);
}
Vector3 UIBase::UIPosToWorldPos(const Vector3& UIPos, const std::string& cameraKey) {
    // The reverse of WorldPosToUIPos: 200 at a scale of 0.01 gives 2 again.
    return UIPos * GetRootScale(cameraKey);
}
