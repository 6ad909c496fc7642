#pragma once
#include "client/ui/controls/HoldButton.h"
#include "engine/ui/Image.h"
#include "engine/ui/RawImage.h"
#include "shared/player/Card.h"

namespace Zav {

class PremiumCard;

/// Covers the DJ's controls, so that the set can play on in a pocket or as a picture. A long press removes the cover.
class DJSimulatorLockModeView : public Component {
  public:
    const Stream<>& OnHold() const { return _lockModeCoverAndButton->OnHold(); }
    void SetLockMode(bool isLock);
    /// The picture on the cover: a premium card, or else a card's illustration. Both may be null.
    Task<> ShowNavigationCardAsync(std::shared_ptr<Card> card, Ptr<PremiumCard> premiumCard);

    FIELDS(_cardImageFront, _birthdayFrameImage, _lockModeCoverAndButton, _lockModeCoverAndButtonImage, _lockModeLabel)

  private:
    Ptr<RawImage> _cardImageFront, _birthdayFrameImage;
    Ptr<HoldButton> _lockModeCoverAndButton;
    Ptr<Image> _lockModeCoverAndButtonImage;
    Ptr<GameObject> _lockModeLabel;

    bool _isLocked = false;
    std::optional<Color> _coverColor; ///< without a picture
};

} // namespace Zav
