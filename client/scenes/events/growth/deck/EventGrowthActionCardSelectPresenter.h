#pragma once
#include "client/scenes/events/growth/deck/EventGrowthDeckEditSceneBase.h"

namespace Zav {

class CardIcon;
class CardListView;
struct CardListContext;

/// What an action card trains in one step, compared with another card.
class EventGrowthActionCardSelectEffectValueView : public Component {
  public:
    /// An empty card shows nothing. Completes when the icon is loaded.
    Task<> SetDataAsync(GrowthActionCard card, std::optional<GrowthActionCard> compareTarget = {});

    FIELDS(_icon, many(3, _parameterTexts), _levelText)

  private:
    Ptr<CardIcon> _icon;
    std::vector<Ptr<Label>> _parameterTexts; ///< by `CardParameter`; each is shown with its parent
    Ptr<Label> _levelText;                   ///< likewise
};

/// The choice of an action card for a slot, among the player's cards.
class EventGrowthActionCardSelectPresenter : public EventGrowthDeckEditSceneBase {
  public:
    MORE_FIELDS(EventGrowthDeckEditSceneBase, _beforeCardView, _afterCardView, _listView, _decideButton, _decideText)

  protected:
    Task<> InitializeInternalAsync() override;

  private:
    void InitializeList();
    void Choose(const std::shared_ptr<Card>& card);
    Task<> DecideAsync();

    Ptr<EventGrowthActionCardSelectEffectValueView> _beforeCardView, _afterCardView;
    Ptr<CardListView> _listView;
    Ptr<Button> _decideButton;
    Ptr<Label> _decideText;
    std::shared_ptr<CardListContext> _listContext;
    GrowthActionCard _replacedCard, _selectedCard; ///< empty for an empty slot, and until the player picks one
};

} // namespace Zav
