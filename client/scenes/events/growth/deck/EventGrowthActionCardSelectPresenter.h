#pragma once
#include "client/scenes/events/growth/deck/EventGrowthDeckEditSceneBase.h"

namespace Zav {

class CardIcon;
class CardListView;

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
    MORE_FIELDS(EventGrowthDeckEditSceneBase, _beforeCardView, _afterCardView, _listView, _decideButton)

  protected:
    Task<> InitializeInternalAsync() override;

  private:
    void InitializeList(const GrowthActionCard& replaced);
    Task<> DecideAsync();

    Ptr<EventGrowthActionCardSelectEffectValueView> _beforeCardView, _afterCardView;
    Ptr<CardListView> _listView;
    Ptr<Button> _decideButton;
    GrowthActionCard _selectedCard; ///< empty until the player picks one
};

} // namespace Zav
