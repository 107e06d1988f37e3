#pragma once

#include "base/ClassName.h"
#include "engine/anim/Animator.h"
#include "engine/scene/GameObject.h"
#include "engine/scene/Scene.h"

// The half of ExpandMethod and OtherUtils that works on scene objects: whole trees at once, and components
// that stand on an object of their own. Nothing in the game calls it.
class GameObjectExpandMethod {
public:
    // With recursion, everything below gets the same local scale.
    static void SetScale(const Ref<GameObject>& node, const Vector3& scale, bool recursion);
    static void SetLayer(const Ref<GameObject>& go, int layer) { go->SetLayerOfTree(layer); }
    static void SetActiveOptimize(const Ref<GameObject>& go, bool isActive) {
        if (go->IsActiveSelf() != isActive) go->SetActive(isActive);
    }

    // Does nothing while that state plays already, or is being faded to. An Animator has only layer 0;
    // any other is logged and changes nothing.
    static void CustomCrossFade(const Ref<Animator>& animator, const std::string& animName, int layer,
                                float time);
    // 1 when nothing is being faded to.
    static float GetCrossFadeProgress(const Ref<Animator>& animator, int layer = 0);

    // Every particle effect of the tree, inactive ones included.
    static void RecursionPlay(const Ref<GameObject>& go);
    static void RecursionStop(const Ref<GameObject>& go);
    static void RecursionPause(const Ref<GameObject>& go);

    // The component M on an object of that name, or of its own class's name in brackets; whatever is missing
    // is made. The one scene is never unloaded, so the object stays whatever the keep flag says.
    template <class M>
    static Ref<M> CreateKestroBehaviourBase(std::string name, bool isKept, bool isFindFirst);
};

template <class M>
Ref<M> GameObjectExpandMethod::CreateKestroBehaviourBase(std::string name, bool /*isKept*/,
                                                         bool isFindFirst) {
    if (name.empty()) name = "[" + ClassName<M>() + "]";
    Ref<GameObject> object = isFindFirst ? Scene::Find(name) : nullptr;
    if (!object) object = GameObject::Create(name);
    Ref<M> component = object->template GetComponent<M>();
    return component ? component : object->template AddComponent<M>();
}
