/*
 * Sets up the types, the clock and an error listener for each test, and clears the scene before
 * the listener goes, so that exceptions logged during the clearing are still collected.
 */
#pragma once

#include <gtest/gtest.h>

#include <string>
#include <vector>

#include "base/GameTime.h"
#include "base/Logger.h"
#include "base/Types.h"
#include "engine/RegisterEngineTypes.h"
#include "engine/scene/FrameLoop.h"
#include "engine/scene/Scene.h"

// An empty scene on a clock of its own, and a list that collects what happened.
class SceneFixture : public testing::Test {
protected:
    SceneFixture() {
        RegisterEngineTypes();
        GameTime::Reset();
        Logger::SetTerminal(false);
        Logger::AddListener(errors);
        events.clear();
    }
    ~SceneFixture() override {
        Scene::Clear();
        Logger::RemoveListener(errors);
    }

    static std::string Taken() {
        std::string all;
        for (const std::string& event : events)
            all += (all.empty() ? "" : " ") + event;
        events.clear();
        return all;
    }

    // Static, so that components and free functions can write to it without a fixture; the
    // constructor must therefore empty it.
    inline static std::vector<std::string> events;
    std::vector<std::string> errorTexts;
    Logger::Listener errors = [this](const std::string& text, const std::string&, LogKind kind) {
        if (kind == LogKind::Exception) errorTexts.push_back(text);
    };
};
