#pragma once
#include "client/scenes/gacha/performance/GachaAnimationCommon.h"
#include "client/ui/effects/ShiftHSBImage.h"
#include "engine/draw/ParticleSystem.h"

namespace Zav {

/// The thunder effect when a card rises to the next rarity.
class GachaAnimationRankUpAnimation : public GachaAnimationCommonPlayable, public IGachaRaritySettable {
  public:
    void SetRarity(int rarityId) override;
    /// `targetThunderHue` ranges from 0 to 1.
    void SetColor(float targetThunderHue, Color particleColor);
    Task<> PlayAsync(CancellationToken token = {}) override;

    MORE_FIELDS(GachaAnimationCommonPlayable, _rankUpThunder, _thunderHueShifts, _particle, _particleColors)

  private:
    void SetLook(float thunderHueShift, Color particleColor);

    Ptr<ShiftHSBImage> _rankUpThunder;
    Ptr<ParticleSystem> _particle;
    // By rarity id:
    std::vector<float> _thunderHueShifts; ///< degrees
    std::vector<Color> _particleColors;
};

} // namespace Zav
