/*
 * Steps the client's frame loop by a fixed slice of test time and turns taps, presses and drags
 * into pointer input at screen points. Waiting, tapping and dragging all advance the same loop, so
 * the client reacts only while one of these calls runs. Real time matters in two places: the limit
 * in RunUntil, and the sleeps that let the network keep up with the test clock.
 */
#include "tests/play/support/ClientFixture.h"

#include <chrono>
#include <thread>

#include "engine/input/PointerInput.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/scene/FrameLoop.h"
#include "game/flow/LoginGameController.h"
#include "network/NetworkManager.h"
#include "platform/sdk/WebPage.h"

static constexpr float c_frame = 1 / 30.0f;

// With PLAY_DRAWN=1 in the environment every frame is drawn, not only those that a test looks at.
static bool IsDrawn() {
    // Read once, at the first frame. Only the presence of the variable counts, not its value.
    static const bool isDrawn = std::getenv("PLAY_DRAWN") != nullptr;
    return isDrawn;
}

// The client's time-outs follow the test clock, but connecting and checking a password take real time. On a
// busy machine every attempt would time out unless the frames slow down meanwhile.
static void WaitForNetwork() {
    const std::string& status = ApplicationStatusManager::GetCurrentAppStatusName();
    const bool isStarting = status == "LogoStatus" || status == "HotUpdateStatus";
    // A frame is about 33 ms of test time. Sleeping 40 ms makes the test clock slower than real
    // time while a login is pending; 10 ms lets it run at most about three times as fast while
    // there is no connection.
    if (LoginGameController::IsAwaitingLogin() && NetworkManager::IsConnect())
        std::this_thread::sleep_for(std::chrono::milliseconds(40));
    else if (!NetworkManager::IsConnect() && !isStarting)
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
}

ClientFixture::ClientFixture() {
    // The list is static and outlives a test, so each test starts by emptying it.
    openedPages.clear();
    WebPage::s_Browser = [](const std::string& url) { openedPages.push_back(url); };
}

bool ClientFixture::RunUntil(const std::function<bool()>& condition, int millisecondsAFrame) {
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(60);
    // The condition is tested before the first frame, so one that already holds costs no test
    // time.
    while (!condition()) {
        if (std::chrono::steady_clock::now() > end) return false;
        FrameLoop::Step(c_frame, IsDrawn());
        std::this_thread::sleep_for(std::chrono::milliseconds(millisecondsAFrame));
        WaitForNetwork();
    }
    return true;
}

void ClientFixture::Run(float seconds) {
    // Rounds up to whole frames: 0.03 seconds is one frame, 0.05 is two, and zero is none.
    for (float time = 0; time < seconds; time += c_frame) {
        FrameLoop::Step(c_frame, IsDrawn());
        WaitForNetwork();
    }
}

// The UI cameras agree on where things are, so any of them serves for a UI element.
static const Camera& CameraOf(const GameObject& object) {
    // An object without a rectangle is seen by the first camera that draws to the screen and has
    // the layer's bit in its mask. For layer 3 that is the bit with value 8.
    if (!object.GetRect())
        for (const Camera* camera : Camera::GetAll())
            if (!camera->GetTargetTexture() && (camera->GetCullingMask() >> object.GetLayer() & 1))
                return *camera;
    return *UIManager::GetCamera();
}

Vector2 ClientFixture::ScreenPoint(const Ref<GameObject>& object) {
    Vector3 middle = object->GetPosition();
    if (const RectTransform* rect = object->GetRect()) {
        const std::array<Vector3, 4> corners = rect->GetWorldCorners();
        // The position of a rectangle need not be its middle, so two opposite corners are
        // averaged: (100, 20) and (300, 80) give (200, 50).
        middle = (corners[0] + corners[2]) / 2.0f;
    }
    return Vector2(CameraOf(*object).WorldToScreenPoint(middle));
}

bool ClientFixture::CanTap(const Ref<GameObject>& object) {
    const std::vector<PointerHit> hits = PointerInput::FindHits(ScreenPoint(object));
    // Only the first hit counts. A hit on a child is fine, since buttons are often covered by
    // their own icon or text.
    return !hits.empty() && hits[0].object->IsBelow(object.Get());
}

static Vector2 Aim(const Ref<GameObject>& object) {
    const Vector2 point = ClientFixture::ScreenPoint(object);
    const std::vector<PointerHit> hits = PointerInput::FindHits(point);
    // An expectation doesn't stop the test: the failure is recorded, and the tap still goes to
    // that point.
    EXPECT_TRUE(ClientFixture::CanTap(object)) << "a tap on " << object->GetName() << " meets "
                                               << (hits.empty() ? "nothing" : hits[0].object->GetName());
    return point;
}

void ClientFixture::Tap(const Ref<GameObject>& object) {
    PointerInput::Tap(Aim(object));
    Run(0.2f);
}

void ClientFixture::LongPress(const Ref<GameObject>& object, float seconds) {
    PointerInput::Press(Aim(object));
    Run(seconds);
    PointerInput::Release();
    Run(0.2f);
}

void ClientFixture::Drag(const Vector2& from, const Vector2& to, float seconds) {
    PointerInput::Press(from);
    Run(0.1f);
    // A drag shorter than a frame still gets one step. This avoids dividing by zero and makes the
    // pointer arrive at its goal.
    const int steps = std::max(1, int(seconds / c_frame));
    for (int step = 1; step <= steps; step++) {
        PointerInput::Move(glm::mix(from, to, float(step) / float(steps)));
        FrameLoop::Step(c_frame, IsDrawn());
    }
    Run(0.1f);
    PointerInput::Release();
    Run(0.2f);
}

void ClientFixture::SavePicture(const std::string& name) {
    const std::filesystem::path folder =
        std::filesystem::path(BuildFolder()) / "tests" / ProgramPath().filename();
    std::filesystem::create_directories(folder);
    // The callback refers to locals, so it has to run before this function returns. The frame
    // stepped next is drawn whatever IsDrawn says.
    Screen::Capture([&](const Bitmap& picture) { picture.WriteFile(folder / name); });
    FrameLoop::Step(c_frame);
}
