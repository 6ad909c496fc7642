/*
 * Declares the bingo part of the live results, which keeps its event and data from initialization
 * for the draw and the card button.
 */
#pragma once
#include "client/live/results/events/LiveResultEventModuleBase.h"
#include "client/ui/events/bingo/BingoBalls.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

/// The balls that a live has drawn. They open together with the bingo card.
class LiveResultEventBingoModule : public LiveResultEventModuleBase {
  public:
    // The loader asks this first and creates no module when it returns false.
    static bool HasResult(const EventBingoData& data) { return data.BingoData.CurrentBingoModel() != nullptr; }

    using LiveResultEventModuleBase::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<EventBingoData> data, LiveResultEventContext context);
    Task<> AnimateResultAsync(CancellationToken skip) override;

    FIELDS(_bingoBallContainer, _pointForNextBingoBall, _bingoCardButton)

  private:
    Task<> OpenCardAsync();
    Task<> ShowDrawAsync();

    Ptr<BingoBallContainer> _bingoBallContainer;
    Ptr<Label> _pointForNextBingoBall;
    Ptr<Button> _bingoCardButton;

    EventMaster::Row _eventMaster;
    // Points into the live result and keeps that whole result alive.
    std::shared_ptr<EventBingoData> _data;
    // _isOpeningCard makes further clicks do nothing until the popup's task has ended.
    bool _isAnimated = false, _isOpeningCard = false;
};

} // namespace Zav
