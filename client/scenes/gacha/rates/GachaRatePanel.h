#pragma once
#include "client/scenes/gacha/rates/GachaMemberList.h"
#include "shared/masters/GachaMaster.h"
#include "shared/outgame/Gacha.h"

namespace Zav {

/// The odds of one draw table: a line with the rates of the rarities, and a row for each card.
class GachaRatePanel : public Component {
  public:
    static constexpr std::string_view TemplatePath = "scenes/gacha/rates/RatePanel";

    /// Shows the server's texts, with the featured cards first.
    void GeneratePanel(const GachaRateTab& tabInfo, GachaMaster::Row gachaMaster);

    /// The featured cards that the player has chosen. Set them before `GeneratePanel`.
    const std::vector<int>& UserPickedCards() const { return _userPickedCards; }
    void SetUserPickedCards(std::vector<int> value) { _userPickedCards = std::move(value); }
    /// The player's choice, or else the gacha's own featured cards.
    std::vector<int> PickedCardIds() const;

    FIELDS(_rateHeaderText, _manager)

  private:
    Ptr<Label> _rateHeaderText;
    Ptr<GachaMemberListManager> _manager;
    GachaMaster::Row _gachaMaster;
    std::vector<int> _userPickedCards;
};

} // namespace Zav
