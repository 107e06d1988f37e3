/*
 * Opens by laying a clear cover over the outermost layer, cloning the template row once for each
 * option and then switching on the list. A click on a row goes through Choose, one on the cover
 * straight to Hide, and both remove the cover and the rows again. The cover also serves as the
 * mark that the list is open.
 */
#include "engine/ui/controls/Dropdown.h"

#include <algorithm>

#include "engine/render/SortingLayer.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/PointerReceiver.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/HitArea.h"
#include "engine/ui/graphics/Text.h"

namespace {

// Above a layer drawn at order 10, the cover gets 11 and the list 12. The list keeps its
// components between openings, so they are added only when absent.
void Raise(GameObject& object, const Canvas& above, int steps) {
    Ref<Canvas> canvas = object.GetComponent<Canvas>();
    if (!canvas) canvas = object.AddComponent<Canvas>();
    if (!object.GetComponent<PointerReceiver>()) object.AddComponent<PointerReceiver>();
    canvas->SetOverrideSorting(true);
    canvas->SetSortingLayerName(SortingLayer::NameOf(above.GetDrawnLayer()));
    canvas->SetSortingOrder(above.GetDrawnOrder() + steps);
}

}  // namespace

void Dropdown::SetOptions(const std::vector<std::string>& texts) {
    // Open rows carry the numbers of the old options.
    Hide();
    options = texts;
    SetValueQuietly(value);
}

void Dropdown::SetValue(int index) {
    const int old = value;
    SetValueQuietly(index);
    // Compares after clamping: with three options, asking for 7 gives 2, and listeners hear of it
    // only if it wasn't 2 before.
    if (value != old) onValueChanged(value);
}

void Dropdown::SetValueQuietly(int index) {
    // Without options the upper bound would be -1; the inner max keeps it at 0.
    value = std::clamp(index, 0, std::max(int(options.size()) - 1, 0));
    if (caption) caption->SetText(options.empty() ? "" : options[size_t(value)]);
}

void Dropdown::OnPointerClick(const PointerEventData&) {
    if (IsUsable()) Show();
}

void Dropdown::ShowState() {
    Selectable::ShowState();
    SetValueQuietly(value);
}

void Dropdown::WhenDisabled() {
    SetPressed(false);
    Hide();
}

void Dropdown::Show() {
    if (IsOpen() || !list || !row || options.empty()) return;
    AddCover();
    // Outside any enabled drawing layer there is no cover, and the list stays closed.
    if (!cover) return;
    for (int i = 0; i < int(options.size()); ++i)
        AddRow(i);
    list->SetActive(true);
}

// A clear sheet over the whole layer, below the list.
void Dropdown::AddCover() {
    const Canvas* own = Canvas::Above(GetGameObject());
    if (!own) return;
    Raise(*list, *own, 2);
    cover = GameObject::Create("DropdownCover", own->GetOutermost().GetGameObject());
    cover->SetLayer(GetGameObject()->GetLayer());
    RectTransform::Of(*cover).Stretch();
    cover->AddComponent<HitArea>();
    cover->AddComponent<Button>()->onClick += {this, &Dropdown::Hide};
    Raise(*cover, *own, 1);
}

void Dropdown::AddRow(int index) {
    Ref<GameObject> entry = row->Clone(row->GetParent());
    entry->SetActive(true);
    if (Ref<Text> text = entry->GetComponentBelow<Text>(true)) text->SetText(options[size_t(index)]);
    if (Ref<Button> button = entry->GetComponentBelow<Button>(true))
        button->onClick += Delegate<void()>::Owned(this, [this, index] { Choose(index); });
    rows.push_back(entry);
}

void Dropdown::Choose(int index) {
    // Closes first, so listeners of the new value find the list shut.
    Hide();
    SetValue(index);
}

void Dropdown::Hide() {
    if (!cover) return;
    cover->Destroy();
    for (const Ref<GameObject>& entry : rows)
        if (entry) entry->Destroy();
    rows.clear();
    if (list) list->SetActive(false);
}
