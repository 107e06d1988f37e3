#pragma once

#include <optional>

#include "framework/ui/input/ScrollRectInput.h"
#include "framework/ui/widgets/ReusingScrollItemBase.h"

// A row's data together with its size, for lists of unequal rows. ReusingScrollRect doesn't need it.
struct ReusingScrollItemData : ReusingScrollItemBase::Data {
    float m_size = 0;
    Rect m_bounds{};
    Rect GetBounds() const { return {}; }
};

// A list of any length of equal rows that has objects only for those in view. It scrolls up and down or
// sideways, from its beginning or, inverted, from the other end.
//
//     list->SetItem("RankRow");   // a template whose class derives from ReusingScrollItemBase
//     list->SetData(rows);
class ReusingScrollRect : public ScrollRectInput {
public:
    using RowData = ReusingScrollItemBase::Data;
    enum class ReusingStatus { Show, Hide };
    struct ReusingData {
        int index;
        ReusingStatus status;
    };

    void SetItem(const std::string& itemName);
    void SetData(const std::vector<RowData>& data);
    // Tells the rows in view their data again.
    void Refresh();
    // Puts the content there; GetItemAnchorPos says where a row is.
    void SetPos(const Vector3& pos);
    Vector3 GetItemAnchorPos(int index);
    // The row's element while it is in view, or null.
    Ref<ReusingScrollItemBase> GetItem(int index) const;

    void Dispose() override;
    void OnSetContentAnchoredPosition(const Ptr<InputUIOnScrollEvent>& e) override;

    // Subclasses animate the rows; until the animation calls its End the list takes no control.
    void StartEnterAnim();
    void StartExitAnim();
    void EndEnterAnim() { m_isReceiveControl = true; }
    void EndExitAnim() { m_isReceiveControl = true; }
    virtual std::optional<Routine> EnterAnim() { return std::nullopt; }
    virtual std::optional<Routine> ExitAnim() { return std::nullopt; }

protected:
    void Start() override;
    void Rebuild() override;

    bool m_isReceiveControl = true;

private:
    BOOST_DESCRIBE_CLASS(ReusingScrollRect, (ScrollRectInput), (), (), (m_ItemName, m_isInversion))

    void EachFrame() override;

    // Where rows and content are fixed, and the way from one row to the next.
    Vector2 GetMinAchors() const;
    Vector2 GetMaxAchors() const;
    Vector2 GetPivot() const;
    Vector2 GetStep() const;
    Vector2 GetItemSize(int count) const;
    Vector2 GetItemPos(int index) const { return GetStep() * float(index); }
    Vector2 GetRealItemOffset() const { return GetStep() / 2.0f; }  // from a row's pivot to its middle
    Rect GetItemBounds(int index) const;
    bool IsInView(int index) const;

    RectTransform& RequireContent() const;
    void UpdateBound();
    void SetLayout();
    void UpdateIndexList(int count);
    void UpdateConetntSize(int count);
    // With isRebuild, recycled rows stay active and new ones get no content.
    void SetItemDisplay(bool isRebuild = false);
    void ShowItem(int index, bool isRebuild, const RowData& data);
    void HideItem(size_t place, bool isRebuild = false);
    // An element for a new row.
    Ref<ReusingScrollItemBase> GetItem();
    void ReleaseItems();

    std::string m_ItemName;
    bool m_isInversion = false;

    std::vector<RowData> m_datas;
    std::vector<ReusingData> m_indexList;
    Rect m_viewBounds{};
    std::vector<Ref<ReusingScrollItemBase>> m_items;  // in view
    std::vector<Ref<ReusingScrollItemBase>> m_itemCaches;
    Ref<GameObject> m_itemPrefab;
    Vector2 m_itemSize{0, 0};
    bool m_rebuild = false;
};
