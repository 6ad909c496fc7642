#pragma once
#include "client/Namespace.h"
#include "engine/ui/Label.h"
#include "shared/player/Card.h"

namespace Zav {

/// A card's parameters as screens list them: without the growth event's overwrite once the board game has raised the
/// card. `ignoreParameterLevel` computes them for parameter level 1 instead of the player's levels.
std::array<int, 3> GetShownParameters(const Card& card, bool ignoreParameterLevel = false);

/// The colour of a number that is compared with another one; `same` when they are equal.
Color GetComparisonColor(int value, int compareValue, Color same = Color::White);

/// The three parameters of a card, alone or as a change.
class CardParameterView : public Component {
  public:
    void SetData(const Card& card, bool ignoreParameterLevel) {
        SetData(GetShownParameters(card, ignoreParameterLevel));
    }
    void SetData(std::span<const int> parameters);
    /// Shows the second value of the parameters that rise, or with `forceShowDiff` of all.
    void SetData(const Card& cardBefore, const Card& cardAfter, bool forceShowDiff);

    FIELDS(many(3, _beforeParamTexts), many(3, _afterParamTexts))

  private:
    std::vector<Ptr<Label>> _beforeParamTexts, _afterParamTexts;
};

} // namespace Zav
