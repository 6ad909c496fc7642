#pragma once
#include "client/app/ZavDebugStarter.h"
#include "client/ui/screens/StandardSceneBase.h"
#include "shared/masters/RatingMaster.h"

namespace Zav {

class RatingMusicView;
class RatingRankIcon;
class TotalRatingListView;
struct TotalRatingListCellContext;

/// Shows the player's rating in the current total season, and in each season that it includes.
class LiveRatingPresenter : public StandardSceneBase {
  public:
    Task<> InitializeAsync() override;
    /// Shows one season. The latest call wins; after a failure the previous season stays.
    Task<> UpdateDataAsync(RatingMaster::Row master, MileageStatus status);

    MORE_FIELDS(StandardSceneBase, _totalRatingRankIcon, _totalRatingText, _totalRatingName, _ratingName, _endDate,
                _totalRatingButton, _rewardTableButton, _nextButton, _beforeButton, _ratingListView, _musicView,
                _totalRatingCellHighlight, _content, _noSeason)

  protected:
    BackgroundModule::Mode BackgroundMode() const override { return BackgroundModule::Mode::Live; }

  private:
    /// Fills the list of seasons, and returns the one to show first.
    Task<RatingMaster::Row> ShowSeasonsAsync();
    void Select(RatingMaster::Row season) { UpdateDataAsync(std::move(season), _status).Forget(); }
    Task<> ShowRewardsAsync();

    Ptr<RatingRankIcon> _totalRatingRankIcon;
    Ptr<Label> _totalRatingText, _totalRatingName, _ratingName, _endDate;
    Ptr<Button> _totalRatingButton, _rewardTableButton, _nextButton, _beforeButton;
    Ptr<TotalRatingListView> _ratingListView;
    Ptr<RatingMusicView> _musicView;
    Ptr<GameObject> _totalRatingCellHighlight, _content, _noSeason;

    std::shared_ptr<TotalRatingListCellContext> _context;
    RatingMaster::Row _totalRating;
    std::vector<RatingMaster::Row> _seasons; ///< in list order: the total season, then its parts
    MileageStatus _status;
    // The index of the displayed season.
    size_t _index = 0;
    int _rating = 0;
};

class LiveRatingDebugStarter : public ZavDebugStarter<LiveRatingPresenter> {};

} // namespace Zav
