#pragma once
#include "client/data/account/PerLogin.h"
#include "client/ui/screens/DisableTransitionSceneBase.h"
#include "shared/masters/IParameterBonusMaster.h"
#include "shared/player/Deck.h"

namespace Zav {

class CardIcon;
class CardListView;
class DeckEditBulkView;
class Swapper;
struct CardListContext;

/// The screen for changing a whole deck, which is saved only once at the end.
class DeckEditBulkPresenter : public DisableTransitionSceneBase {
  public:
    using DisableTransitionSceneBase::InitializeAsync;
    /// `parameterBonusMaster` is the bonus of a boss or a set list, or null.
    Task<> InitializeAsync(int deckId, RowOf<IParameterBonusMaster> parameterBonusMaster);

    /// Discards the unsaved deck, which would otherwise be restored when the player returns to the screen.
    static void ResetDefaultSettings() { defaultSetCardIds.Reset(), defaultDjIndex.Reset(); }

    MORE_FIELDS(DisableTransitionSceneBase, _swapper, _decideButton, _cardListView, _deckEditBulkView)

  protected:
    bool IsChanged() const override;
    void ForgetChanges() override { ResetDefaultSettings(); }

  private:
    void Resume();
    void ShowCards();
    void Listen();
    void UpdateView();
    std::vector<int>& ExpandCardIds();

    void Add(int cardId);
    Task<> TapIconAsync(Ptr<CardIcon> icon, int index);
    void Swap(int first, int second);
    Task<> RecommendAsync();
    Task<> UndoAsync();
    Task<> ResetAsync();
    Task<> DecideAsync();

    static inline PerLogin<int> defaultDeckId; ///< to which the next two belong
    static inline PerLogin<std::optional<std::vector<int>>> defaultSetCardIds;
    static inline PerLogin<std::optional<int>> defaultDjIndex;

    Ptr<Swapper> _swapper;
    Ptr<Button> _decideButton;
    Ptr<CardListView> _cardListView;
    Ptr<DeckEditBulkView> _deckEditBulkView;

    std::shared_ptr<const Deck> _initialDeck; ///< the saved deck
    std::shared_ptr<Deck> _currentDeck;       ///< the deck with the unsaved changes
    std::shared_ptr<CardListContext> _listContext;
    bool _isDeciding = false;
};

} // namespace Zav
