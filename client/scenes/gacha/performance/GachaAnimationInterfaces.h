#pragma once
#include "client/Namespace.h"
#include "engine/core/Component.h"
#include "engine/core/Task.h"

// What the pieces of the performance have in common. They are components, and can be searched for by these interfaces.

namespace Zav {

class GachaAnimationPostEffect;

/// A piece that plays to its end. A cancelled token skips the rest.
class IGachaCommonAnimation {
  public:
    virtual ~IGachaCommonAnimation() = default;
    virtual Task<> PlayAsync(CancellationToken token = {}) = 0;
};

class IHasPlayableDirector {
  public:
    virtual ~IHasPlayableDirector() = default;
    /// Lets the timeline rest on its first frame.
    virtual void PreparePlayable() = 0;
};

/// A piece for which the whole picture can be distorted: see `GachaAnimationPostEffectApplier`.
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

/// Something that is styled for a rarity id.
class IGachaRaritySettable {
  public:
    virtual ~IGachaRaritySettable() = default;
    virtual void SetRarity(int rarityId) = 0;
};

/// Shows a rarity that then rises.
class IGachaRarityUpAnimation {
  public:
    virtual ~IGachaRarityUpAnimation() = default;
    virtual Task<> PlayFirstRarityAsync(CancellationToken token = {}) = 0;
    virtual Task<> PlayRarityUpAsync(int newRarityId, CancellationToken token = {}) = 0;
};

} // namespace Zav
