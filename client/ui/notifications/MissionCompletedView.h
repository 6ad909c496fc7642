#pragma once
#include "client/ui/lists/HorizontalSlidingView.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/controls/Button.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/masters/MissionMasters.h"

namespace Zav {

class RewardIcon;

/// A completed mission with its reward, or with its character's face.
class MissionCompletedCell : public HorizontalSlidingCell<RowOf<IMissionDetail>> {
  public:
    void Initialize(const RowOf<IMissionDetail>& detail) override;

    MORE_FIELDS(HorizontalSlidingCellBase, _button, _icon, _faceIcon, _title)

  protected:
    Task<> WaitStandbyAnimationAsync(CancellationToken cancellationToken) override;

  private:
    Ptr<Button> _button;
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
