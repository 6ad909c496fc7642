#pragma once
#include "client/scenes/musicselect/ChartListModule.h"
#include "shared/masters/EventMaster.h"

namespace Zav {

class RaveMusicSelectHintView;
class RecordingMusicSelectModel;
class RecordingMusicSortFilterView;

/// The list in which the player chooses a song to record for a rave, with the trends of the club. It stays transparent
/// until `AppearAsync`, because the host loads it for this mode only, before its own screen opens.
class RecordingMusicSelectModule : public ChartListModule {
  public:
    using ChartListModule::InitializeAsync;
    /// `onReload` runs when the player uses the list after another shift has begun. Outside the event, the player is
    /// led home, and the initialisation fails.
    Task<> InitializeAsync(Ptr<MusicSelectWindowBase> detailWindow, InitializeParam param, EventMaster::Row event,
                           int clubId, std::function<void()> onReload);
    Task<> OpenAsync() override { return Done(); }
    Task<> AppearAsync() { return ChartListModule::OpenAsync(); }

    MORE_FIELDS(ChartListModule, _sortFilterView, _hintWindow)

  protected:
    void UpdateList(ListScroll scroll) override;

  private:
    void SetUpHints(EventMaster::Row event, int clubId, const EventRaveShiftClub& trends,
                    std::function<void()> onReload);

    Ptr<RecordingMusicSortFilterView> _sortFilterView;
    Ptr<RaveMusicSelectHintView> _hintWindow;
};

} // namespace Zav
