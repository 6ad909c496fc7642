#pragma once
#include "client/ui/events/rave/RaveMusicFilterCompletedView.h"
#include "client/ui/events/rave/RaveTrendViews.h"
#include "client/ui/sortfilter/SortFilterModel.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

/// The names of a hint song and of its trend.
class RaveMusicSelectHintTrendDetailCell : public Component {
  public:
    void SetData(const RaveTrendMusicData& data);

    FIELDS(_musicName, _trendName)

  private:
    Ptr<LoopText> _musicName, _trendName;
    Zarodor::AutoCancellationTokenSource _loopTextCanceller{*this};
};

/// The hint songs of one shift.
class RaveMusicSelectHintShiftCell : public Component {
  public:
    void Initialize(const std::string& openTime, TrendTurnType turnType,
                    const std::vector<EventRaveMusicTrend>& musicHintTrends);
    const Stream<RaveMapClubTrend::Tap>& OnClickJacket() const { return _trend->OnClickJacket(); }

    FIELDS(_openTime, _turnObjects, _trend, _trendDetails)

  private:
    Ptr<Label> _openTime;
    std::vector<Ptr<GameObject>> _turnObjects; ///< by `TrendTurnType`
    Ptr<RaveMapClubTrend> _trend;
    std::vector<Ptr<RaveMusicSelectHintTrendDetailCell>> _trendDetails;
};

/// The panel beside a song list of a rave, with the hint songs of the present shift and the next. A tap on a song
/// narrows the list to its trend.
class RaveMusicSelectHintView : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/events/rave/MusicSelectHint";

    /// The filter groups with which all song lists of a rave begin. Their items are the trend groups of the table.
    enum FilterGroup { Trend, Next, Identified };
    /// Selects the tapped song in the narrowed list, or adds notices that explain why it is not there.
    using Completion = std::function<void(const EventRaveMusicTrend&, std::vector<RaveMusicFilterDetail>&)>;

    /// Shows the trends of the current shift, and opens the panel if the player left it open. `onReload` runs when the
    /// player opens or closes it after another shift has begun.
    void Initialize(EventMaster::Row event, int clubId, const EventRaveShiftClub& trends,
                    std::function<void()> onReload);
    /// Connects the songs to the filter of the list, whose views follow the model.
    void SetClickJacket(std::shared_ptr<SortFilterModelBase> model, Completion completedAddUpdate);

    FIELDS(_openButton, _closeButton, _hintView, _contentRectTransform, _nowHintCell, _nextHintCell, _clubName,
           _filterCompletedView)

  private:
    void OpenWindow(bool isOpen);
    void ShowShifts(const EventRaveShiftMaster::Row& shift, const EventRaveShiftClub& trends);
    void FilterByTrend(SortFilterModelBase& model, const RaveMapClubTrend::Tap& tap, const Completion& complete);

    Ptr<Button> _openButton, _closeButton;
    Ptr<GameObject> _hintView;
    Ptr<RectTransform> _contentRectTransform;
    Ptr<RaveMusicSelectHintShiftCell> _nowHintCell, _nextHintCell;
    Ptr<LoopText> _clubName;
    Ptr<RaveMusicFilterCompletedView> _filterCompletedView;

    EventMaster::Row _event;
    std::function<void()> _onReload;
    int _nowShiftMasterId = 0; ///< the shift that is shown
};

} // namespace Zav
