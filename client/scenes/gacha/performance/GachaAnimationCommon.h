#pragma once
#include "client/scenes/gacha/performance/GachaAnimationInterfaces.h"
#include "engine/animation/Animation.h"
#include "engine/animation/TimelineDirector.h"

// Parts of the draw animation that play to their end or until a tap.

namespace Zav {

/// Records whether the screen was tapped, other than on a button, since the component was enabled or reset.
class GachaAnimationTapDetector : public Component {
  public:
    bool IsTapped() const { return _isTapped; }
    void Reset() { _isTapped = false; }
    Task<> WaitTapped(CancellationToken token = {});

    void OnEnable() override { Reset(); }
    void Update() override;

  private:
    bool _isTapped = false;
};

/// Shows its object while its animation plays. If the object has a tap detector, a tap ends the animation.
class GachaAnimationCommonAnimation : public Component, public IGachaCommonAnimation {
  public:
    Task<> PlayAsync(CancellationToken token = {}) override;
    void Awake() override { _tapDetector = GetComponent<GachaAnimationTapDetector>(); }

    FIELDS(own(_animation))

  private:
    Ptr<Animation> _animation;
    Ptr<GachaAnimationTapDetector> _tapDetector;
};

/// Like `GachaAnimationCommonAnimation`, but with a timeline.
class GachaAnimationCommonPlayable : public Component, public IGachaCommonAnimation, public IHasPlayableDirector {
  public:
    void PreparePlayable() override;
    Task<> PlayAsync(CancellationToken token = {}) override;
    void Awake() override { _tapDetector = GetComponent<GachaAnimationTapDetector>(); }

    FIELDS(own(_director))

  protected:
    Ptr<TimelineDirector> _director;

  private:
    Ptr<GachaAnimationTapDetector> _tapDetector;
};

struct GachaAnimationUtility {
    /// Returns the rarity id that a card's silhouette shows at first, if it will rise that number of times.
    static int CalculateInitialRarityId(int rarityId, int rankUpCount);
};

} // namespace Zav
