#pragma once

#include "base/ClassName.h"
#include "engine/scene/GameObject.h"

// Gives a component class a single instance, made on first use on a scene object of its own that bears the
// class's name in brackets.
template <class T>
class KestroSingleton : public Component {
public:
    static T& GetInstance() {
        if (!mInstance) {
            Ref<GameObject> object = GameObject::Create("[" + ClassName<T>() + "]");
            mInstance = object->template AddComponent<T>();
            mInstance->Init();
        }
        return *mInstance;
    }
    static bool HasInstance() { return bool(mInstance); }
    void DestroyThis() {
        GetGameObject()->Destroy();
        mInstance = nullptr;
    }

protected:
    virtual void Init() {}
    virtual void OnAwake() {}
    virtual void OnStart() {}

private:
    void WhenCreated() override {
        if (!mInstance) {
            GetGameObject()->SetName("[" + ClassName<T>() + "]");
            mInstance = static_cast<T*>(this);
        }
        OnAwake();
    }
    void WhenStarted() override { OnStart(); }

    inline static Ref<T> mInstance;
};
