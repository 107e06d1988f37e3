/*
 * Sets up the global services that a network test needs and takes them down again, so that each
 * test starts afresh. Time passes only when a test asks for it: RunUntil and Frame step the frame
 * loop and the update callbacks. Handlers meanwhile collect connection states, messages and log
 * text, which Reports and Logged then compare with what is expected.
 */
#pragma once

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <chrono>
#include <functional>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

#include "base/GameTime.h"
#include "base/Logger.h"
#include "engine/scene/FrameLoop.h"
#include "engine/scene/Scene.h"
#include "framework/util/ApplicationCallbacks.h"
#include "framework/util/http/HttpClient.h"
#include "framework/util/input/InputManager.h"
#include "game/model/ModelTypes.h"
#include "network/InputNetworkEvents.h"
#include "network/NetworkManager.h"
#include "network/RegisterNetworkTypes.h"
#include "network/service/JsonNetworkService.h"
#include "network/transport/SocketService.h"

// A running client without a window: it collects what the network reports and what is logged.
class NetworkFixture : public testing::Test {
protected:
    NetworkFixture() {
        RegisterModelTypes();
        RegisterNetworkTypes();
        GameTime::Reset();
        // HTTP requests advance as one step of the frame loop, so they stand still unless a test
        // runs frames.
        FrameLoop::At(FrameStep::Requests) = &HttpClient::Update;
        Logger::SetTerminal(false);
        Logger::AddListener(listener);
        Use<JsonNetworkService, SocketService>();
    }
    // The listener leaves last, so that what is logged while closing is still collected. It has to
    // leave, since it writes into members of this object.
    ~NetworkFixture() override {
        NetworkManager::Dispose();
        HttpClient::Shutdown();
        Scene::Clear();
        Logger::RemoveListener(listener);
    }

    // A test may call this again to change the service. The same two handlers are then added anew,
    // and each event is still expected once.
    template <class Service, class Transport>
    void Use() {
        NetworkManager::Init<Service, Transport>();
        InputManager::AddAllEventListener<InputNetworkMessageEvent>(onMessage);
        InputManager::AddAllEventListener<InputNetworkConnectStatusEvent>(onState);
    }

    // Runs frames until the condition holds; false when it does not within that many real seconds.
    static bool RunUntil(const std::function<bool()>& condition, double seconds = 10, float frame = 0.01f) {
        const auto end = std::chrono::steady_clock::now() + std::chrono::duration<double>(seconds);
        // The condition is asked before the first frame, so one that already holds runs none. The
        // limit counts real time, whatever length the frames claim to have.
        while (!condition()) {
            if (std::chrono::steady_clock::now() > end) return false;
            Frame(frame);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return true;
    }
    static void Frame(float seconds = 0.01f) {
        FrameLoop::Step(seconds, false);
        ApplicationCallbacks::s_OnApplicationUpdate();
    }
    // The next reports of the connection, in order.
    bool Reports(const std::vector<NetworkState>& expected) {
        // Waits for enough states but compares the whole list, so one state too many fails as
        // well. The list is emptied in either case, and the next call starts from nothing.
        const bool isSame = RunUntil([&] { return states.size() >= expected.size(); }) && states == expected;
        if (!isSame) ADD_FAILURE() << testing::PrintToString(states);
        states.clear();
        return isSame;
    }
    // Searches everything logged since the fixture was built; the text is never emptied.
    bool Logged(const std::string& part) {
        std::lock_guard lock(mutex);
        return log.find(part) != std::string::npos;
    }

    std::vector<NetworkState> states;
    std::vector<std::string> messages;  // their types, with the number that a test gave them

private:
    std::mutex mutex;
    std::string log;
    Logger::Listener listener = [this](const std::string& text, const std::string&, LogKind) {
        // Lines may come from the transport's thread while a test searches the text.
        std::lock_guard lock(mutex);
        log += text + "\n";
    };
    InputEventHandle<InputNetworkMessageEvent> onMessage = [this](const Ptr<InputNetworkMessageEvent>& e) {
        messages.push_back(e->m_MessgaeType + e->GetData().GetText("Content"));
    };
    InputEventHandle<InputNetworkConnectStatusEvent> onState =
        [this](const Ptr<InputNetworkConnectStatusEvent>& e) { states.push_back(e->m_status); };
};
