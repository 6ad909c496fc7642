#pragma once
#include "client/Namespace.h"
#include "client/ui/cards/CardMarks.h"
#include "engine/ui/Label.h"
#include "shared/masters/RarityMaster.h"

namespace Zav {

/// The place of one star, which shows the star of the card's kind.
class GachaAnimationRarityStar : public Component {
  public:
    NESTED_ENUM(StarType, Normal, Anniversary, Navigation, Cp)

    /// Chooses the star and hides it.
    void Setup(StarType starType, bool isLimitBreak);
    void Show();

    FIELDS(_normalStars, _specialStars, _navigationStars, _navigationBreakStars)

  private:
    Ptr<GameObject> _normalStars, _specialStars, _navigationStars, _navigationBreakStars;
};

/// The names of a card with its attribute, its marks and its stars, which appear one by one.
class GachaAnimationNameView : public Component {
  public:
    /// Without a font size the character's name keeps its own.
    void Render(const Card& card, std::optional<float> charaNameFontSize = {});

    /// It appears with no size, for a clip to let it grow.
    void ShowNewIcon();
    void ShowPickupImage() { _pickupImage->gameObject().SetActive(true); }
    /// For timelines. Nothing happens for a star that the card does not have.
    void ShowStar(int index);

    FIELDS(_charaName, _cardName, _attributeIcon, _newIcon, many(4, _rarityStars), _pickupImage, _pickupSprites)

  private:
    Ptr<Label> _charaName, _cardName;
    Ptr<AttributeIcon> _attributeIcon;
    Ptr<GameObject> _newIcon;
    std::vector<Ptr<GachaAnimationRarityStar>> _rarityStars;
    Ptr<Image> _pickupImage;
    std::array<std::shared_ptr<Sprite>, 2> _pickupSprites; ///< for a limited card, and for a permanent one
    RarityMaster::Row _master;                             ///< of the card that is shown
};

} // namespace Zav
