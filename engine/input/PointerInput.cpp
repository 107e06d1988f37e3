/*
 * Queues presses, moves, releases and wheel steps, and Deliver plays them in their order against
 * the scene. Each pointer keeps one record between events. A press picks who holds it, who may
 * drag and who may get the click; moves update what is entered and the drag; a release, or
 * switching input off, ends it all in Lift. Components hear of it through Send, which works on
 * copies because handlers can change the state kept here.
 */
#include "engine/input/PointerInput.h"

#include <SDL.h>

#include <algorithm>
#include <deque>

#include "base/GameTime.h"
#include "base/Logger.h"
#include "engine/input/WindowEvents.h"
#include "engine/render/Screen.h"

namespace {

constexpr float c_dragDistance = 10;
constexpr float c_tapDistance = 40;
constexpr double c_tapSeconds = 0.4;

struct QueuedEvent {
    enum class Kind { Press, Move, Release, Scroll } kind;
    int pointer;
    Vector2 point;
};

// One pointer on its way, from press to release.
struct Pointer {
    // Position and pressPosition outlast the release, and the next press is measured against them.
    PointerEventData data;
    bool isDown = false;
    bool isDragging = false;
    Ref<GameObject> entered;
    Ref<GameObject> clicked;  // who gets the click if the release is on it, too
    int tapCount = 0;
    // So far back that the first press is not taken for a second tap.
    double pressTime = -1000;
};

std::vector<QueuedEvent> queue;
std::deque<Pointer> pointers;  // references to them stay good
std::vector<PointerInput::Touch> touches;
std::vector<SDL_FingerID> fingers;  // their place is the pointer's number
int pressCount = 0;
Vector2 wheelSteps{0, 0};
bool isEnabled = true;

void Add(QueuedEvent::Kind kind, int pointer, Vector2 point) {
    WindowEvents::Start();
    // A fast mouse reports many places in one frame, and only the last one matters.
    const bool isSameWay = kind == QueuedEvent::Kind::Move && !queue.empty() && queue.back().kind == kind &&
                           queue.back().pointer == pointer;
    if (isSameWay) queue.pop_back();
    queue.push_back({kind, pointer, point});
}

// Makes the record at the first use of a number. Records stay until Reset.
Pointer& Find(int number) {
    for (Pointer& pointer : pointers)
        if (pointer.data.pointer == number) return pointer;
    pointers.emplace_back();
    pointers.back().data.pointer = number;
    return pointers.back();
}

template <class Handler>
bool Handles(const GameObject& object) {
    for (Component* component : object.GetComponents())
        if (component->IsActiveAndEnabled() && dynamic_cast<Handler*>(component)) return true;
    return false;
}

// The nearest object, upwards, that wants one of these events.
template <class... Handlers>
Ref<GameObject> FindHandler(const Ref<GameObject>& from) {
    // Starts with the object itself, and one enabled component for any of the interfaces is
    // enough.
    for (GameObject* object = from.Get(); object; object = object->GetParent())
        if ((Handles<Handlers>(*object) || ...)) return object;
    return nullptr;
}

template <class Handler>
void Send(const Ref<GameObject>& target, void (Handler::*method)(const PointerEventData&),
          const PointerEventData& data) {
    // A target that is gone or inactive misses the event; nobody else gets it instead.
    if (!target || !target->IsActive()) return;
    // Handlers may add and remove components, destroy them, and end the press.
    const std::vector<Component*> components = target->GetComponents();
    const PointerEventData copy = data;
    for (Component* component : components) {
        auto* handler = dynamic_cast<Handler*>(component);
        // Asked right before each call, since an earlier handler may have switched this component
        // off.
        if (!handler || !component->IsActiveAndEnabled()) continue;
        Guard("Pointer event of " + component->GetClassName() + ": ", [&] { (handler->*method)(copy); });
    }
}

void LookUnder(Pointer& pointer) {
    PointerEventData& data = pointer.data;
    const std::vector<PointerHit> hits = HitTest::Find(data.position);
    data.over = hits.empty() ? nullptr : hits.front().object;
    data.camera = hits.empty() ? nullptr : hits.front().camera;
    // Without a hit, point keeps its last value while over and camera become null.
    if (!hits.empty()) data.point = hits.front().point;
}

void EnterWhatIsUnder(Pointer& pointer) {
    Ref<GameObject> target = FindHandler<IPointerEnterHandler, IPointerExitHandler>(pointer.data.over);
    if (target == pointer.entered) return;
    // The new target is stored before anything is sent, so a handler that leads back here does not
    // cause a second exit.
    Ref<GameObject> left = std::exchange(pointer.entered, target);
    Send(left, &IPointerExitHandler::OnPointerExit, pointer.data);
    Send(target, &IPointerEnterHandler::OnPointerEnter, pointer.data);
}

void EndDrag(Pointer& pointer) {
    // Clearing the flag first lets the end be sent only once per drag. The dragged field is
    // already null in the data that OnEndDrag gets.
    if (!std::exchange(pointer.isDragging, false)) return;
    Ref<GameObject> target = std::exchange(pointer.data.dragged, nullptr);
    Send(target, &IEndDragHandler::OnEndDrag, pointer.data);
}

// The release goes first, so that what it leads to sees the object still entered.
void Lift(Pointer& pointer, bool mayClick) {
    // Both fields are emptied before the first send, so a handler that ends the press again finds
    // nobody left to tell.
    Ref<GameObject> holder = std::exchange(pointer.data.pressed, nullptr);
    Ref<GameObject> clicked = std::exchange(pointer.clicked, nullptr);
    Send(holder, &IPointerUpHandler::OnPointerUp, pointer.data);
    // The nearest click handler under the pointer must be the one found at the press. This relies
    // on over being fresh, so Release calls LookUnder first.
    if (mayClick && clicked && FindHandler<IPointerClickHandler>(pointer.data.over) == clicked)
        Send(clicked, &IPointerClickHandler::OnPointerClick, pointer.data);
    EndDrag(pointer);
    // EndDrag leaves the field alone when the drag never began.
    pointer.data.dragged = nullptr;
    Ref<GameObject> left = std::exchange(pointer.entered, nullptr);
    Send(left, &IPointerExitHandler::OnPointerExit, pointer.data);
}

void UpdateTouches() {
    touches.clear();
    for (const Pointer& pointer : pointers)
        if (pointer.isDown)
            touches.push_back({pointer.data.pointer, pointer.data.position, pointer.tapCount});
}

void Press(Pointer& pointer) {
    if (pointer.isDown) Lift(pointer, false);  // the last release never came
    PointerEventData& data = pointer.data;
    const double now = GameTime::GetUnscaledTime();
    // Time runs from press to press. Presses at 1.0 and 1.3 seconds, 10 units apart, give tapCount
    // 1 and 2; another at 1.8 comes 0.5 seconds later and starts again at 1.
    const bool isNext = now - pointer.pressTime < c_tapSeconds &&
                        glm::distance(data.position, data.pressPosition) < c_tapDistance;
    pointer.tapCount = isNext ? pointer.tapCount + 1 : 1;
    pointer.pressTime = now;
    pointer.isDown = true;
    ++pressCount;
    data.pressPosition = data.position;
    data.pressed = data.dragged = nullptr;
    pointer.entered = pointer.clicked = nullptr;
    UpdateTouches();
    // What was recorded so far is kept even when input is off, so GetTouches and GetPressCount go
    // on working.
    if (!isEnabled) return;

    LookUnder(pointer);
    Ref<GameObject> over = data.over;
    // Holder and click target may differ: if a child handles only the press and its parent the
    // click, the child is pressed and the parent clicked.
    Ref<GameObject> taker = FindHandler<IPointerDownHandler, IPointerUpHandler, IPointerClickHandler>(over);
    data.pressed = taker;
    // Only a candidate until the pointer has moved c_dragDistance.
    data.dragged = FindHandler<IDragHandler>(over);
    pointer.clicked = FindHandler<IPointerClickHandler>(over);
    EnterWhatIsUnder(pointer);
    Send(taker, &IPointerDownHandler::OnPointerDown, data);
}

void Drag(Pointer& pointer) {
    PointerEventData& data = pointer.data;
    if (!pointer.isDragging) {
        if (!data.dragged || glm::distance(data.position, data.pressPosition) < c_dragDistance) return;
        pointer.isDragging = true;
        // A list that scrolls takes the press from a button inside it this way. When the holder
        // itself drags, clicked stays, and a release over it still clicks.
        if (data.pressed != data.dragged) {
            Ref<GameObject> loser = std::exchange(data.pressed, nullptr);
            pointer.clicked = nullptr;
            Send(loser, &IPointerUpHandler::OnPointerUp, data);
        }
        Send(data.dragged, &IBeginDragHandler::OnBeginDrag, data);
    }
    // Asked again, because OnBeginDrag may have ended the drag. The move that begins a drag also
    // sends its first OnDrag.
    if (pointer.isDragging) Send(data.dragged, &IDragHandler::OnDrag, data);
}

void Move(Pointer& pointer) {
    // A mouse without a pressed button only changes its position, which Deliver has done already.
    if (!pointer.isDown) return;
    UpdateTouches();
    if (!isEnabled) return;
    LookUnder(pointer);
    EnterWhatIsUnder(pointer);
    Drag(pointer);
}

void Release(Pointer& pointer) {
    if (!std::exchange(pointer.isDown, false)) return;
    UpdateTouches();
    if (!isEnabled) return;
    // The scene may have changed since the last move, so the place is looked up anew.
    LookUnder(pointer);
    Lift(pointer, true);
}

void Scroll(Pointer& pointer, Vector2 steps) {
    wheelSteps += steps;
    if (!isEnabled) return;
    LookUnder(pointer);
    // Works on a copy, so the steps don't stay in the record and show up in later events.
    PointerEventData data = pointer.data;
    data.scroll = steps;
    Send(FindHandler<IScrollHandler>(data.over), &IScrollHandler::OnScroll, data);
}

// Gives each finger the lowest free place. With fingers on 0 and 1, lifting the first frees 0 for
// the next one, and the other remains 1. The result is -1 for a finger whose press was not seen.
int NumberOfFinger(SDL_FingerID finger, bool isNew) {
    auto found = std::find(fingers.begin(), fingers.end(), finger);
    if (found == fingers.end() && isNew) {
        found = std::find(fingers.begin(), fingers.end(), -1);
        if (found == fingers.end()) found = fingers.insert(fingers.end(), -1);
        *found = finger;
    }
    return found == fingers.end() ? -1 : int(found - fingers.begin());
}

void HandleFinger(const SDL_TouchFingerEvent& event) {
    // SDL gives touches as fractions of the window from the top, so y is turned over.
    const Vector2 point(event.x * Screen::GetWidth(), (1 - event.y) * Screen::GetHeight());
    const int number = NumberOfFinger(event.fingerId, event.type == SDL_FINGERDOWN);
    if (number < 0) return;
    if (event.type == SDL_FINGERDOWN) PointerInput::Press(point, number);
    if (event.type == SDL_FINGERMOTION) PointerInput::Move(point, number);
    if (event.type != SDL_FINGERUP) return;
    // A release carries no point, so the last place goes ahead as a move.
    PointerInput::Move(point, number);
    PointerInput::Release(number);
    // The place can be reused at once: the queued events hold the number, and a new finger's press
    // comes after them.
    fingers[size_t(number)] = -1;
}

// Window coordinates may be coarser than pixels.
Vector2 FromWindow(int x, int y) {
    int width = 1, height = 1;
    SDL_GetWindowSize(Screen::GetWindow(), &width, &height);
    // In a window 600 high on a screen of 1200, y = 150 becomes (1 - 0.25) * 1200 = 900.
    return {float(x) / float(width) * Screen::GetWidth(),
            (1 - float(y) / float(height)) * Screen::GetHeight()};
}

}  // namespace

void PointerInput::HandleEvent(const SDL_Event& event) {
    switch (event.type) {
        case SDL_MOUSEMOTION:
            // SDL repeats fingers as a mouse.
            if (event.motion.which != SDL_TOUCH_MOUSEID) Move(FromWindow(event.motion.x, event.motion.y));
            break;
        case SDL_MOUSEBUTTONDOWN:
            if (event.button.which != SDL_TOUCH_MOUSEID && event.button.button == SDL_BUTTON_LEFT)
                Press(FromWindow(event.button.x, event.button.y));
            break;
        case SDL_MOUSEBUTTONUP:
            if (event.button.which == SDL_TOUCH_MOUSEID || event.button.button != SDL_BUTTON_LEFT) break;
            Move(FromWindow(event.button.x, event.button.y));
            Release();
            break;
        case SDL_MOUSEWHEEL:
            Scroll({event.wheel.preciseX, event.wheel.preciseY});
            break;
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP:
            HandleFinger(event.tfinger);
            break;
        default:
            break;
    }
}

void PointerInput::Press(Vector2 point, int pointer) {
    Add(QueuedEvent::Kind::Press, pointer, point);
}
void PointerInput::Move(Vector2 point, int pointer) {
    Add(QueuedEvent::Kind::Move, pointer, point);
}
void PointerInput::Release(int pointer) {
    Add(QueuedEvent::Kind::Release, pointer, {0, 0});
}
void PointerInput::Scroll(Vector2 steps) {
    Add(QueuedEvent::Kind::Scroll, 0, steps);
}
void PointerInput::Tap(Vector2 point) {
    Press(point);
    Release();
}

const std::vector<PointerInput::Touch>& PointerInput::GetTouches() {
    return touches;
}
int PointerInput::GetPressCount() {
    return pressCount;
}
Vector2 PointerInput::GetPosition() {
    return touches.empty() ? Find(0).data.position : touches.front().position;
}
Vector2 PointerInput::GetScroll() {
    return wheelSteps;
}

std::vector<PointerHit> PointerInput::FindHits(Vector2 point) {
    return HitTest::Find(point);
}

bool PointerInput::IsOverInterface(Vector2 point) {
    const std::vector<PointerHit> hits = HitTest::Find(point);
    return std::any_of(hits.begin(), hits.end(), [](const PointerHit& hit) { return hit.isInterface; });
}

bool PointerInput::GetEnabled() {
    return isEnabled;
}

void PointerInput::SetEnabled(bool isOn) {
    if (isEnabled == isOn) return;
    // Set before the releases, so their handlers already see input as off.
    isEnabled = isOn;
    if (isOn) return;
    // Goes by index, because a handler can add a pointer, which would invalidate a deque's
    // iterators.
    for (size_t i = 0; i < pointers.size(); ++i)
        if (pointers[i].isDown) Lift(pointers[i], false);
}

void PointerInput::TakePress(const PointerEventData& data, GameObject& taker) {
    Pointer& pointer = Find(data.pointer);
    if (!pointer.isDown || pointer.data.pressed == &taker) return;
    // A press that was taken over never clicks. The former drag target still gets its OnEndDrag,
    // but the former holder no OnPointerUp.
    pointer.clicked = nullptr;
    EndDrag(pointer);
    pointer.data.pressed = &taker;
    // The distance still counts from the original pressPosition, so when this is called from
    // OnPointerEnter during a move, the new drag may begin in that same move.
    pointer.data.dragged = FindHandler<IDragHandler>(&taker);
}

void PointerInput::Deliver() {
    wheelSteps = {0, 0};
    std::vector<QueuedEvent> events;
    // Events that handlers add go to the emptied queue and wait for the next call.
    events.swap(queue);
    for (const QueuedEvent& event : events) {
        Pointer& pointer = Find(event.pointer);
        PointerEventData& data = pointer.data;
        // The leading :: names the functions above; the members of the same name would only queue
        // the event again.
        if (event.kind == QueuedEvent::Kind::Scroll) {
            ::Scroll(pointer, event.point);
            continue;
        }
        const Vector2 before = data.position;
        // The point of a release is a mere placeholder, so the position stays.
        if (event.kind != QueuedEvent::Kind::Release) data.position = event.point;
        data.delta = event.kind == QueuedEvent::Kind::Move ? data.position - before : Vector2(0, 0);
        if (event.kind == QueuedEvent::Kind::Press) ::Press(pointer);
        if (event.kind == QueuedEvent::Kind::Move) ::Move(pointer);
        if (event.kind == QueuedEvent::Kind::Release) ::Release(pointer);
    }
}

// The press count runs on, so callers should compare it with an earlier value.
void PointerInput::Reset() {
    queue.clear();
    pointers.clear();
    touches.clear();
    fingers.clear();
    wheelSteps = {0, 0};
    isEnabled = true;
}
