#pragma once
#include "client/ui/modules/AnimationLayerConfig.h"
#include "engine/draw/WorldRenderer.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/player/Card.h"

namespace Zav {

/// A small figure that dances in the club room. It idles by itself; whoever knows the music tells it the rest.
class ClubCharacter : public Component {
  public:
    /// With the costume 0 nobody stands here. The latest call wins.
    Task<> LoadAsync(int clothId, Card::SDPose pose);

    Card::SDPose CurrentPose() const { return _currentPose; }
    void ChangePose(Card::SDPose pose);

    /// The shadow goes when the character has faded out.
    Task<> FadeAsync(float alpha, float totalTime);

    /// Ends all other movements.
    void PlayIdle();
    void PlayRhythm() { Play("Rhythm"); }
    void PlayTap() { Play("Jump"); }
    void PlayScratch() { Play("Jump"); }
    void PlayFlick(float delaySeconds) { Schedule(Step::Spin, delaySeconds); }
    void PlayFinish(Card::SDPose pose);

    /// Turns round, cheers, and dances from then on.
    void PlayGood();
    /// Where the dance is, from 0 to 1.
    void SetAnimationTime(float time) { _good->SetNormalizedTime(time); }
    void StopGood(Card::SDPose pose);
    /// The dance slows down and ends.
    void FadeOutGood();

    void PlayLong();
    void StopLong(bool isSuccess);

    /// Lets everything end that would go on for ever.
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

    /// From its beginning.
    void Play(std::string_view animationName);
    void Schedule(Step step, float seconds);
    void Drop(Step step);
    void Run(Step step);
    void SlowDownGood();

    bool _isDj = false; ///< has pictures of its own
    Ptr<SpriteRenderer> _renderer;
    Ptr<Animation> _animation;
    std::shared_ptr<AnimationLayerConfig> _layerConfig;
    Ptr<Transform> _shadow;
    Ptr<Transform> _body; ///< what leaves the floor

    Card::SDPose _currentPose = Card::SDPose::Normal;
    int _clothId = 0;
    std::vector<std::shared_ptr<Sprite>> _sprites; ///< by pose
    std::vector<TimedStep> _taskList;
    Animation::State _good;
    Zarodor::AutoCancellationTokenSource _loadCanceller{*this};
};

} // namespace Zav
