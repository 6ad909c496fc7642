/*
 * Turns presses, moves and releases, of which several may arrive between two frames, into touches
 * with one phase per frame. `Press`, `Move` and `Release` only record in `fingers` what a source
 * did. `BeginFrame` drops the fingers whose end was shown, lets `Step` advance the rest by one
 * phase and copies the known ones to `touches`, which the queries read until the next frame.
 */
#include "engine/input/Touches.h"

#include "engine/core/Time.h"
#include "engine/draw/Screen.h"

#include <algorithm>
#include <utility>
#include <vector>

namespace engine {
namespace {

/// A finger's state as reported by its source, and how much of it the game has seen.
struct Finger {
    Touches::Source source;
    Vector2 start, position;
    bool isUp = false, isCanceled = false;
    bool isKnown = false; ///< the game has seen it begin
    // A movement after the beginning has been reported as `Moved`.
    bool hasMoved = false;
    Touch touch;
};

std::vector<Finger> fingers;
std::vector<Touch> touches;
Vector2 pointer, wheel, nextWheel;
float dotsPerInch = 264;

/// The finger that this source holds down.
Finger* HeldBy(Touches::Source source) {
    auto held = std::find_if(fingers.begin(), fingers.end(), [&](const Finger& finger) {
        return finger.source == source && !finger.isUp && !finger.isCanceled;
    });
    return held == fingers.end() ? nullptr : &*held;
}

int FreeId() {
    // Only fingers that the game knows occupy a number: with 0 and 2 in use, the next one gets 1.
    for (int id = 0;; ++id)
        if (std::none_of(fingers.begin(), fingers.end(),
                         [&](const Finger& finger) { return finger.isKnown && finger.touch.id == id; }))
            return id;
}

/// Whether an earlier press of the same source is still in the list. The same mouse button or key is one finger, not
/// two.
bool HasEarlier(const Finger& finger) {
    // Compares only the entries before `finger`, which therefore has to be an element of `fingers`
    // itself, not a copy.
    return std::any_of<const Finger*>(fingers.data(), &finger,
                                      [&](const Finger& earlier) { return earlier.source == finger.source; });
}

void Step(Finger& finger) {
    Touch& touch = finger.touch;
    touch.duration = std::max(Time::RealDelta(), 0.0001f);
    if (!finger.isKnown) {
        // Of two quick clicks within a frame, the second waits while the first begins and ends,
        // and begins in the third frame.
        if (HasEarlier(finger))
            return;
        touch.id = FreeId();
        touch.position = finger.start;
        touch.phase = TouchPhase::Began;
        finger.isKnown = true;
        return;
    }
    touch.movement = finger.position - touch.position;
    touch.position = finger.position;
    bool isMoving = touch.movement != Vector2();
    if (finger.isCanceled)
        touch.phase = TouchPhase::Canceled;
    else if (finger.isUp && (finger.hasMoved || !isMoving))
        touch.phase = TouchPhase::Ended;
    else {
        // A finger that is already up gets here if its movement was not shown yet. A flick within
        // one frame thus begins, moves and ends in three frames.
        touch.phase = isMoving ? TouchPhase::Moved : TouchPhase::Stationary;
        finger.hasMoved |= isMoving;
    }
}

template <class F> bool Any(F condition) { return std::any_of(touches.begin(), touches.end(), condition); }

} // namespace

std::span<const Touch> Touches::All() { return touches; }

bool Touches::IsDown() {
    return Any([](const Touch& touch) { return !touch.IsUp(); });
}
bool Touches::WentDown() {
    return Any([](const Touch& touch) { return touch.phase == TouchPhase::Began; });
}
bool Touches::WentUp() {
    return Any([](const Touch& touch) { return touch.IsUp(); });
}

Vector2 Touches::PointerPosition() { return pointer; }
Vector2 Touches::Wheel() { return wheel; }
float Touches::DotsPerInch() { return dotsPerInch; }

Vector2 Touches::InMiddle(Vector2 fraction) {
    Vector2 screen = Screen::Size();
    // On a screen of 1920 by 1200 the area is 1920 by 1080, with 60 pixels left below and above.
    Vector2 area{std::min(screen.x, screen.y * 16 / 9), std::min(screen.y, screen.x * 9 / 16)};
    return (screen - area) / 2 + area * fraction;
}

void Touches::Press(Source source, Vector2 position, std::optional<KeyAction> key) {
    // `HeldBy` finds one finger per source, so an unreleased press has to end before the next is
    // added.
    Release(source);
    fingers.push_back({.source = source, .start = position, .position = position, .touch = {.key = key}});
}

void Touches::Move(Source source, Vector2 position) {
    if (Finger* finger = HeldBy(source))
        finger->position = position;
}

void Touches::Release(Source source) {
    if (Finger* finger = HeldBy(source))
        finger->isUp = true;
}

void Touches::CancelAll() {
    // The game never saw these begin, so they vanish without a phase. Known ones that are already
    // up still end normally.
    std::erase_if(fingers, [](const Finger& finger) { return !finger.isKnown; });
    for (Finger& finger : fingers)
        finger.isCanceled = !finger.isUp;
}

void Touches::MovePointer(Vector2 position) { pointer = position; }
void Touches::TurnWheel(Vector2 distance) { nextWheel += distance; }
void Touches::SetDotsPerInch(float value) { dotsPerInch = value; }

void Touches::BeginFrame() {
    constexpr size_t UsualFingers = 16;
    fingers.reserve(UsualFingers); // so that the first touches of a song allocate nothing
    touches.reserve(UsualFingers);
    // These were shown as up in the previous frame.
    std::erase_if(fingers, [](const Finger& finger) { return finger.isKnown && finger.touch.IsUp(); });
    touches.clear();
    for (Finger& finger : fingers) {
        Step(finger);
        if (finger.isKnown)
            touches.push_back(finger.touch);
    }
    if (!touches.empty())
        pointer = touches.front().position;
    wheel = std::exchange(nextWheel, {});
}

void Touches::Shutdown() {
    fingers.clear();
    touches.clear();
    pointer = wheel = nextWheel = {};
}

} // namespace engine
