/*
 * Shows the player's live rating for the open total season and for the seasons it includes.
 * Initialization finds the total season, fetches the mileage status, fills the list and then shows
 * the details of one season. _seasons holds the total at index 0 and the others after it by end
 * date, and _index points to the season on display. The list cells and the reward popup learn the
 * selected season from the shared _context.
 */
#include "client/scenes/musicselect/rating/LiveRatingPresenter.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/extensions/TextElementExtensions.h"
#include "client/app/links/CustomHrefCommand.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/MileageHelper.h"
#include "client/data/player/RatingDetails.h"
#include "client/scenes/musicselect/rating/RatingRewardPopup.h"
#include "client/scenes/musicselect/rating/RatingViews.h"
#include "client/ui/profile/RatingRankIcon.h"

COMPONENT(Zav::LiveRatingPresenter)
COMPONENT(Zav::LiveRatingDebugStarter)

HREF_TARGET(Scene, "LiveRating",
            [](const Zav::HrefValue&) { return Zav::SceneManager::LoadSceneAsync<Zav::LiveRatingPresenter>(); })

namespace Zav {

Task<> LiveRatingPresenter::InitializeAsync() {
    co_await StandardSceneBase::InitializeAsync();
    _titleHeaderModule->UpdateData(DefinedGameTextType::Live, DefinedGameTextType::Rating);
    // A season without included ratings is passed over even when open; if none fits, only the
    // notice is shown.
    _totalRating = RatingMaster::FirstOrDefault(
        [now = DateTimeHelper::Now()](auto& season) { return season->IsOpen(now) && !season->Ratings.empty(); });
    _content->SetActive(_totalRating != nullptr);
    _noSeason->SetActive(!_totalRating);
    if (!_totalRating)
        co_return;

    // Must come before ShowSeasonsAsync, which reads _status.Rank to work out the rating ranks.
    _status = co_await MileageHelper::GetMileageStatusAsync();
    co_await UpdateDataAsync(co_await ShowSeasonsAsync(), _status);

    // Connected last, so that no tap calls Select before _seasons and _context are filled.
    AddSE(_totalRatingButton->OnClick()).Subscribe([this] { Select(_totalRating); });
    AddSE(_ratingListView->OnSelected()).Subscribe([this](const TotalRatingListCellModel& cell) {
        Select(cell.Master);
    });
    // The index stays in range because UpdateDataAsync disables this button at the first season
    // and the next one at the last.
    AddSE(_beforeButton->OnClick()).Subscribe([this] { Select(_seasons.at(_index - 1)); });
    AddSE(_nextButton->OnClick()).Subscribe([this] { Select(_seasons.at(_index + 1)); });
    AddSE(_rewardTableButton->OnClick()).Subscribe([this] { ShowRewardsAsync().Forget(); });
}

Task<RatingMaster::Row> LiveRatingPresenter::ShowSeasonsAsync() {
    RatingDetails details = co_await GetRatingDetailsAsync(_totalRating);
    const DateTime now = DateTimeHelper::Now();
    const auto summarize = [&](const RatingMaster::Row& season) {
        const int rating = SumRatingRows(*season, GetRatingRows(*season, details, now));
        return TotalRatingListCellModel{.RatingRank = RatingMaster::GetRatingRank(*season, rating, _status.Rank),
                                        .TotalRating = rating,
                                        .Master = season};
    };
    const auto total = summarize(_totalRating);
    _totalRatingName->SetText(_totalRating->Name);
    _totalRatingRankIcon->SetIconAsync(total.RatingRank).Forget();
    SetInt(*_totalRatingText, total.TotalRating);

    _seasons = _totalRating->IncludingRatings(now);
    std::ranges::stable_sort(_seasons, {}, &RatingMaster::EndDate);
    std::vector<TotalRatingListCellModel> cells;
    for (const auto& season : _seasons)
        cells.emplace_back(summarize(season)).Ratings = details[season->Id];
    // Inserted after the cells are made, so the total has no cell and cell 0 belongs to
    // _seasons[1].
    _seasons.insert(_seasons.begin(), _totalRating);
    // Skips the total and takes the open season that ends first. If none is open, the one with the
    // latest end is taken, or the total itself when it includes no seasons.
    const auto open = std::find_if(_seasons.begin() + 1, _seasons.end(), [&](auto& row) { return row->IsOpen(now); });
    const RatingMaster::Row first = open != _seasons.end() ? *open : _seasons.back();

    _context = std::make_shared<TotalRatingListCellContext>(first);
    _ratingListView->Initialize(_context);
    _ratingListView->SetList(cells);
    // An empty list would give the index -1.
    if (!cells.empty())
        _ratingListView->UpdateSelection(int(cells.size()) - 1, {.Mode = Zarodor::List::ScrollSnapMode::Center});
    co_return first;
}

Task<> LiveRatingPresenter::UpdateDataAsync(RatingMaster::Row master, MileageStatus status) {
    // The rating is kept for the reward popup, which opens with the season shown last.
    _rating = co_await _musicView->UpdateAsync(master, status);
    // The context changes before UpdateViews below, so the cells are redrawn with the new
    // selection.
    _context->UpdateSelectedRatingMaster(master);
    _index = size_t(std::ranges::find(_seasons, master->Id, &RatingMaster::Id) - _seasons.begin());
    _ratingName->SetText(master->Name);
    _endDate->SetText(master->IsAllTotal() ? ""
                                           : Format(DefinedGameTextType::EventEndDateInfo,
                                                    DateTimeHelper::ToStringJP(master->EndDate, "yyyy/MM/dd HH:mm")));
    _beforeButton->SetInteractable(_index > 0);
    // Adding 1 to the index avoids subtracting from an unsigned size. With three seasons, index 2
    // gives 3 < 3 and disables the button.
    _nextButton->SetInteractable(_index + 1 < _seasons.size());
    _ratingListView->UpdateViews();
    _totalRatingCellHighlight->SetActive(master->Id == _totalRating->Id);
}

Task<> LiveRatingPresenter::ShowRewardsAsync() {
    co_await ShowPopupAsync<RatingRewardListPopup>(_context->SelectedRatingMaster, _rating);
}

} // namespace Zav
