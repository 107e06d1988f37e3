#pragma once

#include <gmock/gmock.h>

#include "base/Folders.h"
#include "base/GameTime.h"
#include "base/Logger.h"
#include "engine/RegisterEngineTypes.h"
#include "engine/input/PointerInput.h"
#include "engine/scene/FrameLoop.h"
#include "engine/scene/Scene.h"
#include "framework/resources/GameObjectManager.h"
#include "framework/resources/ResourceManager.h"
#include "framework/ui/RegisterUIFrameworkTypes.h"
#include "framework/ui/Window.h"
#include "framework/util/time/Timer.h"
#include "tests/Folders.h"

// The root of the interface from the packed content, and windows that tests write as classes: their templates
// are built in code and wait in the pool.
class UIFixture : public testing::Test {
protected:
    void SetUp() override {
        RegisterEngineTypes();
        RegisterUIFrameworkTypes();
        Folders::SetDataPath(ContentFolder());
        ResourceManager::Initialize();
        GameTime::Reset();
        Logger::SetTerminal(false);
        UIManager::Init();
        Logger::AddListener(listener);
    }
    void TearDown() override {
        Logger::RemoveListener(listener);
        AnimSystem::ClearAllAnim();
        UIManager::DestroyAllUI();
        GameObjectManager::CleanPool();
        Scene::Clear();
    }

    static void Frames(int count) {
        for (int i = 0; i < count; i++)
            FrameLoop::Step(0.25f, false);
    }
    // As a player's frames, with the timers.
    static void Run(float seconds) {
        for (float time = 0; time < seconds; time += 1 / 30.0f) {
            FrameLoop::Step(1 / 30.0f, false);
            Timer::Update();
        }
    }

    static Ref<GameObject> AddPart(const std::string& name, const Ref<GameObject>& parent) {
        const Ref<GameObject> part = GameObject::Create(name, parent);
        RectTransform::Of(*part);
        return part;
    }

    // Makes a class known, with that many copies of its template. Build adds what stands in it.
    template <class T>
    void AddTemplate(int copies, const std::function<void(const Ref<GameObject>&)>& build = nullptr) {
        Types::Register<T>(ClassName<T>());
        Logger::RemoveListener(listener);  // the pool complains that it did not make them
        for (int i = 0; i < copies; i++) {
            const Ref<GameObject> object = GameObject::Create(ClassName<T>());
            RectTransform::Of(*object);
            if (build) build(object);
            object->AddComponent<T>();
            GameObjectManager::DestroyGameObjectByPool(object);
        }
        Logger::AddListener(listener);
    }

    std::vector<std::string> errors;
    Logger::Listener listener = [this](const std::string& text, const std::string&, LogKind kind) {
        if (kind != LogKind::Log) errors.push_back(text);
    };
};
