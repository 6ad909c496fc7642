#pragma once
#include "client/scenes/gacha/performance/GachaAnimationCommon.h"
#include "engine/ui/LensFlare.h"

namespace Zav {

class GachaCircularFlare;

/// The countdown before the cards, in one of its variants.
class GachaAnimationCountDownAnimation : public GachaAnimationCommonPlayable, public IHasPostEffect {
  public:
    static constexpr std::string_view ToRainbowTrackName = "ToRainbow";

    /// Lights a flare for each card, if there are more than two. Call it once, with the rarities that the cards show
    /// before they rise.
    void SetRarityIds(std::vector<int> rarityIds);
    Task<> PlayAsync(CancellationToken token = {}) override;
    Ptr<GachaAnimationPostEffect> PostEffect() const override;

    // For the timeline.

    void PlayCircularFlare();
    void StopBGM();
    void ChangeFlareColor();
    void PlaySEShutdown();

    MORE_FIELDS(GachaAnimationCommonPlayable, _effect, _flare, _circularFlare, _flareColorAfter, _isRainbow)

  private:
    Ptr<GachaAnimationPostEffect> _effect;
    Ptr<LensFlareController> _flare;
    Ptr<GachaCircularFlare> _circularFlare;
    Color _flareColorAfter = Color::White; ///< its hue is what counts
    bool _isRainbow = false;               ///< plays the track that the others mute
};

} // namespace Zav
