#pragma once
#include "client/ui/screens/StandardSceneBase.h"
#include "shared/player/Card.h"

namespace Zav {

class CardIconAndParametersView;
class CardListView;
struct CardListContext;

/// The base of screens for choosing the card in one slot of a deck, with the layout `ui/decks/CardSelect`.
class DeckCardSelectBase : public StandardSceneBase {
  public:
    MORE_FIELDS(StandardSceneBase, _beforeCardView, _afterCardView, _listView, _decideButton)

  protected:
    using CardPtr = std::shared_ptr<Card>;
    using ScoreBonus = std::pair<EventType, std::string>;

    /// Lists the cards, and shows the present one and the choice, which are null for an empty slot and until a card is
    /// chosen. Call it once. Completes when the present card is shown.
    Task<> ShowCardsAsync(std::vector<CardPtr> cards, std::shared_ptr<CardListContext> context, CardPtr before,
                          CardPtr after = nullptr);
    /// Shows the choice.
    virtual void Choose(CardPtr card);
    /// Puts a card into the slot, or empties it if the id is 0. The screen closes if the result is true.
    virtual Task<bool> PutAsync(int cardId) = 0;
    /// What an event adds to the score for a card, which may be null.
    virtual ScoreBonus GetScoreBonus(const Card*) const { return {}; }

    const CardPtr& Before() const { return _before; }

  private:
    Task<> DecideAsync();

    Ptr<CardIconAndParametersView> _beforeCardView, _afterCardView;
    Ptr<CardListView> _listView;
    Ptr<Button> _decideButton;

    CardPtr _before, _after;
    bool _isDeciding = false;
};

} // namespace Zav
