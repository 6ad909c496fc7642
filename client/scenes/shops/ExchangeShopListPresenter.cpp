/*
 * Builds the list of open exchange shops, grouped by category, and routes links and taps to the
 * right screen. `InitializeAsync` fetches the exchange counts and, while a vote is on, the votes,
 * then turns each open shop into an `ExchangeShopEntry` for the carousel. The carousel publishes
 * one page at a time, which goes to either the shop view or the polling view. A tap in either view
 * leads to `LoadShopAsync`, which hands the counts already fetched to the shop's screen. Vote
 * numbers travel inside the entries down to the gauge of each cell.
 */
#include "client/scenes/shops/ExchangeShopListPresenter.h"

#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/app/EventRenewal.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/links/CustomHrefCommand.h"
#include "client/app/screens/NewDay.h"
#include "client/app/screens/OpenScreen.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/player/Player.h"
#include "client/data/saves/NewEntrySaveData.h"
#include "client/scenes/shops/ExchangeShopTopPresenter.h"
#include "client/scenes/shops/MusicShopPresenter.h"
#include "client/ui/controls/CategoryCarousel.h"
#include "client/ui/lists/SelectableList.h"
#include "client/ui/lists/StockItemOneLineView.h"
#include "engine/scene/Look.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/outgame/ExchangeRules.h"
#include "shared/services/IExchangeService.h"

#include <numeric>

HREF_TARGET(Scene, "ExchangeShopList",
            [](const Zav::HrefValue& value) { return Zav::ExchangeShopListPresenter::LoadAsync(value.Text(1)); })

HREF_TARGET(Scene, "ExchangeShopTop", [](const Zav::HrefValue& value) {
    // A missing number becomes id 0. If no shop has the id, the link opens the list instead of
    // failing.
    const auto shop = Zav::ExchangeMaster::GetOrDefault(value.Number(1).value_or(0));
    return shop ? Zav::ExchangeShopListPresenter::LoadShopAsync(shop) : Zav::ExchangeShopListPresenter::LoadAsync();
})

namespace Zav {

using TextType = DefinedGameTextType;

/// A shop, with the votes for each of its candidates, ordered by id.
struct ExchangeShopEntry {
    ExchangeMaster::Row Shop;
    // Empty unless the shop is a polling place. The position decides the colour of the gauge
    // segment, so the order must stay the same between visits.
    std::vector<int> Votes;
};

/// A bar that shows the distribution of the votes.
class ExchangeShopButtonCellGaugeList : public ReusableList<Image> {
  public:
    // Adds one segment per candidate without removing earlier ones, so the caller clears the list
    // first. Votes of 30, 50 and 20 give segments from 0 to 0.3, 0.3 to 0.8 and 0.8 to 1. Without
    // any votes the bar stays empty, which also avoids a division by zero.
    void SetData(const ExchangeShopEntry& entry) {
        const auto& codes = entry.Shop->GaugeColorCodes;
        // The 64-bit start value makes the sum 64-bit too, so that large vote numbers can't
        // overflow an int.
        const float total = float(std::accumulate(entry.Votes.begin(), entry.Votes.end(), int64_t()));
        float sum = 0;
        for (size_t i = 0; total > 0 && i < entry.Votes.size(); ++i) {
            Image& segment = GetCell();
            // Taken before this candidate's votes are added, so each segment starts exactly where
            // the previous one ended.
            const float start = sum / total;
            sum += float(entry.Votes[i]);
            // The anchors are fractions of the parent, so the bar adapts to any width. Clamping
            // keeps rounding errors inside it.
            segment.gameObject().rect().SetAnchors({std::clamp(start, 0.f, 1.f), 0},
                                                   {std::clamp(sum / total, 0.f, 1.f), 1});
            // The colours are repeated if there are too few.
            const auto color = codes.empty() ? std::nullopt : Color::Parse(codes[i % codes.size()]);
            // Used when the shop has no colour codes or the code can't be parsed.
            segment.SetColor(color.value_or(Look::GetColor("text_soft")));
            segment.gameObject().SetActive(true);
        }
    }
};

class ExchangeShopButtonCell : public SelectableListItemViewBase<ExchangeShopEntry> {
  public:
    // Cells are reused for other shops, so everything that depends on the entry is set again here,
    // including what has to be hidden.
    void UpdateData(const ExchangeShopEntry& entry) override {
        constexpr size_t MostWithAmounts = 2;
        constexpr const char* DateFormat = "<color=#FF8095>{0:MM/dd HH:mm}</color>"; // the colour "danger_soft"
        const ExchangeMaster& shop = *entry.Shop;
        // Not awaited: the rest of the cell is filled at once and the banner follows when its
        // texture is loaded.
        BindAsync(TextureCache::Instance().GetOrLoadAsync(shop.GetBannerImagePath()), *_bannerImage,
                  _loadCanceller.Token())
            .Forget();
        const auto stocks = shop.GetRequiredStocks(DateTimeHelper::Now());
        // Amounts are shown for one or two stocks; with three or more, they are left out.
        _requiredStockView->Render(stocks, stocks.size() <= MostWithAmounts);
        const DateTime end = shop.GetTerm().second;
        _deadlineDate->gameObject().SetActive(DateTimeHelper::NeedsRemainString(end));
        // The date is formatted first, with its colour tag, and the result is inserted into the
        // localized sentence.
        _deadlineDate->SetText(Format(TextType::ExchangeDeadline, Format(DateFormat, end)));
        if (!_paramGaugeList)
            return;
        // Clears even if no gauge follows, or a reused cell would keep the segments of its former
        // shop.
        _paramGaugeList->Clear();
        if (shop.IsPollingPlace && shop.ShowPollingGauge)
            _paramGaugeList->SetData(entry);
    }

    MORE_FIELDS(SelectableListItemViewBase<ExchangeShopEntry>, _bannerImage, _requiredStockView, _deadlineDate,
                optional(_paramGaugeList))

  private:
    Ptr<Graphic> _bannerImage;
    Ptr<StockItemOneLineView> _requiredStockView;
    Ptr<Label> _deadlineDate;
    Ptr<ExchangeShopButtonCellGaugeList> _paramGaugeList;
    Zarodor::AutoCancellationTokenSource _loadCanceller{*this};
};

// Gives the template instance a name of its own, which the header can declare in advance and
// `COMPONENT` can register.
class ExchangeShopButtonView : public SelectableVerticalGridListManager<ExchangeShopButtonCell, ExchangeShopEntry> {};

namespace {

// Returns one number per candidate in the order of their ids, with 0 for those nobody voted for.
// Candidates 12, 10 and 11 with the votes {10: 4, 12: 6} give {4, 0, 6}.
std::vector<int> GetVotes(const ExchangeMaster& shop, const OrderedMap<int, int>& votes) {
    if (!shop.IsPollingPlace)
        return {};
    auto candidates = shop.GetItems();
    std::ranges::sort(candidates, {}, &ExchangeItemMaster::Id);
    std::vector<int> numbers;
    for (const auto& candidate : candidates)
        numbers.push_back(Zarodor::Extensions::GetOrDefault(votes, candidate->Id));
    return numbers;
}

// Tells whether the votes are worth a request: at least one offer that can be exchanged now must
// belong to a shop with a gauge.
bool IsVoteRunning() {
    const DateTime now = DateTimeHelper::Now();
    return ExchangeItemMaster::Any([&](auto& offer) {
        const auto shop = offer->IsExchangeableTerm(now) ? ExchangeMaster::GetOrDefault(offer->ExchangeId) : nullptr;
        return shop && shop->ShowPollingGauge;
    });
}

} // namespace

Task<> ExchangeShopListPresenter::LoadAsync(std::string category) {
    auto context = std::make_shared<ShopCategoryCarouselContext>();
    if (!category.empty())
        context->Category = std::move(category);
    return OpenScreenAsync<ExchangeShopListPresenter>(context);
}

// The song shop is only a row in the same table and has a screen of its own, which doesn't take
// `counts`.
Task<> ExchangeShopListPresenter::LoadShopAsync(ExchangeMaster::Row shop,
                                                std::shared_ptr<OrderedMap<int, int>> counts) {
    if (shop->Id == MusicShopId)
        return OpenScreenAsync<MusicShopPresenter>(Player::Data()->Profile->Id, 0);
    // Only for the first time: when the screen is loaded again, the day may have changed.
    return SceneManager::LoadSceneAsync<ExchangeShopTopPresenter>(
        [shop, first = std::make_shared<decltype(counts)>(counts)](ExchangeShopTopPresenter& screen) {
            // The extra pointer level lets all copies of this initializer share one slot. The
            // first run empties it; later runs pass null, which makes the screen fetch fresh
            // counts.
            return screen.InitializeAsync(shop, std::exchange(*first, nullptr));
        });
}

Task<> ExchangeShopListPresenter::InitializeAsync(std::shared_ptr<ShopCategoryCarouselContext> context) {
    ReloadOnNewDay(*this);
    RenewWithTermsOf<ExchangeItemMaster>(*this);
    _titleHeaderModule->UpdateData(TextType::ExchangeShop, TextType::ExchangeShopSelect);
    const auto service = ApiClient::Create<IExchangeService>();
    // Shared because the selection handlers below still need the counts after this coroutine has
    // ended.
    const auto counts = std::make_shared<OrderedMap<int, int>>(co_await service.GetLimitExchangeCountAsync());
    // Stays empty if no vote is running. `GetVotes` then returns zeros, and the gauges have no
    // segments.
    OrderedMap<int, int> votes;
    if (IsVoteRunning())
        votes = co_await service.GetPollingNumberAsync();

    // Both views are connected in advance, as the player can switch between pages that need one or
    // the other.
    for (const auto& view : {_shopView, _pollingView}) {
        view->Initialize();
        AddSE(view->OnSelected()).Subscribe([counts](const ExchangeShopEntry& entry) {
            LoadShopAsync(entry.Shop, counts).Forget();
        });
        // The view is captured by value: the list this loop runs over no longer exists when the
        // event fires.
        Player::OnChange().Subscribe([view] { view->UpdateViews(); }).AddTo(*this);
    }
    auto shops = GetOpenShops(DateTimeHelper::Now());
    // Shops with the same `Order` keep the sequence in which they were returned.
    std::ranges::stable_sort(shops, {}, &ExchangeMaster::Order);
    std::vector<ShopCategoryCarousel::Entry<ExchangeShopEntry>> entries;
    for (const auto& shop : shops)
        entries.push_back({shop->Id, shop->CategoryName, {shop, GetVotes(*shop, votes)}});
    _carousel
        ->SetDataAndOnDataSelected(std::move(entries),
                                   std::make_shared<ExchangeShopListSaveData>(ExchangeShopListSaveData::Load()),
                                   std::move(context))
        .Subscribe([this](const std::vector<ExchangeShopEntry>& page) {
            // A single polling place is enough to show the whole page in the polling view. Only
            // the visible view receives the page.
            const bool hasVote = std::ranges::any_of(page, [](auto& entry) { return entry.Shop->IsPollingPlace; });
            _shopView->gameObject().SetActive(!hasVote);
            _pollingView->gameObject().SetActive(hasVote);
            (hasVote ? _pollingView : _shopView)->SetList(page);
        })
        .AddTo(*this);
}

class ExchangeShopListDebugStarter : public ZavDebugStarter<ExchangeShopListPresenter> {
  protected:
    Task<> InitializeAsync(ExchangeShopListPresenter& screen) override { return screen.InitializeAsync(_context); }

  private:
    // Kept as a member so that every initialization by this starter uses the same context, and
    // with it the same category.
    const std::shared_ptr<ShopCategoryCarouselContext> _context = std::make_shared<ShopCategoryCarouselContext>();
};

} // namespace Zav

COMPONENT(Zav::ExchangeShopButtonCellGaugeList)
COMPONENT(Zav::ExchangeShopButtonCell)
COMPONENT(Zav::ExchangeShopButtonView)
COMPONENT(Zav::ExchangeShopListPresenter)
COMPONENT(Zav::ExchangeShopListDebugStarter)
