#pragma once

#include "base/Vectors.h"
#include "engine/render/Camera.h"
#include "engine/scene/Component.h"

enum class ColliderShape { Quad, Box, Sphere };
BOOST_DESCRIBE_ENUM(ColliderShape, Quad, Box, Sphere)

// Lets an object of the world take pointer events inside a shape that moves, turns and grows with it. It is
// hit in the place of the drawing order that the object's own pictures have.
class Collider : public Component {
public:
    ColliderShape GetShape() const { return shape; }
    void SetShape(ColliderShape newShape) { shape = newShape; }
    // The middle of the shape, in the object's own space.
    const Vector3& GetOffset() const { return offset; }
    void SetOffset(const Vector3& newOffset) { offset = newOffset; }
    // Edge lengths; a quad has no depth, and a sphere takes the width as its diameter.
    const Vector3& GetSize() const { return size; }
    void SetSize(const Vector3& newSize) { size = newSize; }

    // Where the ray enters the shape first, in the world.
    bool IsHit(const Ray& ray, Vector3& point) const;

    // All that are enabled.
    static const std::vector<Collider*>& GetAll();

private:
    BOOST_DESCRIBE_CLASS(Collider, (Component), (), (), (shape, offset, size))

    void WhenEnabled() override;
    void WhenDisabled() override;

    ColliderShape shape = ColliderShape::Quad;
    Vector3 offset{0, 0, 0};
    Vector3 size{1, 1, 1};
};
