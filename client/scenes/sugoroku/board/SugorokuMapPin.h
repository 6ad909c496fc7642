#pragma once
#include "client/Namespace.h"
#include "engine/animation/Animation.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "shared/events/Enums.h"

namespace Zav {

/// The small figure of the lead card, which walks the board. It shows how much the members grow.
class SugorokuMapPin : public Component {
  public:
    Task<> InitializeAsync(int cardId);
    /// Cheers while it shows the growth, in hundredths of a percent. A touch shortens it.
    Task<> ParameterUpAnimationAsync(SugorokuBlockType blockType, int upValue, bool isGrowthBonus);

    static void PlayPowerUpSE(SugorokuBlockType blockType);

    FIELDS(_pinImage, _normalAnimation, _growthAnimation, _growthText, _bonusBubble, _sdNormalImage, _sdGoodImage)

  private:
    Ptr<RawImage> _pinImage;
    Ptr<Animation> _normalAnimation;
    Ptr<Animation> _growthAnimation; ///< its object is shown in place of the pin's picture
    Ptr<Label> _growthText;
    Ptr<GameObject> _bonusBubble;
    Ptr<RawImage> _sdNormalImage, _sdGoodImage;
};

} // namespace Zav
