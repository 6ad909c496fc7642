#pragma once
#include "client/scenes/sugoroku/deck/SugorokuCardSelectSceneBase.h"

namespace Zav {

class SugorokuMemberEditCell;

/// The members who support a run, in the slots that the player's rank opens. The run starts here.
class SugorokuSupportDeckEditPresenter : public SugorokuCardSelectSceneBase {
  public:
    MORE_FIELDS(SugorokuCardSelectSceneBase, _cells, _nextButton, _description)

  protected:
    Task<> InitializeInternalAsync() override;

  private:
    Task<> DecideAsync();
    /// Asks everything that the player should know about the deck.
    Task<bool> ConfirmAsync();
    /// Returns false when the server refuses the deck. Then the player is at home.
    Task<bool> SendDeckAsync();
    Task<> OpenBoardAsync(bool isAfterDeckSelect);
    /// The player returns from the board to the list of maps, not to the deck.
    static void ResetSceneStack();

    std::vector<Ptr<SugorokuMemberEditCell>> _cells;
    Ptr<Button> _nextButton;
    Ptr<Label> _description;
};

} // namespace Zav
