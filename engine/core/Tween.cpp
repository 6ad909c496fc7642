/*
 * Animates values over time. One list holds the states of the running tweens; `UpdateAll` adds the
 * frame's time to each and calls `Go`, which turns the time into a round and a place within it. A
 * plain tween hands that to its step function, a sequence to its children, which leave the list at
 * the next update and run on their parent's time. Handles share the state with the list, so they
 * stay usable after `End` has called the completion callback and woken those who wait.
 */
#include "engine/core/Tween.h"

#include "engine/core/GameObject.h"
#include "engine/core/Scheduler.h"

#include <cmath>

namespace engine {

/// A part of a sequence: a tween or a callback.
struct Sequence::Child {
    float start;
    std::shared_ptr<State> tween;
    std::function<void()> callback;
};

struct Tween::State {
    using Child = Sequence::Child;

    float duration = 0, delay = 0;
    int loops = 1;
    Loop loop = Loop::Restart;
    Ease ease = Ease::Unset;
    bool isReal = false, isActive = true, hasStarted = false, isChild = false, hasOwner = false;
    uint64_t madeIn = Time::Frame();
    double time = 0; ///< since it was made, the delay included
    // Turns null when the component is destroyed; `hasOwner` tells that from a tween that was
    // never tied.
    Ptr<Component> owner;

    std::function<void(float)> step;
    std::function<void()> begin, completed;
    std::function<float(float)> curve;
    std::optional<Completion<>> ended;

    std::vector<Child> children; ///< of a sequence, in the order of their start
    double position = -1;        ///< of a sequence within its loop; -1 before its start
    int round = 0;

    /// An endless tween counts as one round where the length matters.
    float Length() const { return delay + duration * float(std::max(1, loops)); }

    /// Seeks to a time since the tween's creation. Returns true at the end.
    bool Go(double to) {
        // Callers run `End(true)` when this returns true. After the `End(false)` here that does
        // nothing, so the completion callback is not called.
        if (hasOwner && !owner) { // its target was destroyed; the rest of a sequence continues
            End(false);
            return true;
        }
        time = to;
        double since = to - delay;
        if (!hasStarted) {
            if (since < 0)
                return false;
            // Stays set when a sequence rewinds, so the start value is read only once.
            hasStarted = true;
            if (begin)
                begin();
        }
        // Negative when a sequence rewinds to before the delay; the tween then shows its start
        // value.
        since = std::max(since, 0.0);
        bool isEnd = loops >= 0 && since >= double(duration) * loops;
        // With duration 2 and 3 loops, 5 seconds are place 1 of round 2. From 6 seconds on it is
        // the end of round 2, not the start of a round 3.
        int nowRound = isEnd ? std::max(0, loops - 1) : duration > 0 ? int(since / duration) : 0;
        double place = isEnd ? duration : since - double(nowRound) * duration;
        if (!children.empty())
            GoSequence(nowRound, place);
        else if (step) {
            float t = duration > 0 ? float(place / duration) : 1;
            // The way back is mirrored before easing, so it retraces the same curve. With two
            // loops the tween therefore ends at its start value.
            if (loop == Loop::Yoyo && nowRound % 2)
                t = 1 - t;
            step(curve ? curve(t) : Eased(ease, t));
        }
        return isEnd;
    }

    void GoSequence(int toRound, double place) {
        // With duration 2 and `Loop::Restart`, going from 1.5 to place 0.25 of the next round
        // plays up to 2, rewinds to 0 and then plays to 0.25, so callbacks in the last half second
        // and those at 0 both run.
        for (; round < toRound; ++round) { // completes each round, so that no callback is skipped
            bool isBack = loop == Loop::Yoyo && round % 2;
            GoChildren(isBack ? 0 : duration);
            if (loop == Loop::Restart) {
                GoChildren(0); // backwards, which gives all targets their start values and calls nobody
                position = -1; // so that the next round also calls what is at its very start
            }
        }
        GoChildren(loop == Loop::Yoyo && round % 2 ? duration - place : place);
    }

    void GoChildren(double to) {
        double from = std::exchange(position, to);
        if (to >= from) {
            for (size_t i = 0; i < children.size(); ++i) {
                Child& child = children[i];
                if (child.start > to)
                    break;
                if (child.callback) {
                    // Calls what lies after `from`, up to and including `to`. Moving from 1 to 1.5
                    // calls a callback at 1.5 but not one at 1, whose turn was in the pass that
                    // ended there.
                    if (child.start > from)
                        child.callback();
                } else if (child.tween->isActive) {
                    if (child.tween->Go(to - child.start))
                        child.tween->End(true);
                }
            }
        } else {
            // Last child first: where several tweens move the same target, the earliest one writes
            // last and its start value stays.
            for (size_t i = children.size(); i-- > 0;) {
                Child& child = children[i];
                if (child.callback || child.start > from)
                    continue;
                // Finished tweens become active again for the next pass forward. The result of
                // `Go` is dropped, so going back completes nobody.
                child.tween->isActive = true;
                child.tween->Go(std::max(0.0, to - child.start));
            }
        }
    }

    void End(bool isComplete) {
        // Clearing the flag first makes further calls do nothing, including a `Stop` from within
        // the callback.
        if (!std::exchange(isActive, false))
            return;
        if (isComplete && completed)
            try {
                completed();
            } catch (...) { // must not keep those waiting who await the tween
                Scheduler::ReportUnobserved(std::current_exception());
            }
        if (ended)
            ended->Set();
    }

    // Plays the remaining time instead of just ending, so a tween still in its delay reads its
    // start value and a sequence calls its callbacks in order. An endless tween with duration 2
    // that has run for 5 seconds after its delay gets 3 loops and so ends at 6.
    void Complete() {
        if (!isActive)
            return;
        if (hasOwner && !owner) // its target was destroyed, for instance when a destroy token completes the tween
            return End(false);
        // An endless tween ends with the current round.
        if (loops < 0)
            loops = duration > 0 ? int(std::max(0.0, time - delay) / duration) + 1 : 1;
        Go(std::max(time, double(Length())));
        End(true);
    }
};

namespace {

std::vector<std::shared_ptr<Tween::State>> tweens;

std::shared_ptr<Tween::State> Add(float duration) {
    auto state = std::make_shared<Tween::State>();
    state->duration = std::max(0.f, duration);
    tweens.push_back(state);
    return state;
}

} // namespace

void Tween::UpdateAll() {
    const size_t count = tweens.size(); // tweens created meanwhile start in the next frame
    // Survivors move down and keep their order: if 1 and 3 of five are done, 0, 2 and 4 land in
    // the first three places and the other two places are erased. Tweens added meanwhile lie
    // behind `count` and stay.
    size_t kept = 0;
    for (size_t i = 0; i < count; ++i) {
        // The state lives outside the vector, so this reference holds even when a callback creates
        // tweens and the vector grows.
        State& tween = *tweens[i];
        if (tween.hasOwner && !tween.owner)
            tween.End(false);
        if (tween.isActive && !tween.isChild) {
            // A tween created in this frame shows its start value now, and moves from the next frame on.
            float passed = tween.madeIn == Time::Frame() ? 0 : tween.isReal ? Time::RealDelta() : Time::Delta();
            try {
                if (tween.Go(tween.time + passed))
                    tween.End(true);
            } catch (...) {
                Scheduler::ReportUnobserved(std::current_exception());
                tween.End(false);
            }
            // Whatever this end has made due runs before the next tween moves.
            if (!tween.isActive)
                Scheduler::RunDue();
        }
        // A child is dropped from the list here, as its sequence holds and drives it.
        if (tween.isActive && !tween.isChild) {
            if (kept != i)
                tweens[kept] = std::move(tweens[i]);
            ++kept;
        }
    }
    tweens.erase(tweens.begin() + ptrdiff_t(kept), tweens.begin() + ptrdiff_t(count));
    Scheduler::RunDue();
}

// Drops the tweens without ending them: no completion callback runs and `ended` is not set.
void Tween::Shutdown() { tweens.clear(); }

Tween Tween::Progress(float duration, std::function<void(float)> step, std::function<void()> begin) {
    auto state = Add(duration);
    state->step = std::move(step);
    state->begin = std::move(begin);
    return Tween(state);
}

// These do nothing on an empty handle and have no effect on a finished tween.

Tween& Tween::SetEase(Ease ease) {
    if (_state)
        _state->ease = ease;
    return *this;
}
// A curve wins over an `Ease`, whichever was set last; an empty one gives way to it again.
Tween& Tween::SetEase(std::function<float(float)> curve) {
    if (_state)
        _state->curve = std::move(curve);
    return *this;
}
Tween& Tween::SetDelay(float seconds) {
    if (_state)
        _state->delay = std::max(0.f, seconds);
    return *this;
}
Tween& Tween::SetLoops(int count, Loop loop) {
    if (_state)
        _state->loops = count, _state->loop = loop;
    return *this;
}
// Without effect inside a sequence, which passes its own time on to its children.
Tween& Tween::SetRealTime(bool isReal) {
    if (_state)
        _state->isReal = isReal;
    return *this;
}
Tween& Tween::OnComplete(std::function<void()> callback) {
    if (_state)
        _state->completed = std::move(callback);
    return *this;
}
Tween& Tween::TieTo(Component& owner) {
    if (_state)
        _state->owner = owner, _state->hasOwner = true;
    return *this;
}

void Tween::Complete() {
    if (auto state = _state) // a callback may drop this handle
        state->Complete();
}
void Tween::Stop() {
    if (auto state = _state)
        state->End(false);
}
bool Tween::IsPlaying() const { return _state && _state->isActive; }

Task<> Tween::Wait(CancellationToken token, WhenCanceled whenCanceled) const {
    // A tween that is over needs no wait, whatever the token says.
    if (!IsPlaying())
        return Done();
    if (!_state->ended)
        _state->ended.emplace();
    bool completes = whenCanceled == WhenCanceled::Complete || whenCanceled == WhenCanceled::CompleteQuietly;
    bool throws = whenCanceled == WhenCanceled::Stop || whenCanceled == WhenCanceled::Complete;
    return Hold(
        [tween = *this, ended = *_state->ended, token = std::move(token), completes, throws](Held) mutable -> Task<> {
            bool isCanceled = false;
            auto canceled = token.OnCancel([&] {
                isCanceled = true;
                // Both ways lead to `End`, which sets `ended` and so lets the wait below go on.
                completes ? tween.Complete() : tween.Stop();
            });
            co_await ended;
            if (isCanceled && throws)
                throw OperationCanceled();
        });
}

// ---- sequences

Sequence::Sequence() : Tween(Add(0)) {}

// Measures the tween now, so its delay, loops and children must be set beforehand; later changes
// would not move the end of the sequence.
Sequence& Sequence::Insert(float at, Tween tween) {
    if (!tween._state)
        return *this;
    tween._state->isChild = true;
    _last = at;
    return InsertChild({at, tween._state, nullptr}, tween._state->Length());
}

// Begins at the end of the longest part: after a tween of 2 seconds joined by one of 3, the next
// starts at 3.
Sequence& Sequence::Append(Tween tween) { return Insert(_state->duration, std::move(tween)); }

Sequence& Sequence::Join(Tween tween) { return Insert(_last, std::move(tween)); }

Sequence& Sequence::AppendInterval(float seconds) {
    // A tween joined after a pause thus begins together with the pause.
    _last = _state->duration;
    _state->duration += std::max(0.f, seconds);
    return *this;
}

Sequence& Sequence::AppendCallback(std::function<void()> callback) {
    return InsertCallback(_state->duration, std::move(callback));
}

Sequence& Sequence::InsertCallback(float at, std::function<void()> callback) {
    return InsertChild({at, nullptr, std::move(callback)}, 0);
}

Sequence& Sequence::InsertChild(Child child, float length) {
    _state->duration = std::max(_state->duration, child.start + length);
    auto& children = _state->children;
    // Goes behind others with the same start, so that parts at the same time run in the order in
    // which they were added.
    auto after = std::upper_bound(children.begin(), children.end(), child.start,
                                  [](float start, const Child& other) { return start < other.start; });
    children.insert(after, std::move(child));
    return *this;
}

// ---- common tweens

namespace {

/// Animates a property of a transform while the transform exists.
template <class T, class C> Tween Move(C& transform, T (C::*get)() const, void (C::*set)(T), T end, float duration) {
    // `TieTo` is what lets these functions do without a null check: once the transform is gone,
    // `Go` ends the tween before calling them.
    Ptr<C> target = transform;
    return Tween::To<T>([target, get] { return (target.Get()->*get)(); },
                        [target, set](T value) { (target.Get()->*set)(value); }, end, duration)
        .TieTo(transform);
}

/// Like the above, for one component of a vector, so that others can animate the rest at the same time.
template <class T, class C>
Tween Move(C& transform, T (C::*get)() const, void (C::*set)(T), float T::* axis, float end, float duration) {
    Ptr<C> target = transform;
    return Tween::To<float>([target, get, axis] { return (target.Get()->*get)().*axis; },
                            [target, get, set, axis](float value) {
                                // Read afresh in each step, so that a move along x keeps what one
                                // along y has just written.
                                T whole = (target.Get()->*get)();
                                whole.*axis = value;
                                (target.Get()->*set)(whole);
                            },
                            end, duration)
        .TieTo(transform);
}

RectTransform& AsRect(Transform& transform) { return transform.gameObject().rect(); }

} // namespace

Tween MoveTo(Transform& transform, Vector3 end, float duration) {
    return Move<Vector3, Transform>(transform, &Transform::Position, &Transform::SetPosition, end, duration);
}
Tween LocalMoveTo(Transform& transform, Vector3 end, float duration) {
    return Move<Vector3, Transform>(transform, &Transform::LocalPosition, &Transform::SetLocalPosition, end, duration);
}
Tween LocalMoveToX(Transform& transform, float end, float duration) {
    return Move<Vector3, Transform>(transform, &Transform::LocalPosition, &Transform::SetLocalPosition, &Vector3::x,
                                    end, duration);
}
Tween LocalMoveToY(Transform& transform, float end, float duration) {
    return Move<Vector3, Transform>(transform, &Transform::LocalPosition, &Transform::SetLocalPosition, &Vector3::y,
                                    end, duration);
}
Tween ScaleTo(Transform& transform, Vector3 end, float duration) {
    return Move<Vector3, Transform>(transform, &Transform::LocalScale, &Transform::SetLocalScale, end, duration);
}
Tween ScaleTo(Transform& transform, float end, float duration) { return ScaleTo(transform, {end, end, end}, duration); }
Tween LocalRotateTo(Transform& transform, Vector3 degrees, float duration) {
    return Move<Vector3, Transform>(transform, &Transform::LocalEulerAngles, &Transform::SetLocalEulerAngles, degrees,
                                    duration);
}
Tween AnchoredMoveTo(Transform& transform, Vector2 end, float duration) {
    return Move<Vector2, RectTransform>(AsRect(transform), &RectTransform::AnchoredPosition,
                                        &RectTransform::SetAnchoredPosition, end, duration);
}
Tween AnchoredMoveToX(Transform& transform, float end, float duration) {
    return Move<Vector2, RectTransform>(AsRect(transform), &RectTransform::AnchoredPosition,
                                        &RectTransform::SetAnchoredPosition, &Vector2::x, end, duration);
}
Tween AnchoredMoveToY(Transform& transform, float end, float duration) {
    return Move<Vector2, RectTransform>(AsRect(transform), &RectTransform::AnchoredPosition,
                                        &RectTransform::SetAnchoredPosition, &Vector2::y, end, duration);
}
// Animates the size delta, which is the size only where the anchors coincide: stretched over a
// parent 200 wide, an end of 50 gives a width of 250.
Tween SizeTo(Transform& transform, Vector2 end, float duration) {
    return Move<Vector2, RectTransform>(AsRect(transform), &RectTransform::SizeDelta, &RectTransform::SetSizeDelta, end,
                                        duration);
}

Tween LocalJumpTo(Transform& transform, Vector3 end, float height, int jumps, float duration) {
    Ptr<Transform> target = transform;
    auto start = std::make_shared<Vector3>();
    jumps = std::max(1, jumps);
    return Tween::Progress(
               duration,
               [=](float t) {
                   float arc = t * float(jumps) - std::floor(t * float(jumps));
                   Vector3 place = Lerp(*start, end, t);
                   // Adds a parabola that is 0 at both ends of a jump and 1 in its middle: with 2
                   // jumps, t = 0.25 is at full height and t = 0.5 touches down.
                   place.y += t >= 1 ? 0 : height * 4 * arc * (1 - arc);
                   target->SetLocalPosition(place);
               },
               [=] { *start = target->LocalPosition(); })
        .SetEase(Ease::Linear)
        .TieTo(transform);
}

Tween Shake(Transform& transform, float duration, Vector3 strength, int perSecond) {
    Ptr<Transform> target = transform;
    auto center = std::make_shared<Vector3>();
    return Tween::Progress(
               duration,
               [=](float t) {
                   // Three sine waves with unrelated frequencies look random, but are the same every time.
                   float angle = t * duration * float(perSecond) * Pi, calm = 1 - t;
                   // Half a wave takes pi, so at 10 per second x swings out 10 times a second, to
                   // alternating sides. The added 1 and 2 keep the axes from starting in step.
                   Vector3 swing{std::sin(angle), std::sin(angle * 1.31f + 1), std::sin(angle * 1.73f + 2)};
                   target->SetLocalPosition(t >= 1 ? *center : *center + strength * swing * calm);
               },
               [=] { *center = target->LocalPosition(); })
        .SetEase(Ease::Linear)
        .TieTo(transform);
}

} // namespace engine
