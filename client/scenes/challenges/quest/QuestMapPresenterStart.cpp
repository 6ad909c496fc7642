// From the start button to the live.
#include "client/api/ApiClient.h"
#include "client/api/RpcException.h"
#include "client/app/EventRenewal.h"
#include "client/app/popups/Popup.h"
#include "client/app/screens/OpenScreen.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/Term.h"
#include "client/data/live/LiveMode.h"
#include "client/data/options/AutoLoopLiveStatus.h"
#include "client/data/player/Player.h"
#include "client/live/flow/LiveStart.h"
#include "client/live/prelive/PreLiveOptionView.h"
#include "client/scenes/challenges/quest/QuestLivePresenter.h"
#include "client/scenes/challenges/quest/QuestMapPresenter.h"
#include "client/scenes/challenges/quest/QuestMusicSelectPresenter.h"
#include "client/scenes/home/HomePresenter.h"
#include "client/ui/stocks/ConsumeStockPopup.h"
#include "shared/services/IQuestService.h"

namespace Zav {

using Text = DefinedGameTextType;

Task<> QuestMapPresenter::OnPushDecideButton() {
    // The button is tested first: a press on a disabled one must not set _isStarting, since the
    // object that resets it is made only below. A second press during a start ends here.
    if (!_decideButton->IsInteractable() || std::exchange(_isStarting, true))
        co_return;
    // Resets the flag on every way out, including the early returns and exceptions.
    const Disposing end = Disposable([this] { _isStarting = false; });
    const Disposing renewal = PostponeRenewal(*this); // which would end the start
    if (!IsValidTerm(*_model->CurrentMap))
        co_return co_await Popup().ShowOkPopupAsync(Text::OutOfQuestDate);
    bool afterRecovery = false;
    if (_model->CurrentStatus.PlayableCount < 1 && CanRecovery()) {
        const auto recovered = co_await RecoverAsync();
        // Empty means stop, while false still leads to the live, only without being marked as
        // after a recovery.
        if (!recovered)
            co_return;
        afterRecovery = *recovered;
    }
    // Both are needed to skip the song selection: the tour fixes its charts and this block has a
    // song. Otherwise the player chooses one first.
    if (_model->CurrentMap->HasFixedChart() && _isExistChart)
        co_return co_await StartLiveAsync(afterRecovery);
    SoundPlayer::SE().Play(OutgameSE::OK);
    co_await OpenScreenAsync<QuestMusicSelectPresenter>(_model, afterRecovery, std::make_shared<int>());
}

Task<std::optional<bool>> QuestMapPresenter::RecoverAsync() {
    SoundPlayer::SE().Play(OutgameSE::OK);
    // Keeps the model alive over the awaits, so that the play count can still be written if this
    // screen is destroyed meanwhile.
    const auto model = _model;
    const auto [isConfirmed, stockName] = co_await ConfirmRecoveryPlayCountAsync(model->CurrentMap);
    if (!isConfirmed)
        co_return std::nullopt;
    // Stays 0 if the server accepts. The code is carried out of the handler because co_await is
    // not allowed inside a catch block.
    int refusal = 0;
    try {
        Player::UpdateStocks(co_await ApiClient::Create<IQuestService>().RecoveryAsync(model->CurrentMap->Id));
    } catch (const RpcException& error) {
        refusal = error.StatusCode();
    }
    // LimitExceed means that the play had already been recovered, so the start goes on. Any other
    // code shows the error and leads to the home screen.
    if (refusal != 0 && refusal != int(ApiStatusCode::LimitExceed)) {
        co_await Popup().ShowApiErrorPopupAsync(refusal);
        SceneManager::LoadSceneAsync<HomePresenter>().Forget();
        co_return std::nullopt;
    }
    if (refusal != 0)
        co_await Popup().ShowOkPopupAsync(Format(Text::AlreadyRecoveredQuestPlayCount, stockName));
    // Reached both after a purchase and after LimitExceed; the block counts as playable once in
    // either case.
    model->CurrentStatus.PlayableCount = 1;
    if (IsAlive())
        UpdateView();
    // False after LimitExceed, because this request bought nothing.
    co_return refusal == 0;
}

Task<std::pair<bool, std::string>> QuestMapPresenter::ConfirmRecoveryPlayCountAsync(QuestMapMaster::Row master) {
    const auto stock = StockMaster::Get(master->RecoveryStockId);
    const int cost = master->RecoveryStockAmount;
    // Having exactly the cost is enough: with a cost of 3, a stock of 3 goes on and a stock of 2
    // shows the shortage. The name then stays empty, which the caller does not read without a
    // confirmation.
    if (stock->GetStockNumOnConsume(Player::Data()->Inventory) < cost) {
        co_await ShortageStockPopup::ShowAsync(stock, cost);
        co_return std::pair(false, std::string());
    }
    // Only diamonds carry their number in the text, as in "50 " before the name; other items
    // appear by name alone.
    const bool isDiamond = std::ranges::count(StockMaster::DiamondIds, stock->Id) > 0;
    const std::string price = (isDiamond ? std::to_string(cost) + " " : "") + stock->Name;
    const auto popup = co_await PopupCreator::CreateAsync<ConsumeStockPopup>();
    const auto answer =
        co_await popup->ShowAsync({.Text = Format(Text::ConsumeStocksToRecoverQuestPlayCountConfirm, price, 1),
                                   .StockMaster = stock,
                                   .ConsumeNum = cost},
                                  Text::Cancel, Text::Recover);
    co_return std::pair(answer.first, stock->Name);
}

Task<> QuestMapPresenter::StartLiveAsync(bool afterRecovery) {
    if (!co_await _preLiveOptionView->ShowAsync())
        co_return;
    _preLiveOptionView->EndCheckLive();
    AutoLoopLiveStatus::Instance().Reset(); // the player may have left a series of repeated lives
    const auto block = _model->CurrentBlock().Master;
    LiveStartInfo live;
    live.QuestBlockMaster = block;
    live.DeckId = Player::Data()->MainDeckId; // for a block without its own
    LiveStart::Cards cards;
    // The block and the deck must be set in live before this, because the mode reads them to pick
    // the cards.
    for (const auto& card : live.Mode().GetCards(live))
        cards.push_back(card->Master());
    // The opening function captures copies and the device chosen now, so it does not depend on
    // this presenter when it runs.
    co_await LiveStart::OpenAsync(Ptr<IModule>(this, *this), std::move(cards),
                                  [block, afterRecovery, device = _preLiveOptionView->GetSoundOutputDeviceType()] {
                                      return OpenScreenAsync<QuestLivePresenter>(block, afterRecovery, nullptr, device);
                                  });
}

} // namespace Zav
