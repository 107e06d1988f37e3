/*
 * Gives each resource test a known start: the packed content, an empty player's folder, emptied
 * caches and a listener that collects log messages. Derived fixtures still have to call
 * ResourceManager::Initialize with the mode they want. RunUntil drives frames and web requests for
 * tests that wait, and CountLogged searches the collected messages.
 */
#pragma once

#include <gmock/gmock.h>

#include <algorithm>
#include <chrono>
#include <functional>

#include "base/Folders.h"
#include "framework/data/records/RecordManager.h"
#include "framework/resources/AssetsManifestManager.h"
#include "framework/resources/AssetsUnloadHandler.h"
#include "framework/resources/GameObjectManager.h"
#include "framework/resources/ResourceManager.h"
#include "framework/resources/ResourcesConfigManager.h"
#include "framework/util/http/HttpClient.h"
#include "framework/util/time/Timer.h"
#include "game/model/rows/RowTypes.h"
#include "tests/Folders.h"
#include "tests/engine/scene/SceneFixture.h"

// The packed content of this build, and a player's folder of the test's own.
class ResourceFixture : public SceneFixture {
protected:
    ResourceFixture() {
        RegisterRowTypes();
        // Both folders are set before the manifest is loaded, so that it is read from the right
        // place.
        Folders::SetDataPath(ContentFolder());
        Folders::SetPersistentDataPath(FreshFolder("player"));
        RecordManager::CleanCache();
        ResourcesConfigManager::ClearConfig();
        AssetsManifestManager::LoadAssetsManifest();
        Logger::AddListener(messages);
    }
    ~ResourceFixture() override {
        // The listener writes to a member of this object, so it must be gone before the object is.
        // The pool is emptied before the assets, because parked objects still hold loads.
        Logger::RemoveListener(messages);
        GameObjectManager::CleanPool();
        ResourceManager::ReleaseAll(true);
    }

    // Frames by the wall clock, for what waits for other threads.
    static bool RunUntil(const std::function<bool()>& isDone, double seconds = 20) {
        const auto end = std::chrono::steady_clock::now() + std::chrono::duration<double>(seconds);
        while (!isDone()) {
            if (std::chrono::steady_clock::now() > end) return false;
            HttpClient::WaitAndUpdate(0.005);
            FrameLoop::Step(0.01f, false);
        }
        return true;
    }

    // Counts messages, not occurrences: one that contains the part twice counts once.
    int CountLogged(const std::string& part) const {
        return int(std::count_if(logged.begin(), logged.end(), [&](const std::string& text) {
            return text.find(part) != std::string::npos;
        }));
    }

    std::vector<std::string> logged;
    Logger::Listener messages = [this](const std::string& text, const std::string&, LogKind) {
        logged.push_back(text);
    };
};
