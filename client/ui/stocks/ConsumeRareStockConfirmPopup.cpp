#include "client/ui/stocks/ConsumeRareStockConfirmPopup.h"

#include "client/app/sound/SoundPlayer.h"

COMPONENT(Zav::ConsumeRareStockConfirmPopup)

namespace Zav {

Task<Ptr<ConsumeRareStockConfirmPopup>> ConsumeRareStockConfirmPopup::TryCreateOrDefaultAsync(StockMaster::Row master) {
    if (!std::ranges::count(StockMaster::DiamondIds, master->Id))
        co_return nullptr;
    co_return co_await PopupCreator::CreateAsync<ConsumeRareStockConfirmPopup>();
}

Task<bool> ConsumeRareStockConfirmPopup::ShowAndConfirmAsync(StockMaster::Row master, int consumeNum) {
    SetTitle(DefinedGameTextType::Confirm);
    std::string message = Format(DefinedGameTextType::ConfirmRareStockConsume, master->Name);
    if (master->Id == StockMaster::FreeDiamondId)
        message += "\n" + ToText(DefinedGameTextType::FreeDiamondConsumeWarning);
    _message->SetText(std::move(message));
    for (auto& line : _requiredStocks)
        line->gameObject().SetActive(line == _requiredStocks.front());
    _requiredStocks.front()->Render(*master, consumeNum);

    co_await AddCancelButtonAsync();
    const Ptr<Button> ok = (co_await AddOKButtonAsync(true))->Button();
    ok->SetInteractable(false);
    _okToggle->OnChanged().Replace([ok](bool isOn) {
        SoundPlayer::SE().Play(isOn ? OutgameSE::ToggleOn : OutgameSE::ToggleOff);
        ok->SetInteractable(isOn);
    });
    co_return (co_await AskAsync({ok})).has_value();
}

} // namespace Zav
