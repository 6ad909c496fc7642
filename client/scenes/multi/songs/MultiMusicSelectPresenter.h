#pragma once
#include "client/live/multi/MultiModuleBase.h"
#include "client/scenes/musicselect/MusicSelectModule.h"

namespace Zav {

class MultiDeadLineTimer;
class MultiMusicSelectWindowView;
class MultiUserStatus;

/// The choice of songs in a room. Everybody names one, has one drawn, or leaves it to the others.
class MultiMusicSelectPresenter : public MultiModuleBase, public Zarodor::Scene::IgnoreBackScene {
  public:
    MODULES(MultiModuleBase, ForceUnload(_musicSelectModule))

    using MultiModuleBase::InitializeAsync;
    /// At the deadline a song is drawn for those who have not chosen.
    Task<> InitializeAsync(DateTime deadline);

    MORE_FIELDS(MultiModuleBase, _musicSelectWindow, _timer, _userStatus, _coverImage)

  private:
    using MusicInfos = std::vector<MultiLiveSelectMusicInfo>;

    /// Whether the room draws the song, so that nobody chooses.
    bool IsRandomRoom() const;
    bool IsFairUse() const { return _holder->PrivateRoomInfo && _holder->PrivateRoomInfo->IsFairUse; }
    void ListenToChoices();
    /// Sends one choice only, unless the room refuses it. Without an id the room draws a song.
    void Choose(std::function<int()> getMusicId, bool isDelegation);
    Task<> AwaitAnswerAsync(Task<> choice);
    /// A song of the list, or of all that the player may play if the list has none.
    int GetRandomFilteredMusicId() const;
    int GetRandomMusicId() const;
    void OpenNext(const MusicInfos& musicInfos, DateTime finishTime);

    Ptr<MusicSelectModule> _musicSelectModule;
    Ptr<MultiMusicSelectWindowView> _musicSelectWindow;
    Ptr<MultiDeadLineTimer> _timer;
    Ptr<MultiUserStatus> _userStatus;
    Ptr<GameObject> _coverImage;
    bool _isMedley = false;
};

} // namespace Zav
