#pragma once

#include <algorithm>
#include <string>
#include <unordered_map>
#include <vector>

#include "base/GlobalEvent.h"
#include "base/OrderedMap.h"
#include "engine/scene/GameObject.h"
#include "framework/ui/UILifeCycleInterface.h"
#include "framework/ui/UIModelShowTool.h"
#include "framework/ui/input/InputUIRegisterInfos.h"
#include "framework/ui/tween/AnimData.h"

class Canvas;
class GuideHeightLightComponent;
class Image;
class InputField;
class RawImage;
class RectTransform;
class ReusingScrollRect;
class ScrollRect;
class Slider;
class Text;
class TextMesh;
class TGUIJoyStick;
class TGUIJoyStickBase;
class Toggle;

// The base class of windows and of the items inside them (list entries, cards). An element looks up its
// parts by the names in its template, and tracks the listeners, items, tweens, sprites and model views that
// it creates. Dispose releases all of them, which is all an item needs. A window is only disposed when it is
// destroyed: closing it removes just the listeners, so its OnClose usually calls CleanUp.
//
// A part is any named descendant, down to and including the next element. If names repeat, the first wins.
// Looking up a part that doesn't exist throws an Error that names the element and the part.
class UIBase : public Component, public UILifeCycleInterface {
public:
    // --- Hooks for subclasses. OnInit: the parts can be looked up and handlers registered.
    virtual void OnInit() {}
    virtual void OnUIDestroy() {}

    // --- Identity. The key identifies the element in input events: "ShopWindow@0".
    int GetUIID() const { return m_UIID; }
    const std::string& GetUIName();
    void SetUIName(const std::string& name) { m_UIName = name; }
    std::string GetUIEventKey();

    // --- Parts by name
    using Component::GetGameObject;
    Ref<GameObject> GetGameObject(const std::string& name);
    bool GetHasGameObject(const std::string& name);
    bool HaveObject(const std::string& name) const { return m_objects.contains(name); }
    // The part's component of type T. The getters below are shortcuts for this.
    template <class T>
    Ref<T> GetPart(const std::string& name, const char* operation = "GetPart");

    Ref<RectTransform> GetRectTransform(const std::string& name);
    Ref<RectTransform> GetRectTransform() const;  // the element's own
    void SetRectTransform(const Ref<RectTransform>& rect);
    Ref<UIBase> GetUIBase(const std::string& name);
    Ref<Image> GetImage(const std::string& name);
    Ref<Text> GetText(const std::string& name);
    Ref<TextMesh> GetTextMesh(const std::string& name);
    Ref<Toggle> GetToggle(const std::string& name);
    Ref<Button> GetButton(const std::string& name);
    Ref<InputField> GetInputField(const std::string& name);
    Ref<ScrollRect> GetScrollRect(const std::string& name);
    Ref<RawImage> GetRawImage(const std::string& name);
    Ref<Slider> GetSlider(const std::string& name);
    Ref<Canvas> GetCanvas(const std::string& name);
    Ref<LongPressAcceptor> GetLongPressComp(const std::string& name);
    Ref<DragAcceptor> GetDragComp(const std::string& name);
    // These need the header of their class where they are called.
    template <class T = ReusingScrollRect>
    Ref<T> GetReusingScrollRect(const std::string& name) {
        return GetPart<T>(name, "GetReusingScrollRect");
    }
    template <class T = TGUIJoyStick>
    Ref<T> GetJoyStick(const std::string& name) {
        return GetPart<T>(name, "GetJoyStick");
    }
    template <class T = TGUIJoyStickBase>
    Ref<T> GetJoyStick_ro(const std::string& name) {
        return GetPart<T>(name, "GetJoyStick_ro");
    }

    // --- Texts. "\n" written out in a text begins a new line.
    void SetText(const std::string& TextID, const std::string& content);
    void SetTextColor(const std::string& TextID, const Color& color);
    void SetInputText(const std::string& TextID, const std::string& content);
    void SetMeshText(const std::string& TextID, const std::string& txt);
    // In the player's language: a key of the table "default", of another table, or a whole path.
    void SetTextByLanguage(const std::string& textID, const std::string& contentID, const Values& objs = {});
    void SetTextByLangeage(const std::string& textID, const std::string& moduleName,
                           const std::string& contentID, const Values& objs = {});
    void SetTextByLanguagePath(const std::string& textID, const std::string& languagePath,
                               const Values& objs = {});
    void SetTextStyle(const std::string& /*textID*/, const std::string& /*work*/) {}  // has no effect

    // --- Sprites by resource name. They are released when the element is disposed.
    void SetImageSprite(const std::string& imgName, const std::string& name, bool is_nativesize = false);
    void SetImageSprite(const Ref<Image>& image, const std::string& name, bool is_nativesize = false);
    void SetImageColor(const std::string& ImageID, const Color& color);
    void SetImageAlpha(const std::string& ImageID, float alpha);
    void SetImageFillAmount(const std::string& ImageID, float value);

    // --- State and place
    void SetSlider(const std::string& sliderID, float value);
    void SetActive(const std::string& gameObjectID, bool isShow);
    void SetEnabeled(const std::string& ID, bool enable);
    void SetButtonInteractable(const std::string& ID, bool enable);
    void SetPosition(const std::string& TextID, float x, float y, float z, bool islocal);
    void SetAnchoredPosition(const std::string& ID, float x, float y);
    void SetScale(const std::string& TextID, float x, float y, float z);
    void SetWidth(const std::string& TextID, float width, float height);
    // For a stretched part: a margin on both sides.
    void SetRectWidth(const std::string& TextID, float value, float height);
    void SetSizeDelta(float w, float h);
    Vector3 GetPosition(const std::string& name, bool islocal);
    static Vector3 WorldPosToUIPos(const Vector3& worldPos, const std::string& cameraKey = "");
    static Vector3 UIPosToWorldPos(const Vector3& UIPos, const std::string& cameraKey = "");

    // --- Listeners. They are removed when the window closes or the item is destroyed. A callback may omit
    // its arguments: AddOnClickListener("Button_Ok", {this, &Shop::OnOk});
    void AddOnClickListener(const std::string& buttonName,
                            const InputEventHandle<InputUIOnClickEvent>& callback,
                            const std::string& parm = "");
    // For a button made at run time.
    void AddOnClickListenerByCreate(const Ref<Button>& button, const std::string& compName,
                                    const InputEventHandle<InputUIOnClickEvent>& callback,
                                    const std::string& parm = "");
    void AddLongPressListener(const std::string& compName,
                              const InputEventHandle<InputUILongPressEvent>& callback,
                              const std::string& parm = "");
    void AddBeginDragListener(const std::string& compName,
                              const InputEventHandle<InputUIOnBeginDragEvent>& callback,
                              const std::string& parm = "");
    void AddOnDragListener(const std::string& compName, const InputEventHandle<InputUIOnDragEvent>& callback,
                           const std::string& parm = "");
    void AddEndDragListener(const std::string& compName,
                            const InputEventHandle<InputUIOnEndDragEvent>& callback,
                            const std::string& parm = "");
    void AddEventListener(const GlobalEvent::EnumKey& EventEnum, const EventHandle& handle);
    void AddEventListener(const std::string& eventKey, const EventHandle& handle);
    // For a delegate that outlives the element: ListenTo(Player::OnChanged, {this, &Shop::Refresh});
    template <class Signature>
    void ListenTo(Delegate<Signature>& source, const std::type_identity_t<Delegate<Signature>>& handle) {
        source += handle;
        m_unsubscribers.push_back([&source, handle] { source -= handle; });
    }
    // For records from the server: AddEventListener<UserCoinChange2Client>({this, &Shop::ShowCoins});
    template <class Record>
    void AddEventListener(const TypeEventHandle<Record>& handle) {
        GlobalEvent::AddTypeEvent<Record>(handle);
        m_unsubscribers.push_back([handle] { GlobalEvent::RemoveTypeEvent<Record>(handle); });
    }

    void RemoveOnClickListener(const std::string& buttonName,
                               const InputEventHandle<InputUIOnClickEvent>& callback,
                               const std::string& parm = "");
    void RemoveLongPressListener(const std::string& compName,
                                 const InputEventHandle<InputUILongPressEvent>& callback,
                                 const std::string& parm = "");
    Ptr<InputButtonClickRegisterInfo> GetClickRegisterInfo(
        const std::string& buttonName, const InputEventHandle<InputUIOnClickEvent>& callback,
        const std::string& parm = "") const;
    Ptr<InputlongPressRegisterInfo> GetLongPressRegisterInfo(
        const std::string& compName, const InputEventHandle<InputUILongPressEvent>& callback,
        const std::string& parm = "") const;
    // True if no entry has that key.
    template <class T>
    static bool GetRegister(const std::vector<Ptr<T>>& list, const std::string& eventKey);
    virtual void RemoveAllListener();

    // --- Items: pooled child elements, made from a named template or cloned from an object. The component
    // on the template's root gives the class.
    Ref<UIBase> CreateItem(const std::string& itemName, const Ref<GameObject>& parent, bool isActive = true);
    Ref<UIBase> CreateItem(const std::string& itemName, const std::string& prantName, bool isActive = true);
    Ref<UIBase> CreateItem(const Ref<GameObject>& itemObj, const Ref<GameObject>& parent,
                           bool isActive = true);
    Ref<UIBase> CreateItem(const Ref<GameObject>& itemObj, const std::string& prantName,
                           bool isActive = true);
    // Typed; throws if the item has another class. CreateItem<RankItem>("RankItem", "Content") loads a
    // template, CreateItem<RankItem>(GetGameObject("RankItem"), "Content") clones a hidden part.
    template <class T, class Source, class Parent>
    Ref<T> CreateItem(const Source& source, const Parent& parent, bool isActive = true);
    Ref<UIBase> SetItem(const Ref<GameObject>& item);

    void DestroyItem(const Ref<UIBase>& item, bool isActive = true);
    // Disposed at once, but visible for some more seconds.
    void DestroyItem(const Ref<UIBase>& item, float seconds);
    void CleanItem(bool isActive = true);

    const std::vector<Ref<UIBase>>& GetItems() const { return m_ChildList; }
    // Counted from 1 among the items of that name.
    Ref<UIBase> GetItemByIndex(const std::string& itemName, int index);
    Ref<UIBase> GetItemByKey(const std::string& uiEvenyKey);
    // An item or a nested element of the template; null if there is none.
    Ref<UIBase> FindChildByKey(const std::string& uiEvenyKey);
    bool GetItemIsExist(const std::string& itemName) const;

    // --- Tweens that CleanAnim, CleanUp and Dispose stop
    Ptr<AnimData> AddAnimData(const Ptr<AnimData>& animData);
    void CleanAnim();

    // Stops the tweens and releases the items and model views. Meant for a window's OnClose.
    void CleanUp();

    // --- Tutorial highlights, drawn above its mask
    Ref<GuideHeightLightComponent> SetGuideMode(const Ref<GameObject>& go, int order = 1);
    Ref<GuideHeightLightComponent> SetGuideMode(const std::string& objName, int order = 1);
    Ref<GuideHeightLightComponent> SetItemGuideMode(const std::string& itemName, int order = 1);
    Ref<GuideHeightLightComponent> SetItemGuideModeByIndex(const std::string& itemName, int index,
                                                           int order = 1);
    Ref<GuideHeightLightComponent> SetSelfGuideMode(int order = 1);
    void CancelGuideModel(const Ref<GameObject>& go);
    void ClearGuideModel();
    std::vector<Ref<GameObject>> GetHeightLightObjects() const;
    // "List.Row": the part Row of the element List.
    Ref<GameObject> GetGuideFixGameObject(const std::string& objName);
    // "List.RewardItem[1].Button_Get": a part of the second item of that name; -1 counts from all items.
    Ref<GameObject> GetGuideDynamicCreateItem(const std::string& itemName);

    // --- Models shown inside the interface
    Ptr<UIModelShowTool::UIModelShowData> CreateModelShow(const std::string& modelName,
                                                          const ModelShowOptions& options = {});
    Ptr<UIModelShowTool::UIModelShowData> SetRawImageByModelShowCamera(const std::string& rawimageName,
                                                                       const std::string& modelName,
                                                                       const ModelShowOptions& options = {});
    void RemoveModelShowCamera(const Ptr<UIModelShowTool::UIModelShowData>& data);
    void CleanModelShowCameraList();

    // --- Lifecycle, called by the owner: the window manager, CreateItem or the parent element
    void Init(const std::string& UIEventKey, int id) override;
    void Dispose() override;
    void CreateObjectTable();
    // Sorts the parts by name and keeps each once.
    void ClearObject();
    void AddLifeCycleComponent(const Ref<UILifeCycleInterface>& comp);
    void DisposeLifeComponent();

    const std::vector<Ref<GameObject>>& GetObjectList() const { return m_objectList; }

protected:
    UIBase() = default;

    Ref<Canvas> m_canvas;  // the element's own, if it has one

private:
    BOOST_DESCRIBE_CLASS(UIBase, (Component), (), (), (m_objectList))

    [[noreturn]] void ThrowMissing(const std::string& name, const char* operation);
    Component* FindCachedPart(const std::string& name, const std::type_info& type) const;
    void CachePart(const std::string& name, const std::type_info& type, Component* part);
    bool TakeOutItem(const Ref<UIBase>& item);
    void ClearLoadSprite();
    Ref<GameObject> FindGuideItem(const std::string& path);
    template <class T>
    void Keep(std::vector<Ptr<T>>& list, const Ptr<T>& record);

    int m_UIID = -1;
    std::string m_UIName;

    // The parts. A template may list them; otherwise Init collects them.
    std::vector<Ref<GameObject>> m_objectList;
    std::unordered_map<std::string, Ref<GameObject>> m_objects;
    std::unordered_multimap<std::string, std::pair<const std::type_info*, Ref<Component>>> m_cachedParts;
    Ref<RectTransform> m_rectTransform;  // only when it was set

    std::vector<EventHandRegisterInfo> m_EventListeners;
    std::vector<CallBack<>> m_unsubscribers;  // each removes one listener
    std::vector<Ptr<InputButtonClickRegisterInfo>> m_OnClickEvents;
    std::vector<Ptr<InputlongPressRegisterInfo>> m_LongPressEvents;
    std::vector<Ptr<InputDragRegisterInfo>> m_DragEvents;
    std::vector<Ptr<InputBeginDragRegisterInfo>> m_BeginDragEvents;
    std::vector<Ptr<InputEndDragRegisterInfo>> m_EndDragEvents;

    std::vector<Ref<UIBase>> m_ChildList;
    int m_childUIIndex = 0;
    OrderedMap<std::string, int> loadSpriteNames;
    std::vector<Ptr<UIModelShowTool::UIModelShowData>> modelList;
    std::vector<Ref<UILifeCycleInterface>> m_lifeComponent;
    std::vector<Ref<GuideHeightLightComponent>> m_guides;
    std::vector<Ptr<AnimData>> animDataList;
};

template <class T>
Ref<T> UIBase::GetPart(const std::string& name, const char* operation) {
    if (Component* cached = FindCachedPart(name, typeid(T))) return static_cast<T*>(cached);
    Ref<T> part = GetGameObject(name)->template GetComponent<T>();
    if (!part) ThrowMissing(name, operation);
    CachePart(name, typeid(T), part.Get());
    return part;
}

template <class T, class Source, class Parent>
Ref<T> UIBase::CreateItem(const Source& source, const Parent& parent, bool isActive) {
    Ref<UIBase> item = CreateItem(source, parent, isActive);
    T* typed = dynamic_cast<T*>(item.Get());
    if (!typed) throw Error("The item " + item->GetGameObject()->GetName() + " is of another class.");
    return typed;
}

template <class T>
bool UIBase::GetRegister(const std::vector<Ptr<T>>& list, const std::string& eventKey) {
    return std::none_of(list.begin(), list.end(),
                        [&](const Ptr<T>& info) { return info->eventKey == eventKey; });
}
