#pragma once
#include "client/scenes/events/EventInfoView.h"

namespace Zav {

class RaveTierIcon;

/// Also shows the player's tier, and when the trends change. The screen is loaded again then.
class EventRaveInfoView : public EventInfoView {
  public:
    void SetEventData(EventMaster::Row event, const EventInfo& info) override;
    void OpenRankings(EventMaster::Row event) override;
    void OpenRewards(EventMaster::Row event) override;
    Task<> ShowHowToPlayAsync(EventMaster::Row event, bool forceRead) override;

    void Awake() override;

    MORE_FIELDS(EventInfoView, _tierIcon, _tierName, _trendTime, _tierColors)

  private:
    void UpdateTrendTime();

    Ptr<RaveTierIcon> _tierIcon;
    Ptr<Label> _tierName;
    Ptr<Label> _trendTime;          ///< its parent is shown during a shift
    std::vector<Color> _tierColors; ///< by tier; the first is not used
    DateTime _shiftEnd;
};

} // namespace Zav
