/*
 * Shows the balls drawn in a live and the points saved for the next one. InitializeAsync stores
 * the event and data that the other steps read, so it must run first. AnimateResultAsync lays out
 * the balls with hidden numbers, may play the draw on a card panel, then opens them.
 */
#include "client/live/results/events/LiveResultEventBingoModule.h"

#include "client/app/extensions/Skippable.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/screens/TryAsync.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/ui/events/bingo/BingoCardPanel.h"
#include "shared/masters/BingoCardMaster.h"

COMPONENT(Zav::LiveResultEventBingoModule)

EVENT_RESULT(EventBingoData, LiveResultEventBingoModule)

namespace Zav {

Task<> LiveResultEventBingoModule::InitializeAsync(std::shared_ptr<EventBingoData> data,
                                                   LiveResultEventContext context) {
    _eventMaster = context.Event;
    _isAnimated = context.Duration > 0;
    _data = std::move(data);
    // HasResult has already turned away data without a current card, so the pointer is not checked
    // again.
    const BingoModel& card = *_data->BingoData.CurrentBingoModel();
    const auto master = EventBingo::GetBingoCardMaster(card.CardNumber, card.CardType);
    // At a price of 100, 30 remaining points show "30 / 100 P", while 100 or more show the text.
    const int price = master->LotNumberNeedPoint;
    // After a full card, or a series that was stopped, there are points for more balls.
    _pointForNextBingoBall->SetText(card.RestPoint < price ? Format("{0} / {1} P", card.RestPoint, price)
                                                           : "with the next song");
    AddSE(_bingoCardButton->OnClick()).Subscribe([this] { OpenCardAsync().Forget(); });
    return Done();
}

Task<> LiveResultEventBingoModule::OpenCardAsync() {
    if (std::exchange(_isOpeningCard, true))
        co_return;
    // Clears the flag however the coroutine ends, even by an exception; otherwise the button would
    // stop working.
    const Disposing end = Disposable([this] { _isOpeningCard = false; });
    co_await ShowPopupAsync<BingoCardPanel>(_eventMaster);
}

Task<> LiveResultEventBingoModule::AnimateResultAsync(CancellationToken skip) {
    if (!_data->Lottery)
        co_return;
    // Taken before the wait, because the component may be destroyed during it and its fields must
    // not be used then.
    const CancellationToken destroyed = DestroyToken();
    co_await DelayOrSkipAsync(200, skip);
    destroyed.ThrowIfCanceled();
    _bingoBallContainer->RenderHidingNumbers(_data->Lottery->BallNumbers);
    if (_isAnimated) // a player who returns to this screen has seen the draw
        co_await TryAsync(*this, [this] { return ShowDrawAsync(); });
    _bingoBallContainer->AllOpenImmediately();
}

Task<> LiveResultEventBingoModule::ShowDrawAsync() {
    const auto panel = co_await FullScreenPopupCreator::CreateAsync<BingoCardPanel>();
    // A copy, because the panel goes on to other cards.
    co_await panel->ShowAsync(_eventMaster, std::make_shared<BingoCardTypeData>(_data->BingoData), _data->Lottery);
}

} // namespace Zav
