#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/ui/RawImage.h"
#include "shared/masters/CampaignMasters.h"

// The popups for the monthly loyalty rank. Each `Show...Async` completes when the popup is open.

namespace Zav {

class MileageCommonView;
class MileageNextRankGauge;
class MileageRankCardView;

/// Announces this month's rank, or a higher one for next month.
class MileageRankPopup : public ZavPopupContentBase {
  public:
    Task<> ShowCurrentMonthRankAsync(MileageRank rank);
    Task<> ShowNextMonthRankAsync(int point);
    /// With `isPeriod` the rank is valid until the monthly update, otherwise from that update on.
    Task<> RenderAsync(MileageRank rank, DateTime referenceDateTime, bool isPeriod);

    MORE_FIELDS(ZavPopupContentBase, _message, _commonView, _headerText, _rewardConfirmButton)

  private:
    Ptr<Label> _message;
    Ptr<Label> _headerText; ///< its text has a placeholder for the rank
    Ptr<MileageCommonView> _commonView;
    Ptr<Button> _rewardConfirmButton;
};

/// Shows the login bonus of every rank.
class MileageRewardConfirmPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    Task<> ShowAsync(MileageRank emphasisRank, DateTime referenceDateTime);

    MORE_FIELDS(ZavPopupContentBase, copied(_viewBase))

  private:
    Ptr<MileageCommonView> _viewBase;
};

/// Shows the player's points, and the ranks of this month and the next.
class MileageTopPopup : public ZavPopupContentBase {
  public:
    /// If the status cannot be loaded, the popup is destroyed before it is visible.
    Task<> ShowAsync() override;

    MORE_FIELDS(ZavPopupContentBase, _mileageTips, _mileageTableTips, _sdChara, _userName, _point, _thisMonth,
                _nextMonth, _cardView, _rewardConfirmButton, _toMonthlyMissionButton, _playableMonthlyMission, _gauge)

  private:
    void ShowMonthlyMission(MileageRank rank);

    Ptr<Button> _mileageTips, _mileageTableTips, _rewardConfirmButton, _toMonthlyMissionButton;
    Ptr<RawImage> _sdChara;
    Ptr<Label> _userName, _point, _playableMonthlyMission;
    Ptr<MileageCommonView> _thisMonth, _nextMonth;
    Ptr<MileageRankCardView> _cardView;
    Ptr<MileageNextRankGauge> _gauge;
};

} // namespace Zav
