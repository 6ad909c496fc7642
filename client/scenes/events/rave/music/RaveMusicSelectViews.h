#pragma once
#include "client/scenes/events/rave/music/RaveMusicSelectModel.h"
#include "client/scenes/musicselect/SongListViews.h"
#include "client/ui/events/rave/RaveTrendButtons.h"

// The views for the list of recordings.
namespace Zav {

/// A recording in a list: the song, the score, and the trend groups to which it belongs.
class RaveMusicSelectCell : public Component {
  public:
    using Entry = RecordingPtr;

    /// Clears the selected state.
    void UpdateData(const RecordingPtr& model, const MusicSelectContext& context = {});
    /// The recording shown last.
    const RecordingPtr& Model() const { return _model; }

    // Without a sound: a wheel has its own.
    const Event<>& OnPressedCell() const { return _cell->OnPressedCell(); }
    const Event<>& OnHold() const { return _cell->OnHold(); }

    void StartSelectAnimation(bool isPlayingZoomAnimation) { _cell->StartSelectAnimation(isPlayingZoomAnimation); }
    void StopSelectAnimation() { _cell->StopSelectAnimation(); }
    void ShowAnimationIcon(bool value) { _cell->ShowAnimationIcon(value); }

    FIELDS(own(_cell), _score, _trendRanks)

  private:
    Ptr<MusicSelectCell> _cell;
    Ptr<Label> _score;
    std::vector<Ptr<RaveMapClubTrendRank>> _trendRanks; ///< for the groups 1, 2, ...
    RecordingPtr _model;
};

using IRaveMusicSelectView = ISongListView<RecordingPtr>;

class RaveMusicSelectCarouselCell : public SongCarouselCell<RaveMusicSelectCell> {};
class RaveMusicSelectCarousel : public SongCarousel<RaveMusicSelectCell> {};
class RaveMusicSelectGridCell : public SongGridCell<RaveMusicSelectCell> {};
class RaveMusicSelectGridView : public SongGridView<RaveMusicSelectGridCell> {};

} // namespace Zav
