#pragma once
#include "client/Namespace.h"
#include "engine/ui/Image.h"

// The small labels of a card, used on its icon, in its details and in filters.

namespace Shared {
struct Card;
struct RarityMaster;
struct UnitMaster;
} // namespace Shared

namespace Zav {

using Sprites = std::vector<std::shared_ptr<Sprite>>;

/// The frame of a card.
class RarityFrame : public Component {
  public:
    void Show(const Card& card);
    /// Takes ids. The attribute is only shown for the lowest rarity.
    void Show(int rarity, int attribute);

    FIELDS(own(_frame), _frameSpritesByRarity, _frameSpritesByAttribute)

  private:
    Ptr<Image> _frame;
    Sprites _frameSpritesByRarity, _frameSpritesByAttribute; ///< the last entry is used for all higher ids
};

/// Shows the stars of a rarity in its colours. One star is marked for each limit break.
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
    /// By card type: normal cards, cards that start upgraded, and navigation cards. The last entry is used for all
    /// further types.
    std::vector<RarityStarSprite> _rarityStarSprites;
};

/// Shows the style of a card. Does not change if the style has no image.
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
    /// Shows the current unit of the card's character.
    void Show(const Card& card);
    void Show(const UnitMaster& unit);
    /// Does not change for an unknown unit.
    void Show(int unitId);

    FIELDS(own(_unitLogo), _unitLogoSprites)

  private:
    Ptr<Image> _unitLogo;
    Sprites _unitLogoSprites; ///< by image index; the first is for guests and units without an index
};

/// Shows a card's stack count.
class CardStackCountIcon : public Component {
  public:
    void Render(int stackCount);
    void Render(const Card& card);

    FIELDS(own(_stackCount), _stackCountSprites)

  private:
    Ptr<Image> _stackCount;
    Sprites _stackCountSprites; ///< by count; null hides the icon, and the last entry is used for all higher counts
};

} // namespace Zav
