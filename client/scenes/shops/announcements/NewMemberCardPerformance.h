#pragma once
#include "client/scenes/shops/announcements/NewMemberAnimationModel.h"
#include "engine/animation/Animation.h"
#include "engine/sound/CuePlayer.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"

namespace Zav {

class GachaAnimationNameView;

/// Presents a new member: first the face with a voice line, then the whole card. A cancelled token ends a step early,
/// without an exception.
class NewMemberCardPerformance : public Component {
  public:
    Task<> SetDataAsync(std::shared_ptr<NewMemberAnimationModel> model);
    Task<> PlayFaceAnimationAsync(CancellationToken cancellationToken);
    Task<> PlayCardAnimationAsync(CancellationToken cancellationToken);

    FIELDS(_animationFace, _animationCard, _animationCardSet, _background, _logos, _lights, _face, _card, _message,
           _unitBackgroundSprites, _unitLogoSprites, _nameView)

  private:
    void ShowUnit(const Card& card);
    Task<> SpeakAsync(CancellationToken token);
    CuePlayer& VoicePlayer();

    Ptr<Animation> _animationFace;    ///< has clips for cards with and without a voice, and a closing one
    Ptr<Animation> _animationCard;    ///< animates the card itself
    Ptr<Animation> _animationCardSet; ///< animates the objects around the card
    Ptr<Image> _background;
    std::vector<Ptr<Image>> _logos, _lights; ///< the lights have the character's colour
    Ptr<RawImage> _face, _card;
    Ptr<Label> _message;
    std::vector<std::shared_ptr<Sprite>> _unitBackgroundSprites, _unitLogoSprites; ///< by the unit's image index
    Ptr<GachaAnimationNameView> _nameView;

    Ptr<PremiumCard> _premiumCard;
    std::shared_ptr<NewMemberAnimationModel> _model;
    std::unique_ptr<CuePlayer> _playerCache;
};

} // namespace Zav
