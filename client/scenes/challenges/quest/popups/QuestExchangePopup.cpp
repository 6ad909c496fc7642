/*
 * Lists the offers that a given stock pays for and closes once an exchange is made. The popup can
 * be opened by a link; it fetches the exchange counts from the server and builds a model for each
 * offer on display. A chosen offer goes to ExchangeShopHelper for confirmation, and the helper's
 * exchange event hides the popup, which lets ShowAsync finish.
 */
#include "client/scenes/challenges/quest/popups/QuestExchangePopup.h"

#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/app/links/CustomHrefCommand.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/scenes/shops/exchange/ExchangeShopHelper.h"
#include "client/ui/stocks/ExchangeItemRequiredView.h"
#include "client/ui/stocks/ExchangeItemSubView.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/services/IExchangeService.h"

COMPONENT(Zav::QuestExchangeItemView)
COMPONENT(Zav::QuestExchangeItemListView)
COMPONENT(Zav::QuestExchangePopup)

// The link's value contains the stock that pays.
HREF_TARGET(Popup, "QuestExchangePopup", [](const Zav::HrefValue& value) {
    using namespace Zav;
    // A link without the number looks up ID 0; if no stock is found, the popup isn't opened.
    return Hold([stock = StockMaster::GetOrDefault(value.Number(1).value_or(0))](Held) -> Task<> {
        if (!stock)
            co_return;
        co_await ShowPopupAsync<QuestExchangePopup>(stock);
    });
})

namespace Zav {

void QuestExchangeItemView::Awake() {
    _subView->OnClickIcon().Subscribe([this] {
        if (_button->CanReact())
            _button->Click();
    });
}

void QuestExchangeItemView::UpdateData(const ExchangeItemPtr& model) {
    const int remaining = model->RemainingCount();
    const bool isCovered = model->GetConditionCard() != nullptr;
    _subView->UpdateData(model->Master);
    ShowPrice(_requiredStocks, model->Master->GetRequiredStocks());
    _soldOutBadge->SetActive(remaining < 1);
    _cover->SetActive(isCovered);
    // A covered offer stays clickable even when it is sold out; an uncovered one needs both a
    // remaining count and CanExchange.
    _button->SetInteractable(isCovered || (remaining > 0 && model->CanExchange()));
}

void QuestExchangeItemListView::UpdateSetting(bool isSmallMode) {
    _listItemLarge->gameObject().SetActive(false);
    _listItemSmall->gameObject().SetActive(false);
    // Chosen before ShowAsync calls Initialize; both templates are switched off first, so neither
    // shows as a cell of its own.
    _listItem = isSmallMode ? _listItemSmall : _listItemLarge;
    if (isSmallMode)
        _padding = {};
}

Task<> QuestExchangePopup::ShowAsync(StockMaster::Row exchangeItemMaster) {
    SetTitle(DefinedGameTextType::QuestExchangePopupTitle);
    const auto counts = co_await ApiClient::Create<IExchangeService>().GetLimitExchangeCountAsync();
    std::vector<ExchangeItemPtr> offers;
    // An offer counts only if its first required stock is the given one and its display term
    // includes the present.
    for (const auto& row : ExchangeItemMaster::GetList())
        if (row->RequiredStockId1 == exchangeItemMaster->Id && row->IsValidDisplayTerm(DateTimeHelper::Now()))
            offers.push_back(
                std::make_shared<ExchangeItemModel>(row, Zarodor::Extensions::GetOrDefault(counts, row->Id)));
    constexpr float ThreeColumns = 1088;
    SetContentWidth(ThreeColumns); // before the list measures its window
    // At exactly the threshold the cells stay large; one more offer makes them small.
    _list->UpdateSetting(offers.size() > ListCellSmallModeThreshold);
    _list->Initialize();
    AddSE(_list->OnSelected())
        .Subscribe([](const ExchangeItemPtr& offer) {
            ExchangeShopHelper::ShowExchangeCountConfirmPopupAsync(offer->Master, 1).Forget();
        })
        .AddTo(*this);
    ExchangeShopHelper::OnExchange().Subscribe([this] { HideAsync().Forget(); }).AddTo(*this);
    _list->SetList(std::move(offers));
    co_await AddCloseButtonAsync(DefinedGameTextType::Close);
    co_await ShowAsync();
    co_await WaitHideAsync();
}

} // namespace Zav
