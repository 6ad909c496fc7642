#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/scenes/events/rave/map/RaveMap.h"
#include "client/ui/controls/Tab.h"
#include "client/ui/events/rave/RaveTrendPanel.h"
#include "framework/list/ListManager.h"

namespace Zav {

class RaveLoungeSD;

/// The trends of a club in one shift.
struct RaveClubDetailCellModel {
    std::vector<EventRaveMusicTrend> MusicTrends;
    std::vector<int> MemberTrendIds;
    EventRaveShiftMaster::Row ShiftMaster; ///< null without a shift
};

class RaveClubDetailCell : public Zarodor::List::ListItemViewBase<RaveClubDetailCellModel> {
  public:
    void UpdateData(const RaveClubDetailCellModel& data) override;

    FIELDS(own(_trendPanel), _clubOpenTime)

  private:
    Ptr<RaveTrendPanel> _trendPanel;
    Ptr<Label> _clubOpenTime;
};

class RaveClubDetailCellListView
    : public Zarodor::List::VerticalGridListManager<RaveClubDetailCell, RaveClubDetailCellModel> {};

/// What a club plays now, next and has played before. Arrows lead to the other open clubs, and the map follows.
class RaveClubDetailPopup : public ZavPopupContentBase {
  public:
    /// Returns the index of the club that the player enters, or -1.
    Task<int> ShowOkCancelPopupAsync(RaveMapClubs clubDataList, EventMaster::Row event, int clubIndex,
                                     Ptr<RaveMap> raveMap, bool isTutorial, GameText cancelButtonText,
                                     GameText okButtonText);

    /// The clip of the data panel calls it, in both directions: the figure turns round once the panel has opened (1) or
    /// as it closes (0).
    void OnSpin(int flag);

    void Awake() override;

    MORE_FIELDS(ZavPopupContentBase, _nowTrendView, _nextTrendView, _pastTrendView, _nowClubDetailCell,
                _nextClubDetailCell, _pastClubDetailCellListView, _clubIcon, _clubLogo, _partyCount, _memberCount,
                _leftButton, _rightButton, _tab, _dataOpenButton, _dataPanel, _dataCharacter)

  private:
    enum { Now, Next, Past };

    Task<> SelectClubAsync(int index);
    Task<> ShowClubAsync(std::shared_ptr<RaveMapClubData> club);
    void ShowTrends(const RaveMapClubData& club);
    /// Disables a tab without content. If it is open, the current shift opens.
    void SetTabEnabled(int tab, bool isEnabled);
    Task<> ToggleDataAsync();

    Ptr<GameObject> _nowTrendView, _nextTrendView, _pastTrendView;
    Ptr<RaveClubDetailCell> _nowClubDetailCell, _nextClubDetailCell;
    Ptr<RaveClubDetailCellListView> _pastClubDetailCellListView;
    Ptr<Image> _clubIcon;
    Ptr<RawImage> _clubLogo;
    Ptr<Label> _partyCount, _memberCount;
    Ptr<Button> _leftButton, _rightButton;
    Ptr<Tab> _tab;
    Ptr<Button> _dataOpenButton;
    Ptr<Animation> _dataPanel; ///< its clip opens it
    Ptr<RaveLoungeSD> _dataCharacter;

    Toggles _toggles;
    RaveMapClubs _clubs;
    EventMaster::Row _event;
    Ptr<RaveMap> _raveMap;
    int _showClubIndex = 0; ///< where the arrows have led
    int _shownIndex = 0;    ///< differs while the next club loads, and if it cannot be loaded
    bool _isDataOpen = false;
};

} // namespace Zav
