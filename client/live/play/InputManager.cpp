/*
 * Turns the touches and keys of each frame into fired notes, a slider position, empty sounds and a
 * byte log. UpdateStatus drives it: it reads the input, fires due automatic notes, gives each
 * touch to a held note, the slider or a lane, and only then moves the slider, derives its speed
 * and judges the first slide. Notes already held are judged through EvaluateHolding, which relies
 * on the slider position, speed and finger that UpdateStatus leaves. Pausing takes held notes and
 * the slider from their fingers, and TakeOver gives them to new ones during the replay.
 */
#include "client/live/play/InputManager.h"

#include "client/data/options/AssistOption.h"
#include "client/data/options/Option.h"
#include "client/live/notes/NoteManager.h"
#include "client/live/play/LiveConfig.h"
#include "client/live/play/SoundManager.h"
#include "client/live/play/TouchView.h"
#include "client/live/stage/effects/TapEffectManager.h"
#include "engine/core/Time.h"
#include "engine/input/KeyFingers.h"

COMPONENT(Zav::InputManager)

namespace Zav {
namespace {

constexpr float TouchToLane = 8.53242f; // the width of the playfield in lanes
constexpr float SliderLeftEdge = 0.2f, SliderRightEdge = 0.8f;
constexpr float Never = std::numeric_limits<float>::max();

/// The slider position of a touch. For keys it is rounded to a lane, so that rounding errors cannot change the result.
float GetSliderLane(const Touch& touch) {
    // At x = 0.6 the offset is about 0.85 lanes, which a key rounds to 1. At the slider's edge, x
    // = 0.8, it is about 2.56 and is clamped to the outermost lane.
    const float offset = std::clamp((touch.position.x - 0.5f) * TouchToLane, -2.f, 2.f);
    return (touch.key ? std::round(offset) : offset) + float(Lane::CenterId);
}

Touch AsFlick(Touch touch) {
    touch.phase = TouchPhase::Moved;
    return touch;
}

bool IsOverSlider(const Touch& touch) {
    return touch.position.x >= SliderLeftEdge && touch.position.x <= SliderRightEdge;
}

bool IsSlide(const Note& note) { return note.Data->Type == NoteType::Slide; }
/// In simple mode, the notes on turntables look like taps and are tapped.
bool IsScratch(const Note& note) {
    return note.VisualType == NoteType::ScratchLeft || note.VisualType == NoteType::ScratchRight;
}
// Relies on the order of Evaluation: a value's place before or after Bad decides whether it fires
// notes.
bool IsHit(Evaluation evaluation) { return evaluation <= Evaluation::Bad; }
/// Whether nobody plays the note, because the live wants its assisted notes to be missed.
bool IsLeftOut(const Note& note) { return note.IsAuto() && AssistOption::Current().DisableJudge; }

/// Whether the slider hits the slide note from there: it may be one lane off, or anywhere along a flick.
bool IsSlideTarget(const Note& note, float sliderPosition) {
    // For lane 3 and direction 2 the slider may be anywhere from 2 to 6; for direction -2, from 0
    // to 4; without a direction, from 2 to 4.
    const float distance = sliderPosition - float(note.Data->LaneId), reach = float(note.Data->Direction);
    return std::min(reach, 0.f) - 1 <= distance && distance <= std::max(reach, 0.f) + 1;
}

/// Whether the slide requires a movement, at this node or the next one.
bool Moves(const Note& slide) {
    if (slide.Data->Direction)
        return true;
    const Note* next = slide.Next.Get();
    if (!next)
        return false;
    // Looking one node further makes a straight piece count if the movement starts at its end:
    // lanes 3, 3, 4 move, while 3, 3, 3, 4 do not yet.
    const Note* afterNext = next->Next.Get();
    return next->Data->Direction || next->Data->LaneId != slide.Data->LaneId ||
           (afterNext && afterNext->Data->LaneId != next->Data->LaneId);
}

/// Whether a touch between two notes means the first: the one that is nearer in time or, of simultaneous ones, in
/// place.
bool IsMeantRather(const Note& note, const Note& other, const Touch& touch) {
    // Equality favours the first argument, so the order in which callers pass the notes settles
    // ties. With 0.05 s left for one note and 0.03 s gone since the other, the other is meant.
    return Approximately(note.Data->Time, other.Data->Time)
               ? note.Lane->GetHorizontalDistance(touch) <= other.Lane->GetHorizontalDistance(touch)
               : std::abs(note.RemainingTime()) <= std::abs(other.RemainingTime());
}

} // namespace

void InputManager::Initialize() {
    // The notes must still be in the waiting list when this runs, because the slider's first and
    // last lanes are read from it.
    const auto& waiting = _noteManager->WaitingNotes();
    _logs.reserve(waiting.size() * 3);
    _touchedFingerIds.reserve(TouchInput::UsualFingers);
    const auto isSlide = [](const Ptr<Note>& note) { return IsSlide(*note); };

    const auto first = std::ranges::find_if(waiting, isSlide);
    _sliderPosition = float(first == waiting.end() ? Lane::CenterId : (*first)->Data->LaneId);
    const auto last = std::find_if(waiting.rbegin(), waiting.rend(), isSlide);
    _finishSliderLane = Lane::CenterId;
    if (last != waiting.rend()) {
        const Note* end = last->Get();
        while (end->Next)
            end = end->Next.Get();
        // A final flick carries the slider on: a chain that ends on lane 3 with direction 2 leaves
        // it at 5. GetSliderTarget returns this lane once no slide remains.
        _finishSliderLane = float(end->Data->LaneId + end->Data->Direction);
    }
}

void InputManager::InitializeSafeArea() {
    _touchInput.InitializeSafeArea();
    KeyFingers::SetOn(true);
}

// Undoes the switch made in InitializeSafeArea, which does not belong to this instance and would
// outlast it.
void InputManager::OnDestroy() { KeyFingers::SetOn(false); }

void InputManager::Reset() {
    _logs.clear();
    _touchedFingerIds.clear();
    _touchInput.Reset();
}

void InputManager::UpdateStatus() {
    // Must be stored before any touch moves the slider, since the speed is the difference between
    // the two positions.
    _prevSliderPosition = _sliderPosition;
    const bool hasTouches = _touchInput.Update(_soundManager->Time());
    ShowTouches();
    if (_soundManager->IsPaused())
        return LetGo();
    if (_soundManager->IsFinished())
        return;
    if (!AssistOption::Current().DisableJudge)
        FireAutoNotes();
    // The last movement of a finger counts in the frame in which it is lifted, so it still has the slider there.
    const Touch* holder = hasTouches ? _touchInput.Current().Find(_sliderFingerId) : nullptr;
    if (!holder || holder->phase == TouchPhase::Canceled || holder->phase == TouchPhase::Began) // another finger's
        _sliderFingerId = NoFinger;
    if (hasTouches)
        for (const Touch& touch : _touchInput.Current())
            HandleTouch(TouchInput::IsFlickedOff(touch) ? AsFlick(touch) : touch);
    // Set only after the touches are handled, so CanTouchSlider still sees the previous frame's
    // value. UpdateSlider may replace it when the slider is assisted.
    _isHoldingSlider = _sliderFingerId != NoFinger;
    UpdateSlider();
    UpdateSliderSpeed();
    JudgeFirstSlide();
}

void InputManager::ShowTouches() {
    // Views and touches are paired in order. Spare views are hidden, and touches beyond the last
    // view are not drawn.
    auto touch = _touchInput.Current().begin();
    for (const Ptr<TouchView>& view : touchViews)
        if (touch == _touchInput.Current().end())
            view->gameObject().SetActive(false);
        else
            view->Set(*touch++);
}

void InputManager::FireAutoNotes() {
    const auto& notes = _noteManager->DisplayNotes();
    // Stops at the first note that is not due yet, which relies on the list being in order of
    // time.
    for (size_t i = 0; i < notes.size() && notes[i]->IsPassedJustTime();)
        if (notes[i]->IsAuto())
            _noteManager->FireNote(notes[i], Evaluation::JustPerfect); // firing removes the note from the list
        else
            ++i;
}

// ---- touches

void InputManager::HandleTouch(const Touch& touch) {
    // A finger whose landing fired a note is spent: its later movements cannot hit another note or
    // play an empty sound. Only a new landing with the same id makes it count again.
    if (auto touched = std::ranges::find(_touchedFingerIds, touch.id); touched != _touchedFingerIds.end()) {
        if (touch.phase != TouchPhase::Began)
            return;
        _touchedFingerIds.erase(touched);
    }
    // The order of the branches ranks the claims on a touch: the finger that has the slider keeps
    // it, then notes waiting for a new finger are served, and only what is left over may tap or
    // begin a slide.
    const SliderTouch sliderTouch{touch, GetSliderLane(touch)};
    if (touch.key == KeyAction::Slide)
        HandleSliderKey(sliderTouch);
    else if (touch.id == _sliderFingerId)
        _sliderPosition = sliderTouch.lane;
    else if (TakeOver(sliderTouch))
        return;
    else if (touch.key)
        HandleLaneKey(touch);
    else if (Option::Current().EnableNearestLaneEvaluation)
        HandleTouchByNearestLane(sliderTouch);
    else if (CanTouchSlider(touch) && !IsLaneTouch(sliderTouch))
        BeginSliderTouch(sliderTouch);
    else if (touch.phase == TouchPhase::Began || touch.phase == TouchPhase::Moved)
        TouchOrScratch(touch);
}

void InputManager::TouchOrScratch(const Touch& touch) {
    if (IsHeldBy(touch.id))
        return;
    // Firing changes this list, so the loop has to end as soon as ProceedNote succeeds. A note
    // awaiting its flick ends it too, which keeps the tap silent.
    for (const Ptr<Note>& note : _noteManager->DisplayNotes())
        if (ProceedNote(*note, touch) || AwaitsFlick(*note, touch))
            return;
    PlayEmpty(touch);
}

void InputManager::HandleTouchByNearestLane(const SliderTouch& sliderTouch) {
    const Touch& touch = sliderTouch.touch;
    if ((touch.phase != TouchPhase::Began && touch.phase != TouchPhase::Moved) || IsHeldBy(touch.id))
        return;
    Note* note = GetNearestLaneNote(touch);
    if (!CanTouchSlider(touch)) {
        // The result is ignored on purpose of silence: a turntable note that awaits a flick may
        // refuse a tap, and no empty sound follows.
        if (note)
            ProceedNote(*note, touch);
        else
            PlayEmpty(touch);
        return;
    }
    if (!note) {
        if (IsLaneTouch(sliderTouch))
            PlayEmpty(touch);
        else
            BeginSliderTouch(sliderTouch);
        return;
    }
    const Note* slide = GetHoldableSlideNote(sliderTouch);
    // The slide is passed first and therefore wins a tie against the lane note.
    if (slide && IsMeantRather(*slide, *note, touch))
        BeginSliderTouch(sliderTouch);
    else
        ProceedNote(*note, touch);
}

Note* InputManager::GetNearestLaneNote(const Touch& touch) const {
    Note* best = nullptr;
    Note* scratch = nullptr;
    // Reads `best`, so it may be called only once there is one. A candidate must be no farther and
    // no later: at distance 0.1 but 0.2 s later it does not replace a note at distance 0.4; at the
    // same time it does.
    auto isNearer = [&](const Note& note) {
        const float distance = note.Lane->GetHorizontalDistance(touch),
                    bestDistance = best->Lane->GetHorizontalDistance(touch);
        const float time = note.Data->OverallTime, bestTime = best->Data->OverallTime;
        return (distance < bestDistance || Approximately(distance, bestDistance)) &&
               (time <= bestTime || Approximately(time, bestTime));
    };
    for (const Ptr<Note>& candidate : _noteManager->DisplayNotes()) {
        Note& note = *candidate;
        if (AwaitsFlick(note, touch))
            scratch = &note;
        else if (note.Lane->IsTarget(touch) && !note.IsAuto() && IsHit(note.GetEvaluation(touch)) &&
                 (!best || isNearer(note)))
            best = &note;
    }
    // With only one kind found, that one is returned, and null if there is neither.
    if (!scratch || !best)
        return scratch ? scratch : best;
    return IsMeantRather(*best, *scratch, touch) ? best : scratch;
}

/// Whether a scratch note is due and waits for a flick. A tap on its turntable is then no mistake. A wide touch area
/// reaches into the next lane, whose taps are not meant for the turntable.
bool InputManager::AwaitsFlick(const Note& note, const Touch& touch) const {
    return touch.phase == TouchPhase::Began && IsScratch(note) && !note.IsAuto() &&
           GetNearestLane(touch) == note.Lane.get() && IsComboContinuable(LiveConfig::Instance().GetEvaluation(note));
}

bool InputManager::ProceedNote(Note& note, const Touch& touch) {
    const Evaluation evaluation = note.GetEvaluation(touch);
    if (note.IsAuto() || !IsHit(evaluation))
        return false;
    // Set before firing, so that a note which goes on to be held already has its finger.
    note.FingerId = touch.id;
    _noteManager->FireNote(note, evaluation);
    // Only landings are recorded. A finger that hit a note by moving stays free to flick the next
    // one.
    if (touch.phase == TouchPhase::Began)
        _touchedFingerIds.push_back(touch.id);
    AddLog(touch);
    return true;
}

const Lane* InputManager::GetNearestLane(const Touch& touch) const {
    const Lane* nearest = nullptr;
    for (const auto& lane : _noteManager->Lanes())
        if (lane->IsTarget(touch) &&
            (!nearest || lane->GetHorizontalDistance(touch) < nearest->GetHorizontalDistance(touch)))
            nearest = lane.get();
    // Null if the touch is in no lane's area. At equal distances the lane that comes first in the
    // list stays.
    return nearest;
}

void InputManager::PlayEmpty(const Touch& touch) {
    const Lane* nearest = GetNearestLane(touch);
    // A flick on a tap lane or a tap on a turntable is no mistake.
    if (!nearest || touch.phase == (nearest->Soflanable ? TouchPhase::Moved : TouchPhase::Began))
        return;
    _tapEffectManager->PlayEmpty(*nearest);
    _soundManager->SE().Play(nearest->SoundIndex,
                             nearest->Soflanable ? LiveSECategory::TapEmpty : LiveSECategory::ScratchEmpty,
                             Evaluation::Perfect);
}

// At 10 s the time is 2500; with x = 0.5 the place is 32, and a tap then gives the bytes 6, 56 and
// 36. The upper bits yield 1 * 2048 + 14 * 32 + 4 = 2500 again. Times from 131072 steps on, about
// 524 s, wrap around.
void InputManager::AddLog(const Touch& touch) {
    // Packs 17 bits of time in steps of 4 ms, 6 bits of horizontal position, and 1 bit for a tap. The position is in
    // the lowest bits of each byte.
    const auto time = uint32_t(Truncate(double(_soundManager->Time() * 250.f)));
    // The right edge, x = 1, would give 64 and need a seventh bit, so it is clamped to 63.
    const auto place = uint32_t(std::clamp(Truncate(double(touch.position.x * 64.f)), 0, 63));
    const uint32_t isTap = touch.phase == TouchPhase::Began;
    _logs.push_back(uint8_t((time >> 9 & 0xFC) | place >> 4));
    _logs.push_back(uint8_t((time >> 3 & 0xFC) | (place >> 2 & 3)));
    _logs.push_back(uint8_t(time << 3 | isTap << 2 | (place & 3)));
}

bool InputManager::IsHeldBy(int fingerId) const {
    return std::ranges::any_of(_noteManager->HoldingNotes(),
                               [&](const Ptr<Note>& note) { return note->FingerId == fingerId; });
}

// ---- keys

void InputManager::HandleLaneKey(const Touch& key) {
    if (key.phase != TouchPhase::Began)
        return;
    // A flick key offers two readings: turntable notes see a movement, other notes the plain
    // press. An empty stroke counts as a flick, so it is silent on a tap lane.
    const Touch stroke = key.key == KeyAction::Flick ? AsFlick(key) : key;
    const Lane* lane = GetNearestLane(key);
    for (const Ptr<Note>& note : _noteManager->DisplayNotes())
        if (note->Lane.get() == lane && ProceedNote(*note, IsScratch(*note) ? stroke : key))
            return;
    PlayEmpty(stroke);
}

/// Moves the slider to the key's lane. That counts as a flick, and as a new one for every key.
void InputManager::HandleSliderKey(const SliderTouch& key) {
    if (key.touch.IsUp() || AssistOption::Current().SliderViaMode())
        return;
    // A key that is merely held down is stationary and keeps the mark of its last flick, so it
    // does not flick again.
    if (key.touch.phase != TouchPhase::Stationary)
        _flickedInertia = 0;
    // Unlike in BeginSliderTouch, the previous position stays, so the jump produces speed: two
    // lanes within 1/60 s make 120 lanes per second.
    _sliderPosition = key.lane;
    _sliderFingerId = key.touch.id;
}

/// A key holds a note wherever the note leads, and another key on that lane may take the hold over.
Evaluation InputManager::EvaluateHoldingKey(Note& note, Touch key) {
    // On release, looks for a pressed key of the same kind on the next node's lane that holds
    // nothing yet. Handing the note to it and returning None keeps the hold alive.
    if (key.IsUp())
        for (const Touch& other : _touchInput.Current())
            if (other.key == key.key && !other.IsUp() && GetNearestLane(other) == note.Next->Lane.get() &&
                !IsHeldBy(other.id)) {
                note.FingerId = other.id;
                return Evaluation::None;
            }
    // Changes only the local copy: the key is judged as if it were in the middle of the next
    // node's lane.
    key.position.x = note.Next->Lane->CenterX;
    return note.Next->GetEvaluation(key);
}

// ---- lane or slider

std::span<const Ptr<Note>> InputManager::GetNextNotes() const {
    constexpr size_t Most = 3;
    // The result is a view into the display list, so it must not be used after a note has been
    // fired.
    const std::span<const Ptr<Note>> notes = _noteManager->DisplayNotes();
    return notes.first(std::min(notes.size(), Most));
}

// Despite the name, the time limit is that of Bad, before and after the note. Slides are compared
// with the lane position, other notes with the touch area.
bool InputManager::IsInGoodRange(const Note& note, const SliderTouch& touch) const {
    return std::abs(note.RemainingTime()) < LiveConfig::Instance().BadTime() &&
           (IsSlide(note) ? IsSlideTarget(note, touch.lane) : note.Lane->IsTarget(touch.touch));
}

const Note* InputManager::GetCloserNode(const Note& slide, const SliderTouch& touch) const {
    // The next node must be both nearer in time and within reach; otherwise the given node is
    // returned, even if it is out of range itself.
    const Note* next = slide.Next.Get();
    return next && std::abs(slide.RemainingTime()) > std::abs(next->RemainingTime()) && IsInGoodRange(*next, touch)
               ? next
               : &slide;
}

bool InputManager::IsLaneTouch(const SliderTouch& touch) const {
    const AssistOption& assist = AssistOption::Current();
    if (assist.SliderViaMode())
        return true;
    if (assist.TapViaMode() && assist.ScratchViaMode())
        return false;
    const bool isAboveBorder = touch.touch.position.y > Option::Current().TapSlideBorder();
    // A separated playfield is decided by height alone. The notes nearby matter only in the other
    // mode, which falls back on the border when they settle nothing.
    if (Option::Current().EvaluationType == EvaluationType::Separated)
        return isAboveBorder;

    const Note* candidate = nullptr; // the slide that the touch may target
    bool isSlideHeld = false, isSlideNearby = false;
    for (const Ptr<Note>& note : _noteManager->HoldingNotes()) {
        if (!IsSlide(*note))
            continue;
        isSlideHeld = true;
        const bool isNextNearby = IsInGoodRange(*note->Next, touch);
        if ((isNextNearby || IsInGoodRange(*note, touch)) && Moves(*note))
            candidate = GetCloserNode(*note, touch);
        isSlideNearby |= isNextNearby;
    }
    for (const Ptr<Note>& next : GetNextNotes()) {
        const Note& note = *next;
        if (note.IsAuto() || !IsInGoodRange(note, touch))
            continue;
        // The first lane note in range decides. It loses only to a moving slide that is strictly
        // nearer: with 0.02 s to the slide and 0.05 s to the note, the touch goes to the slider.
        // Straight slides do not compete.
        if (!IsSlide(note))
            return !candidate || std::abs(candidate->RemainingTime()) >= std::abs(note.RemainingTime());
        isSlideNearby = true;
        if (!candidate && Moves(note))
            candidate = GetCloserNode(note, touch);
    }
    // Without a lane note in range, a slide in reach claims the touch, and so does a held slide if
    // the touch is less than a lane from the slider.
    if (isSlideNearby || (isSlideHeld && std::abs(_sliderPosition - touch.lane) < 1))
        return false;
    return isAboveBorder;
}

const Note* InputManager::GetHoldableSlideNote(const SliderTouch& touch) const {
    const Option& option = Option::Current();
    if (AssistOption::Current().SliderViaMode() ||
        (option.EvaluationType == EvaluationType::Separated && touch.touch.position.y > option.TapSlideBorder()))
        return nullptr;
    const Note* held = nullptr;
    for (const Ptr<Note>& note : _noteManager->HoldingNotes())
        if (IsSlide(*note) && (IsInGoodRange(*note, touch) || IsInGoodRange(*note->Next, touch)) && Moves(*note))
            held = GetCloserNode(*note, touch);
    // A held slide comes first only for a touch close to the slider. Farther away, an upcoming
    // slide is preferred, and the held one is the last resort.
    if (held && std::abs(_sliderPosition - touch.lane) < 1)
        return held;
    for (const Ptr<Note>& next : GetNextNotes())
        if (const Note& note = *next; !note.IsAuto() && IsSlide(note) && IsInGoodRange(note, touch) && Moves(note))
            return GetCloserNode(note, touch);
    return held;
}

// ---- the slider

bool InputManager::IsSliderFree() const {
    const Touch* holder = _touchInput.Current().Find(_sliderFingerId);
    return !holder || holder->IsUp();
}

bool InputManager::CanTouchSlider(const Touch& touch) const {
    // One finger may replace another within a frame.
    return (!_isHoldingSlider || IsSliderFree()) && touch.phase == TouchPhase::Began && IsOverSlider(touch);
}

void InputManager::BeginSliderTouch(const SliderTouch& touch) {
    _sliderPosition = touch.lane;
    // If another finger took the slider earlier in this frame, the previous position stays, and
    // the jump to this finger counts as movement.
    if (IsSliderFree()) {
        _prevSliderPosition = _sliderPosition; // a jump is not a movement of the slider
        _flickedInertia = 0;
    }
    _sliderFingerId = touch.touch.id;
}

const Note* InputManager::GetHeldSlide() const {
    const auto& notes = _noteManager->HoldingNotes();
    const auto found = std::ranges::find_if(notes, [](const Ptr<Note>& note) { return IsSlide(*note); });
    return found == notes.end() ? nullptr : found->Get();
}

std::pair<float, float> InputManager::GetSliderTarget() const {
    auto isSlide = [](const Ptr<Note>& note) { return IsSlide(*note); };
    const auto& shown = _noteManager->DisplayNotes();
    if (auto next = std::ranges::find_if(shown, isSlide); next != shown.end())
        return {float((*next)->Data->LaneId), (*next)->Time()};
    const auto& waiting = _noteManager->WaitingNotes();
    if (auto next = std::ranges::find_if(waiting, isSlide); next != waiting.end())
        return {float((*next)->Data->LaneId), (*next)->Time()};
    // `Never` as the time makes the remaining time huge, so UpdateSlider glides to the final lane
    // at its slowest rate.
    return {_finishSliderLane, Never};
}

void InputManager::UpdateSlider() {
    const AssistOption& assist = AssistOption::Current();
    if (assist.DisableJudge)
        return;
    const Note* held = GetHeldSlide();
    // An assisted slider follows the held slide: halfway between lanes 2 and 4 it stands at 3.
    // Between slides it counts as not held and glides like a free one.
    if (assist.SliderViaMode()) {
        _isHoldingSlider = held != nullptr;
        if (held)
            _sliderPosition =
                engine::Lerp(float(held->Data->LaneId), float(held->Next->Data->LaneId), held->NextSoflanRate());
    }
    if (_isHoldingSlider || held)
        return;
    // Moves the slider smoothly to the start of the next slide, in time for it.
    const auto [lane, time] = GetSliderTarget();
    const float left = time - _soundManager->Time();
    // At 60 frames per second the ratio is 0.025 / left: 0.1 s before the slide a quarter of the
    // way is covered, and from 0.025 s on all of it. Zero is caught before the division, and a
    // time already past gives the minimum of 0.1.
    const float step = left == 0 ? 1 : std::clamp(Time::Delta() * 0.025f * 60 / left, 0.1f, 1.f);
    _sliderPosition += step * (lane - _sliderPosition);
}

void InputManager::UpdateSliderSpeed() {
    const float seconds = Time::Delta();
    _sliderSpeed = seconds > 0 ? (_sliderPosition - _prevSliderPosition) / seconds : 0;
    // After a flick to the right, another one to the right counts only once the slider has moved
    // back fast enough or has been let go. The product is negative when the directions differ.
    const bool hasTurned =
        std::abs(_sliderSpeed) >= LiveConfig::Instance().SFlickThreshold && _sliderSpeed * _flickedInertia < 0;
    if (_sliderFingerId == NoFinger || hasTurned)
        _flickedInertia = 0;
}

void InputManager::JudgeFirstSlide() {
    // While a slide is held, its nodes are judged through EvaluateHolding, so a new slide has to
    // wait here.
    if (GetHeldSlide())
        return;
    const auto notes = GetNextNotes();
    const auto slide = std::ranges::find_if(notes, [](const Ptr<Note>& note) { return IsSlide(*note); });
    if (slide == notes.end())
        return;
    if (const Evaluation evaluation = EvaluateSlide(**slide); IsHit(evaluation))
        _noteManager->FireNote(*slide, evaluation);
}

bool InputManager::IsSlideDue(const Note& note) const {
    if (!IsSlide(note))
        return false;
    const float direction = float(note.Data->Direction);
    // A node without a direction is never hit early; it is due from its exact time on. A flick
    // depends on the slider's finger and speed instead.
    if (direction == 0)
        return note.IsPassedJustTime();
    const float threshold = LiveConfig::Instance().SFlickThreshold;
    return _sliderFingerId != NoFinger && _flickedInertia * direction <= 0 &&
           (direction > 0 ? _sliderSpeed >= threshold : _sliderSpeed <= -threshold);
}

Evaluation InputManager::EvaluateSlide(const Note& note) {
    // Checked before IsLeftOut, so that notes nobody plays still end as misses.
    if (note.IsPassedMissTime())
        return Evaluation::Miss;
    if (IsLeftOut(note) || !IsSlideDue(note) || !IsSlideTarget(note, _sliderPosition))
        return Evaluation::None;
    const Evaluation evaluation = LiveConfig::Instance().GetEvaluation(note);
    const bool isFlick = note.Data->Direction != 0;
    // A slide leads to its flick's lane, so a movement that is much too early is not the flick yet.
    if (evaluation == Evaluation::Miss || (isFlick && evaluation == Evaluation::Bad && note.RemainingTime() > 0))
        return Evaluation::None;
    // This makes the method more than a query: a successful flick is marked as used, so a second
    // call for the same movement could give another result.
    _flickedInertia = isFlick ? _sliderSpeed : 0; // other nodes may be passed at any speed
    return evaluation;
}

bool InputManager::IsSlideTargetFormerFrame(const Note& note) const {
    return !IsLeftOut(note) && IsSlideTarget(note, _prevSliderPosition);
}

// ---- held notes

Evaluation InputManager::EvaluateHolding(Note& note) {
    // None means that the hold goes on. A held note must have a next node, which is the one judged
    // here.
    if (note.IsAuto())
        return note.Next->IsPassedJustTime() ? Evaluation::JustPerfect : Evaluation::None;
    if (IsSlide(note))
        return EvaluateSlide(*note.Next);
    const Touch* touch = _touchInput.Current().Find(note.FingerId);
    if (_soundManager->IsReplaying() && (!touch || touch->IsUp())) {
        note.FingerId = NoFinger; // until another finger takes over
        return Evaluation::None;
    }
    // Outside a replay a vanished finger loses the note. One that is just being lifted is still in
    // the list, and its release is judged below.
    if (!touch)
        return Evaluation::Miss;
    return touch->key ? EvaluateHoldingKey(note, *touch) : note.Next->GetEvaluation(*touch);
}

// Clearing the fingers marks the notes as ownerless, which is what TakeOver looks for. Forgetting
// the spent fingers lets those still on the screen take part again.
void InputManager::LetGo() {
    for (const Ptr<Note>& note : _noteManager->HoldingNotes())
        note->FingerId = NoFinger;
    _sliderFingerId = NoFinger;
    _touchedFingerIds.clear();
}

bool InputManager::TakeOver(const SliderTouch& sliderTouch) {
    const Touch& touch = sliderTouch.touch;
    if (!_soundManager->IsReplaying() || touch.IsUp() || IsHeldBy(touch.id))
        return false;
    // The finger may rest on the note's lane or on that of its next node, because the hold may
    // already be on its way between them.
    for (const Ptr<Note>& note : _noteManager->HoldingNotes())
        if (note->FingerId == NoFinger && !note->IsAuto() && !IsSlide(*note) &&
            (note->Lane->IsTarget(touch) || note->Next->Lane->IsTarget(touch))) {
            note->FingerId = touch.id;
            return true;
        }
    // No landing is required here, unlike in CanTouchSlider, so a finger already resting on the
    // slider can pick it up.
    const bool takesSlider = !touch.key && IsSliderFree() && IsOverSlider(touch) && !IsLaneTouch(sliderTouch);
    if (takesSlider)
        BeginSliderTouch(sliderTouch);
    return takesSlider;
}

} // namespace Zav
