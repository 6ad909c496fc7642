#include "client/scenes/shops/exchange/ExchangeCountConfirmPopup.h"

#include "client/data/player/Player.h"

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
    Reward reward = master->ToReward(*Player::Data());
    reward.Num = int(std::min<int64_t>(int64_t(reward.Num) * exchangeCount, INT_MAX));
    ShowStockCount(*_stockCount, *_beforeStockCount, *_afterStockCount, reward);

    co_await AddCancelButtonAsync();
    co_await AddPayButtonAsync("OK", master, exchangeCount, [this] { _decideSubject.Publish(); });
    co_await ShowAsync();
}

} // namespace Zav
