// The part of UIBase that makes items, and shows guides and models.
#include <algorithm>
#include <charconv>

#include "base/Logger.h"
#include "engine/ui/graphics/RawImage.h"
#include "framework/resources/GameObjectManager.h"
#include "framework/ui/GuideHeightLightComponent.h"
#include "framework/ui/UIBase.h"

// The pool supplies the object under the parent, and SetItem turns it into a child of this
// element. The overloads that take a parent's name look it up with GetGameObject first and then go
// through the overload for objects, so every item made here ends in SetItem.
Ref<UIBase> UIBase::CreateItem(const std::string& itemName, const Ref<GameObject>& parent, bool isActive) {
    return SetItem(GameObjectManager::CreateGameObjectByPool(itemName, parent, isActive));
}

Ref<UIBase> UIBase::CreateItem(const std::string& itemName, const std::string& prantName, bool isActive) {
    return CreateItem(itemName, GetGameObject(prantName), isActive);
}

Ref<UIBase> UIBase::CreateItem(const Ref<GameObject>& itemObj, const Ref<GameObject>& parent, bool isActive) {
    return SetItem(GameObjectManager::CreateGameObjectByPool(itemObj, parent, isActive));
}

Ref<UIBase> UIBase::CreateItem(const Ref<GameObject>& itemObj, const std::string& prantName, bool isActive) {
    return CreateItem(itemObj, GetGameObject(prantName), isActive);
}

// Takes an object fresh from the pool and makes it a working child: place, renewal, list entry,
// Init, name. An object without a UIBase component goes back to the pool before the error is
// thrown, so a failed call leaves nothing of it under the parent.
Ref<UIBase> UIBase::SetItem(const Ref<GameObject>& item) {
    item->SetLocalScale({1, 1, 1});
    item->SetLocalPosition({0, 0, 0});
    const Ref<UIBase> element = item->GetComponent<UIBase>();
    if (!element) {
        // Copied before the object goes back to the pool, because the message needs the name
        // afterwards.
        const std::string name = item->GetName();
        GameObjectManager::DestroyGameObjectByPool(item);
        throw Error("CreateItem Error : ->" + name + "<- don't have UIBase Component!");
    }
    // TakeOutItem and CleanItem hand elements back to the pool disposed, so one that is used again
    // has to be renewed before its next Init.
    element->Renew();
    m_ChildList.push_back(element);  // first: one whose OnInit fails must not stay on the screen for ever
    // The number goes up with each item and isn't given back by DestroyItem. After items 0, 1 and
    // 2, destroying 1 makes the next one 3, so two children in the list don't share a number.
    element->Init(GetUIEventKey(), m_childUIIndex++);
    // Puts this element's key before the child's own name: "Shop@0" and "Item" give "Shop@0_Item".
    element->SetUIName(GetUIEventKey() + "_" + element->GetUIName());
    return element;
}

// Returns false, with nothing changed, when the item is null or isn't a direct child of this
// element. Otherwise it leaves the list before Dispose runs, so code called from Dispose no longer
// finds it there. The object itself still exists afterwards, and the DestroyItem overloads give it
// to the pool.
bool UIBase::TakeOutItem(const Ref<UIBase>& item) {
    const auto found = std::find(m_ChildList.begin(), m_ChildList.end(), item);
    // The null test is needed even after a successful search, since a null item would match a null
    // entry of the list.
    if (!item || found == m_ChildList.end()) return false;
    m_ChildList.erase(found);
    item->Dispose();
    return true;
}

// The reference may be the list's own entry, GetItems()[0], which goes: hence the copies.

void UIBase::DestroyItem(const Ref<UIBase>& item, bool isActive) {
    const Ref<UIBase> taken = item;
    if (TakeOutItem(taken)) GameObjectManager::DestroyGameObjectByPool(taken->GetGameObject(), isActive);
}

// The item leaves the list and is disposed at once; the seconds are passed on to the pool alone.
void UIBase::DestroyItem(const Ref<UIBase>& item, float seconds) {
    const Ref<UIBase> taken = item;
    if (TakeOutItem(taken)) GameObjectManager::DestroyGameObjectByPool(taken->GetGameObject(), seconds);
}

void UIBase::CleanItem(bool isActive) {
    // The member is emptied before the first Dispose, and the loop runs over the old list. A child
    // that changes the list while it ends can't upset the loop. Guard stands around one child at a
    // time, so a failure is handled per child.
    for (const Ref<UIBase>& child : std::exchange(m_ChildList, {}))
        if (child)
            Guard("CleanItem Error! UIName " + GetUIName() + " Exception :", [&] {
                child->Dispose();
                GameObjectManager::DestroyGameObjectByPool(child->GetGameObject(), isActive);
            });
    m_childUIIndex = 0;
}

// Counts from 1 among the children of that name, in the order of the list. With children A, B, A,
// index 2 of "A" is the third child. An index of 0 or below matches nothing and ends in the error,
// as does one beyond the last match.
Ref<UIBase> UIBase::GetItemByIndex(const std::string& itemName, int index) {
    int count = 0;
    for (const Ref<UIBase>& child : m_ChildList)
        if (child && child->GetGameObject()->GetName() == itemName && ++count == index) return child;
    throw Error(GetUIName() + " GetItem Exception Dont find Item: " + itemName);
}

// Searches one level, without going down into the children: first the items made at run time, then
// the elements among the life cycle components. Returns null when neither has the key;
// GetItemByKey is the form that throws.
Ref<UIBase> UIBase::FindChildByKey(const std::string& uiEvenyKey) {
    for (const Ref<UIBase>& child : m_ChildList)
        if (child && child->GetUIEventKey() == uiEvenyKey) return child;
    // Not every life cycle component is a UIBase. The cast gives null for the others and for an
    // empty reference, and both are passed over.
    for (const Ref<UILifeCycleInterface>& comp : m_lifeComponent)
        if (UIBase* child = dynamic_cast<UIBase*>(comp.Get()); child && child->GetUIEventKey() == uiEvenyKey)
            return child;
    return nullptr;
}

Ref<UIBase> UIBase::GetItemByKey(const std::string& uiEvenyKey) {
    if (const Ref<UIBase> child = FindChildByKey(uiEvenyKey)) return child;
    throw Error(GetUIName() + " GetItemByKey Exception Dont find Item: " + uiEvenyKey);
}

bool UIBase::GetItemIsExist(const std::string& itemName) const {
    // The same test as in GetItemByIndex, so true means that index 1 of this name can be found.
    return std::any_of(m_ChildList.begin(), m_ChildList.end(), [&](const Ref<UIBase>& child) {
        return child && child->GetGameObject()->GetName() == itemName;
    });
}

// --- Guides

Ref<GuideHeightLightComponent> UIBase::SetGuideMode(const Ref<GameObject>& go, int order) {
    // An object that already has a guide from this element gets no second one. The call returns
    // null and the existing guide keeps its order, so callers have to expect null here.
    for (const auto& guide : m_guides)
        if (guide && guide->GetGameObject() == go.Get()) return nullptr;
    const Ref<GuideHeightLightComponent> guide = go->AddComponent<GuideHeightLightComponent>();
    guide->order = order;
    m_guides.push_back(guide);
    return guide;
}

Ref<GuideHeightLightComponent> UIBase::SetGuideMode(const std::string& objName, int order) {
    // The name may be a path with dots, which GetGuideFixGameObject follows.
    return SetGuideMode(GetGuideFixGameObject(objName), order);
}

Ref<GuideHeightLightComponent> UIBase::SetItemGuideMode(const std::string& itemName, int order) {
    // Null means that nothing was found, which has been logged by then, or that the object already
    // has a guide. A malformed index in the path throws instead.
    const Ref<GameObject> object = GetGuideDynamicCreateItem(itemName);
    return object ? SetGuideMode(object, order) : nullptr;
}

Ref<GuideHeightLightComponent> UIBase::SetItemGuideModeByIndex(const std::string& itemName, int index,
                                                               int order) {
    // The index counts from 1 here, while the brackets in the path of SetItemGuideMode count from
    // 0: index 1 and "Item[0]" mean the same item.
    return SetGuideMode(GetItemByIndex(itemName, index)->GetGameObject(), order);
}

Ref<GuideHeightLightComponent> UIBase::SetSelfGuideMode(int order) {
    return SetGuideMode(GetGameObject(), order);
}

void UIBase::CancelGuideModel(const Ref<GameObject>& go) {
    if (!go) {
        Logger::Error("go is null");
        return;
    }
    // Loops over a copy because the body erases from m_guides. The reference held by the loop also
    // points into the copy and so outlives the erased entry.
    for (const auto& guide : std::vector(m_guides)) {
        if (!guide || guide->GetGameObject() != go.Get()) continue;
        std::erase(m_guides, guide);
        guide->ClearGuide();
        guide->Destroy();
    }
}

void UIBase::ClearGuideModel() {
    for (const Ref<GameObject>& object : GetHeightLightObjects())
        CancelGuideModel(object);
    // CancelGuideModel passes over null entries, so whatever is left is dropped here before the
    // children clear theirs.
    m_guides.clear();
    for (const Ref<UIBase>& child : std::vector(m_ChildList))
        if (child) child->ClearGuideModel();
}

std::vector<Ref<GameObject>> UIBase::GetHeightLightObjects() const {
    std::vector<Ref<GameObject>> objects;
    for (const auto& guide : m_guides)
        if (guide) objects.emplace_back(guide->GetGameObject());
    return objects;
}

Ref<GameObject> UIBase::GetGuideFixGameObject(const std::string& objName) {
    // Follows fixed parts alone, one name per call. "A.B.C" asks for the element A, then for B
    // inside it, and there for the object C. Each name before the last has to be that of a UIBase.
    const size_t dot = objName.find('.');
    if (dot == std::string::npos) return GetGameObject(objName);
    return GetUIBase(objName.substr(0, dot))->GetGuideFixGameObject(objName.substr(dot + 1));
}

Ref<GameObject> UIBase::GetGuideDynamicCreateItem(const std::string& itemName) {
    if (itemName.empty()) {
        Logger::Error("GetGuideDynamicCreateItem itemName is Null!! ");
        return nullptr;
    }
    Logger::Log("GetGuideDynamicCreateItem.itemName :" + itemName);
    const Ref<GameObject> found = FindGuideItem(itemName);
    if (!found)
        Logger::Error("GetGuideDynamicCreateItem error :UIEventKey " + GetUIEventKey() + "itemName " +
                      itemName);
    return found;
}

// The number between the brackets of "Item[2]".
static int ReadIndex(const std::string& part, size_t bracket) {
    int index = 0;
    const char* end = part.data() + part.size();
    const auto [rest, problem] = std::from_chars(part.data() + bracket + 1, end, index);
    // "[2]" gives 2 and "[-1]" gives -1. "[]", "[x]", "[2" and "[2x]" all throw, and so does a
    // number too large for an int. The test for the end comes before the look at the character,
    // which keeps the read inside the text.
    if (problem != std::errc() || rest == end || *rest != ']') throw Error("No index in ->" + part + "<-");
    return index;
}

static void LogRestOfPath(const std::string& rest, const UIBase& searcher) {
    const std::string next = rest.substr(0, rest.find('.'));
    Logger::Log("childName:" + next);
    if (next.find('[') != std::string::npos)
        Logger::Log("childName:" + rest);
    else
        Logger::Log("afterNames :" + rest + "  UIBase:" + searcher.GetClassName());
}

Ref<GameObject> UIBase::FindGuideItem(const std::string& path) {
    // Handles the first part of the path and leaves the rest to the element it finds. For
    // "List.Item[2].Icon" that is the element List, then its third item called Item, then the
    // object Icon in that item.
    const size_t dot = path.find('.');
    const std::string first = path.substr(0, dot);
    // Without a dot the position is npos, and adding 1 would wrap it to 0. The rest would then be
    // the whole path again and the recursion wouldn't end.
    const std::string rest = dot == std::string::npos ? "" : path.substr(dot + 1);

    const size_t bracket = first.find('[');
    if (bracket == std::string::npos)
        return rest.empty() ? GetGameObject(first) : GetUIBase(first)->FindGuideItem(rest);

    int index = ReadIndex(first, bracket);
    if (index < 0) index += int(m_ChildList.size());
    const std::string name = first.substr(0, bracket);
    Logger::Log(
        Concat("UIBase : Index :", index, "  firstName :", name, " m_ChildList:", m_ChildList.size()));
    for (const Ref<UIBase>& child : m_ChildList) {
        if (!child) continue;
        Logger::Log("Item:" + child->GetGameObject()->GetName());
        // The index goes down only when the name matches, since the name is tested first. For
        // "Item[1]" the first match sees 1 and is skipped, and the second sees 0 and is taken.
        // Running out of children gives null.
        if (child->GetGameObject()->GetName() != name || index-- != 0) continue;
        if (rest.empty()) return child->GetGameObject();
        LogRestOfPath(rest, *this);
        return child->FindGuideItem(rest);
    }
    return nullptr;
}

// --- Models

Ptr<UIModelShowTool::UIModelShowData> UIBase::CreateModelShow(const std::string& modelName,
                                                              const ModelShowOptions& options) {
    modelList.push_back(UIModelShowTool::CreateModelData(modelName, options));
    return modelList.back();
}

Ptr<UIModelShowTool::UIModelShowData> UIBase::SetRawImageByModelShowCamera(const std::string& rawimageName,
                                                                           const std::string& modelName,
                                                                           const ModelShowOptions& options) {
    // Looked up before the model is made, so a lookup that throws leaves no model behind in the
    // list.
    const Ref<RawImage> image = GetRawImage(rawimageName);
    const auto data = CreateModelShow(modelName, options);
    image->SetTexture(data->renderTexture);
    return data;
}

void UIBase::RemoveModelShowCamera(const Ptr<UIModelShowTool::UIModelShowData>& data) {
    // A model that isn't in this element's list is left alone, so one is disposed here once at
    // most.
    if (std::erase(modelList, data) > 0) UIModelShowTool::DisposeModelShow(data);
}

void UIBase::CleanModelShowCameraList() {
    for (const auto& data : std::exchange(modelList, {}))
        UIModelShowTool::DisposeModelShow(data);
}
