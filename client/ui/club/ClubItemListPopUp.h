#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/ui/Image.h"
#include "shared/masters/ClubItemDetailMaster.h"
#include "shared/player/Club.h"

namespace Zav {

class ClubItemView;
class Tab;

/// A spot and the item on it.
class ClubItemListPopUpItemCell : public Component {
  public:
    /// Adds a visible copy as a sibling, and completes when its image is loaded.
    Task<> CloneInstanceAsync(int spotId, std::shared_ptr<ClubItem> item) const;

    FIELDS(_itemView, _spotName)

  private:
    Ptr<ClubItemView> _itemView;
    Ptr<Label> _spotName;
};

/// Shows the increase for a group of cards or one character.
class ClubItemListPopUpEffectCell : public Component {
  public:
    /// Shows the cell with a value in percent.
    void SetData(float effectValue);
    void SetData(int characterId, float effectValue);

    FIELDS(_effectText, optional(_characterIcon), optional(_characterName))

  private:
    Ptr<Label> _effectText;
    Ptr<Image> _characterIcon;
    Ptr<Label> _characterName;
};

/// Lists club items by their spots, and the sum of their effects on cards.
class ClubItemListPopUp : public ZavPopupContentBase {
  public:
    using Items = OrderedMap<int, std::shared_ptr<ClubItem>>; ///< by spot

    // Each creates the popup, and completes when it is open.

    /// Shows the items in a club.
    static Task<> ShowItemsAsync(GameText title, Items items);
    /// Shows the items of one of the player's layouts. `hasAttention` adds a note on which of them are used in a live.
    static Task<> ShowDeckAsync(ClubDeck deck, bool hasAttention);
    /// Shows the items that strengthen a deck, with that note, and a button for upgrading them.
    static Task<> ShowEffectItemsAsync(GameText title, Items items);
    /// The same for the ids of the player's items, by spot.
    static Task<> ShowEffectItemsAsync(GameText title, const OrderedMap<int, int>& itemIds);

    using ZavPopupContentBase::ShowAsync;
    Task<> ShowAsync(ClubDeck deck);
    Task<> ShowAsync(Items items);
    /// Shows the note that a live selects the best items automatically.
    void SetAttention();
    Task<> AddUpgradeButtonAsync();

    MORE_FIELDS(ZavPopupContentBase, _tab, _tabContents, _itemBase, _itemTabInformation, _effectCells,
                _effectTabInformation, _charaParamUpContainer, _itemEmptyMessage, _effectEmptyMesssage)

  private:
    struct EffectCells {
        Ptr<GameObject> Label; ///< null if these effects are not shown
        /// By target; the prototype for characters is cloned for each of them.
        std::vector<Ptr<ClubItemListPopUpEffectCell>> Cells;

        FIELDS(optional(Label), optional(Cells))
    };

    /// Returns false if there is no cell for the effect.
    bool ShowEffect(ClubItemTargetType type, int targetId, float value);

    Ptr<Tab> _tab;
    std::vector<Ptr<GameObject>> _tabContents; ///< for items, and for effects
    Ptr<ClubItemListPopUpItemCell> _itemBase;
    Ptr<Label> _itemTabInformation, _effectTabInformation;
    std::vector<EffectCells> _effectCells; ///< by `ClubItemTargetType`
    Ptr<Transform> _charaParamUpContainer;
    Ptr<GameObject> _itemEmptyMessage, _effectEmptyMesssage;
};

} // namespace Zav
