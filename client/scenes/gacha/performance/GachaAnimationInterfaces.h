#pragma once
#include "client/Namespace.h"
#include "engine/core/Component.h"
#include "engine/core/Task.h"

// Interfaces for the parts of the draw animation. They are implemented by components, which can be searched for by
// these types.

namespace Zav {

class GachaAnimationPostEffect;

/// A part that plays to its end. A cancelled token skips the rest.
class IGachaCommonAnimation {
  public:
    virtual ~IGachaCommonAnimation() = default;
    virtual Task<> PlayAsync(CancellationToken token = {}) = 0;
};

class IHasPlayableDirector {
  public:
    virtual ~IHasPlayableDirector() = default;
    /// Sets the timeline to its first frame.
    virtual void PreparePlayable() = 0;
};

/// A part that can distort the whole frame: see `GachaAnimationPostEffectApplier`.
class IHasPostEffect {
  public:
    virtual ~IHasPostEffect() = default;
    virtual Ptr<GachaAnimationPostEffect> PostEffect() const = 0;
};

class IGachaFlavorView {
  public:
    virtual ~IGachaFlavorView() = default;
    virtual void SetFlavorText(std::string flavorText) = 0;
};

/// A component whose style depends on a rarity id.
class IGachaRaritySettable {
  public:
    virtual ~IGachaRaritySettable() = default;
    virtual void SetRarity(int rarityId) = 0;
};

/// An animation that shows a rarity and then increases it.
class IGachaRarityUpAnimation {
  public:
    virtual ~IGachaRarityUpAnimation() = default;
    virtual Task<> PlayFirstRarityAsync(CancellationToken token = {}) = 0;
    virtual Task<> PlayRarityUpAsync(int newRarityId, CancellationToken token = {}) = 0;
};

} // namespace Zav
