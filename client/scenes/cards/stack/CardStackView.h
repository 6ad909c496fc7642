#pragma once
#include "client/ui/cards/CardIcon.h"
#include "client/ui/cards/CardSkillView.h"

namespace Zav {

/// The state of a card at one stack count.
class CardStackCardView : public Component {
  public:
    /// `index` selects the displayed parameter.
    void Render(const Card& card, int index);

    FIELDS(_stackCount, _parameter, _passiveLevel, _passiveDescription)

  private:
    Ptr<CardStackCountIcon> _stackCount;
    Ptr<Label> _parameter, _passiveLevel;
    Ptr<CardSkillView> _passiveDescription;
};

/// A card, and the changes that its next stack step will bring.
class CardStackView : public Component {
  public:
    void Render(const std::shared_ptr<Card>& card);

    FIELDS(_cardIcon, _cardName, _characterName, many(3, _parameterLabels), _beforeView, _afterView)

  private:
    Ptr<CardIcon> _cardIcon;
    Ptr<Label> _cardName, _characterName;
    std::vector<Ptr<GameObject>> _parameterLabels; ///< only the label of the growing parameter is shown
    Ptr<CardStackCardView> _beforeView, _afterView;
};

} // namespace Zav
