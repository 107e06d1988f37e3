#include "devtools/remote/ConsoleBootManager.h"

#include "devtools/lan/wire/ReflectionTool.h"
#include "engine/input/Keyboard.h"
#include "engine/input/PointerInput.h"
#include "engine/render/Screen.h"

namespace TarvoRemoteConsole {

void BootFunctionBase::OnInit(const TRCSettingData& settings, const CallBack<>& onTrigger) {
    config = settings;
    OnTriggerBoot = onTrigger;
}

void BootFunctionBase::Trigger(const std::string& name) {
    if (isBoot) return;
    isBoot = true;
    Logger::Log(name + ".OnTriggerBoot");
    OnTriggerBoot();
}

void KeyboardBootConsole::OnInit(const TRCSettingData& settings, const CallBack<>& onTrigger) {
    BootFunctionBase::OnInit(settings, onTrigger);
    Logger::Log("KeyboardBootConsole.init");
}

void KeyboardBootConsole::OnUpdate() {
    if (Keyboard::IsHeld(Key::F12) && Keyboard::IsHeld(Key::A) && Keyboard::IsHeld(Key::LeftShift))
        Trigger("KeyboardBootConsole");
}

void TouchScreenBootConsole::OnUpdate() {
    const std::vector<PointerInput::Touch>& touches = PointerInput::GetTouches();
    if (touches.size() != 1 || touches[0].tapCount < tapCount) return;
    const Vector2 thirds = touches[0].position * 3.0f / Vector2(Screen::GetWidth(), Screen::GetHeight());
    if (thirds.x > 0 && thirds.x < 1 && thirds.y > 2 && thirds.y < 3) Trigger("TouchScreenBootConsole");
}

void ConsoleBootManager::Init(const TRCSettingData& settings, const CallBack<>& onTrigger) {
    bootFunctions = SimpleNetCore::ReflectionTool::CreateAll<BootFunctionBase>();
    Logger::Log(Concat("types.cout:", bootFunctions.size()));
    for (const Ptr<BootFunctionBase>& gesture : bootFunctions)
        Guard("", [&] { gesture->OnInit(settings, onTrigger); });
}

void ConsoleBootManager::OnUpdate() {
    for (const Ptr<BootFunctionBase>& gesture : bootFunctions)
        Guard("", [&] { gesture->OnUpdate(); });
}

void ConsoleBootManager::OnGUI() {
    for (const Ptr<BootFunctionBase>& gesture : bootFunctions)
        Guard("", [&] { gesture->OnGUI(); });
}

}  // namespace TarvoRemoteConsole
