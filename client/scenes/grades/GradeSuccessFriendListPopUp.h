/*
 * Declares a popup, its grid list and its cells; the popup hands the cells a shared context,
 * through which a click in a cell reaches the popup without the cell knowing it.
 */
#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "framework/list/ListManager.h"
#include "shared/masters/GradeMusicListMaster.h"
#include "shared/player/UserProfile.h"

namespace Zav {

class ProfileView;

struct GradeSuccessFriendListCellContext {
    // Returns a task, which the cell starts without waiting for it.
    std::function<Task<>()> onClickedProfileInfo;
};

class GradeSuccessFriendListCell
    : public Zarodor::List::ListItemViewBase<std::shared_ptr<UserProfile>, GradeSuccessFriendListCellContext> {
  public:
    void UpdateData(const std::shared_ptr<UserProfile>& profile) override;

    FIELDS(_profileView)

  private:
    Ptr<ProfileView> _profileView;
    // Set by the first UpdateData and not reset, since the subscription outlives the profile being
    // shown.
    bool _isSubscribed = false;
};

class GradeSuccessFriendListView
    : public Zarodor::List::VerticalGridListManager<GradeSuccessFriendListCell, std::shared_ptr<UserProfile>,
                                                    GradeSuccessFriendListCellContext> {};

/// Lists the friends who have passed a grade.
class GradeSuccessFriendListPopUp : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is open.
    Task<> ShowAsync(GradeMusicListMaster::Row master);

    MORE_FIELDS(ZavPopupContentBase, _gradeSuccessFriendListView)

  private:
    Ptr<GradeSuccessFriendListView> _gradeSuccessFriendListView;
};

} // namespace Zav
