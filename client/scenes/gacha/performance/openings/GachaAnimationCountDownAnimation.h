#pragma once
#include "client/scenes/gacha/performance/GachaAnimationCommon.h"
#include "engine/ui/LensFlare.h"

namespace Zav {

class GachaCircularFlare;

/// One of the variants of the countdown before the cards.
class GachaAnimationCountDownAnimation : public GachaAnimationCommonPlayable, public IHasPostEffect {
  public:
    static constexpr std::string_view ToRainbowTrackName = "ToRainbow";

    /// Lights a flare for each card, if there are more than two. Call once, with the rarities that the cards show at
    /// first.
    void SetRarityIds(std::vector<int> rarityIds);
    Task<> PlayAsync(CancellationToken token = {}) override;
    Ptr<GachaAnimationPostEffect> PostEffect() const override;

    // Called by the timeline:

    void PlayCircularFlare();
    void StopBGM();
    void ChangeFlareColor();
    void PlaySEShutdown();

    MORE_FIELDS(GachaAnimationCommonPlayable, _effect, _flare, _circularFlare, _flareColorAfter, _isRainbow)

  private:
    Ptr<GachaAnimationPostEffect> _effect;
    Ptr<LensFlareController> _flare;
    Ptr<GachaCircularFlare> _circularFlare;
    Color _flareColorAfter = Color::White; ///< only its hue is used
    bool _isRainbow = false;               ///< plays the timeline track that is muted otherwise
};

} // namespace Zav
