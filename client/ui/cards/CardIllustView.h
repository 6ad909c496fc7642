#pragma once
#include "client/ui/cards/CardMarks.h"
#include "engine/ui/RawImage.h"
#include "shared/player/Card.h"

namespace Zav {

class PremiumCard;

/// A card's large illustration with its frame and labels. The highest illustration is the card's animated premium
/// scene, or the still image when the card has none.
class CardIllustView : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/cards/CardIllust";

    /// Completes when the image is loaded. The latest call wins.
    Task<> SetDataAsync(std::shared_ptr<Card> card);
    void SetData(std::shared_ptr<Card> card) { SetDataAsync(std::move(card)).Forget(); }

    RawImage& Illust() const { return *_cardIllust; }

    FIELDS(_cardIllust, _attributeIcon, _rarityIcon, _stackCountIcon, _rarityFrame)

  private:
    Ptr<RawImage> _cardIllust;
    Ptr<AttributeIcon> _attributeIcon;
    Ptr<RarityStarIcon> _rarityIcon;
    Ptr<CardStackCountIcon> _stackCountIcon;
    Ptr<RarityFrame> _rarityFrame;
    Ptr<GameObject> _premiumHold; ///< keeps the premium card alive while it exists
};

} // namespace Zav
