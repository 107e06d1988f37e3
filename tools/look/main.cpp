/*
 * Builds a small scene around the named templates, lets frames pass and saves one captured frame
 * as a file. main sets up what Show relies on, in order: types, data folder, screen and camera
 * pass. Show then adds the cameras and the UI root, creates the copies, waits, sends the taps and
 * captures. Errors travel as exceptions up to main, which prints them and returns 1.
 */
#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <sstream>

#include "app/RegisterAllTypes.h"
#include "base/Folders.h"
#include "engine/assets/BuiltInResources.h"
#include "engine/assets/Template.h"
#include "engine/input/PointerInput.h"
#include "engine/render/Camera.h"
#include "engine/render/CameraPass.h"
#include "engine/render/Screen.h"
#include "engine/scene/FrameLoop.h"
#include "engine/scene/RenderLayer.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/PointerReceiver.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/graphics/RawImage.h"
#include "framework/data/config/TextResources.h"

// Draws templates from the packed content into a picture, as the game would show them, to see in a second
// what a change did: look MapWindow map.png. Several names joined with "+" stand one above the other.

namespace {

Ref<Camera> AddCamera(const std::string& name, float depth, uint32_t layers, CameraClear clear) {
    Ref<GameObject> object = GameObject::Create(name);
    object->SetPosition({0, 0, -10});
    Ref<Camera> camera = object->AddComponent<Camera>();
    camera->SetDepth(depth);
    camera->SetCullingMask(layers);
    camera->SetClearFlags(clear);
    camera->SetBackgroundColor({0.16f, 0.17f, 0.21f, 1});
    return camera;
}

// The frame of the UI as the game has it: its units are those of the design, its origin that of the world.
Ref<GameObject> AddUiRoot() {
    Ref<GameObject> root = GameObject::Create("UI");
    root->SetLayer(RenderLayer::UI);
    RectTransform::Of(*root).SetSizeDelta({Screen::GetWidth(), Screen::GetHeight()});
    // The root is as many units tall as the screen and is shrunk to 10 world units: at a height of
    // 1080 one unit measures 10 / 1080, about 0.0093.
    root->SetLocalScale(Vector3(10 / Screen::GetHeight()));
    root->AddComponent<PointerReceiver>();
    // Depth 1 puts this camera after the stage's 0, and clearing only the depth keeps the stage's
    // picture below the UI.
    root->AddComponent<Canvas>()->SetCamera(AddCamera("UICamera", 1, 0, CameraClear::Depth));
    return root;
}

void Wait(float seconds) {
    // The test is <=, so even 0 seconds runs one step.
    for (float time = 0; time <= seconds; time += 1.0f / 60)
        FrameLoop::Step(1.0f / 60, false);
}

void Show(const std::string& names, float seconds, const std::string& file,
          const std::vector<Vector2>& taps) {
    AddCamera("Stage", 0, RenderLayer::Mask(RenderLayer::Default) | RenderLayer::Mask(RenderLayer::Card),
              CameraClear::SolidColor);
    Ref<GameObject> ui = AddUiRoot();
    std::stringstream list(names);
    for (std::string name; std::getline(list, name, '+');) {
        Ptr<Template> shown = BuiltInResources::Load<Template>(name);
        if (!shown) throw Error("there is no template " + name + " in " + Folders::GetDataPath());
        // A model with a rect needs the root's canvas and scale; without one the copy stands free
        // in the world.
        bool isUi = shown->GetModel()->GetRect() != nullptr;
        Ref<GameObject> copy = shown->Create(isUi ? ui : nullptr);
        copy->SetActive(true);
        // The window's code would put a model there.
        for (const Ref<RawImage>& image : copy->GetComponentsBelow<RawImage>(true))
            if (!image->GetTexture()) image->SetEnabled(false);
    }
    Wait(seconds);
    // Every tap gets the full wait, so its effect can show before the next tap or the capture.
    for (Vector2 tap : taps) {
        PointerInput::Tap(tap);
        Wait(seconds);
    }
    Bitmap shown;
    Screen::Capture([&](const Bitmap& picture) { shown = picture; });
    FrameLoop::Step(1.0f / 60);
    shown.WriteFile(file);
}

}  // namespace

int main(int count, char** arguments) {
    if (count < 3) {
        std::fprintf(stderr,
                     "look TEMPLATE[+TEMPLATE...] FILE.png [SECONDS [WIDTHxHEIGHT [X,Y to tap...]]]\n");
        return 2;
    }
    try {
        RegisterAllTypes();
        // The program's folder and the one above it are left: /a/bin/look gives /a/content.
        auto program = std::filesystem::read_symlink("/proc/self/exe");
        Folders::SetDataPath(program.parent_path().parent_path().string() + "/content");
        TextResources::SetFolder(Folders::GetDataPath() + "/Texts");
        // The 0 keeps a driver that the environment already names.
        setenv("SDL_VIDEODRIVER", "offscreen", 0);
        int width = 1920, height = 1080;
        // Whatever doesn't parse keeps its default: "800" alone gives 800 by 1080.
        if (count > 4) std::sscanf(arguments[4], "%dx%d", &width, &height);
        Screen::Open("look", width, height);
        CameraPass::Install();
        // Taps begin at argument 5, so a count of 7 means two; max keeps a smaller count from
        // wrapping into a huge size.
        std::vector<Vector2> taps(size_t(std::max(count - 5, 0)));
        for (size_t i = 0; i < taps.size(); ++i)
            std::sscanf(arguments[5 + i], "%f,%f", &taps[i].x, &taps[i].y);
        Show(arguments[1], count > 3 ? std::stof(arguments[3]) : 0.3f, arguments[2], taps);
        Scene::Clear();
        return 0;
    } catch (const std::exception& problem) {
        std::fprintf(stderr, "%s\n", problem.what());
        return 1;
    }
}
