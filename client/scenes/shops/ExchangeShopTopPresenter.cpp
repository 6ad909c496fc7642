/*
 * Runs the screen of one exchange shop, either as a list of offers or, for a polling place, as a
 * list of candidates. `BuildModels` derives the offers from the shop's master data and the
 * exchange counts, and `ShowItems` passes those of the selected tab to the visible list. After an
 * exchange, `Refresh` writes the new count to the shared map and builds the models again, since
 * one purchase can reveal, move or remove offers. A change of the player's data only redraws the
 * stocks and the existing cells. The models must exist before the tabs, which take their
 * categories from them.
 */
#include "client/scenes/shops/ExchangeShopTopPresenter.h"

#include "client/api/ApiClient.h"
#include "client/app/EventRenewal.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/screens/NewDay.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/Term.h"
#include "client/data/player/Player.h"
#include "client/scenes/shops/exchange/ExchangeItemListView.h"
#include "client/scenes/shops/exchange/ExchangeMaterialBalloonView.h"
#include "client/scenes/shops/exchange/ExchangeShopHelper.h"
#include "client/scenes/shops/exchange/PollingPlaceViews.h"
#include "client/ui/controls/Tab.h"
#include "client/ui/lists/ScrollPositionMemory.h"
#include "client/ui/lists/StockItemOneLineView.h"
#include "client/ui/presents/PresentListPopUp.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/input/Touches.h"
#include "engine/ui/layout/Layout.h"
#include "framework/assetmanagement/KeyNotFoundException.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/services/IExchangeService.h"

namespace Zav {
namespace {

using TextType = DefinedGameTextType;
using Zarodor::Extensions::GetOrDefault;

/// An offer with its sort keys, which are determined only once.
struct ListedItem {
    ExchangeItemPtr item;
    int remaining;
    // True if the offer has no condition card left to show; `Select` makes the same check when the
    // offer is tapped.
    bool isUnlocked;

    bool IsSoldOut() const { return remaining < 1; }
    // The first sort key in `BuildModels`: offers that fail this move behind all others.
    bool CanBeTaken() const { return !IsSoldOut() && isUnlocked; }
};

/// Returns the available offers. Those with incomplete rows are skipped.
std::vector<ListedItem> GetReceivableItems(const ExchangeMaster& shop, const OrderedMap<int, int>& counts) {
    // Read once, so that all offers are judged by the same moment.
    const DateTime now = DateTimeHelper::Now();
    std::vector<ListedItem> items;
    for (const auto& offer : shop.GetItems()) {
        if (!offer->IsValidDisplayTerm(now))
            continue;
        // Inside the loop, so that a missing row costs one offer and not the whole list.
        try {
            if (!Player::Data()->CanGetReward(offer->RewardCategory, offer->RewardId))
                continue;
            // Offers without an entry in the counts have not been exchanged yet and start at 0.
            const auto item = std::make_shared<ExchangeItemModel>(offer, GetOrDefault(counts, offer->Id));
            // The results of this call and the next are dropped; they are made here so that a
            // missing row is noticed now and not while a cell is drawn.
            offer->ToReward(*Player::Data()).Name(); // throws without a row
            item->GetMaxExchangeableCount();         // the same for its price
            items.push_back({item, item->RemainingCount(), !item->GetConditionCard()});
        } catch (const Zarodor::KeyNotFoundException& error) {
            Log::Warning(Format("skipped the offer {0}: {1}", offer->Id, error.what()));
        }
    }
    return items;
}

/// Removes offers that require another one which is not sold out yet.
void RemoveLaterItems(std::vector<ListedItem>& items) {
    // Completed before anything is removed, so that hidden offers still hold back those that
    // depend on them, whatever the order of the list.
    std::set<int> available;
    for (const ListedItem& listed : items)
        if (!listed.IsSoldOut())
            available.insert(listed.item->Master->Id);
    std::erase_if(items, [&](const ListedItem& listed) {
        // A prerequisite that isn't listed at all, for example because its display term is over,
        // doesn't hold an offer back.
        return std::ranges::any_of(listed.item->Master->PrerequisiteItems,
                                   [&](int id) { return available.contains(id); });
    });
}

} // namespace

/// The player's amount of a stock, shown above the list. A tap shows its name.
class ExchangeShopStockAmountViewCell : public Component {
  public:
    void Initialize(int stockId) { _stockId = stockId; }
    int StockId() const { return _stockId; }
    /// Publishes the cell and the id of its stock.
    Stream<std::pair<Ptr<ExchangeShopStockAmountViewCell>, int>> OnClickCellItem() {
        // The id is read at the time of the click, so a subscription stays correct when the cell
        // is given another stock.
        return _button->OnClick().Select([this](Unit) { return std::pair(Ptr(this), _stockId); });
    }

    FIELDS(own(_button))

  private:
    Ptr<Button> _button;
    // 0 means that the cell was never initialized; `ShowRequiredStocks` relies on this to
    // subscribe only once.
    int _stockId = 0;
};

// Prepares the shop and shows its offers. With `exchangeItemId`, that offer is selected at the
// end, except in a polling place.
Task<> ExchangeShopTopPresenter::InitializeAsync(ExchangeMaster::Row master, std::shared_ptr<Counts> counts,
                                                 std::optional<int> exchangeItemId) {
    ReloadOnNewDay(*this);
    RenewWithTermsOf<ExchangeItemMaster>(*this);
    _master = std::move(master);
    // A map that was passed in is shared with the caller, and `Refresh` changes it in place.
    // Without one, the counts are requested from the server.
    _counts =
        counts ? std::move(counts)
               : std::make_shared<Counts>(co_await ApiClient::Create<IExchangeService>().GetLimitExchangeCountAsync());
    _titleHeaderModule->UpdateData(TextType::ExchangeShop, _master->Name);
    ShowRequiredStocks();
    _categoryTab->gameObject().SetActive(_master->IsTabVisible);
    // Showing or hiding the tabs changes the space left for their siblings, so the parent is laid
    // out again before the lists are filled.
    Layout::Rebuild(*_categoryTab->transform().Parent());
    ShowDelivery();

    _models = BuildModels();
    _itemListView->gameObject().SetActive(!_master->IsPollingPlace);
    _candidateListView->gameObject().SetActive(_master->IsPollingPlace);
    ConnectList();
    // With tabs, the offers are shown by the handler that `CreateTabs` registers. Without them,
    // they are shown here, at the position stored for this shop or at the top.
    if (_master->IsTabVisible)
        CreateTabs();
    else
        ShowItems(GetOrDefault(*_scrollPositionDict, _master->Id));
    // Must come after the list is filled, because `Focus` looks the offer up in the displayed
    // data.
    if (exchangeItemId && !_master->IsPollingPlace)
        Focus(*exchangeItemId);
    ExchangeShopHelper::OnExchange()
        .Subscribe([this](const std::pair<int, int>& taken) { Refresh(taken.first, taken.second); })
        .AddTo(*this);
    // The menu lies over the shop, and its gifts can be spent here.
    Player::OnChange()
        .Subscribe([this] {
            // The models stay as they are, as only `Refresh` deals with changed counts. This keeps
            // the order and the scroll position while amounts are updated.
            ShowRequiredStocks();
            _itemListView->UpdateViews();
            _candidateListView->UpdateViews();
        })
        .AddTo(*this);
}

Task<> ExchangeShopTopPresenter::CloseAsync() {
    co_await StandardSceneBase::CloseAsync();
    CacheScrollPosition();
}

// Stores the position under the shop's id, where `InitializeAsync` finds it. Does nothing before a
// shop is set.
void ExchangeShopTopPresenter::CacheScrollPosition() {
    if (_master)
        (*_scrollPositionDict)[_master->Id] = _itemListView->GetContentPosition();
}

// Any new touch dismisses the balloon, wherever it lands.
void ExchangeShopTopPresenter::Update() {
    if (Touches::WentDown())
        _exchangeMaterialBalloon->HideBalloon();
}

// ---- stocks and tabs above the list

void ExchangeShopTopPresenter::ShowRequiredStocks() {
    std::vector<int> stockIds = _master->GetRequiredStocks(DateTimeHelper::Now());
    // Stocks without a row are dropped here, so that the tap handler below can use `Get` without a
    // check.
    std::erase_if(stockIds, [](int id) { return !StockMaster::GetOrDefault(id); });
    _requiredStockView->Render(stockIds, true, [&](StockItemOneLineViewCell& line, int stockId) {
        const auto cell = line.GetComponent<ExchangeShopStockAmountViewCell>();
        // Must be read before `Initialize` overwrites the id.
        const bool isNew = cell->StockId() == 0;
        cell->Initialize(stockId);
        // This method runs again on every change of the player's data and meets cells that are
        // already connected. Subscribing each time would open the balloon several times per tap. A
        // cell that goes from stock 7 to 9 just gets the new id.
        if (isNew)
            cell->OnClickCellItem().Subscribe([this](const auto& click) {
                const auto& [tapped, id] = click;
                // Stock and amount are looked up on the tap, so the balloon shows the inventory of
                // that moment.
                const auto stock = StockMaster::Get(id);
                _exchangeMaterialBalloon
                    ->ShowAsync(tapped->transform(), tapped->transform(), stock,
                                stock->GetStockNumOnConsume(Player::Data()->Inventory), true)
                    .Forget();
            });
    });
}

void ExchangeShopTopPresenter::ShowDelivery() {
    const bool hasDelivery = _master->DeliveryEffectId > 0;
    _deliveryScheduleButton->gameObject().SetActive(hasDelivery);
    // Connected even if the button is hidden. The first tab is chosen before the popup is shown.
    SetShowPopup<PresentListPopUp>(AddSE(_deliveryScheduleButton->OnClick()), [](PresentListPopUp& popup) {
        popup.FirstTab = PresentListViewModel::Type::Deliveries;
        return popup.ShowAsync();
    });
    // Compares the shop's category with a localized text, so the two must match exactly for the
    // bonus note to appear.
    const bool hasBonus = hasDelivery && _master->CategoryName == ToText(TextType::FlowerStand);
    _deliveryMoreDetailText->SetText(hasBonus ? ToText(TextType::BirthdayFlowerExchangeBonusDetail) : "");
    _deliveryMoreDetailText->gameObject().SetActive(hasBonus);
}

void ExchangeShopTopPresenter::CreateTabs() {
    _categories.clear();
    // Collects each category once, in the order of first appearance. Offers from A, B and A give
    // the tabs All, A and B.
    for (const ExchangeItemPtr& item : _models)
        if (std::ranges::count(_categories, item->Category) == 0)
            _categories.push_back(item->Category);
    std::vector<std::string> labels = _categories;
    // The extra tab at the front shifts the indexes by one: tab 2 stands for `_categories[1]`.
    // `ShowItems` undoes this shift.
    labels.insert(labels.begin(), ToText(TextType::All));
    const Toggles toggles = _categoryTab->Create(labels);

    const ScrollPositionMemory memory(toggles, [this] { return _itemListView->GetContentPosition(); });
    if (_master->IsPollingPlace)
        ScrollToggleExtensions::Bind(toggles, _candidateListView->ScrollRect()->Content(),
                                     _candidateListView->ScrollRect(), true);
    OnSelectChanged(toggles)
        .Subscribe([this, memory](int index) {
            // Set first, because `ShowItems` filters by it.
            _selectedTab = index;
            ShowItems(memory.GetScrollPosition(index));
        })
        .AddTo(*this);
}

// ---- the list

void ExchangeShopTopPresenter::ConnectList() {
    _itemListView->HasCharaFilterInMaster =
        std::ranges::count(_master->FilterType, ExchangeFilterType::CharacterFilter) > 0;
    // The part that both kinds of list have in common; they are reached through the same
    // interface.
    const auto connect = [this](IExchangeItemListView<ExchangeItemPtr>& list) {
        list.Initialize();
        AddSE(list.OnSelected()).Subscribe([this](const ExchangeItemPtr& item) { Select(item); }).AddTo(*this);
    };
    // A polling place ends here: the balloon for required items is connected only for the ordinary
    // list.
    if (_master->IsPollingPlace)
        return connect(*_candidateListView);
    connect(*_itemListView);
    _itemListView->OnClickRequiredItemView()
        .Subscribe([this](const ExchangeItemRequiredView::Click& click) {
            const auto& [cell, stockId, amount] = click;
            // Ids without a stock row are ignored, so no balloon opens for them.
            if (const auto stock = StockMaster::GetOrDefault(stockId))
                _exchangeMaterialBalloon->ShowAsync(cell, cell, stock, amount, false).Forget();
        })
        .AddTo(*this);
    // A mouse wheel scrolls without a touch.
    _itemListView->OnListScroll().Subscribe([this] { _exchangeMaterialBalloon->HideBalloon(); }).AddTo(*this);
}

// An offer with an unmet condition leads to an explanation of that condition; any other opens the
// choice of the amount.
void ExchangeShopTopPresenter::Select(const ExchangeItemPtr& item) {
    CacheScrollPosition();
    if (const auto card = item->GetConditionCard())
        ExchangeShopHelper::ShowConditionPopupAsync(card).Forget();
    else
        ExchangeShopHelper::ShowExchangeCountSelectPopupAsync(item).Forget();
}

// Creates new models from the current counts on each call. Pointers from an earlier call are
// therefore not part of the new list.
ExchangeShopTopPresenter::Items ExchangeShopTopPresenter::BuildModels() const {
    auto listed = GetReceivableItems(*_master, *_counts);
    RemoveLaterItems(listed);
    // Descending by pair, so whether an offer can be taken outweighs `Recommend`: a sold out or
    // locked offer follows all that can be taken, however high its value. Ties keep the master's
    // order.
    std::ranges::stable_sort(listed, std::greater(), [](const ListedItem& entry) {
        return std::pair(entry.CanBeTaken(), entry.item->Master->Recommend);
    });
    // A secret shop hides what is sold out and replaces the sorted order with a random one, which
    // changes with every rebuild, even after an exchange.
    if (_master->IsSecret) {
        std::erase_if(listed, &ListedItem::IsSoldOut);
        Random::Shared().Shuffle(listed);
    }
    Items items;
    for (const ListedItem& entry : listed)
        items.push_back(entry.item);
    return items;
}

void ExchangeShopTopPresenter::ShowItems(float contentPosition) {
    // Filters a copy, because `_models` has to stay complete for the other tabs.
    Items items = _models;
    if (_selectedTab > 0)
        std::erase_if(items, [&](const ExchangeItemPtr& item) {
            return item->Category != _categories.at(size_t(_selectedTab) - 1);
        });
    if (_master->IsPollingPlace)
        _candidateListView->SetListAsync(std::move(items), _master->NotFoundMessage).Forget();
    else
        _itemListView->SetList(std::move(items), contentPosition, _master->NotFoundMessage, true);
}

void ExchangeShopTopPresenter::Focus(int exchangeItemId) {
    // Searches only what is displayed. An offer that was skipped or belongs to another tab gives a
    // negative index, and the selection stays unchanged.
    const int index = Zarodor::Extensions::FirstIndexOf(
        _itemListView->DataList(), [&](const ExchangeItemPtr& item) { return item->Master->Id == exchangeItemId; });
    if (index >= 0)
        _itemListView->UpdateSelection(index, {});
}

// The new total must reach `_counts` before `BuildModels` runs, as the new models read it from
// there; otherwise the purchase would vanish from the list.
void ExchangeShopTopPresenter::Refresh(int exchangeItemId, int exchangeCount) {
    const auto item = std::ranges::find_if(
        _models, [&](const ExchangeItemPtr& model) { return model->Master->Id == exchangeItemId; });
    // The exchanged offer may not be among this shop's models, and then nothing here has changed.
    if (item == _models.end())
        return;
    (*item)->UpdateCount(exchangeCount);
    (*_counts)[exchangeItemId] = (*item)->ExchangedCount;
    // A sold out offer can now move to the end and make room for those that required it.
    _models = BuildModels();
    // Passes the current position on, so that the list doesn't jump after an exchange.
    ShowItems(_itemListView->GetContentPosition());
}

class ExchangeShopTopDebugStarter : public ZavDebugStarter<ExchangeShopTopPresenter> {
  protected:
    Task<> InitializeAsync(ExchangeShopTopPresenter& screen) override {
        // Takes the first shop whose term is valid and passes no counts, so the screen requests
        // them itself.
        return screen.InitializeAsync(ExchangeMaster::First([](auto& shop) { return IsValidTerm(*shop); }));
    }
};

} // namespace Zav

COMPONENT(Zav::ExchangeShopStockAmountViewCell)
COMPONENT(Zav::ExchangeShopTopPresenter)
COMPONENT(Zav::ExchangeShopTopDebugStarter)
