#pragma once
#include "client/data/account/PerLogin.h"
#include "client/ui/screens/StandardSceneBase.h"
#include "client/ui/stocks/ExchangeItemModel.h"
#include "engine/ui/controls/Button.h"
#include "framework/list/SharedList.h"

namespace Zav {

class ExchangeItemListView;
class ExchangeMaterialBalloonView;
class PollingPlaceCandidateListView;
class ScrollPositionMemory;
class StockItemOneLineView;
class Tab;

/// The offers of one exchange shop, or the candidates of a vote.
class ExchangeShopTopPresenter : public StandardSceneBase {
  public:
    using Counts = OrderedMap<int, int>; ///< the number of exchanges made, by offer

    using StandardSceneBase::InitializeAsync;
    /// If `alreadyExchangedCounts` is null, the counts are requested from the server. They are updated after each
    /// exchange, so an initializer that shares them is up to date when the player returns. With an offer's id, the list
    /// scrolls to that offer.
    Task<> InitializeAsync(ExchangeMaster::Row master, std::shared_ptr<Counts> alreadyExchangedCounts = nullptr,
                           std::optional<int> exchangeItemId = {});
    /// Stores the scroll position for the next visit.
    void CacheScrollPosition();

    Task<> CloseAsync() override;
    void Update() override;

    FIELDS(_requiredStockView, _itemListView, _candidateListView, _categoryTab, _exchangeMaterialBalloon,
           _deliveryScheduleButton, _deliveryMoreDetailText)

  protected:
    std::optional<BGMAttribute> Music() const override { return BGMAttribute(JukeboxPlaceType::ExchangeShop); }

  private:
    using Items = std::vector<ExchangeItemPtr>;

    void ShowRequiredStocks();
    void ConnectList();
    void Select(const ExchangeItemPtr& item);
    void CreateTabs();
    void ShowDelivery();
    /// Returns the visible offers in order.
    Items BuildModels() const;
    /// Shows the items of the selected tab.
    void ShowItems(float contentPosition);
    void Focus(int exchangeItemId);
    void Refresh(int exchangeItemId, int exchangeCount);

    Ptr<StockItemOneLineView> _requiredStockView;
    Ptr<ExchangeItemListView> _itemListView;
    Ptr<PollingPlaceCandidateListView> _candidateListView;
    Ptr<Tab> _categoryTab;
    Ptr<ExchangeMaterialBalloonView> _exchangeMaterialBalloon;
    Ptr<Button> _deliveryScheduleButton;
    Ptr<Label> _deliveryMoreDetailText;

    ExchangeMaster::Row _master;
    std::shared_ptr<Counts> _counts;
    Items _models;
    std::vector<std::string> _categories; ///< for the tabs after the first one, which shows everything
    int _selectedTab = 0;

    static inline PerLogin<std::map<int, float>> _scrollPositionDict; ///< by shop
};

} // namespace Zav
