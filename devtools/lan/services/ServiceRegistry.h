#pragma once

#include "base/Logger.h"
#include "base/Ref.h"
#include "devtools/lan/services/CoreNames.h"
#include "devtools/lan/wire/ReflectionTool.h"

namespace SimpleNetManager {

// The life cycle that a server's services and a client's controllers share.
class ServiceHooks : public Referable {
public:
    virtual void OnInit() {}
    virtual void OnStart() {}
    virtual void OnEnable() {}
    virtual void OnDisable() {}
    virtual void OnStop() {}
    virtual void OnUpdate(float /*deltaTime*/) {}

    bool GetEnable() const { return enable; }
    void SetMessageManager(IMessageHandler* handler) { msgManager = handler; }

protected:
    void Switch(bool isOn) {
        enable = isOn;
        isOn ? OnEnable() : OnDisable();
    }

    IMessageHandler* msgManager = nullptr;

private:
    bool enable = false;
};

// Holds one instance of each class derived from Base, in the order in which they were added.
template <class Base>
class ServiceRegistry {
public:
    virtual ~ServiceRegistry() = default;

    Ptr<Base> Add(const ClassInfo& type) {
        if (Ptr<Base> known = Find(type.GetType())) {
            Logger::Log("Repeat to add service:" + type.GetName());
            return known;
        }
        allService.push_back(type.Create<Base>());
        Connect(*allService.back());
        return allService.back();
    }
    template <class T>
    Ptr<T> Add() {
        return CastPtr<T>(Add(ClassOf<T>()));
    }
    // The instance of exactly that class, or null.
    template <class T>
    Ptr<T> Get() const {
        return CastPtr<T>(Find(typeid(T)));
    }

protected:
    // Replaces the content with one instance of each registered class.
    void CreateAll() {
        allService = SimpleNetCore::ReflectionTool::CreateAll<Base>();
        for (const Ptr<Base>& service : allService)
            Connect(*service);
    }
    // Over a copy: a hook may add a service, or stop them all.
    template <class F>
    void ForEach(F&& step) const {
        for (const Ptr<Base>& service : std::vector(allService))
            step(*service);
    }

    std::vector<Ptr<Base>> allService;

private:
    // Tells a new instance its owner and its network.
    virtual void Connect(Base& service) = 0;

    Ptr<Base> Find(std::type_index type) const {
        for (const Ptr<Base>& service : allService)
            if (const Base& object = *service; type == typeid(object)) return service;
        return nullptr;
    }
};

}  // namespace SimpleNetManager
