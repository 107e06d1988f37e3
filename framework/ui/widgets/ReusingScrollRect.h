#pragma once

#include <optional>

#include "framework/ui/input/ScrollRectInput.h"
#include "framework/ui/widgets/ReusingScrollItemBase.h"

// A list of any length of equal rows that has objects only for those in view. It scrolls up and down or
// sideways, from its beginning or, inverted, from the other end.
//
//     list->SetItem("RankRow");   // a template whose class derives from ReusingScrollItemBase
//     list->SetData(rows);
class ReusingScrollRect : public ScrollRectInput {
public:
    using RowData = ReusingScrollItemBase::Data;

    void SetItem(const std::string& itemName);
    void SetData(const std::vector<RowData>& data);
    // Tells the rows in view their data again.
    void Refresh();
    // Puts the content there; GetItemAnchorPos says where a row is.
    void SetPos(const Vector3& pos);
    Vector3 GetItemAnchorPos(int index);
    // The row's element while it is in view, or none.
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
    Vector2 GetItemPos(int index) const { return GetStep() * static_cast<float>(index); }
    bool IsInView(int index) const;

    RectTransform& RequireContent() const;
    void SetItemDisplay();
    void ShowItem(int index);
    void HideItem(std::size_t place);
    Ref<ReusingScrollItemBase> TakeItem();
    void ReleaseItems();

    std::string m_ItemName;
    bool m_isInversion = false;

    std::vector<RowData> m_datas;
    std::vector<Ref<ReusingScrollItemBase>> m_items;  // in view
    std::vector<Ref<ReusingScrollItemBase>> m_itemCaches;
    Ref<GameObject> m_itemPrefab;
    Vector2 m_itemSize{0, 0};
    bool m_rebuild = false;
};
