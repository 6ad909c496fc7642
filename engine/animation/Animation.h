#pragma once
#include "engine/animation/AnimationPlayer.h"
#include "engine/animation/ClipPlayback.h"

namespace engine {

/// How an `Animation` plays one of its clips. It may be set before and while it plays, and outlives the animation.
class AnimationState {
  public:
    explicit AnimationState(std::shared_ptr<Clip> clip) : _playback(std::move(clip)) {}

    const std::shared_ptr<Clip>& GetClip() const { return _playback.GetClip(); }
    std::string_view Name() const { return GetClip()->Name(); }
    /// In seconds, always above 0.
    float Length() const { return _playback.Length(); }

    /// 1 at first. Below 0 it runs backwards, and at 0 it plays without moving.
    float Speed() const { return _playback.Head().Speed(); }
    void SetSpeed(float value) { _playback.Head().SetSpeed(value); }

    /// In seconds. The next frame shows exactly the time that was set. In a loop it grows beyond the length.
    float Time() const { return float(_playback.Head().Time()); }
    void SetTime(float value) { _playback.Head().SetTime(value); }
    /// The same in lengths of the clip.
    float NormalizedTime() const { return Time() / Length(); }
    void SetNormalizedTime(float value) { SetTime(value * Length()); }

    /// Clips of different layers play at the same time; the highest decides what several of them move.
    int Layer() const { return _layer; }
    void SetLayer(int value) { _layer = value; }

    bool IsPlaying() const { return _isPlaying; }

  private:
    friend class Animation;

    ClipPlayback _playback;
    int _layer = 0;
    bool _isPlaying = false;
};

/// Plays clips on its object and what lies below it.
///
/// A clip that comes to its end, or backwards to its start, shows that moment, stops there, and begins anew when it is
/// played again. A name without a clip is no error: it stands for a clip without a file, see `MakeClipFor`.
class Animation final : public AnimationPlayer {
  public:
    using State = std::shared_ptr<AnimationState>;

    /// The default clip.
    const std::shared_ptr<Clip>& GetClip() { return GetState()->GetClip(); }
    void SetClip(std::shared_ptr<Clip> clip);

    /// In the order of the clips; at least one.
    const std::vector<State>& States();
    /// Of the default clip.
    State GetState();
    /// Of the newest clip with that name.
    State GetState(std::string_view name);
    /// Adds the clip when it is new.
    State GetState(const std::shared_ptr<Clip>& clip);

    /// Whether the default clip begins by itself whenever the component is enabled.
    void SetPlaysWhenEnabled(bool value) { _playsWhenEnabled = value; }

    /// Plays on from where the clip stands; other clips of its layer stop. While the object is inactive nothing plays,
    /// but it begins as soon as that is active.
    void Play() { Play(GetState()); }
    void Play(std::string_view name) { Play(GetState(name)); }
    void Play(const State& state) { CrossFade(state, 0); }
    /// The same, with a smooth way from what is there now.
    void CrossFade(std::string_view name, float seconds) { CrossFade(GetState(name), seconds); }
    void CrossFade(const State& state, float seconds);

    /// Stops and rewinds the clips, and leaves everything as it looks. `Rewind` or `JumpToEnd` before it choose the
    /// look.
    void Stop();
    void Stop(std::string_view name);

    /// Whether anything plays. Never while the object is inactive.
    bool IsPlaying() const { return IsActiveAndEnabled() && HasPlayingState(); }
    /// Returns when nothing plays any more, or the object is gone.
    Task<> WaitUntilStopped(CancellationToken token = {});

    // These work at once, also while the object is inactive or being disabled. They apply to what plays, or else to
    // what played last.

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

    std::vector<State> _states;  ///< in the order of the clips; made at the first need
    std::vector<State> _layered; ///< the same from the lowest layer up
    State _default, _last;       ///< of the default clip, and what was played last
};

} // namespace engine
