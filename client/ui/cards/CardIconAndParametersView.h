#pragma once
#include "client/ui/cards/CardIcon.h"

namespace Zav {

/// A card's icon with its three parameters and their total, each coloured by how it compares with another card's.
/// Without a card every value reads "---"; without a card to compare with, all are white.
class CardIconAndParametersView : public Component {
  public:
    static constexpr std::string_view MadeFrom = "ui/cards/CardIconAndParameters";

    /// Shows the current parameters. `specificBonus` is the event's bonus text for the icon. Ends when the icon is
    /// filled.
    Task<> SetDataAsync(std::shared_ptr<Card> card, std::shared_ptr<Card> compareTarget = nullptr,
                        bool ignoreParameterLevel = false, std::pair<EventType, std::string> specificBonus = {});
    /// Shows the parameters at the highest level of the card's limit break.
    Task<> SetBaseDataAsync(std::shared_ptr<Card> card, std::shared_ptr<Card> compareCard = nullptr);

    static void SetNumberText(Label& text, int num, int compareNum);

    FIELDS(_icon, _totalParameterText, many(3, _parameterTexts))

  private:
    struct Values {
        std::array<int, 3> shown;
        std::array<int, 3> counted; ///< what the total is the sum of
    };
    void ShowValues(const Card* card, const Card* compareCard, const std::function<Values(const Card&)>& valuesOf);

    Ptr<CardIcon> _icon;
    Ptr<Label> _totalParameterText;
    std::vector<Ptr<Label>> _parameterTexts;
};

} // namespace Zav
