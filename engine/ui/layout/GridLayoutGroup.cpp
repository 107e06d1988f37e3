#include "engine/ui/layout/GridLayoutGroup.h"

#include <algorithm>
#include <cmath>

namespace {

int DivideUp(int count, int by) {
    return (count + by - 1) / by;
}

}  // namespace

int GridLayoutGroup::CountColumns() const {
    int fixed = std::max(constraintCount, 1);
    int count = int(GetItems().size());
    if (constraint == GridConstraint::FixedColumnCount) return fixed;
    if (constraint == GridConstraint::FixedRowCount) return std::max(DivideUp(count, fixed), 1);
    float room = GetGameObject()->GetRect()->GetWidth() - GetPaddingOf(0) + spacing.x;
    float step = cellSize.x + spacing.x;
    if (step <= 0) return std::max(count, 1);
    return std::max(int(std::floor(room / step + 0.001f)), 1);
}

float GridLayoutGroup::GetLength(int axis, int cells) const {
    return float(cells) * (cellSize[axis] + spacing[axis]) - (cells > 0 ? spacing[axis] : 0);
}

void GridLayoutGroup::Measure(int axis) {
    if (axis == 0) CollectItems();
    int count = int(GetItems().size());
    int least = CountColumns(), preferred = least;
    if (axis == 0 && constraint == GridConstraint::Flexible) {
        // Nobody says how wide it should be: as wide as high.
        least = 1;
        preferred = int(std::ceil(std::sqrt(float(count))));
    }
    if (axis == 1) least = preferred = DivideUp(count, CountColumns());
    SetWanted(axis, {GetLength(axis, least) + GetPaddingOf(axis),
                     GetLength(axis, preferred) + GetPaddingOf(axis), -1});
}

void GridLayoutGroup::Arrange(int axis) {
    int count = int(GetItems().size());
    int columns = CountColumns();
    int cells = axis == 0 ? std::min(columns, count) : DivideUp(count, columns);
    float start = GetStart(axis, GetLength(axis, cells));
    for (int i = 0; i < count; ++i) {
        float place = float(axis == 0 ? i % columns : i / columns);
        PlaceItem(*GetItems()[size_t(i)], axis, start + place * (cellSize[axis] + spacing[axis]),
                  cellSize[axis]);
    }
}
