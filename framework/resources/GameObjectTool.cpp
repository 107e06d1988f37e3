/*
 * Puts an object at the origin, unturned and at local scale 1, counted from its parent or from the
 * world.
 */
#include "framework/resources/GameObjectTool.h"

void GameObjectTool::ResetTransform(const Ref<GameObject>& go, bool isLocal) {
    const Vector3 origin(0, 0, 0);
    const Quaternion unturned(1, 0, 0, 0);
    if (isLocal) {
        go->SetLocalPosition(origin);
        go->SetLocalRotation(unturned);
    } else {
        go->SetPosition(origin);
        go->SetRotation(unturned);
    }
    go->SetLocalScale(Vector3(1, 1, 1));
}

void GameObjectTool::SetParentAndReset(const Ref<GameObject>& go_child, const Ref<GameObject>& go_parent) {
    go_child->SetParent(go_parent);
    // After SetParent, because local values count from the new parent.
    ResetTransform(go_child, true);
}
