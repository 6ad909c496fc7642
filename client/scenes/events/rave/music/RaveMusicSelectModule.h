#pragma once
#include "client/scenes/events/rave/music/RaveMusicSelectViews.h"
#include "client/scenes/events/rave/music/RaveMusicSelectWindow.h"
#include "client/scenes/musicselect/SongListModule.h"
#include "shared/masters/EventMaster.h"

namespace Zav {

class RaveMusicSelectHintView;
struct RaveMusicFilterDetail;

/// The list of the songs that the player has recorded for a rave, with the trends of the club.
class RaveMusicSelectModule : public SongListModule<RaveMusicSelectCarousel, RaveMusicSelectGridView> {
  public:
    using SongListModule::InitializeAsync;
    /// `onReload` runs when the player uses the list after another shift has begun. Outside the event, the player is
    /// led home, and the initialisation fails.
    Task<> InitializeAsync(Ptr<RaveMusicSelectWindow> detailWindow, EventMaster::Row event, int clubId,
                           std::function<void()> onReload, bool showLesson = true, bool isForceFairUseOnly = false);

    void SelectChart(RecordingPtr model, ListScroll scroll = ListScroll::ToSelection);
    /// The selected recording, or the first one of the current list. Null for an empty list.
    RecordingPtr GetSelectedFilteredModel() const;
    /// Completes when the popup is open.
    Task<> ShowDetailPopupAsync(MusicMaster::Row music) { return OpenDetailPopupAsync(std::move(music), {}); }

    MORE_FIELDS(SongListModule, _sortFilterView, _hintWindow)

  protected:
    void UpdateList(ListScroll scroll) override;
    Task<> SearchAsync(std::string keyword, std::string tag) override;
    void SelectEntry(RecordingPtr entry, ListScroll scroll) override { SelectChart(std::move(entry), scroll); }
    MusicSelectDisplayMode DisplayMode() const override { return _model->DisplayMode(); }
    int SelectedId() const override { return _saveData->SelectedMusicId; }

  private:
    void SetUpTools();
    void ListenToViews();
    /// Selects the hint song, or explains why it is not in the list.
    void CompleteFilter(const EventRaveMusicTrend& trend, std::vector<RaveMusicFilterDetail>& details);

    Ptr<RaveMusicSortFilterView> _sortFilterView;
    Ptr<RaveMusicSelectHintView> _hintWindow;

    Ptr<RaveMusicSelectWindow> _detailWindow;
    std::shared_ptr<RaveMusicSelectSaveData> _saveData;
    std::shared_ptr<RaveMusicSelectModel> _model;
    RaveMusicSelectWindow::HintSongs _nowMusicHintIds;
    std::set<int> _hiddenRecordings; ///< the player shows only songs that may be streamed, and has recorded others
    bool _isFairUseOnly = false;
};

} // namespace Zav
