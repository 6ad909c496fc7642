#pragma once
#include "engine/animation/AnimationPlayer.h"
#include "engine/animation/Timeline.h"
#include "engine/core/Stream.h"

namespace engine {

/// Plays a timeline on its object and what lies below it.
///
/// Without a timeline it plays one that lasts a second and calls what `MakeClipFor` finds.
class TimelineDirector final : public AnimationPlayer {
  public:
    void SetTimeline(std::shared_ptr<Timeline> timeline);
    const std::shared_ptr<Timeline>& GetTimeline();

    /// Whether it begins by itself whenever it is enabled.
    void SetPlaysWhenEnabled(bool value) { _playsWhenEnabled = value; }
    /// Goes on while the game stands still.
    void SetRealTime(bool value) { _usesRealTime = value; }

    /// Begins, or goes on where it was paused. While the object is inactive it waits for that to become active.
    void Play();
    /// Stands still at the present time and shows it: right after `Play` the first frame.
    void Pause();
    void Resume();
    /// Stops and rewinds, and leaves everything as it looks. Being disabled does the same to a timeline that plays, but
    /// not to one that is paused.
    void Stop();

    bool IsPlaying() const { return _state == State::Playing; }
    bool IsPaused() const { return _state == State::Paused; }

    /// In seconds. The next frame shows a time that was set, also while nothing plays. What lies in between does not
    /// count as passed.
    double Time();
    void SetTime(double value);
    double Duration() { return GetTimeline()->Duration(); }

    float Speed() const { return _playhead.Speed(); }
    void SetSpeed(float value) { _playhead.SetSpeed(value); }

    /// Leaves out a track, by its name, or plays it again. Answers whether there is one.
    bool SetMuted(std::string_view track, bool isMuted = true);
    void UnmuteAll();

    /// Whenever it stops: by itself, never in the frame in which it began; or in the call that stops, disables or
    /// destroys it.
    const Stream<>& Stopped() const { return _stopped; }

    void OnEnable() override;
    void OnDisable() override;
    void OnDestroy() override { Stop(); }

    FIELDS(_timeline, _playsWhenEnabled, _usesRealTime)

  protected:
    bool Step() override;

  private:
    enum class State : uint8_t { Stopped, Playing, Paused };

    /// Whoever calls them keeps them: what they tell the game may exchange the timeline.
    std::shared_ptr<TimelinePlayers> Players();
    void Show();
    void End();

    std::shared_ptr<Timeline> _timeline;
    bool _playsWhenEnabled = false, _usesRealTime = false;

    std::shared_ptr<Timeline> _used; ///< the timeline, or the one made in its place
    std::shared_ptr<TimelinePlayers> _players;
    std::set<std::string, std::less<>> _muted;
    Playhead _playhead;
    State _state = State::Stopped;
    bool _isShowing = false; ///< the time was set and not shown yet
    Subject<> _stopped;
};

} // namespace engine
