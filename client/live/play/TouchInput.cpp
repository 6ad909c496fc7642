/*
 * Turns raw touches into playfield touches and decides which movements are new flicks. Update
 * first moves the last frame into a ring of ten earlier frames, then converts each touch and tests
 * its speed against that history and the finger's last flick. InitializeSafeArea must run before
 * Update, because positions stay in pixels without it. Forget and Reset keep old movements from
 * influencing a new contact or a new run.
 */
#include "client/live/play/TouchInput.h"

#include "client/app/extensions/NumberExtensions.h"
#include "client/data/options/Option.h"
#include "client/live/play/LiveConfig.h"
#include "engine/draw/Screen.h"

namespace Zav {
namespace {

constexpr float Steepest = 72; ///< maximum deviation from the vertical, in degrees, for a movement up or down

float AngleBetween(Vector2 a, Vector2 b) {
    // Vectors without a usable length count as parallel, which avoids a division by zero. The
    // clamp keeps rounding errors out of acos.
    const float lengths = std::sqrt(a.SquareLength() * b.SquareLength());
    return lengths < 1e-15f ? 0 : std::acos(std::clamp(Dot(a, b) / lengths, -1.f, 1.f)) * ToDegrees;
}

// Measures from straight up or straight down, whichever is nearer: (3, 1) is about 71.6 degrees
// off and passes, (4, 1) is about 76 and fails.
bool IsVertical(Vector2 speed) {
    return speed.Length() <= 1e-5f || AngleBetween(speed, {0, speed.y > 0 ? 1.f : -1.f}) < Steepest;
}

size_t Sensitivity() { return size_t(Option::Current().ScratchParameterIndex()); }

bool IsFlickSpeed(Vector2 speed) {
    // The thresholds are squared speeds, since they are compared with a squared length.
    return speed.SquareLength() >= LiveConfig::Instance().ScratchThresholds.at(Sensitivity());
}

bool IsSameDirection(Vector2 a, Vector2 b) {
    return AngleBetween(a, b) < LiveConfig::Instance().ScratchAngles.at(Sensitivity());
}

} // namespace

const Touch* TouchMap::Find(int fingerId) const {
    auto found = std::ranges::find(_touches, fingerId, &Touch::id);
    return found == _touches.end() ? nullptr : &*found;
}

void TouchMap::Remove(int fingerId) {
    std::erase_if(_touches, [&](const Touch& touch) { return touch.id == fingerId; });
}

void TouchInput::InitializeSafeArea() {
    _prevScratches.reserve(UsualFingers);
    const Rect area = Screen::SafeArea();
    const float ratio = area.height * 16 / 9 / area.width;
    // An area of 2400 by 1080 gives a ratio of 0.8 and a scale of 1.25 by 1, so its central 1920
    // pixels map to 0 to 1 and the sides lie outside that range.
    const Vector2 scale{std::max(1.f, 1 / ratio), std::max(1.f, ratio)};
    _multiplier = {scale.x / area.width, scale.y / area.height};
    _offset = (Vector2{1, 1} - scale) / 2 - area.Min() * _multiplier;
}

bool TouchInput::Update(float time) {
    if (Touches::All().empty())
        return false;
    // The oldest map comes to the front, is emptied and trades places with the last frame's
    // touches, so the maps' memory is reused.
    std::ranges::rotate(_touchesCache, std::prev(_touchesCache.end()));
    _touchesCache.front().Clear();
    std::swap(_touchesCache.front(), _touches);

    const float tapScale = Option::Current().TapScale();
    for (Touch touch : Touches::All()) {
        touch.position = touch.position * _multiplier + _offset;
        if (touch.key) { // a key stays on its lane whatever the lane width, and cannot flick
            _touches.Add(touch);
            continue;
        }
        // Scales around the centre: with a scale of 1.25, 0.9 becomes 0.82.
        touch.position.x = (touch.position.x - 0.5f) / tapScale + 0.5f;
        if (touch.phase == TouchPhase::Began)
            Forget(touch.id);
        const bool isMoved = touch.phase == TouchPhase::Moved;
        // IsFlick has already turned the movement into a speed, and a rejected move keeps it,
        // because IsContinued reads it in later frames. A finger that lifts without a flick gets
        // zero, which IsFlickedOff relies on.
        if ((isMoved || touch.phase == TouchPhase::Ended) && IsFlick(time, touch))
            Remember(time, touch);
        else if (isMoved)
            touch.phase = TouchPhase::Stationary;
        else
            touch.movement = {};
        _touches.Add(touch);
    }
    return true;
}

void TouchInput::Reset() {
    _touches.Clear();
    for (TouchMap& touches : _touchesCache)
        touches.Clear();
    _prevScratches.clear();
}

void TouchInput::Forget(int fingerId) {
    for (TouchMap& touches : _touchesCache)
        touches.Remove(fingerId);
    // Zero marks the entry as belonging to an earlier contact, while its slot stays for reuse.
    if (Scratch* scratch = FindScratch(fingerId))
        scratch->time = 0;
}

void TouchInput::Remember(float time, const Touch& touch) {
    if (Scratch* scratch = FindScratch(touch.id))
        *scratch = {touch, time};
    else
        _prevScratches.push_back({touch, time});
}

TouchInput::Scratch* TouchInput::FindScratch(int fingerId) {
    auto found = std::ranges::find(_prevScratches, fingerId, [](const Scratch& scratch) { return scratch.touch.id; });
    return found == _prevScratches.end() ? nullptr : &*found;
}

bool TouchInput::IsFlick(float time, Touch& touch) {
    // 80 pixels in 0.02 seconds at 400 dots per inch make 10 inches per second.
    touch.movement = touch.movement / (touch.duration * Touches::DotsPerInch());
    if (Option::Current().RestrictionVerticalScratch && !IsVertical(touch.movement))
        return false;
    if (!IsFlickSpeed(touch.movement))
        return false;
    if (!_touchesCache.front().Find(touch.id))
        return true;
    Scratch* last = FindScratch(touch.id);
    if (IsContinued(touch, last && last->time != 0))
        return false;
    if (!last || time - last->time > LiveConfig::Instance().ScratchInterval)
        return true;
    const float distance = (ToInches(last->touch.position) - ToInches(touch.position)).Length();
    if (distance <= LiveConfig::Instance().ScratchDistanceThresholds.at(Sensitivity())) {
        // Moves the reference point along with the finger but keeps the time, so the interval
        // still runs from the flick itself.
        last->touch = touch;
        return false;
    }
    return !IsSameDirection(touch.movement, last->touch.movement);
}

bool TouchInput::IsContinued(const Touch& touch, bool hasFlicked) const {
    const Option& option = Option::Current();
    // Looks back about 50 ms: 3 frames at a rate of 60.
    const int frameCount = Option::FrameRate.at(size_t(option.InGameFrameRateIndex)) / 20;
    bool wasFast = false;
    Vector2 sum;
    for (int k = 1; k <= frameCount && k <= int(_touchesCache.size()); ++k) {
        const Touch* before = _touchesCache[size_t(k - 1)].Find(touch.id);
        if (!before)
            break; // the finger was not down in earlier frames either
        sum += before->movement;
        const Vector2 average = sum / float(k);
        if (IsFlickSpeed(average)) {
            // A fast average in another direction means that the finger has turned, which can
            // start a new flick.
            if (!IsSameDirection(average, touch.movement))
                return false;
            wasFast |= IsFlickSpeed(before->movement);
        } else if (k == 1 && !hasFlicked)
            return false;
    }
    return wasFast;
}

Vector2 TouchInput::ToInches(Vector2 place) const {
    // Undoes the lane scaling. The centre and offset are left out because only differences between
    // two results are used.
    place.x *= Option::Current().TapScale();
    return InvertScale(place, _multiplier) / Touches::DotsPerInch();
}

} // namespace Zav
