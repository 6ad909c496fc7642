#pragma once
#include "client/ui/notifications/HeldBanners.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/masters/MissionMasters.h"

namespace Zav {

class RewardIcon;

/// A completed mission with its reward, or with its character's face.
class MissionCompletedCell : public HeldBannerCell<RowOf<IMissionDetail>> {
  public:
    void Initialize(const RowOf<IMissionDetail>& detail) override;

    MORE_FIELDS(HeldBannerCell<RowOf<IMissionDetail>>, _icon, _faceIcon, _title)

  private:
    Ptr<RewardIcon> _icon;
    Ptr<RawImage> _faceIcon;
    Ptr<Label> _title;
    Zarodor::AutoCancellationTokenSource _loadCanceller{*this};
};

/// Shows banners for missions below the name of their group. Each `ShowAsync` completes when they have slid out.
class MissionCompletedView : public HorizontalSlidingView<MissionCompletedCell, RowOf<IMissionDetail>> {
  public:
    using HorizontalSlidingView::ShowAsync;
    Task<> ShowAsync(const std::string& groupName, RowOf<IMissionDetail> detail) {
        return ShowAsync(groupName, std::vector{std::move(detail)});
    }
    Task<> ShowAsync(std::string groupName, std::vector<RowOf<IMissionDetail>> details);

    void LateUpdate() override;

    MORE_FIELDS(ReusableList<MissionCompletedCell>, _groupName)

  private:
    Ptr<Label> _groupName; ///< shown and hidden through its parent
};

} // namespace Zav
