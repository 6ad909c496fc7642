#pragma once
#include "client/scenes/events/rave/music/RaveMusicSelectModel.h"
#include "client/scenes/musicselect/MusicDetailWindowView.h"
#include "client/ui/events/rave/RaveTrendButtons.h"

namespace Zav {

/// The panel of the selected recording.
class RaveMusicSelectWindow : public Component {
  public:
    /// The hint songs of the current shift, by trend group.
    using HintSongs = OrderedMap<int, std::vector<int>>;

    void OnSelectMusic(RecordingPtr model, const HintSongs& nowMusicHintIds);
    void SetDecideButtonActive(bool active) { _decideButton->gameObject().SetActive(active); }
    /// Publishes the shown recording.
    Stream<RecordingPtr> OnDecide() const;
    /// Fires after the player has changed the favourites.
    const Stream<>& OnUpdateFavorite() const;

    FIELDS(_jacketImage, _musicName, _unitName, _musicCategoryLabel, _bpm, _bestScore, _favoriteButton, _decideButton,
           _trendRanks)

  private:
    Ptr<RawImage> _jacketImage;
    Ptr<LoopText> _musicName, _unitName;
    Ptr<MusicCategoryLabel> _musicCategoryLabel;
    Ptr<Label> _bpm;
    Ptr<ScoreText> _bestScore;
    Ptr<MusicDetailFavoriteButton> _favoriteButton;
    Ptr<Button> _decideButton;
    std::vector<Ptr<RaveMapClubTrendRank>> _trendRanks; ///< for the groups 1, 2, ...

    RecordingPtr _currentModel;
    Zarodor::AutoCancellationTokenSource _jacketCanceller{*this}, _loopTextCanceller{*this};
};

} // namespace Zav
