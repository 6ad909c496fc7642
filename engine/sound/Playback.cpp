/*
 * Answers each question about a sound by locking a weak reference to its voice for the length of
 * the call, so a handle never keeps a sound alive and a freed voice reads as a finished one.
 */
#include "engine/sound/Playback.h"

namespace engine {
namespace {

// The handle is a by-value parameter, so the coroutine keeps its own copy and the caller's may go
// away during the wait.
Task<> WaitForEnd(Playback playback, CancellationToken token) {
    co_await Until([playback] { return playback.Status() == PlaybackStatus::Removed; }, std::move(token));
}

} // namespace

PlaybackStatus Playback::Status() const {
    auto voice = _voice.lock();
    switch (voice ? voice->GetState() : Voice::State::Over) {
    case Voice::State::Preparing:
        return PlaybackStatus::Prep;
    case Voice::State::Playing:
        return PlaybackStatus::Playing;
    case Voice::State::Over:
        break;
    }
    return PlaybackStatus::Removed;
}

double Playback::Place() const {
    auto voice = _voice.lock();
    return voice && voice->GetState() != Voice::State::Over ? voice->Position(_mixer->AudibleFrame()) : -1;
}

int64_t Playback::Time() const {
    const double position = Place();
    // Multiplies before dividing to keep whole milliseconds: frame 72000 gives 1500.
    return position < 0 ? -1 : int64_t(position) * 1000 / SampleRate;
}

double Playback::Seconds() const { return Place() / SampleRate; }

void Playback::SetPaused(bool paused) const {
    if (auto voice = _voice.lock())
        voice->SetPaused(paused);
}

bool Playback::IsPaused() const {
    auto voice = _voice.lock();
    return voice && voice->IsPaused();
}

Task<> Playback::End(CancellationToken token) const { return WaitForEnd(*this, std::move(token)); }

void Playback::Stop(float seconds) const {
    if (auto voice = _voice.lock())
        voice->FadeOut(seconds);
}

} // namespace engine
