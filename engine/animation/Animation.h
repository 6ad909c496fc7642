#pragma once
#include "engine/animation/AnimationPlayer.h"
#include "engine/animation/ClipPlayback.h"

namespace engine {

/// The playback state of one clip of an `Animation`. It may be changed before and during playback, and outlives the
/// animation.
class AnimationState {
  public:
    explicit AnimationState(std::shared_ptr<Clip> clip) : _playback(std::move(clip)) {}

    const std::shared_ptr<Clip>& GetClip() const { return _playback.GetClip(); }
    std::string_view Name() const { return GetClip()->Name(); }
    /// In seconds, always above 0.
    float Length() const { return _playback.Length(); }

    /// 1 by default. A negative speed plays backwards; at 0 the clip counts as playing but does not advance.
    void SetSpeed(float value) { _playback.Head().SetSpeed(value); }

    /// In seconds. The next frame shows exactly the time that was set. A looping clip's time grows beyond its length.
    float Time() const { return float(_playback.Head().Time()); }
    void SetTime(float value) { _playback.Head().SetTime(value); }
    /// The time as a fraction of the clip's length.
    float NormalizedTime() const { return Time() / Length(); }
    void SetNormalizedTime(float value) { SetTime(value * Length()); }

    /// Clips on different layers play simultaneously; the highest layer wins where they animate the same property.
    void SetLayer(int value) { _layer = value; }

    bool IsPlaying() const { return _isPlaying; }

  private:
    friend class Animation;

    ClipPlayback _playback;
    int _layer = 0;
    bool _isPlaying = false;
};

/// Plays clips on its object and that object's descendants.
///
/// A clip that reaches its end (or its start, backwards) shows that frame and stops; playing it again restarts it. An
/// unknown name is not an error: it plays a generated clip, see `GenerateClip`.
class Animation final : public AnimationPlayer {
  public:
    using State = std::shared_ptr<AnimationState>;

    /// The default clip.
    const std::shared_ptr<Clip>& GetClip() { return GetState()->GetClip(); }
    void SetClip(std::shared_ptr<Clip> clip);

    /// One state per clip, in order; never empty.
    const std::vector<State>& States();
    /// The state of the default clip.
    State GetState();
    /// The state of the most recently added clip with that name.
    State GetState(std::string_view name);
    /// Adds the clip when it is new.
    State GetState(const std::shared_ptr<Clip>& clip);

    /// Whether the default clip starts automatically whenever the component is enabled.
    void SetPlaysWhenEnabled(bool value) { _playsWhenEnabled = value; }

    /// Resumes the clip from its current time and stops other clips on its layer. On an inactive object, playback
    /// starts when it becomes active.
    void Play() { Play(GetState()); }
    void Play(std::string_view name) { Play(GetState(name)); }
    void Play(const State& state) { CrossFade(state, 0); }
    /// Like `Play`, blending from the current values.
    void CrossFade(std::string_view name, float seconds) { CrossFade(GetState(name), seconds); }
    void CrossFade(const State& state, float seconds);

    /// Stops and rewinds the clips without changing the animated values. Call `Rewind` or `JumpToEnd` first to choose
    /// the final look.
    void Stop();
    void Stop(std::string_view name);

    /// Lets all clips find what they move, so that playing them for the first time allocates nothing.
    void Prepare();

    /// Whether any clip is playing; false while the object is inactive.
    bool IsPlaying() const { return IsActiveAndEnabled() && HasPlayingState(); }
    /// Completes when no clip is playing or the object is destroyed.
    Task<> WaitUntilStopped(CancellationToken token = {});

    // These take effect immediately, even on an inactive object. They apply to the playing clips, or else to the last
    // one played.

    /// Shows the time that was set.
    void Apply() { Apply({}); }
    void Rewind() { Apply(0); }
    void JumpToEnd() { Apply(1); }

    void OnEnable() override;
    void OnDisable() override { Stop(); }

    FIELDS(_clip, _clips, _playsWhenEnabled)

  protected:
    bool Step() override;

  private:
    State Add(std::shared_ptr<Clip> clip);
    State Find(std::string_view name) const;
    State FindOrAdd(const std::shared_ptr<Clip>& clip);
    bool HasPlayingState() const;
    static void Stop(AnimationState& state);
    void Apply(std::optional<float> normalizedTime);

    std::shared_ptr<Clip> _clip;
    std::vector<std::shared_ptr<Clip>> _clips;
    bool _playsWhenEnabled = false;

    std::vector<State> _states;  ///< in clip order; created lazily
    std::vector<State> _layered; ///< the same states, from the lowest layer up
    State _default, _last;       ///< the default clip's state, and the one played last
};

} // namespace engine
