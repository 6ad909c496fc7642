#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/lists/SelectableList.h"
#include "engine/ui/Label.h"
#include "shared/masters/RatingMaster.h"

// The popups for the rewards of a rating season.
namespace Zav {

class MileageRankIcon;
class RatingRankIcon;
class RewardIcon;

struct RatingRewardAchieveListCellModel {
    RowOf<Shared::RewardMaster> RewardMaster;
    RatingRankMaster::Row RatingRank;
    int RatingBorder = 0;
    bool IsAlreadyGotten = false;
};

class RatingRewardListCell : public SelectableListItemViewBase<RatingRewardAchieveListCellModel> {
  public:
    void UpdateData(const RatingRewardAchieveListCellModel& data) override;

    MORE_FIELDS(SelectableListItemViewBase, _rankIcon, _stockIcon, _getIcon, _descriptionText)

  private:
    Ptr<RatingRankIcon> _rankIcon;
    Ptr<RewardIcon> _stockIcon;
    Ptr<GameObject> _getIcon;
    Ptr<Label> _descriptionText;
};

class RatingRewardListView
    : public SelectableVerticalGridListManager<RatingRewardListCell, RatingRewardAchieveListCellModel> {};

/// Lists the rewards that apply to the player, scrolled to the next one.
class RatingRewardListPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is open.
    Task<> ShowAsync(RatingMaster::Row ratingMaster, int currentRating);

    MORE_FIELDS(ZavPopupContentBase, _ratingRewardTable, _mileageRankIcon, _tablePopupButton, _mileageRankView)

  private:
    Ptr<RatingRewardListView> _ratingRewardTable;
    Ptr<MileageRankIcon> _mileageRankIcon;
    Ptr<Button> _tablePopupButton;
    Ptr<GameObject> _mileageRankView;
};

/// The rewards of one rating rank.
struct RatingRewardCellModel {
    /// One for each mileage rank, highest first; null for a rank without a reward.
    std::vector<RowOf<RewardMaster>> RewardMasters;
    int RatingRank = 0;
};

class RatingRewardTableItemView : public SelectableListItemViewBase<RatingRewardCellModel> {
  public:
    void UpdateData(const RatingRewardCellModel& data) override;

    MORE_FIELDS(SelectableListItemViewBase, _rankIcon, _stockIcons)

  private:
    Ptr<RatingRankIcon> _rankIcon;
    std::vector<Ptr<RewardIcon>> _stockIcons;
};

class RatingRewardTableView
    : public SelectableHorizontalGridListManager<RatingRewardTableItemView, RatingRewardCellModel> {};

/// Shows all rewards of a season: a column for each rating rank, a row for each mileage rank.
class RatingRewardTablePopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is open.
    Task<> ShowAsync(RatingMaster::Row ratingMaster);

    MORE_FIELDS(ZavPopupContentBase, _ratingRewardTable, _mileageRankFrame)

  private:
    Ptr<RatingRewardTableView> _ratingRewardTable;
    std::vector<Ptr<GameObject>> _mileageRankFrame; ///< by mileage rank
};

} // namespace Zav
