#pragma once
#include "client/scenes/gacha/performance/GachaAnimationInterfaces.h"
#include "engine/animation/Animation.h"
#include "engine/animation/TimelineDirector.h"

// Pieces of the performance that only play to their end, or until the player taps.

namespace Zav {

/// Remembers whether the screen was tapped, since it was enabled or reset.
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

/// Shows its object while its animation plays. A tap ends it early if there is a detector on the same object.
class GachaAnimationCommonAnimation : public Component, public IGachaCommonAnimation {
  public:
    Task<> PlayAsync(CancellationToken token = {}) override;
    void Awake() override { _tapDetector = GetComponent<GachaAnimationTapDetector>(); }

    FIELDS(own(_animation))

  private:
    Ptr<Animation> _animation;
    Ptr<GachaAnimationTapDetector> _tapDetector;
};

/// Like `GachaAnimationCommonAnimation`, with a timeline.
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
    /// The rarity id that a card's silhouette shows before it rises so many times.
    static int CalculateInitialRarityId(int rarityId, int rankUpCount);
};

} // namespace Zav
