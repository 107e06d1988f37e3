#pragma once

#include <functional>
#include <string>

#include "base/Vectors.h"

struct FightCharacterBase;

struct DeviceFacts {
    int platform = 0;  // the device platform's number
    std::string deviceUniqueIdentifier;
    int deviceSystemLanguage = 42;  // languages by their number; 42 is unknown
    int clientUseLanguage = 42;
    std::string clientVersion;
};

// What the model asks of the program around it: sending a record, playing a sound, facts about the device.
// The client sets these callbacks at its start. One that nobody has set does nothing, so tests and the
// local server run without any.
struct ModelHooks {
    // Sends a record: its class name and its JSON.
    static inline std::function<void(const std::string& type, const std::string& content)> SendMessage;
    static inline std::function<DeviceFacts()> GetDeviceFacts;
    // Plays a 2D sound effect.
    static inline std::function<void(const std::string& name, float volume)> PlaySound;
    // Where a character stands on the stage.
    static inline std::function<Vector3(const FightCharacterBase&)> GetCharacterPosition;
    // Makes an object of the template and parks it, so that the first real one comes without a hitch.
    static inline std::function<void(const std::string& templateName)> WarmTemplate;
};
