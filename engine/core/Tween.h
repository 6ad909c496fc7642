#pragma once
#include "engine/core/Component.h"
#include "engine/core/Ease.h"
#include "engine/core/Math.h"

#include <functional>
#include <memory>

namespace engine {

enum class Loop {
    Restart, ///< each time from the start
    Yoyo,    ///< there and back
};

/// What cancelling does to a tween that is awaited.
enum class WhenCanceled {
    Stop,        ///< the value stays where it is
    Complete,    ///< the value jumps to its end and callbacks run, those of a whole sequence in their order
    StopQuietly, ///< like the two above, but the wait returns normally instead of throwing OperationCanceled
    CompleteQuietly,
};

/// Animates a value over time. It starts automatically in the frame after its creation, and reads its start value then.
///
/// This is a handle: copies refer to the same tween, and calls on a finished or stopped tween do nothing.
class Tween {
  public:
    Tween() = default;

    /// Calls back with the eased progress from 0 to 1 (beyond that for overshooting easings). `begin` runs before the
    /// first step, to read the start value.
    static Tween Progress(float duration, std::function<void(float)> step, std::function<void()> begin = nullptr);
    /// Moves from one value to another.
    template <class T> static Tween Between(T from, T to, float duration, std::function<void(T)> set);
    /// Animates from the value read when the tween starts.
    template <class T> static Tween To(std::function<T()> get, std::function<void(T)> set, T end, float duration);

    Tween& SetEase(Ease ease);
    Tween& SetEase(std::function<float(float)> curve);
    Tween& SetDelay(float seconds);
    Tween& SetLoops(int count, Loop loop = Loop::Restart); ///< -1: for ever
    Tween& SetRealTime(bool isReal = true);                ///< keeps running while the game is paused
    Tween& OnComplete(std::function<void()> callback);
    /// Stops the tween when the component is destroyed. Tweens of transforms and graphics are tied automatically.
    Tween& TieTo(Component& owner);

    void Complete();
    void Stop();

    bool IsPlaying() const; ///< neither finished nor stopped

    /// Completes when the tween has finished or was stopped.
    Task<> Wait(CancellationToken token = {}, WhenCanceled whenCanceled = WhenCanceled::Stop) const;

    /// Advances all tweens. Only the frame loop calls it.
    static void UpdateAll();
    static void Shutdown();

    struct State;

  protected:
    friend class Sequence;
    explicit Tween(std::shared_ptr<State> state) : _state(std::move(state)) {}

    std::shared_ptr<State> _state;
};

/// Tweens, pauses and callbacks, in sequence or in parallel.
class Sequence : public Tween {
  public:
    Sequence();

    Sequence& Append(Tween tween);           ///< after everything so far
    Sequence& Join(Tween tween);             ///< begins with the one appended last
    Sequence& Insert(float at, Tween tween); ///< begins at a time of the sequence
    Sequence& AppendInterval(float seconds);
    Sequence& AppendCallback(std::function<void()> callback);
    Sequence& InsertCallback(float at, std::function<void()> callback);

    struct Child;

  private:
    Sequence& InsertChild(Child child, float length);

    float _last = 0; ///< where the tween appended last begins
};

// ---- common tweens

Tween MoveTo(Transform& transform, Vector3 end, float duration);
Tween LocalMoveTo(Transform& transform, Vector3 end, float duration);
Tween LocalMoveToX(Transform& transform, float end, float duration);
Tween LocalMoveToY(Transform& transform, float end, float duration);
Tween ScaleTo(Transform& transform, Vector3 end, float duration);
Tween ScaleTo(Transform& transform, float end, float duration); ///< all three axes
/// Interpolates each angle numerically, so several full turns are possible.
Tween LocalRotateTo(Transform& transform, Vector3 degrees, float duration);
Tween AnchoredMoveTo(Transform& transform, Vector2 end, float duration);
Tween AnchoredMoveToX(Transform& transform, float end, float duration);
Tween AnchoredMoveToY(Transform& transform, float end, float duration);
Tween SizeTo(Transform& transform, Vector2 end, float duration);
/// Moves in arcs of that height.
Tween LocalJumpTo(Transform& transform, Vector3 end, float height, int jumps, float duration);
/// Shakes with decreasing strength and returns to the start position.
Tween Shake(Transform& transform, float duration, Vector3 strength, int perSecond = 10);

// ---- templates

inline int Lerp(int from, int to, float t) { return int(std::lround(double(from) + (double(to) - from) * t)); }

template <class T> Tween Tween::Between(T from, T to, float duration, std::function<void(T)> set) {
    return Progress(duration, [from, to, set = std::move(set)](float t) { set(Lerp(from, to, t)); });
}

template <class T> Tween Tween::To(std::function<T()> get, std::function<void(T)> set, T end, float duration) {
    auto start = std::make_shared<T>();
    return Progress(
        duration, [start, end, set = std::move(set)](float t) { set(Lerp(*start, end, t)); },
        [start, get = std::move(get)] { *start = get(); });
}

} // namespace engine
