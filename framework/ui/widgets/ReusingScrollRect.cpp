#include "framework/ui/widgets/ReusingScrollRect.h"

#include <algorithm>
#include <cmath>

#include "framework/resources/GameObjectManager.h"

// --- Geometry

// The edge where the rows begin: left and top, or the other way round.
Vector2 ReusingScrollRect::GetPivot() const {
    Vector2 pivot(0.5f, 0.5f);
    if (GetHorizontal()) pivot.x = m_isInversion ? 1 : 0;
    if (GetVertical()) pivot.y = m_isInversion ? 0 : 1;
    return pivot;
}

Vector2 ReusingScrollRect::GetMinAchors() const {
    if (GetVertical()) return {0, GetPivot().y};
    if (GetHorizontal()) return {GetPivot().x, 0};
    return {0.5f, 0.5f};
}

Vector2 ReusingScrollRect::GetMaxAchors() const {
    if (GetVertical()) return {1, GetPivot().y};
    if (GetHorizontal()) return {GetPivot().x, 1};
    return {0.5f, 0.5f};
}

Vector2 ReusingScrollRect::GetStep() const {
    Vector2 step(0, 0);
    if (GetVertical())
        step.y = -m_itemSize.y;
    else if (GetHorizontal())
        step.x = m_itemSize.x;
    return m_isInversion ? -step : step;
}

// Of so many rows; across the way it is as large as what is around it.
Vector2 ReusingScrollRect::GetItemSize(int count) const {
    if (GetVertical()) return {0, m_itemSize.y * static_cast<float>(count)};
    if (GetHorizontal()) return {m_itemSize.x * static_cast<float>(count), 0};
    return m_itemSize;
}

RectTransform& ReusingScrollRect::RequireContent() const {
    if (!GetContent()) throw Error("SetItemDisplay Exception: content is null !");
    return *GetContent();
}

Vector3 ReusingScrollRect::GetItemAnchorPos(int index) {
    Vector2 middle = GetItemPos(index) + GetStep() / 2.0f;
    return RequireContent().GetGameObject()->GetLocalPosition() + Vector3(middle, 0);
}

// Touching the edge counts.
bool ReusingScrollRect::IsInView(int index) const {
    Vector2 middle =
        Vector2(RequireContent().GetGameObject()->GetLocalPosition()) + GetItemPos(index) + GetStep() / 2.0f;
    Rect view = GetViewport().GetRect();
    Vector2 away = glm::abs(middle - Vector2(view.x + view.width / 2, view.y + view.height / 2)) * 2.0f;
    return away.x <= view.width + m_itemSize.x && away.y <= view.height + m_itemSize.y;
}

// --- What it shows

void ReusingScrollRect::SetItem(const std::string& itemName) {
    m_ItemName = itemName;
    m_rebuild = true;
    RectTransform& content = RequireContent();
    content.SetAnchors(GetMinAchors(), GetMaxAchors());
    content.SetPivot(GetPivot());
    content.SetAnchoredPosition3D(Vector3(0));

    ReleaseItems();  // rows of the old template
    m_itemPrefab = GameObjectManager::CreateGameObjectByPool(itemName, nullptr, false);
    m_itemPrefab->SetActive(false);
    m_itemSize = RectTransform::Of(*m_itemPrefab).GetSizeDelta();
}

void ReusingScrollRect::SetData(const std::vector<RowData>& data) {
    while (!m_items.empty())
        HideItem(m_items.size() - 1);
    m_datas = data;
    RequireContent().SetSizeDelta(GetItemSize(static_cast<int>(data.size())));
    SetItemDisplay();
}

void ReusingScrollRect::Refresh() {
    for (const Ref<ReusingScrollItemBase>& item : m_items)
        item->SetContent(item->m_index, m_datas.at(static_cast<std::size_t>(item->m_index)));
    SetItemDisplay();
}

void ReusingScrollRect::SetPos(const Vector3& pos) {
    RequireContent().SetAnchoredPosition3D(pos);
    SetItemDisplay();
}

Ref<ReusingScrollItemBase> ReusingScrollRect::GetItem(int index) const {
    for (const Ref<ReusingScrollItemBase>& item : m_items)
        if (item->m_index == index) return item;
    return nullptr;
}

// Takes back the rows that have left the view, then fills it.
void ReusingScrollRect::SetItemDisplay() {
    RequireContent();
    for (std::size_t i = 0; i < m_items.size();) {
        m_items[i]->OnDrag();
        if (IsInView(m_items[i]->m_index))
            ++i;
        else
            HideItem(i);
    }
    bool seen = false;
    for (int i = 0; i < static_cast<int>(m_datas.size()); ++i) {
        if (IsInView(i)) {
            seen = true;
            if (!GetItem(i)) ShowItem(i);
        } else if (seen) {
            break;
        }
    }
}

void ReusingScrollRect::HideItem(std::size_t place) {
    Ref<ReusingScrollItemBase> item = m_items[place];
    m_items.erase(m_items.begin() + static_cast<std::ptrdiff_t>(place));
    m_itemCaches.push_back(item);
    item->OnHide();
    item->GetGameObject()->SetActive(false);
}

Ref<ReusingScrollItemBase> ReusingScrollRect::TakeItem() {
    if (!m_itemCaches.empty()) {
        Ref<ReusingScrollItemBase> item = m_itemCaches.front();
        m_itemCaches.erase(m_itemCaches.begin());
        item->GetGameObject()->SetActive(true);
        item->OnShow();
        return item;
    }
    Ref<GameObject> object =
        GameObjectManager::CreateGameObjectByPool(m_itemPrefab, GetContent()->GetGameObject());
    object->SetActive(true);
    Ref<ReusingScrollItemBase> item = object->GetComponent<ReusingScrollItemBase>();
    item->Init(m_UIEventKey, static_cast<int>(m_items.size()));
    return item;
}

void ReusingScrollRect::ShowItem(int index) {
    Ref<ReusingScrollItemBase> item = TakeItem();
    m_items.push_back(item);
    item->m_index = index;
    item->GetGameObject()->SetLocalScale(Vector3(1));
    item->SetContent(index, m_datas.at(static_cast<std::size_t>(index)));
    RectTransform& rect = RectTransform::Of(*item->GetGameObject());
    rect.SetPivot(GetPivot());
    rect.SetAnchors(GetMinAchors(), GetMaxAchors());
    rect.SetSizeDelta(GetItemSize(1));
    rect.SetAnchoredPosition3D(Vector3(GetItemPos(index), 0));
}

// --- Life

void ReusingScrollRect::Start() {
    ScrollRectInput::Start();
    SetItemDisplay();
}

void ReusingScrollRect::Rebuild() {
    ScrollRectInput::Rebuild();
    m_rebuild = true;
}

void ReusingScrollRect::EachFrame() {
    if (!m_rebuild) return;
    m_rebuild = false;
    SetItemDisplay();
}

void ReusingScrollRect::OnSetContentAnchoredPosition(const Ptr<InputUIOnScrollEvent>& e) {
    ScrollRectInput::OnSetContentAnchoredPosition(e);
    SetItemDisplay();
}

void ReusingScrollRect::Dispose() {
    ScrollRectInput::Dispose();
    ReleaseItems();
}

void ReusingScrollRect::ReleaseItems() {
    m_items.insert(m_items.end(), m_itemCaches.begin(), m_itemCaches.end());
    m_itemCaches.clear();
    for (const Ref<ReusingScrollItemBase>& item : std::exchange(m_items, {})) {
        if (!item) continue;
        item->Dispose();
        GameObjectManager::DestroyGameObjectByPool(item->GetGameObject());
    }
    if (m_itemPrefab) GameObjectManager::DestroyGameObjectByPool(m_itemPrefab);
    m_itemPrefab = nullptr;
}

void ReusingScrollRect::StartEnterAnim() {
    m_isReceiveControl = false;
    if (std::optional<Routine> anim = EnterAnim())
        StartRoutine(std::move(*anim));
    else
        EndEnterAnim();
}

void ReusingScrollRect::StartExitAnim() {
    m_isReceiveControl = false;
    if (std::optional<Routine> anim = ExitAnim())
        StartRoutine(std::move(*anim));
    else
        EndExitAnim();
}
