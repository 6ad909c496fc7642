/*
 * Runs the purchase of a song from its detail popup. A click on the buy button checks the song's
 * term, then PurchaseAsync goes through confirmation, server call and closing of the popup in that
 * order. The receiving side of the result is the order, which is told the player's own id after a
 * purchase. If the song already waits for the player as a present, the flow offers a way to the
 * home scene instead.
 */
#include "client/api/ApiClient.h"
#include "client/api/RpcException.h"
#include "client/app/popups/Popup.h"
#include "client/app/popups/ShowPopup.h"
#include "client/data/Term.h"
#include "client/data/player/Player.h"
#include "client/scenes/home/HomePresenter.h"
#include "client/ui/music/MusicDetailPopup.h"
#include "client/ui/music/shop/MusicShopBoughtPopup.h"
#include "client/ui/rewards/ConvertedRewardsPopup.h"
#include "client/ui/stocks/ConsumeRareStockConfirmPopup.h"
#include "client/ui/stocks/ConsumeStockPopup.h"
#include "engine/core/Finally.h"
#include "shared/outgame/SongPrices.h"
#include "shared/services/IMusicService.h"

namespace Zav {

using Text = DefinedGameTextType;

Task<> MusicDetailPopup::CreateBuyButtonAsync(bool isFromExchangeShop) {
    const MusicMaster::Row music = _order.music;
    // An id of 0 means that the category has no gift stock.
    const int presentId = GetPresentStockId(music->Category);
    int stockId = GetPurchaseStockId(*music);
    // Owning a single unit is enough to stay with the purchase stock, since the price is not
    // compared here. With 0 units and a gift stock, the button offers the gift stock, unless the
    // song is a limited unlock.
    if (presentId != 0 && !music->IsLimitedUnlock && Player::GetStockNum(stockId) < 1)
        stockId = presentId; // medals for gifts can also be used to buy songs for oneself
    const auto [stock, clicks] = co_await CreateButtonAsync(ToText(Text::Purchase), stockId);
    clicks.Subscribe([this, stock = stock, isFromExchangeShop] {
        // Checked at the click and not when the button is made, because the term can end while the
        // popup is open.
        if (IsValidTerm(*_order.music)) {
            PurchaseAsync(stock, isFromExchangeShop).Forget();
            return;
        }
        HideAsync().Forget();
        Popup().ShowOkPopupAsync(Text::CannotPurchaseMusicInvalidTerm, Text::Close).Forget();
    });
}

Task<> MusicDetailPopup::PurchaseAsync(StockMaster::Row stock, bool isFromExchangeShop) {
    // A copy, because the player may close the popup during the waits below. For the same reason
    // IsAlive is asked before hiding.
    const Order order = _order;
    if (!co_await ConfirmPurchaseAsync(order.music, stock))
        co_return;
    const auto offerPresent = [this, order](Held) -> Task<> {
        if (!co_await ShowPresentWaitsAsync(order.music))
            co_return;
        SceneManager::LoadSceneAsync<HomePresenter>().Forget();
        if (IsAlive())
            HideAsync().Forget();
    };
    // Only PresentAlreadyExists leads to the offer; other RPC errors get Done().
    co_await OnError<RpcException>(BuyAsync(order, isFromExchangeShop), [=, this](const RpcException& error) {
        return error.Is(ApiStatusCode::PresentAlreadyExists) ? Hold(offerPresent) : Done();
    });
    if (IsAlive())
        co_await HideAsync();
}

Task<bool> MusicDetailPopup::ConfirmPurchaseAsync(MusicMaster::Row music, StockMaster::Row stock) {
    const int presentId = GetPresentStockId(music->Category);
    // The attention text needs a gift stock that differs from the stock to be consumed. It stays
    // empty if the category has none, or if the gift stock itself pays.
    const auto [isConfirmed, amount] = co_await ShowPopupAsync<ConsumeStockPopup>(
        ConsumeStockPopupModel{.Text = Format(Text::ConsumItemsToPurchaseMusicConfirm, stock->Name, music->Name),
                               .StockMaster = stock,
                               .ConsumeNum = GetPrice(*music, *stock),
                               .Title = ToText(Text::PurchaseConfirm),
                               .AttentionText = presentId > 0 && presentId != stock->Id
                                                    ? Format(Text::ConsumeSpecifiedItemsFirst, stock->Name)
                                                    : ""},
        Text::No, Text::Yes);
    // A refusal ends here, and so does the consent for an ordinary song. Only a limited unlock
    // goes on to the second question.
    if (!isConfirmed || !music->IsLimitedUnlock)
        co_return isConfirmed;
    const auto price = GetSpecialPrice(*music);
    const auto rare = co_await ConsumeRareStockConfirmPopup::TryCreateOrDefaultAsync(price);
    // Without a popup there is nothing rare to ask about, so a null result counts as consent.
    co_return !rare || co_await rare->ShowAndConfirmAsync(price);
}

Task<> MusicDetailPopup::BuyAsync(Order order, bool isFromExchangeShop) {
    const Inventory bought = co_await ApiClient::Create<IMusicService>().PurchaseMusicAsync(order.music->Id);
    // The inventory comes before the report, so that code run by the report already finds the new
    // state.
    Player::UpdateInventory(bought);
    order.Report(Player::Data()->Profile->Id);
    // Converted rewards replace the usual thanks: the player sees one of the two popups, not both.
    if (!bought.ConvertedRewards.empty())
        co_return co_await ConvertedRewardsPopup::ShowAsync(bought);
    const auto popup = co_await PopupCreator::CreateAsync<MusicShopBoughtPopup>();
    // Not awaited, so PurchaseAsync can hide the detail popup while this one opens.
    popup->ShowAsync(order.music, isFromExchangeShop).Forget();
}

Task<bool> MusicDetailPopup::ShowPresentWaitsAsync(MusicMaster::Row music) {
    return Popup(Text::PurchaseError)
        .ShowOkCancelPopupAsync(Format(Text::MusicPurchaseCanceledDueToBeingPresented, music->Name), Text::Close,
                                Text::Receive);
}

} // namespace Zav
