#pragma once
#include "client/app/extensions/AnimationExtensions.h"
#include "framework/extensions/PlaybackExtensions.h"

// Awaitable effects that the player can skip: cancelling the token jumps to their final state without an exception.
namespace Zav {

/// Activates the animation's object and plays its default clip.
inline Task<> PlayOrSkipAsync(Ptr<Animation> animation, CancellationToken skip) {
    try {
        co_await Zarodor::Extensions::PlayAndWaitFinishedAsync(*animation, skip);
    } catch (const OperationCanceled&) {
    }
    if (animation && skip.IsCanceled())
        FastForwardAndStop(*animation);
}

/// The same for a timeline.
inline Task<> PlayOrSkipAsync(Ptr<TimelineDirector> director, CancellationToken skip) {
    director->gameObject().SetActive(true);
    try {
        co_await Zarodor::Extensions::PlayAndWaitFinishedAsync(*director, skip);
    } catch (const OperationCanceled&) {
    }
    if (director && skip.IsCanceled())
        Zarodor::Extensions::Skip(*director);
}

inline Task<> DelayOrSkipAsync(int milliseconds, CancellationToken skip) {
    const double end = Time::Now() + milliseconds / 1000.0;
    if (!skip.IsCanceled())
        co_await Until([&] { return skip.IsCanceled() || Time::Now() >= end; });
}

inline Task<> DelayFramesOrSkipAsync(int frames, CancellationToken skip) {
    for (; frames > 0 && !skip.IsCanceled(); --frames)
        co_await NextFrame();
}

} // namespace Zav
