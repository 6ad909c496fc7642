/*
 * Lets the player choose a boost item, confirms the choice and has the server apply it.
 * ShowListAsync builds the list from the inventory, one entry for each duration that the player
 * holds something for, and then waits until the popup closes. Selecting an entry stores it in
 * _selected and enables the use button, which runs UseAsync. UseAsync leaves its result in _boost,
 * and ShowListAsync returns that once the popup is gone.
 */
#include "client/ui/fanactivity/VadozaderBoostPopups.h"

#include "client/api/ApiClient.h"
#include "client/app/popups/Popup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/Player.h"
#include "client/ui/lists/FittedList.h"
#include "shared/services/IVadozaderService.h"

COMPONENT(Zav::VadozaderBoostStockSelectionGridListItem)
COMPONENT(Zav::VadozaderBoostStockSelectionGridList)
COMPONENT(Zav::VadozaderBoostStockSelectionPopup)
COMPONENT(Zav::VadozaderBoostStockUsePopup)

namespace Zav {
namespace {

/// One for each duration. Each may have substitutes.
constexpr std::array BoostStockIds{980003, 980006, 980009};

/// The stock itself while the player has it, then its latest substitute. Nothing if there is none.
std::optional<VadozaderBoostStockSelectionListData> FindBoost(int stockId) {
    int shownId = 0, count = 0;
    for (const auto& [stock, held] : Player::Data()->Inventory.FindConsumableAllStock(stockId, false)) {
        if (!stock || held < 1)
            continue;
        // Counts the stock and its substitutes together, whichever of them ends up being shown.
        count += held;
        // Once the wanted stock has been met, shownId stays on it. Until then the highest id wins:
        // substitutes 500 (2 held) and 700 (1 held) give id 700 with a count of 3.
        if (shownId != stockId)
            shownId = stock->Id == stockId ? stockId : std::max(shownId, stock->Id);
    }
    return count > 0 ? std::optional(VadozaderBoostStockSelectionListData(shownId, count)) : std::nullopt;
}

} // namespace

void VadozaderBoostStockSelectionGridListItem::UpdateData(const VadozaderBoostStockSelectionListData& data) {
    _stockIcon->SetIconAsync(data.Master->Id, false).Forget();
    _stockIcon->SetNumText(data.StockCount);
}

Task<std::optional<VadozaderBoostData>> VadozaderBoostStockSelectionPopup::ShowListAsync() {
    SetTitle(DefinedGameTextType::VadozaderBoostItemSelect);
    std::vector<VadozaderBoostStockSelectionListData> boosts;
    for (int stockId : BoostStockIds)
        if (const auto boost = FindBoost(stockId))
            boosts.push_back(*boost);
    GetComponentInChildren<FittedList>()->Fit(int(boosts.size()));
    _boostStockSelectionGridList->Initialize(std::move(boosts));
    _selectedBoostItemNameText->SetText("");
    _selectedBoostItemDescriptionText->SetText("");

    co_await AddCancelButtonAsync();
    const auto use = co_await AddBottomButtonAsync(true);
    use->SetText(ToText(DefinedGameTextType::UseButtonLabel));
    // Nothing is selected yet, and UseAsync dereferences _selected, so the button stays off until
    // the first selection.
    use->Button().SetInteractable(false);
    AddSE(use->Button().OnClick()).Subscribe([this] { UseAsync().Forget(); });
    _boostStockSelectionGridList->OnSelected().Subscribe([this, use](const auto& boost) {
        _selected = boost.Master;
        _selectedBoostItemNameText->SetText(_selected->Name);
        _selectedBoostItemDescriptionText->SetText(_selected->Summary);
        use->Button().SetInteractable(true);
    });
    // No button is given as an answer, so the outcome travels through _boost, which stays empty if
    // the player leaves without using an item.
    co_await AskAsync({});
    co_return _boost;
}

Task<> VadozaderBoostStockSelectionPopup::UseAsync() {
    // Sets the flag and reads its old value in one step, so a second press while the question or
    // the request is pending does nothing.
    if (std::exchange(_isUsing, true))
        co_return;
    // Clears the flag on every way out, including a refusal or an exception, so that the player
    // can try again.
    const Disposing finish = Disposable([this] { _isUsing = false; });
    const auto question = co_await PopupCreator::CreateAsync<VadozaderBoostStockUsePopup>();
    if (!co_await question->ShowConfirmAsync())
        co_return;
    // Sends the id of the stock that was shown, which may be that of a substitute.
    const auto answer = co_await ApiClient::Create<IVadozaderService>().ApplyBoostAsync({_selected->Id});
    Player::UpdateStocks(answer.AfterStocks);
    _boost = answer.BoostData;
    co_await ShowSuccessPopupAsync(_selected);
    // Closing the popup lets the wait in ShowListAsync end, so _boost has to be set before this.
    HideAsync().Forget();
}

Task<> VadozaderBoostStockSelectionPopup::ShowSuccessPopupAsync(StockMaster::Row usedStockMaster) {
    return Popup().ShowOkPopupAsync(Format(DefinedGameTextType::ItemUseSuccessMessage, usedStockMaster->Name));
}

Task<bool> VadozaderBoostStockUsePopup::ShowConfirmAsync() {
    SetTitle(DefinedGameTextType::Confirm);
    co_await AddCancelButtonAsync();
    const auto agree = co_await AddOKButtonAsync(true);
    co_return (co_await AskAsync({agree->Button()})).has_value();
}

} // namespace Zav
