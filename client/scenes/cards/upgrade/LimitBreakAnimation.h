#pragma once
#include "client/app/sound/SoundPlayer.h"
#include "client/scenes/cards/upgrade/UpgradeAnimation.h"
#include "engine/ui/RawImage.h"

namespace Zav {

class RarityStarIcon;

/// The show of a limit break: the illustration changes, and the card gets another star. One skip leads to its end.
class LimitBreakAnimation : public UpgradeAnimation {
  public:
    /// Images that show the crystal of the card's attribute.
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
    /// Fills the image of the upgraded card, chooses the clip, and returns its sound.
    Task<OutgameSE> PrepareAfterAsync(std::shared_ptr<Card> before, std::shared_ptr<Card> after);
    Task<std::shared_ptr<Texture>> LoadPremiumAsync(std::shared_ptr<Card> after);
    /// The row begins with one lit star less than the card has now.
    void ShowStars(const Card& before, int litCount);
    Task<> LandNewStarAsync(int slot, CancellationToken skip);

    Ptr<Animation> _animation; ///< its default clip changes the illustration
    std::shared_ptr<Clip> _premiumClip, _noChangeClip;
    std::vector<CrystalReplaceData> _crystalReplaces;
    Ptr<RawImage> _beforeImage, _afterImage;
    Ptr<RarityStarIcon> _stars;
    Ptr<Animation> _starAnimation, _newStar;
    Ptr<AnimationEventReceiver> _newStarEventReceiver; ///< its events send the new star to its place
    Ptr<Image> _limitBreakRarityStar;
    /// For usual cards, those that come upgraded, and navigation cards.
    std::vector<std::shared_ptr<Sprite>> _limitBreakRarityStarSprites;
    Ptr<Button> _skipButton;
    Ptr<Animation> _crystalAnimation; ///< plays with the main clip
    Ptr<GameObject> _newStarMov;      ///< how the new star looks in its place
};

} // namespace Zav
