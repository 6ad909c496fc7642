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

/// Where the player recomposes a whole deck, and saves it once at the end.
class DeckEditBulkPresenter : public DisableTransitionSceneBase {
  public:
    using DisableTransitionSceneBase::InitializeAsync;
    /// `parameterBonusMaster` is that of a boss or a set list, or none.
    Task<> InitializeAsync(int deckId, RowOf<IParameterBonusMaster> parameterBonusMaster);

    /// Forgets the unsaved deck, which otherwise is there again when the player comes back to the screen.
    static void ResetDefaultSettings() { defaultSetCardIds.Reset(), defaultDjIndex.Reset(); }

    MORE_FIELDS(DisableTransitionSceneBase, _swapper, _decideButton, _cardListView, _deckEditBulkView)

  protected:
    bool IsChanged() const override;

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

    static inline PerLogin<std::optional<std::vector<int>>> defaultSetCardIds;
    static inline PerLogin<std::optional<int>> defaultDjIndex;

    Ptr<Swapper> _swapper;
    Ptr<Button> _decideButton;
    Ptr<CardListView> _cardListView;
    Ptr<DeckEditBulkView> _deckEditBulkView;

    std::shared_ptr<const Deck> _initialDeck; ///< as it is saved
    std::shared_ptr<Deck> _currentDeck;       ///< as it is being edited
    std::shared_ptr<CardListContext> _listContext;
    bool _isDeciding = false;
};

} // namespace Zav
