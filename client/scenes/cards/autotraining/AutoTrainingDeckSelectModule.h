#pragma once
#include "client/app/screens/FadeModuleBase.h"
#include "client/scenes/cards/autotraining/AutoTrainingCardView.h"
#include "client/ui/decks/DeckPager.h"

namespace Zav {

class AutoTrainingDeckSelector : public DeckPager {};

/// Lets the player choose the deck whose main cards train.
class AutoTrainingDeckSelectModule : public FadeModuleBase {
  public:
    /// Selects the deck that was shown last.
    void Initialize();
    void SetData(int deckId);
    /// Returns whether the player has confirmed, and the deck that was shown. Cancelled when the player leaves to edit
    /// a deck.
    Task<std::pair<bool, int>> WaitSelectDeckAsync();

    FIELDS(_deckView, _deckSelector, _okButton, _cancelButton, _unitEditButton, _titleText, _descriptionText)

  private:
    Ptr<AutoTrainingDeckView> _deckView;
    Ptr<AutoTrainingDeckSelector> _deckSelector;
    Ptr<Button> _okButton, _cancelButton, _unitEditButton;
    Ptr<Label> _titleText, _descriptionText;
    int _selectedDeckId = -1; ///< -1 for none
};

} // namespace Zav
