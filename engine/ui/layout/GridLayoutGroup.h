#pragma once

#include "engine/ui/layout/LayoutGroup.h"

enum class GridConstraint { Flexible, FixedColumnCount, FixedRowCount };
BOOST_DESCRIBE_ENUM(GridConstraint, Flexible, FixedColumnCount, FixedRowCount)

// Places its children in rows of equal cells, from the upper left. Flexible fits as many into a row as there
// is width for.
class GridLayoutGroup : public LayoutGroup {
public:
    Vector2 GetCellSize() const { return cellSize; }
    void SetCellSize(Vector2 size) { Set(cellSize, size); }
    Vector2 GetSpacing() const { return spacing; }
    void SetSpacing(Vector2 newSpacing) { Set(spacing, newSpacing); }
    GridConstraint GetConstraint() const { return constraint; }
    void SetConstraint(GridConstraint newConstraint) { Set(constraint, newConstraint); }
    int GetConstraintCount() const { return constraintCount; }
    void SetConstraintCount(int count) { Set(constraintCount, count); }

private:
    BOOST_DESCRIBE_CLASS(GridLayoutGroup, (LayoutGroup), (), (),
                         (cellSize, spacing, constraint, constraintCount))

    void Measure(int axis) override;
    void Arrange(int axis) override;
    int CountColumns() const;
    float GetLength(int axis, int cells) const;

    Vector2 cellSize{100, 100};
    Vector2 spacing{0, 0};
    GridConstraint constraint = GridConstraint::Flexible;
    int constraintCount = 2;
};
