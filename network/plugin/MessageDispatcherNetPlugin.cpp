/*
 * Collects messages and connection states in inbox and hands them out in the application's update
 * callback, which also drives the connection. Each Init needs its OnDispose, which takes away the
 * same callbacks and dispatchers; a callback left behind would still point to this object.
 */
#include "network/plugin/MessageDispatcherNetPlugin.h"

#include "base/GameTime.h"
#include "framework/util/ApplicationCallbacks.h"
#include "framework/util/input/InputManager.h"
#include "network/InputNetworkEvents.h"
#include "network/plugin/NetClientManager.h"

void MessageDispatcherNetPlugin::Init(const Values& /*paramArray*/) {
    ApplicationCallbacks::s_OnApplicationUpdate += {this, &MessageDispatcherNetPlugin::TarvoUpdate};
    ApplicationCallbacks::s_OnApplicationQuit += {this, &MessageDispatcherNetPlugin::OnApplicationQuit};
    InputManager::LoadDispatcher<InputNetworkConnectStatusEvent>();
    InputManager::LoadDispatcher<InputNetworkMessageEvent>();
}

void MessageDispatcherNetPlugin::OnDispose() {
    ApplicationCallbacks::s_OnApplicationUpdate -= {this, &MessageDispatcherNetPlugin::TarvoUpdate};
    ApplicationCallbacks::s_OnApplicationQuit -= {this, &MessageDispatcherNetPlugin::OnApplicationQuit};
    InputManager::UnLoadDispatcher<InputNetworkConnectStatusEvent>();
    InputManager::UnLoadDispatcher<InputNetworkMessageEvent>();
}

void MessageDispatcherNetPlugin::OnReceiveMsg(const NetWorkMessage& message) {
    // Only stored here; the message goes on when TarvoUpdate dispatches the inbox.
    inbox.Add(message);
    msgCount++;
}

void MessageDispatcherNetPlugin::TarvoUpdate() {
    // The connection goes first, so that what this update brings in can be dispatched in the same
    // frame.
    s_network->Update(GameTime::GetDeltaTime());
    inbox.Dispatch();
}

void MessageDispatcherNetPlugin::OnApplicationQuit() {
    s_network->DisConnect();
    s_network->Dispose();
}
