#pragma once
#include "client/ui/cards/CardIllustView.h"
#include "client/ui/cards/CardParameterView.h"
#include "client/ui/cards/CardSkillView.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

/// A card's illustration, parameters and skills, with a button that cycles through its illustrations.
class CardDetailPopupView : public Component {
  public:
    /// The button changes the given card: it becomes fully limit-broken and gets the next illustration.
    void Render(std::shared_ptr<Card> card);
    /// Shows the card's values in an event, without the button.
    void Render(std::shared_ptr<Card> card, std::span<const int> parameters, std::optional<int> overwriteSkillId);

    const Stream<std::shared_ptr<Card>>& OnIllustChanged() const { return _illustChangeSubject; }

    FIELDS(_parameterView, _skillView, _passiveSkillView, _illustView, _illustChangeButton, _excludeMaxLimitBreak,
           _warningText)

  private:
    void ShowCard(const std::shared_ptr<Card>& card, std::optional<int> overwriteSkillId);
    void ShowNextIllust(const std::shared_ptr<Card>& card);

    Ptr<CardParameterView> _parameterView;
    Ptr<CardSkillView> _skillView, _passiveSkillView;
    Ptr<CardIllustView> _illustView;
    Ptr<Button> _illustChangeButton;
    bool _excludeMaxLimitBreak = false; ///< the button skips the premium illustration
    Ptr<Label> _warningText;
    Subject<std::shared_ptr<Card>> _illustChangeSubject;
};

} // namespace Zav
