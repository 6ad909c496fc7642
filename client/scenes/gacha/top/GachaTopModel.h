#pragma once
#include "client/Namespace.h"
#include "engine/core/Stream.h"
#include "shared/masters/GachaMaster.h"
#include "shared/outgame/Gacha.h"
#include "shared/player/Card.h"

namespace Zav {

/// The state of the gacha screen: the open gachas, the selected one, and the card in the background.
class GachaTopModel {
  public:
    using Cards = std::vector<RowOf<CardMaster>>;

    GachaTopModel(std::shared_ptr<GachaStatus> status, bool forceSelectLastCheckedGachaIndex);

    const std::vector<GachaMaster::Row>& GachaMasters() const { return _gachaMasters; }
    ReactiveProperty<GachaMaster::Row> SelectedGachaMaster; ///< null while no gacha is open
    ReactiveProperty<std::shared_ptr<Card>> ShowCard;       ///< null for a gacha without featured cards
    ReactiveProperty<bool> IsLive2DMode;                    ///< shows the card's character in place of its illustration

    /// -1 when nothing is selected.
    int SelectedGachaIndex() const;
    void SetSelectedGachaIndex(int index) { SelectedGachaMaster.SetValue(_gachaMasters.at(size_t(index))); }

    /// Whether the selected gacha has its own background image in place of the cards.
    bool HasSpecificBG() const;
    /// The cards shown for the selected gacha; may be empty. Repeated calls return the same cards.
    Cards PickupCards() const;
    bool HasPickupCard() const { return !PickupCards().empty(); }
    Cards GetRemasterShowCards(const GachaMaster* gachaMaster) const;
    Cards GetRandomOtherCardsFromConstant(const GachaMaster* gachaMaster) const;

    /// The next illustration of the current card, or else the next card. Null without cards.
    std::shared_ptr<Card> GetPickupNextIllustOrCard(bool forceNextCard);

    // Shared with the status that the model was built from.
    const OrderedMap<int, GachaSelectBonusStatus>& SelectBonusDict() const { return _status->SelectBonusCounts; }
    const OrderedMap<int, int>& SelectBonusExchangeCountDict() const { return _status->SelectGachaBonusCounts; }
    GachaSelectMaxValueUpdateReason SelectMaxValueUpdateReason() const { return _status->SelectMaxValueUpdateReason; }
    void UpdateSelectBonus(int gachaID, GachaSelectBonusStatus selectBonusStatus) {
        _status->SelectBonusCounts[gachaID] = selectBonusStatus;
    }

  private:
    GachaMaster::Row FindFirstGacha(bool forceSelectLastCheckedGachaIndex) const;

    std::shared_ptr<GachaStatus> _status;
    std::vector<GachaMaster::Row> _gachaMasters;
    mutable std::map<int, Cards> _customizedDisplayCardsDict; ///< the random choice, by gacha
};

} // namespace Zav
