/*
 * Shows the chosen number with its price and the stock before and after, worded for a vote or an
 * exchange. The contents are filled in first, then the buttons are added, and the inherited
 * ShowAsync opens the popup last.
 */
#include "client/scenes/shops/exchange/ExchangeCountConfirmPopup.h"

COMPONENT(Zav::ExchangeCountConfirmPopup)

namespace Zav {

Task<> ExchangeCountConfirmPopup::ShowAsync(ExchangeItemMaster::Row master, int exchangeCount) {
    using enum DefinedGameTextType;
    const bool isVote = master->Exchange()->IsPollingPlace;
    SetTitle(isVote ? VoteNumberConfirm : ExchangeNumberConfirm);
    _subView->UpdateData(master);
    _message->SetText(Format(isVote ? PleaseConfirmVoteNumber : PleaseConfirmExchangeNumber, _subView->Name()));
    _exchangeNum->SetText(
        Format("{0} <size=54>{1}</size>", ToText(isVote ? VoteNumber : ExchangeNumber), exchangeCount));
    ShowPrice(*master, exchangeCount);
    PreviewStockCount(*_stockCount, *_beforeStockCount, *_afterStockCount, *master, exchangeCount);

    co_await AddCancelButtonAsync();
    // Confirming just publishes OnDecide. The exchange itself is left to the subscriber.
    co_await AddPayButtonAsync("OK", master, exchangeCount, [this] { _decideSubject.Publish(); });
    co_await ShowAsync();
}

} // namespace Zav
