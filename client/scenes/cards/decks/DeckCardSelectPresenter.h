#pragma once
#include "client/ui/decks/DeckCardSelectBase.h"
#include "shared/masters/EventMaster.h"

namespace Zav {

/// The screen for choosing the card in one slot of a deck. The caller must call `Player::ResetSelectedCardPair` first,
/// and update the deck when the player returns.
class DeckCardSelectPresenter : public DeckCardSelectBase {
  public:
    using DeckCardSelectBase::InitializeAsync;
    /// `title` is the category in the header. Slots with an `index` of 4 or more are support slots.
    Task<> InitializeAsync(int deckId, int index, std::string title, BackgroundModule::Mode mode);

  protected:
    BackgroundModule::Mode BackgroundMode() const override { return _backgroundMode; }
    Task<bool> PutAsync(int cardId) override;
    ScoreBonus GetScoreBonus(const Card* card) const override;

  private:
    std::string GetScoreBonusText(int cardId) const;

    BackgroundModule::Mode _backgroundMode = BackgroundModule::Mode::Basic;
    int _deckId = 0;
    size_t _index = 0; ///< the slot
    EventMaster::Row _event;
    std::vector<RowOf<EventRaveRecordingBonusCardMaster>> _scoreBonuses;
};

} // namespace Zav
