#pragma once
#include "client/data/player/Player.h"
#include "client/ui/screens/StandardSceneBase.h"

namespace Zav {

class DeckSelector;
class Swapper;
class ZavInputField;

/// The screen for composing decks. Every change is saved at once.
class DeckEditPresenter : public StandardSceneBase {
  public:
    /// The displayed deck. The back stack shares it, so that the player returns to the same deck.
    struct Context {
        int CurrentDeckId = Player::Data()->MainDeckId;

        std::shared_ptr<Deck> CurrentDeck() const { return Player::Data()->UserDecks.at(CurrentDeckId); }
    };

    /// Opens the screen with the main deck.
    static void Load();

    using StandardSceneBase::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<Context> context);

    MORE_FIELDS(StandardSceneBase, _recommendButton, _resetButton, _setMainButton, _deckView, _deckName,
                _djPositionSetButton, _deckEditBulkButton, _swapper, _parameterDetailWindow, _djCard)

  private:
    void Listen();
    void OnDeckChanged();
    /// Waits until an earlier change is saved.
    Task<> SaveAsync(std::function<void(Deck&)> converter);
    Task<> ResetAsync();
    Task<> SetMainAsync();
    void TapSlot(const Ptr<RectTransform>& icon, int slot);
    void OpenCardSelect(int slot);
    Task<> RecommendAsync();
    void OpenBulkEdit();
    Task<> ContinueTutorialAsync();

    Ptr<Button> _recommendButton, _resetButton, _setMainButton, _djPositionSetButton, _deckEditBulkButton;
    Ptr<DeckSelector> _deckView;
    Ptr<ZavInputField> _deckName;
    Ptr<Swapper> _swapper;
    Ptr<GameObject> _parameterDetailWindow;
    Ptr<Button> _djCard; ///< the tutorial points at it

    std::shared_ptr<Context> _context;
    bool _isSaving = false;
};

} // namespace Zav
