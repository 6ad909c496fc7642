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

/// A place for a song.
class MedleyMusicSelectCell : public Component {
  public:
    /// Null for an empty place.
    void SetData(MusicMaster::Row music);

    // Each call adds a sound to the button.
    const Event<>& OnClick() const;
    const Event<>& OnDelete() const;

    FIELDS(_button, _deleteButton, _addIcon, _jacketImage, _musicName, _difficulties)

  private:
    Ptr<Button> _button, _deleteButton;
    Ptr<GameObject> _addIcon;
    Ptr<RawImage> _jacketImage;
    Ptr<LoopText> _musicName;
    Ptr<AllDifficultyView> _difficulties;
    Zarodor::AutoCancellationTokenSource _musicNameLoopTextCanceller{*this};
};

/// The places of a medley, beside the list from which the player fills them.
class MedleyMusicSelectWindowView : public MusicSelectWindowBase {
  public:
    using Musics = std::vector<MusicMaster::Row>; ///< by place, null where it is empty

    /// Once. The window changes the caller's places.
    void Initialize(std::shared_ptr<Musics> musics, Ptr<MusicSelectModule> musicSelect);
    void UpdateViews();
    /// The places cannot be swapped while the list's filter is open.
    void SetFilterOpening(bool isOpening);

    /// A medley with empty places can be decided too.
    bool IsAlwaysInteractableDecideButton() const { return _isAlwaysInteractableDecideButton; }
    void SetAlwaysInteractableDecideButton(bool value);

    /// The songs' ids, with 0 for an empty place.
    const Stream<std::vector<int>>& OnDecide() const { return _onDecide; }
    /// Whether the places are being swapped.
    const Stream<bool>& OnSwapperActiveChanged() const { return _isSwapping; }

    /// The buttons between the places play the mix of both songs. Call it once; `Initialize` does.
    void ShowMixTestButtons();
    /// Fills the empty places from these songs, and proposes the order that mixes best.
    Task<> InvokeAutoSwapAsync(Musics candidateMusics);

    void OnSelectChart(std::shared_ptr<ChartModel> model) override;
    bool IsMedley() const override { return true; }
    void Update() override;

    FIELDS(_cells, optional(_mixTestButtons), _swapper, _decideButton, _autoSwapButton, _soundManager)

  private:
    void Tap(size_t place);
    /// Lets the player hear how this place's song goes over into the next one.
    Task<> TestMixAsync(size_t place);
    Musics GetCandidates() const;

    std::vector<Ptr<MedleyMusicSelectCell>> _cells;
    std::vector<Ptr<Button>> _mixTestButtons; ///< each between two places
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
