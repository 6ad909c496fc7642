#pragma once
#include "client/live/results/events/LiveResultEventModuleBase.h"
#include "client/ui/events/poker/PokerShowdown.h"

namespace Zav {

/// The cards that a live has dealt. If they fill the hand, it is settled here.
class LiveResultEventPokerModule : public LiveResultEventModuleBase {
  public:
    using LiveResultEventModuleBase::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<EventPokerData> eventData, LiveResultEventContext context);
    Task<> AnimateResultAsync(CancellationToken skip) override;

    FIELDS(_showdown, _tableButton, _foldButton)

  private:
    Task<> TurnNewCardsAsync(CancellationToken skip);
    Task<> ShowSeriesAsync();
    Task<> SettleAsync();
    /// A hand can be thrown away once everything about it has been shown.
    void OfferFold();

    Ptr<PokerShowdown> _showdown;
    Ptr<Button> _tableButton, _foldButton;

    EventMaster::Row _master;
    std::shared_ptr<EventPokerData> _eventData;
    bool _isAnimated = true;
    EventPoker::CharacterHands _characterHands; ///< those that the new cards have completed
};

} // namespace Zav
