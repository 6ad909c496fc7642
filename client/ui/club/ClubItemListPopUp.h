#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/ui/Image.h"
#include "shared/masters/ClubItemDetailMaster.h"
#include "shared/player/Club.h"

namespace Zav {

class ClubItemView;
class Tab;

/// A spot with the item that stands there.
class ClubItemListPopUpItemCell : public Component {
  public:
    /// Adds a visible copy beside the template, and completes when its picture is there.
    Task<> CloneInstanceAsync(int spotId, std::shared_ptr<ClubItem> item) const;

    FIELDS(_itemView, _spotName)

  private:
    Ptr<ClubItemView> _itemView;
    Ptr<Label> _spotName;
};

/// By how much a group of cards, or one character, is stronger.
class ClubItemListPopUpEffectCell : public Component {
  public:
    /// Shows it, with a value in percent.
    void SetData(float effectValue);
    void SetData(int characterId, float effectValue);

    FIELDS(_effectText, optional(_characterIcon), optional(_characterName))

  private:
    Ptr<Label> _effectText;
    Ptr<Image> _characterIcon;
    Ptr<Label> _characterName;
};

/// Lists club items by their spots, and adds up whom they make stronger.
class ClubItemListPopUp : public ZavPopupContentBase {
  public:
    using Items = OrderedMap<int, std::shared_ptr<ClubItem>>; ///< by spot

    // Each creates the popup, and ends when it is open.

    /// Those that stand in a club.
    static Task<> ShowItemsAsync(GameText title, Items items);
    /// Those of one of the player's layouts. `hasAttention` adds the note on which ones work in a live.
    static Task<> ShowDeckAsync(ClubDeck deck, bool hasAttention);
    /// Those that work for a deck, with that note, and a button that leads to upgrading them.
    static Task<> ShowEffectItemsAsync(GameText title, Items items);

    using ZavPopupContentBase::ShowAsync;
    Task<> ShowAsync(ClubDeck deck);
    Task<> ShowAsync(Items items);
    /// Notes that a live chooses the best items by itself.
    void SetAttention();
    Task<> AddUpgradeButtonAsync();

    MORE_FIELDS(ZavPopupContentBase, _tab, _tabContents, _itemBase, _itemTabInformation, _effectCells,
                _effectTabInformation, _charaParamUpContainer, _itemEmptyMessage, _effectEmptyMesssage)

  private:
    struct EffectCells {
        Ptr<GameObject> Label; ///< without one, these effects are not shown
        /// By target; the one for characters is copied for each of them.
        std::vector<Ptr<ClubItemListPopUpEffectCell>> Cells;

        FIELDS(optional(Label), optional(Cells))
    };

    /// False where there is no place for it.
    bool ShowEffect(ClubItemTargetType type, int targetId, float value);

    Ptr<Tab> _tab;
    std::vector<Ptr<GameObject>> _tabContents; ///< items, effects
    Ptr<ClubItemListPopUpItemCell> _itemBase;
    Ptr<Label> _itemTabInformation, _effectTabInformation;
    std::vector<EffectCells> _effectCells; ///< by `ClubItemTargetType`
    Ptr<Transform> _charaParamUpContainer;
    Ptr<GameObject> _itemEmptyMessage, _effectEmptyMesssage;
};

} // namespace Zav
