#pragma once
#include "client/ui/popups/GenericPopup.h"

namespace Zav {

class InformationListView;
class InformationTitleView;
class Tab;

/// Shows one notice.
class InformationPopUp : public GenericPopup {
  public:
    using GenericPopup::ShowAsync;
    /// Completes when the popup is open. The caller must mark the notice as read.
    Task<> ShowAsync(Information info);

    MORE_FIELDS(GenericPopup, _titleView)

  private:
    Ptr<InformationTitleView> _titleView;
};

/// The tabs of the notice list.
ENUM(InformationListMode, Information NAMED("Notification"), Bug NAMED("Technical Issue"),
     Contents NAMED("Content List"))

class InformationListViewModel {
  public:
    explicit InformationListViewModel(std::vector<Information> information) : _model(std::move(information)) {}

    /// The notices in the server's order.
    std::vector<Information> GetFilteredInformation(InformationListMode mode) const;

  private:
    std::vector<Information> _model;
};

/// Lists all notices. A notice counts as read when it is opened or its tab is left.
class InformationListPopUp : public ZavPopupContentBase {
  public:
    Task<> ShowAsync() override;
    /// Fires when a notice opens another screen.
    const Stream<Unit>& OnLoadScene() const { return _onLoadScene; }

    void Update() override;

    MORE_FIELDS(ZavPopupContentBase, _view, _tab, _newBadges)

  private:
    void LeaveTab();
    void MarkAsRead(const std::vector<Information>& notices);
    void UpdateViewBadges();
    Task<> OpenNoticeAsync(Information info);
    void LeaveScreen();

    Ptr<InformationListView> _view;
    Ptr<Tab> _tab;
    std::vector<Ptr<GameObject>> _newBadges; ///< by tab
    std::optional<InformationListViewModel> _model;
    std::optional<InformationListMode> _prevToggle;
    bool _isLeaving = false; ///< another screen is opening
    Subject<> _onLoadScene;
};

} // namespace Zav
