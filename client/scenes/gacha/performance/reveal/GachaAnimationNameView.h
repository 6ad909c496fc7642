#pragma once
#include "client/Namespace.h"
#include "client/ui/cards/CardMarks.h"
#include "engine/ui/Label.h"
#include "shared/masters/RarityMaster.h"

namespace Zav {

/// One of a card's stars, with an image for each card type.
class GachaAnimationRarityStar : public Component {
  public:
    NESTED_ENUM(StarType, Normal, Anniversary, Navigation, Cp)

    /// Selects the image, and hides the star.
    void Setup(StarType starType, bool isLimitBreak);
    void Show();

    FIELDS(_normalStars, _specialStars, _navigationStars, _navigationBreakStars)

  private:
    Ptr<GameObject> _normalStars, _specialStars, _navigationStars, _navigationBreakStars;
};

/// A card's names, attribute, labels and stars, which appear one by one.
class GachaAnimationNameView : public Component {
  public:
    /// Without `charaNameFontSize` the label's own font size is kept.
    void Render(const Card& card, std::optional<float> charaNameFontSize = {});

    /// Shows the icon with scale 0; an animation clip enlarges it.
    void ShowNewIcon();
    void ShowPickupImage() { _pickupImage->gameObject().SetActive(true); }
    /// Called by timelines. Does nothing for a star that the card does not have.
    void ShowStar(int index);

    FIELDS(_charaName, _cardName, _attributeIcon, _newIcon, many(4, _rarityStars), _pickupImage, _pickupSprites)

  private:
    Ptr<Label> _charaName, _cardName;
    Ptr<AttributeIcon> _attributeIcon;
    Ptr<GameObject> _newIcon;
    std::vector<Ptr<GachaAnimationRarityStar>> _rarityStars;
    Ptr<Image> _pickupImage;
    std::array<std::shared_ptr<Sprite>, 2> _pickupSprites; ///< for a limited card, and for a permanent one
    RarityMaster::Row _master;                             ///< the rarity of the displayed card
};

} // namespace Zav
