#pragma once
#include "client/scenes/gacha/performance/stages/preview/GachaAnimationPreviewBase.h"

namespace Zav {

class CardGetAnimator;
class GachaAnimationNavigationClockAnimation;
class GachaAnimationUnitFlavorAnimation;

/// The opening and the reveal of a navigation card, or of any other that shows the logo of a unit.
class PreviewNavigationGachaAnimation : public GachaAnimationPreviewBase {
  public:
    MORE_FIELDS(GachaAnimationPreviewBase, _playUnitLogo, _unitFlavorAnimations, _navigationClock, _playNavigationClock,
                _cardGetAnimator)

  protected:
    Task<> PlayRoundAsync() override;

  private:
    bool _playUnitLogo = true;
    std::vector<Ptr<GachaAnimationUnitFlavorAnimation>> _unitFlavorAnimations; ///< by the index of the unit's pictures
    Ptr<GachaAnimationNavigationClockAnimation> _navigationClock;
    bool _playNavigationClock = true;
    Ptr<CardGetAnimator> _cardGetAnimator;
};

} // namespace Zav
