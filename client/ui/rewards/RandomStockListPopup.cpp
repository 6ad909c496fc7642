#include "client/ui/rewards/RandomStockListPopup.h"

#include "shared/masters/CardMaster.h"

COMPONENT(Zav::RandomStockListCell)
COMPONENT(Zav::RandomStockListView)
COMPONENT(Zav::RandomStockListPopup)

namespace Zav {
namespace {

std::string NameOf(const RandomStockMaster& row) {
    if (row.RewardCategory == RewardCategory::Card)
        return CardMaster::Get(row.StockId)->CardName;
    return row.RewardCategory == RewardCategory::Stock ? StockMaster::Get(row.StockId)->Name : "";
}

} // namespace

void RandomStockListCell::UpdateData(const RandomStockOutcome& data) {
    const auto& [row, totalRate] = data;
    _rewardIcon->SetIconAsync(row->ToReward(), false, _loadIconCanceller.Token(), true).Forget();
    _nameText->SetText(Format(DefinedGameTextType::NameAndNum, NameOf(*row), row->Amount));
    _rateText->SetText(Format("{0:0.000}%", totalRate > 0 ? float(row->Rate) * 100 / float(totalRate) : 0.f));
}

Task<> RandomStockListPopup::ShowAsync(StockMaster::Row originalStock) {
    SetTitle(Format(DefinedGameTextType::ProvidingRate, originalStock->Name));
    std::vector<RandomStockOutcome> outcomes;
    int64_t totalRate = 0;
    for (const auto& row : RandomStockMaster::GetList())
        if (row->OriginalStockId == originalStock->Id) {
            outcomes.emplace_back(row, 0);
            totalRate += row->Rate;
        }
    for (auto& outcome : outcomes)
        outcome.second = totalRate;
    _listFrame->Fit(int(outcomes.size()));
    _itemList->Initialize();
    _itemList->SetList(std::move(outcomes));
    co_await AddCloseButtonAsync();
    co_await ShowAsync();
}

} // namespace Zav
