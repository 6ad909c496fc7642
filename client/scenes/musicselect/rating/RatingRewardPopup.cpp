/*
 * Fills two popups with the rewards of a rating season. The list popup shows the rewards for the
 * player's own mileage rank, and its button opens the table popup, which compares all mileage
 * ranks. Both await the mileage status first, turn master rows into cell models and hand these to
 * a list, whose cells load their icons without being awaited. Each then calls the inherited
 * `ShowAsync` without arguments to open.
 */
#include "client/scenes/musicselect/rating/RatingRewardPopup.h"

#include "client/app/popups/ShowPopup.h"
#include "client/data/player/MileageHelper.h"
#include "client/ui/profile/MileageViews.h"
#include "client/ui/profile/RatingRankIcon.h"
#include "client/ui/rewards/RewardIcon.h"
#include "shared/masters/RatingRewards.h"
#include "shared/masters/RewardMaster.h"

COMPONENT(Zav::RatingRewardListCell)
COMPONENT(Zav::RatingRewardListView)
COMPONENT(Zav::RatingRewardListPopup)
COMPONENT(Zav::RatingRewardTableItemView)
COMPONENT(Zav::RatingRewardTableView)
COMPONENT(Zav::RatingRewardTablePopup)

namespace Zav {
namespace {

Task<> ShowTableAsync(RatingMaster::Row season) { co_await ShowPopupAsync<RatingRewardTablePopup>(season); }

// Builds one column for each rating rank, in master order. Each column has one entry for each
// mileage rank, null where there is no reward, so that an index means the same mileage rank in all
// columns.
std::vector<RatingRewardCellModel> GetColumns(const RatingMaster& season) {
    auto mileageRanks = ValuesOf<MileageRank>();
    std::ranges::reverse(mileageRanks);
    std::vector<RatingRewardCellModel> columns;
    for (const auto& rank : RatingRankMaster::GetList()) {
        RatingRewardCellModel column{.RatingRank = rank->Id};
        for (const MileageRank mileageRank : mileageRanks) {
            const auto rewards = GetRatingRewards(season, mileageRank);
            const auto reward = std::ranges::find(rewards, rank->Id, &RatingRewardMaster::RankId);
            column.RewardMasters.push_back(reward != rewards.end() ? (*reward)->Reward() : nullptr);
        }
        // A rating rank without a reward at any mileage rank gets no column.
        if (std::ranges::any_of(column.RewardMasters, [](auto& reward) { return reward != nullptr; }))
            columns.push_back(std::move(column));
    }
    return columns;
}

} // namespace

void RatingRewardListCell::UpdateData(const RatingRewardAchieveListCellModel& data) {
    _stockIcon->SetIconAsync(ToReward(*data.RewardMaster)).Forget();
    _getIcon->SetActive(data.IsAlreadyGotten);
    _rankIcon->SetIconAsync(data.RatingRank->Id).Forget();
    _descriptionText->SetText(Format(DefinedGameTextType::RatingRewardBorderDescription, data.RatingBorder));
}

Task<> RatingRewardListPopup::ShowAsync(RatingMaster::Row ratingMaster, int currentRating) {
    const MileageStatus status = co_await MileageHelper::GetMileageStatusAsync();
    std::vector<RatingRewardAchieveListCellModel> rows;
    for (const auto& row : GetRatingRewards(*ratingMaster, status.Rank))
        rows.push_back({row->Reward(), row->Rank(), row->RequireRating, row->RequireRating <= currentRating});
    const int achieved = int(std::ranges::count(rows, true, &RatingRewardAchieveListCellModel::IsAlreadyGotten));

    SetTitle(DefinedGameTextType::RatingReward);
    _ratingRewardTable->Initialize();
    _ratingRewardTable->SetList(rows);
    // The count of reached rows serves as the index of the next one, which relies on rows in order
    // of rising `RequireRating`. With 5 rows and 2 reached, index 2 is the third row; with all 5
    // reached, the limit keeps it at 4.
    if (!rows.empty())
        _ratingRewardTable->UpdateSelection(std::min(achieved, int(rows.size()) - 1),
                                            {.Mode = Zarodor::List::ScrollSnapMode::Center});
    // The season is captured by value, because a click comes after this coroutine has finished.
    _tablePopupButton->OnClick().Subscribe([ratingMaster] { ShowTableAsync(ratingMaster).Forget(); });
    _mileageRankView->SetActive(ratingMaster->VaryByMileage);
    _mileageRankIcon->SetRank(status.Rank);
    co_await AddOKButtonAsync();
    co_await ShowAsync();
}

void RatingRewardTableItemView::UpdateData(const RatingRewardCellModel& data) {
    // Icons follow the order of `RewardMasters`, highest mileage rank first, whereas
    // `_mileageRankFrame` is indexed by the value of the rank.
    for (size_t i = 0; i < _stockIcons.size(); ++i) {
        const auto reward = i < data.RewardMasters.size() ? data.RewardMasters[i] : nullptr;
        _stockIcons[i]->gameObject().SetActive(reward != nullptr);
        if (reward)
            _stockIcons[i]->SetIconAsync(ToReward(*reward)).Forget();
    }
    _rankIcon->SetIconAsync(data.RatingRank).Forget();
}

Task<> RatingRewardTablePopup::ShowAsync(RatingMaster::Row ratingMaster) {
    const MileageStatus status = co_await MileageHelper::GetMileageStatusAsync();
    SetTitle("Rating Rewards per Mileage");
    for (size_t i = 0; i < _mileageRankFrame.size(); ++i)
        _mileageRankFrame[i]->SetActive(i == size_t(status.Rank));
    _ratingRewardTable->Initialize();
    _ratingRewardTable->SetList(GetColumns(*ratingMaster));
    co_await AddOKButtonAsync();
    co_await ShowAsync();
}

} // namespace Zav
