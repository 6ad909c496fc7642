#pragma once
#include "client/scenes/gacha/performance/stages/preview/GachaAnimationPreviewBase.h"

namespace Zav {

class CardGetAnimator;
class GachaAnimationNavigationClockAnimation;
class GachaAnimationUnitFlavorAnimation;

/// Previews the intro and the reveal of a navigation card, or of any other card with a unit logo.
class PreviewNavigationGachaAnimation : public GachaAnimationPreviewBase {
  public:
    MORE_FIELDS(GachaAnimationPreviewBase, _playUnitLogo, _unitFlavorAnimations, _navigationClock, _playNavigationClock,
                _cardGetAnimator)

  protected:
    Task<> PlayRoundAsync() override;

  private:
    bool _playUnitLogo = true;
    std::vector<Ptr<GachaAnimationUnitFlavorAnimation>> _unitFlavorAnimations; ///< by the image index of the unit
    Ptr<GachaAnimationNavigationClockAnimation> _navigationClock;
    bool _playNavigationClock = true;
    Ptr<CardGetAnimator> _cardGetAnimator;
};

} // namespace Zav
