/*
 * Fills in the price and the before and after stock counts of the exchange popups, and guards the
 * step from the pay button to the caller's decision. A tap runs `PayAsync`, which may ask a
 * further question before it hides the popup and calls `decide`. Products and sums of amounts are
 * computed in 64 bits and capped at `INT_MAX`.
 */
#include "client/scenes/shops/exchange/ExchangePopupBase.h"

#include "client/app/extensions/NumberExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/Player.h"
#include "client/scenes/shops/exchange/ExchangeShopHelper.h"
#include "client/ui/stocks/ConsumeRareStockConfirmPopup.h"

namespace Zav {

void ExchangePopupBase::ShowPrice(const ExchangeItemMaster& offer, int exchangeCount) {
    const auto price = offer.GetRequiredStocks();
    for (size_t i = 0; i < _requiredStocks.size(); ++i) {
        // Elements beyond the price are switched off: with 3 elements and 2 required stocks, the
        // third is hidden.
        _requiredStocks[i]->gameObject().SetActive(i < price.size());
        if (i < price.size())
            _requiredStocks[i]->Render(*StockMaster::Get(price[i].first),
                                       int(std::min<int64_t>(int64_t(price[i].second) * exchangeCount, INT_MAX)));
    }
}

Task<> ExchangePopupBase::AddPayButtonAsync(GameText text, Offer offer, int exchangeCount,
                                            std::function<void()> decide) {
    const auto pay = co_await AddBottomButtonAsync(true);
    pay->SetText(std::move(text));
    MarkAsCommitting(*pay);
    AddSE(pay->Button().OnClick()).Subscribe([this, offer, exchangeCount, decide] {
        PayAsync(offer, exchangeCount, decide).Forget();
    });
}

Task<> ExchangePopupBase::PayAsync(Offer offer, int exchangeCount, std::function<void()> decide) {
    // Another tap during the question ends here. The flag is tested before `end` exists, so a
    // rejected tap does not reset it for the running one.
    if (std::exchange(_isPaying, true))
        co_return;
    // Also runs when the question is declined, so that the button works again.
    const Disposing end = Disposable([this] { _isPaying = false; });
    if (const auto question = co_await ConsumeRareStockConfirmPopup::TryCreateOrDefaultAsync(offer))
        if (!co_await question->ShowAndConfirmAsync(offer, exchangeCount))
            co_return;
    HideAsync().Forget();
    decide();
}

void ShowStockCount(GameObject& line, Label& before, Label& after, const Reward& reward,
                    std::optional<int> heldBefore) {
    line.SetActive(reward.Category == RewardCategory::Stock);
    if (reward.Category != RewardCategory::Stock)
        return;
    // A caller whose inventory has already changed passes the old number. Held 5 and a reward of 3
    // show 5 and 8.
    const int held = heldBefore.value_or(Player::GetStockNum(reward.Id, true));
    before.SetText(ToCommaString(held));
    after.SetText(ToCommaString(int(std::min<int64_t>(int64_t(held) + reward.Num, INT_MAX))));
}

void PreviewStockCount(GameObject& line, Label& before, Label& after, const ExchangeItemMaster& offer,
                       int exchangeCount) {
    Reward reward = offer.ToReward(*Player::Data());
    reward.Num = int(std::min<int64_t>(int64_t(reward.Num) * exchangeCount, INT_MAX));
    ShowStockCount(line, before, after, reward);
    const auto shop = offer.Exchange();
    // Must follow `ShowStockCount`, which switches the line on for stocks.
    if (shop->IsSecret || shop->DeliveryEffectId > 0 || ExchangeShopHelper::IsOpenedAtOnce(offer))
        line.SetActive(false);
}

} // namespace Zav
