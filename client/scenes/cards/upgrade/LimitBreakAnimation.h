#pragma once
#include "client/app/extensions/AnimationExtensions.h"
#include "client/app/sound/SoundPlayer.h"
#include "client/scenes/cards/upgrade/UpgradeAnimation.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

class RarityStarIcon;

/// The animation of a limit break: the illustration changes, and the card gets another star. A skip jumps to the end.
class LimitBreakAnimation : public UpgradeAnimation {
  public:
    /// Images of a crystal, whose sprite depends on the card's attribute.
    struct CrystalReplaceData {
        std::vector<std::shared_ptr<Sprite>> _sprites; ///< by attribute
        std::vector<Ptr<Image>> _targetImages;

        void Apply(int attributeId) const;

        FIELDS(_sprites, _targetImages)
    };

    Task<> AnimateAsync(std::shared_ptr<Card> cardBefore, std::shared_ptr<Card> cardAfter,
                        int prevCharacterRank) override;

    MORE_FIELDS(UpgradeAnimation, _animation, _premiumClip, _noChangeClip, _crystalReplaces, _beforeImage, _afterImage,
                _stars, _starAnimation, _newStar, _newStarEventReceiver, _limitBreakRarityStar,
                _limitBreakRarityStarSprites, _skipButton, _crystalAnimation, _newStarMov)

  private:
    /// Sets the image of the upgraded card and chooses the clip. Returns the clip's sound.
    Task<OutgameSE> PrepareAfterAsync(std::shared_ptr<Card> before, std::shared_ptr<Card> after);
    Task<std::shared_ptr<Texture>> LoadPremiumAsync(std::shared_ptr<Card> after);
    /// `litCount` is the number of stars that are lit at first, without the new one.
    void ShowStars(const Card& before, int litCount);
    Task<> LandNewStarAsync(int slot, CancellationToken skip);

    Ptr<Animation> _animation; ///< its default clip changes the illustration
    std::shared_ptr<Clip> _premiumClip, _noChangeClip;
    std::vector<CrystalReplaceData> _crystalReplaces;
    Ptr<RawImage> _beforeImage, _afterImage;
    Ptr<RarityStarIcon> _stars;
    Ptr<Animation> _starAnimation, _newStar;
    Ptr<AnimationEventReceiver> _newStarEventReceiver; ///< its events move the new star to its position
    Ptr<Image> _limitBreakRarityStar;
    /// By card type: normal cards, cards that start upgraded, and navigation cards.
    std::vector<std::shared_ptr<Sprite>> _limitBreakRarityStarSprites;
    Ptr<Button> _skipButton;
    Ptr<Animation> _crystalAnimation; ///< plays with the main clip
    Ptr<GameObject> _newStarMov;      ///< the effect of the new star at its position
};

} // namespace Zav
