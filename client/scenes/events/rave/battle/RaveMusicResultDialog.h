#pragma once
#include "client/scenes/events/rave/battle/RaveResultViews.h"
#include "engine/animation/Animation.h"

namespace Zav {

/// A counter whose digits change until it is hidden and uncovers the result.
class RaveCountAnimationView : public Component {
  public:
    void Update() override;

    FIELDS(_digits)

  private:
    Ptr<Label> _digits;
};

/// Counts up the scores of a turn. A clip of its animation controls it by events.
class RaveMusicResultDialog : public Component {
  public:
    void Initialize(const RaveData& data, int musicCount);
    /// Completes when everything is counted.
    Task<> OpenAsync();
    /// Jumps to the last quarter, in which nothing counts any more.
    void OnSkip();

    // Events of the clip.
    void OnCountStart(int index);
    void OnCountStop(int index);
    void OnFinish();

    void OnDestroy() override { _countingSound.Dispose(); }

    FIELDS(own(_animation), _breakdown, _countAnimationViews)

  private:
    static constexpr float SkipRange = 0.75f;

    Ptr<Animation> _animation;
    Ptr<RaveResultBreakdown> _breakdown;
    std::vector<Ptr<RaveCountAnimationView>> _countAnimationViews; ///< by the index of the events
    bool _isPlay = true;
    Disposable _countingSound;
};

} // namespace Zav
