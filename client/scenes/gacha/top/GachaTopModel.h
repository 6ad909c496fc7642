#pragma once
#include "client/Namespace.h"
#include "engine/core/Stream.h"
#include "shared/masters/GachaMaster.h"
#include "shared/outgame/Gacha.h"
#include "shared/player/Card.h"

namespace Zav {

/// What the gacha screen shows: the open gachas, the chosen one, and the card behind it.
class GachaTopModel {
  public:
    using Cards = std::vector<RowOf<CardMaster>>;

    GachaTopModel(std::shared_ptr<GachaStatus> status, bool forceSelectLastCheckedGachaIndex);

    const std::vector<GachaMaster::Row>& GachaMasters() const { return _gachaMasters; }
    ReactiveProperty<GachaMaster::Row> SelectedGachaMaster; ///< null while no gacha is open
    ReactiveProperty<std::shared_ptr<Card>> ShowCard;       ///< null for a gacha without presentation cards
    ReactiveProperty<bool> IsLive2DMode;                    ///< shows the card's character in place of the card

    /// -1 when nothing is selected.
    int SelectedGachaIndex() const;
    void SetSelectedGachaIndex(int index) { SelectedGachaMaster.SetValue(_gachaMasters.at(size_t(index))); }

    /// Whether the selected gacha has a picture of its own in place of the cards.
    bool HasSpecificBG() const;
    /// The cards that present the selected gacha, perhaps none. The same ones at every call.
    Cards PickupCards() const;
    bool HasPickupCard() const { return !PickupCards().empty(); }
    Cards GetRemasterShowCards(const GachaMaster* gachaMaster) const;
    Cards GetRandomOtherCardsFromConstant(const GachaMaster* gachaMaster) const;

    /// The next illustration of the card that is shown, or else the next card. Null without cards.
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
    mutable std::map<int, Cards> _customizedDisplayCardsDict; ///< what was chosen at random, by gacha
};

} // namespace Zav
