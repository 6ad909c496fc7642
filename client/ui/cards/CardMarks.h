#pragma once
#include "client/Namespace.h"
#include "engine/ui/Image.h"

// The small marks that say what a card is. They stand on its icon, and by themselves in details and filters.

namespace Shared {
struct Card;
struct RarityMaster;
struct UnitMaster;
} // namespace Shared

namespace Zav {

using Sprites = std::vector<std::shared_ptr<Sprite>>;

/// The edge of a card.
class RarityFrame : public Component {
  public:
    void Show(const Card& card);
    /// By ids. Only the lowest rarity shows its attribute.
    void Show(int rarity, int attribute);

    FIELDS(own(_frame), _frameSpritesByRarity, _frameSpritesByAttribute)

  private:
    Ptr<Image> _frame;
    Sprites _frameSpritesByRarity, _frameSpritesByAttribute; ///< the last one stands for all higher ids
};

/// As many stars as the rarity has, in its colours. One of them is marked for each limit break.
class RarityStarIcon : public Component {
  public:
    struct RarityStarSprite {
        Sprites StarSprites; ///< plain, and marked

        FIELDS(StarSprites)
    };

    void Show(const Card& card);
    void Show(const RarityMaster& master, int limitBreakCount);

    FIELDS(many(4, _rarityStars), _rarityStarSprites)

  private:
    std::vector<Ptr<Image>> _rarityStars;
    /// For usual cards, those that come upgraded, and navigation cards; the last one stands for those that follow.
    std::vector<RarityStarSprite> _rarityStarSprites;
};

/// The style of a card. One without a picture leaves it as it is.
class AttributeIcon : public Component {
  public:
    void Show(const Card& card);
    void Show(const std::string& attributeName);
    void Show(int attributeId);

    FIELDS(own(_attributeIcon), _attributeIconSprites)

  private:
    Ptr<Image> _attributeIcon;
    Sprites _attributeIconSprites; ///< by id
};

class UnitLogo : public Component {
  public:
    /// The unit that its character belongs to now.
    void Show(const Card& card);
    void Show(const UnitMaster& unit);
    /// An unknown one leaves it as it is.
    void Show(int unitId);

    FIELDS(own(_unitLogo), _unitLogoSprites)

  private:
    Ptr<Image> _unitLogo;
    Sprites _unitLogoSprites; ///< by image index; the first is that of guests, and of units without one
};

/// How often a card was stacked.
class CardStackCountIcon : public Component {
  public:
    void Render(int stackCount);
    void Render(const Card& card);

    FIELDS(own(_stackCount), _stackCountSprites)

  private:
    Ptr<Image> _stackCount;
    Sprites _stackCountSprites; ///< by count, none where it hides; the last one stands for all higher counts
};

} // namespace Zav
