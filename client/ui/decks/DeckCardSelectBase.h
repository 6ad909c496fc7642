#pragma once
#include "client/data/player/ChosenCard.h"
#include "client/ui/screens/StandardSceneBase.h"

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

    /// Lists the cards, and shows the one in the slot, which is null for an empty one. Call it once. Completes when
    /// that card is shown.
    Task<> ShowCardsAsync(int deckId, int slot, std::vector<CardPtr> cards, std::shared_ptr<CardListContext> context,
                          CardPtr before);
    /// Puts a card into the slot, or empties it if the id is 0. The screen closes if the result is true.
    virtual Task<bool> PutAsync(int cardId) = 0;
    /// What an event adds to the score for a card, which may be null.
    virtual ScoreBonus GetScoreBonus(const Card*) const { return {}; }

    const CardPtr& Before() const { return _before; }

  private:
    /// Null if none is chosen.
    void Choose(CardPtr card);
    Task<> DecideAsync();

    Ptr<CardIconAndParametersView> _beforeCardView, _afterCardView;
    Ptr<CardListView> _listView;
    Ptr<Button> _decideButton;

    DeckSlot _slot;
    CardPtr _before, _after; ///< the present card and the chosen one
    bool _isDeciding = false;
};

} // namespace Zav
