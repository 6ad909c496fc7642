#pragma once
#include "engine/animation/AnimationPlayer.h"
#include "engine/animation/Timeline.h"
#include "engine/core/Stream.h"

namespace engine {

/// Plays a timeline on its object and that object's descendants.
///
/// Without a timeline it plays a generated one that lasts a second; see `GenerateClip`.
class TimelineDirector final : public AnimationPlayer {
  public:
    void SetTimeline(std::shared_ptr<Timeline> timeline);
    const std::shared_ptr<Timeline>& GetTimeline();

    /// Keeps playing while game time is paused.
    void SetRealTime(bool value) { _usesRealTime = value; }

    /// Starts or resumes. On an inactive object, playback starts when it becomes active.
    void Play();
    /// Pauses at the current time and shows it; right after `Play` that is the first frame.
    void Pause();
    void Resume();
    /// Stops and rewinds without changing the animated values. Disabling the component stops a playing timeline too,
    /// but not a paused one.
    void Stop();

    bool IsPlaying() const { return _state == State::Playing; }

    /// In seconds. The next frame shows a time that was set, even when stopped. Signals in between are not sent.
    double Time();
    void SetTime(double value);
    double Duration() { return GetTimeline()->Duration(); }

    void SetSpeed(float value) { _playhead.SetSpeed(value); }

    /// Mutes or unmutes a track by name. Returns whether the track exists.
    bool SetMuted(std::string_view track, bool isMuted = true);
    void UnmuteAll();

    /// Fires whenever playback stops: at its end (never in the frame it started), or inside the call that stops,
    /// disables or destroys the director.
    const Stream<>& Stopped() const { return _stopped; }

    void OnEnable() override;
    void OnDisable() override;
    void OnDestroy() override { Stop(); }

    FIELDS(_timeline, _playsWhenEnabled, _usesRealTime)

  protected:
    bool Step() override;

  private:
    enum class State : uint8_t { Stopped, Playing, Paused };

    /// Callers hold the result while using it, because a callback into the game may replace the timeline.
    std::shared_ptr<TimelinePlayers> Players();
    void Show();
    void End();

    std::shared_ptr<Timeline> _timeline;
    bool _playsWhenEnabled = false, _usesRealTime = false;

    std::shared_ptr<Timeline> _used; ///< the timeline, or the generated one
    std::shared_ptr<TimelinePlayers> _players;
    std::set<std::string, std::less<>> _muted;
    Playhead _playhead;
    State _state = State::Stopped;
    bool _isShowing = false; ///< the time was set and not shown yet
    Subject<> _stopped;
};

} // namespace engine
