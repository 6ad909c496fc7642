/*
 * Builds the category tabs and keeps the grid below them filled with the player's stocks.
 * Selecting a tab stores its category in `_category` and shows the matching list. A change of the
 * player's data builds the list again for that stored category.
 */
#include "client/ui/stocks/StockListPresenter.h"

#include "client/data/Term.h"
#include "client/data/player/Player.h"
#include "client/ui/lists/ScrollPositionMemory.h"

COMPONENT(Zav::StockListPresenter)
COMPONENT(Zav::StockListDebugStarter)

namespace Zav {
namespace {

/// The currently valid stocks that the player has or had, by category and id.
std::vector<StockMaster::Row> GetHeldStocks(int viewCategoryId) {
    std::vector<StockMaster::Row> stocks;
    for (const auto& [id, amount] : Player::Data()->Stocks())
        if (auto stock = StockMaster::GetOrDefault(id);
            stock && stock->ViewCategoryId == viewCategoryId && IsValidTerm(*stock))
            stocks.push_back(std::move(stock));
    // Pairs compare by category first, and the id gives stocks of one category a fixed order.
    std::ranges::sort(stocks, {}, [](auto& stock) { return std::pair(stock->Category, stock->Id); });
    return stocks;
}

} // namespace

Task<> StockListPresenter::InitializeAsync() {
    _titleHeaderModule->UpdateData(DefinedGameTextType::Items, DefinedGameTextType::ItemList);
    _view->Initialize();

    std::vector<std::string> names;
    std::vector<int> categories;
    for (const auto& category : StockViewCategoryMaster::GetList())
        if (category->Id > 0) {
            // Both vectors grow together, so a tab's index is also the index of its category id.
            names.push_back(category->Name);
            categories.push_back(category->Id);
        }
    const Toggles tabs = _tab->Create(names);
    OnSelectChanged(tabs)
        .Subscribe([this, categories, show = ScrollToggleExtensions::Bind(tabs, *_view)](int tab) {
            // A negative index becomes a huge `size_t`, so this one test rejects it as well as an
            // index past the end.
            if (size_t(tab) < categories.size())
                show(GetHeldStocks(_category = categories[size_t(tab)]), tab);
        })
        .AddTo(*this);
    Player::OnChange()
        .Subscribe([this] { _view->SetList(GetHeldStocks(_category), _view->GetContentPosition()); })
        .AddTo(*this);
    return StandardSceneBase::InitializeAsync();
}

} // namespace Zav
