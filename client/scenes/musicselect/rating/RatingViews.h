#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/data/player/UserRatingModel.h"
#include "client/ui/lists/SelectableList.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "framework/AutoCancellationTokenSource.h"

// The lists of rated songs and of seasons.
namespace Zav {

class DifficultyLabel;
class LoopText;
class MusicCategoryLabel;
class RatingRankIcon;

/// A song with its rating. While its season is running, a button opens the song.
class RatingAssignedMusicListCell : public Zarodor::List::ListItemViewBase<UserRatingModel> {
  public:
    void UpdateData(const UserRatingModel& model) override;

    void Awake() override;

    DECLARE_FIELDS

  private:
    Ptr<LoopText> _musicName;
    Ptr<RawImage> _jacket;
    Ptr<MusicCategoryLabel> _categoryLabel;
    Ptr<DifficultyLabel> _levelFrame;
    Ptr<Label> _ratedLevel, _rating;
    std::vector<Ptr<Label>> _levels;                ///< by difficulty; entries may be null
    std::vector<Ptr<GameObject>> _calculationIcons; ///< by status; entries may be null
    Ptr<GameObject> _newMark;
    Ptr<Button> _challengeButton;

    int _musicId = 0;
    Zarodor::AutoCancellationTokenSource _canceller{*this};
};

class RatingAssignedMusicGridView
    : public Zarodor::List::VerticalGridListManager<RatingAssignedMusicListCell, UserRatingModel> {};

/// A season: its songs, the player's rank and rating, and the points missing for the next reward.
class RatingMusicView : public Component {
  public:
    /// Returns the season's rating. A later call cancels this one.
    Task<int> UpdateAsync(RatingMaster::Row master, MileageStatus status);

    DECLARE_FIELDS

  private:
    Ptr<RatingAssignedMusicGridView> _musicView;
    Ptr<RatingRankIcon> _ratingRankIcon;
    Ptr<Label> _currentRating, _nextRating;
    bool _isListInitialized = false;
    Zarodor::AutoCancellationTokenSource _canceller{*this};
};

struct TotalRatingListCellModel {
    LiveCalculator::ChartRatings Ratings;
    int RatingRank = 0;
    int TotalRating = 0;
    RatingMaster::Row Master;
};

/// The highlighted season.
struct TotalRatingListCellContext {
    RatingMaster::Row SelectedRatingMaster;

    void UpdateSelectedRatingMaster(RatingMaster::Row master) { SelectedRatingMaster = std::move(master); }
};

class TotalRatingListCell
    : public SelectableListItemViewBase<TotalRatingListCellModel, std::shared_ptr<TotalRatingListCellContext>> {
  public:
    void UpdateData(const TotalRatingListCellModel& data) override;

    MORE_FIELDS(SelectableListItemViewBase, _heading, _value, _rankIcon, _chosen)

  private:
    Ptr<Label> _heading, _value;
    Ptr<RatingRankIcon> _rankIcon;
    Ptr<GameObject> _chosen;
};

class TotalRatingListView : public SelectableVerticalGridListManager<TotalRatingListCell, TotalRatingListCellModel,
                                                                     std::shared_ptr<TotalRatingListCellContext>> {};

/// Lists the songs of a season.
class RatingAssignedMusicPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// `ratings` is by song. Completes when the popup is open.
    Task<> ShowAsync(OrderedMap<int, int> ratings, RatingMaster::Row ratingMaster);

    MORE_FIELDS(ZavPopupContentBase, _list, _description)

  private:
    Ptr<RatingAssignedMusicGridView> _list;
    Ptr<Label> _description;
};

/// Lists rated charts with their total.
class RatingDetailPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is open.
    Task<> ShowAsync(LiveCalculator::ChartRatings ratings);

    MORE_FIELDS(ZavPopupContentBase, _list, _highScoreRating)

  private:
    Ptr<RatingAssignedMusicGridView> _list;
    Ptr<Label> _highScoreRating;
};

} // namespace Zav
