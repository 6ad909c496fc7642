/*
 * Makes the player tick a box before diamonds are spent. The overloads turn a stock, an exchange
 * offer or a music cell exchange into one list of stock ids and amounts, so a single path serves
 * them. Creation looks only at the ids and gives null when none is a diamond. The amounts matter
 * later, so a caller creates the popup, checks for null and then confirms on it.
 */
#include "client/ui/stocks/ConsumeRareStockConfirmPopup.h"

#include "client/app/sound/SoundPlayer.h"
#include "shared/masters/ExchangeMaster.h"
#include "shared/masters/MusicMaster.h"

COMPONENT(Zav::ConsumeRareStockConfirmPopup)

namespace Zav {
namespace {

bool IsDiamond(const std::pair<int, int>& entry) {
    return std::ranges::count(StockMaster::DiamondIds, entry.first) > 0;
}

} // namespace

Task<Ptr<ConsumeRareStockConfirmPopup>> ConsumeRareStockConfirmPopup::TryCreateOrDefaultAsync(StockMaster::Row master) {
    // The amount of 0 is never read, because `TryCreateAsync` compares ids only.
    return TryCreateAsync({{master->Id, 0}});
}

Task<Ptr<ConsumeRareStockConfirmPopup>>
ConsumeRareStockConfirmPopup::TryCreateOrDefaultAsync(RowOf<ExchangeItemMaster> master) {
    return TryCreateAsync(master->GetRequiredStocks());
}

Task<Ptr<ConsumeRareStockConfirmPopup>>
ConsumeRareStockConfirmPopup::TryCreateOrDefaultAsync(RowOf<MusicCellExchangeMaster> master) {
    return TryCreateAsync(master->GetRequiredStock());
}

Task<Ptr<ConsumeRareStockConfirmPopup>> ConsumeRareStockConfirmPopup::TryCreateAsync(Price price) {
    // An empty price also ends here with null, since `none_of` is true for an empty range.
    if (std::ranges::none_of(price, IsDiamond))
        co_return nullptr;
    co_return co_await PopupCreator::CreateAsync<ConsumeRareStockConfirmPopup>();
}

Task<bool> ConsumeRareStockConfirmPopup::ShowAndConfirmAsync(StockMaster::Row master, int consumeNum) {
    return ConfirmPriceAsync({{master->Id, consumeNum}}, 1);
}

Task<bool> ConsumeRareStockConfirmPopup::ShowAndConfirmAsync(RowOf<ExchangeItemMaster> master, int exchangeCount) {
    return ConfirmPriceAsync(master->GetRequiredStocks(), exchangeCount);
}

Task<bool> ConsumeRareStockConfirmPopup::ShowAndConfirmAsync(RowOf<MusicCellExchangeMaster> master) {
    return ConfirmPriceAsync(master->GetRequiredStock(), 1);
}

Task<bool> ConsumeRareStockConfirmPopup::ConfirmPriceAsync(Price price, int count) {
    // The message names the first diamond entry in the order of the price. Without one, it names
    // the first entry.
    const auto diamonds = std::ranges::find_if(price, IsDiamond);
    const auto named = StockMaster::Get((diamonds != price.end() ? *diamonds : price.at(0)).first);
    std::string message = Format(DefinedGameTextType::ConfirmRareStockConsume, named->Name);
    if (named->Id == StockMaster::FreeDiamondId)
        message += "\n" + ToText(DefinedGameTextType::FreeDiamondConsumeWarning);
    // Multiplies in 64 bits and caps the result: 300 times 10 gives 3000, while 2,000,000 times
    // 2,000 would exceed an `int` and becomes `INT_MAX`.
    for (auto& [id, amount] : price)
        amount = int(std::min<int64_t>(int64_t(amount) * count, INT_MAX));
    return ConfirmAsync(std::move(message), std::move(price));
}

Task<bool> AgreedConsumptionPopup::ConfirmAsync(std::string message, Price price) {
    SetTitle(DefinedGameTextType::Confirm);
    _message->SetText(std::move(message));
    // Cells beyond the price are switched off: with three cells and two currencies, the third is
    // hidden.
    for (size_t i = 0; i < _requiredStocks.size(); ++i) {
        _requiredStocks[i]->gameObject().SetActive(i < price.size());
        if (i < price.size())
            _requiredStocks[i]->Render(*StockMaster::Get(price[i].first), price[i].second);
    }

    co_await AddCancelButtonAsync();
    const Ptr<Button> ok = (co_await AddOKButtonAsync(true))->Button();
    // The button and the box both start as off, so they agree before the first tap. From then on
    // the handler keeps them equal, and unticking disables OK again.
    ok->SetInteractable(false);
    _okToggle->SetOnSilently(false);
    _okToggle->OnChanged().Replace([ok](bool isOn) {
        SoundPlayer::SE().Play(isOn ? OutgameSE::ToggleOn : OutgameSE::ToggleOff);
        ok->SetInteractable(isOn);
    });
    // OK is the only button passed to `AskAsync`, so an answer without a value counts as a
    // refusal.
    co_return (co_await AskAsync({ok})).has_value();
}

} // namespace Zav
