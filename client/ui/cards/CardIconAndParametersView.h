#pragma once
#include "client/ui/cards/CardIcon.h"

namespace Zav {

/// A card's icon with its three parameters and their total, coloured by comparison with another card. Without a card,
/// all values are "---"; without a card for comparison, they are white.
class CardIconAndParametersView : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/cards/CardIconAndParameters";

    /// Shows the current parameters. `specificBonus` is the event's bonus text for the icon. Completes when the icon is
    /// loaded.
    Task<> SetDataAsync(std::shared_ptr<Card> card, std::shared_ptr<Card> compareTarget = nullptr,
                        bool ignoreParameterLevel = false, std::pair<EventType, std::string> specificBonus = {});
    /// Shows the parameters at the maximum level for the card's limit break.
    Task<> SetBaseDataAsync(std::shared_ptr<Card> card, std::shared_ptr<Card> compareCard = nullptr);

    static void SetNumberText(Label& text, int num, int compareNum);

    FIELDS(_icon, _totalParameterText, many(3, _parameterTexts))

  private:
    struct Values {
        std::array<int, 3> shown;
        std::array<int, 3> counted; ///< the values that add up to the total
    };
    void ShowValues(const Card* card, const Card* compareCard, const std::function<Values(const Card&)>& valuesOf);

    Ptr<CardIcon> _icon;
    Ptr<Label> _totalParameterText;
    std::vector<Ptr<Label>> _parameterTexts;
};

} // namespace Zav
