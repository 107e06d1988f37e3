#pragma once

#include <functional>
#include <string>
#include <typeindex>

#include "base/Vectors.h"
#include "engine/scene/Component.h"

// The methods that templates may name, such as "the click of this button calls OnButton_SelectServer". They
// are registered beside the class that has them:
//
//     TemplateMethods::Register("OnButton_SelectServer", &SelectServerItem::OnButton_SelectServer);
//
// The call goes to the nearest component with such a method, from the control upwards.
class TemplateMethods {
public:
    // A method may take nothing, or the value of the control: a number, a truth value or a point.
    template <class C>
    static void Register(const std::string& name, void (C::*method)()) {
        Add(name, typeid(C), [method](Component& c, Vector2) { (dynamic_cast<C&>(c).*method)(); });
    }
    template <class C>
    static void Register(const std::string& name, void (C::*method)(float)) {
        Add(name, typeid(C),
            [method](Component& c, Vector2 value) { (dynamic_cast<C&>(c).*method)(value.x); });
    }
    template <class C>
    static void Register(const std::string& name, void (C::*method)(bool)) {
        Add(name, typeid(C),
            [method](Component& c, Vector2 value) { (dynamic_cast<C&>(c).*method)(value.x != 0); });
    }
    template <class C>
    static void Register(const std::string& name, void (C::*method)(Vector2)) {
        Add(name, typeid(C), [method](Component& c, Vector2 value) { (dynamic_cast<C&>(c).*method)(value); });
    }

    // An empty name does nothing; one that nobody above has is an error.
    static void Call(const Component& control, const std::string& name, Vector2 value = {0, 0});

private:
    using Method = std::function<void(Component&, Vector2)>;
    static void Add(const std::string& name, std::type_index type, Method method);
};
