#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/lists/SelectableList.h"
#include "framework/AutoCancellationTokenSource.h"
#include "framework/sound/BGMPlayer.h"
#include "shared/masters/JukeboxMaster.h"
#include "shared/masters/MusicMaster.h"

namespace Zav {

class LoopText;

/// The song that the player chose for a place, or its default.
JukeboxMaster::Row GetJukeboxChoice(JukeboxPlaceType place);

struct JukeboxSelectContext {
    int PlayingMusicId = -1;
    JukeboxPlaceType Place = JukeboxPlaceType::None;

    /// Plays the song as background music; null stops the music.
    void Play(const JukeboxMaster::Row& song);
};

/// A song: a tap on the row plays it, and its button selects it.
class JukeboxSelectListItem
    : public SelectableListItemViewBase<JukeboxMaster::Row, std::shared_ptr<JukeboxSelectContext>> {
  public:
    void UpdateData(const JukeboxMaster::Row& data) override;
    const Event<>& OnClickFrame() const { return _frameButton->OnClick(); }

    void Awake() override;

    FIELDS(_button, own(_frameButton), _selectingButton, _musicName, _musicNameText, _termText, _bgmIconGameObject,
           _stopPlayButton, _playingAnimationGameObject, _musicPlayingColor, _normalColor)

  private:
    Ptr<Button> _frameButton;
    Ptr<GameObject> _selectingButton, _bgmIconGameObject, _stopPlayButton, _playingAnimationGameObject;
    Ptr<LoopText> _musicName;
    Ptr<Label> _musicNameText, _termText;
    Color _musicPlayingColor, _normalColor;
    Zarodor::AutoCancellationTokenSource _musicNameLoopTextCanceller{*this};
};

class JukeboxSelectListManager : public SelectableVerticalGridListManager<JukeboxSelectListItem, JukeboxMaster::Row,
                                                                          std::shared_ptr<JukeboxSelectContext>> {
  public:
    void Initialize(std::shared_ptr<JukeboxSelectContext> context);
    void DisplayList(std::vector<JukeboxMaster::Row> datas);
    /// Publishes the song whose row was tapped, or null when it was already playing.
    const Stream<JukeboxMaster::Row>& OnPreview() const { return _previewSubject; }

    /// Saves the song for the place, and plays it.
    void Choose(const JukeboxMaster::Row& song);
    /// Selects the place's default song, if it is listed.
    void SetDefault();
    void ScrollToSelecting();

  protected:
    void ListenTo(JukeboxSelectListItem& cell) override;

  private:
    std::shared_ptr<JukeboxSelectContext> _selectContext;
    std::vector<JukeboxMaster::Row> _datas;
    Subject<JukeboxMaster::Row> _previewSubject;
};

/// Lets the player choose the song for one place. Every choice is saved at once.
class JukeboxMusicSelectPopup : public ZavPopupContentBase {
  public:
    JukeboxPlaceType CurrentPlace = JukeboxPlaceType::None;

    Task<> ShowAsync() override;

    MORE_FIELDS(ZavPopupContentBase, _listView, _defaultButton)

  private:
    void RememberMusic();
    void RestoreMusic() const;
    void BuildList();

    Ptr<JukeboxSelectListManager> _listView;
    Ptr<Button> _defaultButton;
    Zarodor::Sound::BGMPlayer::CueInfo _originBgmName;
    bool _wasBgmPlaying = false;
    MusicMaster::Row _playingPreviewMusicMaster;
};

} // namespace Zav
