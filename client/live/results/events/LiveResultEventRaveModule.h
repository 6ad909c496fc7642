#pragma once
#include "client/live/results/events/LiveResultEventModuleBase.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

class RaveTrendPanel;

/// What a recording is for: the club with its trends and the player's audience, and the ways to the recordings and into
/// a battle. Other lives do not count for a rave, so they have no such module.
class LiveResultEventRaveModule : public LiveResultEventModuleBase {
  public:
    using LiveResultEventModuleBase::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<EventRaveData> eventData, LiveResultEventContext context);
    Task<> ShowAsync(CancellationToken skip) override;
    Task<> AnimateResultAsync(CancellationToken) override { return Done(); }

    FIELDS(_recordingMusicListButton, _goRaveButton, _clubName, _audienceNum, _trendPanel)

  private:
    static Task<> LoadRaveSceneAsync(EventMaster::Row master);

    Ptr<Button> _recordingMusicListButton, _goRaveButton;
    Ptr<Label> _clubName, _audienceNum;
    Ptr<RaveTrendPanel> _trendPanel;

    EventMaster::Row _master;
    std::shared_ptr<EventRaveData> _eventData;
    int _currentClubId = 0;
};

} // namespace Zav
