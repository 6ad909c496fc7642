#pragma once
#include "client/ui/screens/StandardSceneBase.h"
#include "shared/masters/EventMaster.h"
#include "shared/player/Card.h"

namespace Zav {

class CardIconAndParametersView;
class CardListView;
struct CardListContext;

/// The screen for choosing the card in one slot of a deck. The caller must call `Player::ResetSelectedCardPair` first,
/// and update the deck when the player returns.
class DeckCardSelectPresenter : public StandardSceneBase {
  public:
    using StandardSceneBase::InitializeAsync;
    /// `title` is the category in the header. Slots with an `index` of 4 or more are support slots.
    Task<> InitializeAsync(int deckId, int index, std::string title, BackgroundModule::Mode mode);

    MORE_FIELDS(StandardSceneBase, _beforeCardView, _afterCardView, _listView, _decideButton)

  protected:
    BackgroundModule::Mode BackgroundMode() const override { return _backgroundMode; }

  private:
    using ScoreBonus = std::pair<EventType, std::string>;

    void RestoreChoice();
    void MemorizeTempChangingCard() const;
    void ShowAfterCard() const;
    std::shared_ptr<CardListContext> CreateListContext(int index, std::set<int> takenCharacterIds);
    ScoreBonus GetScoreBonus(const Card* card) const;
    std::string GetScoreBonusText(int cardId) const;
    Task<> DecideAsync(int deckId, int index);

    Ptr<CardIconAndParametersView> _beforeCardView, _afterCardView;
    Ptr<CardListView> _listView;
    Ptr<Button> _decideButton;

    BackgroundModule::Mode _backgroundMode = BackgroundModule::Mode::Basic;
    std::shared_ptr<Card> _beforeCard, _afterCard; ///< null for an empty slot, and until a card is chosen
    EventMaster::Row _event;
    std::vector<RowOf<EventRaveRecordingBonusCardMaster>> _scoreBonuses;
    bool _isDeciding = false;
};

} // namespace Zav
