#pragma once
#include "client/Namespace.h"
#include "engine/ui/Label.h"
#include "shared/player/Card.h"

namespace Zav {

/// The card's parameters for display. After the board game has improved the card, the growth event's values are
/// ignored. `ignoreParameterLevel` assumes parameter level 1 in place of the player's levels.
std::array<int, 3> GetShownParameters(const Card& card, bool ignoreParameterLevel = false);

/// The colour of a number that is compared with another one; `same` if they are equal.
Color GetComparisonColor(int value, int compareValue, Color same = Color::White);

/// The three parameters of a card, optionally with their change.
class CardParameterView : public Component {
  public:
    void SetData(const Card& card, bool ignoreParameterLevel) {
        SetData(GetShownParameters(card, ignoreParameterLevel));
    }
    void SetData(std::span<const int> parameters);
    /// Shows the new value of the parameters that have increased, or with `forceShowDiff` of all.
    void SetData(const Card& cardBefore, const Card& cardAfter, bool forceShowDiff);

    FIELDS(many(3, _beforeParamTexts), many(3, _afterParamTexts))

  private:
    std::vector<Ptr<Label>> _beforeParamTexts, _afterParamTexts;
};

} // namespace Zav
