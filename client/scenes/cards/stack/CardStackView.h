#pragma once
#include "client/ui/cards/CardIcon.h"
#include "client/ui/cards/CardSkillView.h"

namespace Zav {

/// What a stack count makes of a card.
class CardStackCardView : public Component {
  public:
    /// `index` is the parameter that is shown.
    void Render(const Card& card, int index);

    FIELDS(_stackCount, _parameter, _passiveLevel, _passiveDescription)

  private:
    Ptr<CardStackCountIcon> _stackCount;
    Ptr<Label> _parameter, _passiveLevel;
    Ptr<CardSkillView> _passiveDescription;
};

/// A card, and what its next stack step will change.
class CardStackView : public Component {
  public:
    void Render(const std::shared_ptr<Card>& card);

    FIELDS(_cardIcon, _cardName, _characterName, many(3, _parameterLabels), _beforeView, _afterView)

  private:
    Ptr<CardIcon> _cardIcon;
    Ptr<Label> _cardName, _characterName;
    std::vector<Ptr<GameObject>> _parameterLabels; ///< only that of the parameter that grows is shown
    Ptr<CardStackCardView> _beforeView, _afterView;
};

} // namespace Zav
