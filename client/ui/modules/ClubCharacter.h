#pragma once
#include "client/ui/modules/AnimationLayerConfig.h"
#include "engine/draw/WorldRenderer.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/player/Card.h"

namespace Zav {

/// A small figure that dances in the club. It idles on its own; the other movements are controlled by the code that
/// follows the music.
class ClubCharacter : public Component {
  public:
    /// With `clothId` 0 the position stays empty. The latest call wins.
    Task<> LoadAsync(int clothId, Card::SDPose pose);

    Card::SDPose CurrentPose() const { return _currentPose; }
    void ChangePose(Card::SDPose pose);

    /// The shadow disappears when the character has faded out.
    Task<> FadeAsync(float alpha, float totalTime);

    /// Ends all other movements, and returns to idling.
    void PlayIdle();
    void PlayRhythm() { Play("Rhythm"); }
    void PlayTap() { Play("Jump"); }
    void PlayScratch() { Play("Jump"); }
    void PlayFlick(float delaySeconds) { Schedule(Step::Spin, delaySeconds); }
    void PlayFinish(Card::SDPose pose);

    /// The character turns around, cheers, and then dances continuously.
    void PlayGood();
    /// Sets the position in the dance, from 0 to 1.
    void SetAnimationTime(float time) { _good->SetNormalizedTime(time); }
    void StopGood(Card::SDPose pose);
    /// Slows the dance down until it ends.
    void FadeOutGood();

    void PlayLong();
    void StopLong(bool isSuccess);

    /// Ends all movements that would otherwise continue indefinitely.
    void StopLoopAnimations();

    void Awake() override;
    void OnEnable() override { PlayIdle(); }
    void Update() override;

    FIELDS(_isDj, _renderer, own(_animation), _layerConfig, _shadow, _body)

  private:
    static constexpr float TransitionSeconds = 5.f / 12;
    static constexpr float LongStartSeconds = 1.f / 6;

    enum class Step { Spin, GoodPose, GoodLoop, FadeOutGood, LongLoop };
    struct TimedStep {
        double DueTime;
        Step Kind;
    };

    /// Plays the animation from its beginning.
    void Play(std::string_view animationName);
    void Schedule(Step step, float seconds);
    void Drop(Step step);
    void Run(Step step);
    void SlowDownGood();

    bool _isDj = false; ///< whether the character uses the DJ's sprites
    Ptr<SpriteRenderer> _renderer;
    Ptr<Animation> _animation;
    std::shared_ptr<AnimationLayerConfig> _layerConfig;
    Ptr<Transform> _shadow;
    Ptr<Transform> _body; ///< the part that moves in jumps, without the shadow

    Card::SDPose _currentPose = Card::SDPose::Normal;
    int _clothId = 0;
    std::vector<std::shared_ptr<Sprite>> _sprites; ///< by pose
    std::vector<TimedStep> _taskList;
    Animation::State _good;
    Zarodor::AutoCancellationTokenSource _loadCanceller{*this};
};

} // namespace Zav
