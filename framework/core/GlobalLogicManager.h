#pragma once

#include "framework/core/IApplicationGlobalLogic.h"

// Starts the global logics by class name and updates them every frame.
class GlobalLogicManager {
public:
    static void Init();
    // Starting one twice is an error.
    static void InitLogic(const std::string& logicName);
    template <class T>
    static T& GetLogic() {
        return dynamic_cast<T&>(GetLogic(Types::NameOf<T>()));
    }
    static IApplicationGlobalLogic& GetLogic(const std::string& logicName);
    static void OnUpdate();
};
