/*
 * Shows a long list with few row objects: rows that touch the viewport have one, and objects of
 * rows that left it wait in a cache. SetItem comes first, since it measures the template from
 * which SetData computes the content's length. Scrolling, new data and rebuilds all end in
 * SetItemDisplay, which hides and shows rows. The status in m_indexList, one entry per data row,
 * has to agree with the rows held in m_items.
 */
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

// Pinned along the scrolling direction and stretched across it: a vertical list from the top gets
// (0, 1) and (1, 1). Vertical wins if both directions are on.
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

// Upward is positive, so a vertical list of rows 50 high steps by -50, or by +50 when inverted and
// built from the bottom.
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
    if (GetVertical()) return {0, m_itemSize.y * float(count)};
    if (GetHorizontal()) return {m_itemSize.x * float(count), 0};
    return m_itemSize;
}

RectTransform& ReusingScrollRect::RequireContent() const {
    if (!GetContent()) throw Error("SetItemDisplay Exception: content is null !");
    return *GetContent();
}

// Worked out from the index alone, so rows without an object have bounds too. The content's
// position is included, which makes the result change as the list scrolls.
Rect ReusingScrollRect::GetItemBounds(int index) const {
    const Vector2 corner = Vector2(RequireContent().GetGameObject()->GetLocalPosition()) + GetItemPos(index) +
                           GetRealItemOffset() - m_itemSize / 2.0f;
    return {corner.x, corner.y, m_itemSize.x, m_itemSize.y};
}

Vector3 ReusingScrollRect::GetItemAnchorPos(int index) {
    return {GetItemBounds(index).Center(), RequireContent().GetGameObject()->GetLocalPosition().z};
}

// Touching the edge counts.
bool ReusingScrollRect::IsInView(int index) const {
    const Rect row = GetItemBounds(index);
    return row.x <= m_viewBounds.Right() && row.Right() >= m_viewBounds.x && row.y <= m_viewBounds.Top() &&
           row.Top() >= m_viewBounds.y;
}

void ReusingScrollRect::UpdateBound() {
    m_viewBounds = GetViewport().GetRect();
}

// Also puts the content back to its starting position, which undoes any scrolling.
void ReusingScrollRect::SetLayout() {
    RectTransform& content = RequireContent();
    content.SetAnchors(GetMinAchors(), GetMaxAchors());
    content.SetPivot(GetPivot());
    content.SetAnchoredPosition3D(Vector3(0));
}

void ReusingScrollRect::UpdateConetntSize(int count) {
    RequireContent().SetSizeDelta(GetItemSize(count));
}

// Marks all rows as hidden, so rows on show must be hidden or released first; otherwise they would
// be given a second object.
void ReusingScrollRect::UpdateIndexList(int count) {
    m_indexList.clear();
    for (int index = 0; index < count; ++index)
        m_indexList.push_back({index, ReusingStatus::Hide});
}

// --- What it shows

void ReusingScrollRect::SetItem(const std::string& itemName) {
    m_ItemName = itemName;
    // The rows are not filled here but in the next EachFrame.
    m_rebuild = true;
    SetLayout();

    ReleaseItems();  // rows of the old template
    UpdateIndexList(int(m_datas.size()));
    // This object is never shown as a row; it stays inactive as the pattern for new rows and the
    // source of their size.
    m_itemPrefab = GameObjectManager::CreateGameObjectByPool(itemName, nullptr, false);
    m_itemPrefab->SetActive(false);
    m_itemSize = RectTransform::Of(*m_itemPrefab).GetSizeDelta();
}

void ReusingScrollRect::SetData(const std::vector<RowData>& data) {
    // Must precede the new index list, because HideItem looks up each row's old index, which a
    // shorter list may not have. Going from the back spares shifting the rest.
    while (!m_items.empty())
        HideItem(m_items.size() - 1);
    m_datas = data;
    UpdateIndexList(int(data.size()));
    UpdateConetntSize(int(data.size()));
    SetItemDisplay();
}

void ReusingScrollRect::Refresh() {
    // SetItemDisplay fills only rows that come into view, so those already on show get their
    // content here.
    for (const Ref<ReusingScrollItemBase>& item : m_items)
        item->SetContent(item->m_index, m_datas.at(size_t(item->m_index)));
    SetItemDisplay();
}

void ReusingScrollRect::SetPos(const Vector3& pos) {
    RequireContent().SetAnchoredPosition3D(pos);
    SetItemDisplay();
}

// Null for a row that has no object at the moment, even if its data exists.
Ref<ReusingScrollItemBase> ReusingScrollRect::GetItem(int index) const {
    for (const Ref<ReusingScrollItemBase>& item : m_items)
        if (item->m_index == index) return item;
    return nullptr;
}

// Takes back the rows that have left the view, then fills it.
void ReusingScrollRect::SetItemDisplay(bool isRebuild) {
    RequireContent();
    UpdateBound();
    // Advances only past rows that stay, since HideItem erases the entry and the next one moves
    // into its place.
    for (size_t i = 0; i < m_items.size();) {
        m_items[i]->OnDrag();
        if (IsInView(m_items[i]->m_index))
            ++i;
        else
            HideItem(i, isRebuild);
    }
    // Rows in view are neighbours, so the search ends at the first one out of view after them:
    // with rows 10 to 15 visible, it tests 0 to 16.
    bool seen = false;
    for (int i = 0; i < int(m_datas.size()); ++i) {
        if (IsInView(i)) {
            seen = true;
            const auto row = size_t(i);
            if (m_indexList[row].status == ReusingStatus::Hide) ShowItem(i, isRebuild, m_datas[row]);
        } else if (seen) {
            break;
        }
    }
}

// Takes a place in m_items, not a row index. On a rebuild the object stays active, and ShowItem
// leaves the content alone.
void ReusingScrollRect::HideItem(size_t place, bool isRebuild) {
    Ref<ReusingScrollItemBase> item = m_items[place];
    m_items.erase(m_items.begin() + ptrdiff_t(place));
    m_itemCaches.push_back(item);
    m_indexList.at(size_t(item->m_index)).status = ReusingStatus::Hide;
    item->OnHide();
    if (!isRebuild) item->GetGameObject()->SetActive(false);
}

// Prefers the object that has waited longest in the cache. Such a one gets OnShow, a newly created
// one gets Init instead.
Ref<ReusingScrollItemBase> ReusingScrollRect::GetItem() {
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
    // ShowItem appends the row afterwards, so the number passed is the count of rows on show
    // before this one.
    item->Init(m_UIEventKey, int(m_items.size()));
    return item;
}

void ReusingScrollRect::ShowItem(int index, bool isRebuild, const RowData& data) {
    Ref<ReusingScrollItemBase> item = GetItem();
    m_items.push_back(item);
    item->m_index = index;
    item->GetGameObject()->SetLocalScale(Vector3(1));
    m_indexList.at(size_t(index)).status = ReusingStatus::Show;
    if (!isRebuild) item->SetContent(index, data);
    RectTransform& rect = RectTransform::Of(*item->GetGameObject());
    rect.SetPivot(GetPivot());
    rect.SetAnchors(GetMinAchors(), GetMaxAchors());
    // The size across the list is 0 because the stretched anchors supply it.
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
    // Only sets the flag, so several rebuilds before the next frame cost one pass.
    m_rebuild = true;
}

void ReusingScrollRect::EachFrame() {
    if (!m_rebuild) return;
    // Cleared first, so that a rebuild requested during the pass is kept for the next frame.
    m_rebuild = false;
    SetItemDisplay();
}

void ReusingScrollRect::OnSetContentAnchoredPosition(const Ptr<InputUIOnScrollEvent>& e) {
    // The base class goes first, so that rows are tested against the content's new position.
    ScrollRectInput::OnSetContentAnchoredPosition(e);
    SetItemDisplay();
}

void ReusingScrollRect::Dispose() {
    ScrollRectInput::Dispose();
    ReleaseItems();
    m_datas.clear();
    m_indexList.clear();
}

// Ends shown and cached rows alike, and the template. The index list is left as it is; both
// callers reset it themselves.
void ReusingScrollRect::ReleaseItems() {
    m_items.insert(m_items.end(), m_itemCaches.begin(), m_itemCaches.end());
    m_itemCaches.clear();
    // Empties m_items before the first Dispose, so code called from there does not find rows that
    // are being released.
    for (const Ref<ReusingScrollItemBase>& item : std::exchange(m_items, {})) {
        if (!item) continue;
        item->Dispose();
        GameObjectManager::DestroyGameObjectByPool(item->GetGameObject());
    }
    if (m_itemPrefab) GameObjectManager::DestroyGameObjectByPool(m_itemPrefab);
    // Keeps a second call, such as SetItem after Dispose, from returning the template to the pool
    // twice.
    m_itemPrefab = nullptr;
}

void ReusingScrollRect::StartEnterAnim() {
    // Comes before the animation is requested, because without one EndEnterAnim runs within this
    // same call.
    m_isReceiveControl = false;
    if (std::optional<Routine> anim = EnterAnim())
        StartRoutine(std::move(*anim));
    else
        EndEnterAnim();
}

void ReusingScrollRect::StartExitAnim() {
    // Same order as for entering: EndExitAnim follows at once when ExitAnim supplies no routine.
    m_isReceiveControl = false;
    if (std::optional<Routine> anim = ExitAnim())
        StartRoutine(std::move(*anim));
    else
        EndExitAnim();
}
