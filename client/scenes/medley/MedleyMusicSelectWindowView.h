#pragma once
#include "client/ui/music/MusicSelectParts.h"
#include "engine/ui/RawImage.h"
#include "framework/AutoCancellationTokenSource.h"

namespace Zav {

class AllDifficultyView;
class LoopText;
class MixTestSoundManager;
class MusicSelectModule;
class Swapper;

/// A position in the medley, with its song.
class MedleyMusicSelectCell : public Component {
  public:
    /// Null for an empty position.
    void SetData(MusicMaster::Row music);

    const Event<>& OnClick() const;
    const Event<>& OnDelete() const;

    void Awake() override;

    FIELDS(_button, _deleteButton, _addIcon, _jacketImage, _musicName, _difficulties)

  private:
    Ptr<Button> _button, _deleteButton;
    Ptr<GameObject> _addIcon;
    Ptr<RawImage> _jacketImage;
    Ptr<LoopText> _musicName;
    Ptr<AllDifficultyView> _difficulties;
    Zarodor::AutoCancellationTokenSource _musicNameLoopTextCanceller{*this};
};

/// The positions of a medley, beside the song list from which the player fills them.
class MedleyMusicSelectWindowView : public MusicSelectWindowBase {
  public:
    using Musics = std::vector<MusicMaster::Row>; ///< by position; null for an empty one

    /// Call once. The window changes the list passed by the caller.
    void Initialize(std::shared_ptr<Musics> musics, Ptr<MusicSelectModule> musicSelect);
    void UpdateViews();
    /// Songs cannot be swapped while the list's filter is open.
    void SetFilterOpening(bool isOpening);

    /// Whether a medley with empty positions can be confirmed.
    bool IsAlwaysInteractableDecideButton() const { return _isAlwaysInteractableDecideButton; }
    void SetAlwaysInteractableDecideButton(bool value);

    /// Publishes the ids of the songs, with 0 for an empty position.
    const Stream<std::vector<int>>& OnDecide() const { return _onDecide; }
    /// Publishes whether swap mode is active.
    const Stream<bool>& OnSwapperActiveChanged() const { return _isSwapping; }

    /// Shows buttons between the songs that play their transition. Call once; `Initialize` does.
    void ShowMixTestButtons();
    /// Fills the empty positions with these songs, and suggests the order that mixes best.
    Task<> InvokeAutoSwapAsync(Musics candidateMusics);

    void OnSelectChart(std::shared_ptr<ChartModel> model) override;
    bool IsMedley() const override { return true; }
    void Update() override;

    FIELDS(_cells, optional(_mixTestButtons), _swapper, _decideButton, _autoSwapButton, _soundManager)

  private:
    void Tap(size_t place);
    /// Plays the transition from this position's song to the next one.
    Task<> TestMixAsync(size_t place);
    Musics GetCandidates() const;

    std::vector<Ptr<MedleyMusicSelectCell>> _cells;
    std::vector<Ptr<Button>> _mixTestButtons; ///< one between each two positions
    Ptr<Swapper> _swapper;
    Ptr<Button> _decideButton, _autoSwapButton;
    Ptr<MixTestSoundManager> _soundManager;

    std::shared_ptr<Musics> _musics;
    Ptr<MusicSelectModule> _musicSelect;
    MusicMaster::Row _lastSelectMusic;
    bool _isAlwaysInteractableDecideButton = false, _isFilterOpening = false;
    Subject<std::vector<int>> _onDecide;
    ReactiveProperty<bool> _isSwapping;
};

} // namespace Zav
