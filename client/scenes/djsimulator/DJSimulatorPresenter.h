#pragma once
#include "client/app/screens/FadeModuleBase.h"
#include "engine/core/DateTime.h"
#include "engine/ui/controls/Button.h"

namespace Shared {
struct DJSimulatorSetlistMaster;
}

namespace Zav {

class ChartModel;
class ClubBackgroundModule;
class DJSimulatorCharacterManager;
class DJSimulatorCutinManager;
class DJSimulatorLockModeView;
class DJSimulatorSetlistView;
class DJSimulatorSongWindow;
class DJSimulatorSoundManager;
class DJSimulatorStampView;
class LiveClubItemManager;
class MusicSelectModule;

/// The screen on which the player is the DJ in the club. See the README beside this file.
class DJSimulatorPresenter : public FadeModuleBase, public Zarodor::Scene::IgnoreBackScene {
  public:
    using Setlist = std::shared_ptr<const Shared::DJSimulatorSetlistMaster>;

    DJSimulatorPresenter();
    ~DJSimulatorPresenter() override;

    std::vector<Zarodor::Scene::ModuleField> GetModuleFields() override;

    using FadeModuleBase::InitializeAsync;
    /// Without a set list the player picks the songs. The server must have accepted the start.
    Task<> InitializeAsync(Setlist setlist);

    void Update() override;
    void OnDestroy() override;

    MORE_FIELDS(FadeModuleBase, _detailWindow, _soundManager, _cutinManager, _characterManager, _stampView,
                _setlistView, _closeDetailButton, _finishButton, _optionButton, _lockModeButton, _unlockModeHideObjects,
                _lockModeView, _musicSelectScrim)

  private:
    void WireControls(DateTime prevStartDateTime);
    Task<> InitializeBackgroundAsync(std::vector<int> clothCardIds);
    Task<> InitializeCutinsAsync();
    Task<> ShowNavigationCardAsync();

    void ToggleMusicSelect(bool isActive);
    Task<> PickAsync(std::shared_ptr<ChartModel> chart);
    bool PressBackKey();
    void SetLockMode(bool isLock);

    Task<> ConfirmFinishAsync(DateTime prevStartDateTime);
    /// Ends the set. `isFinishMix` is true when its last song is over.
    Task<> FinishAsync(DateTime prevStartDateTime, bool isFinishMix);
    Task<> FinishWithRewardAsync(DateTime prevStartDateTime);
    Task<> FinishWithoutRewardAsync();
    /// Returns to the screen from which the player came.
    Task<> LeaveAsync();
    Task<> SendDJSimulatorLog(bool isFinish);

    Ptr<MusicSelectModule> _musicSelectModule;
    Ptr<DJSimulatorSongWindow> _detailWindow;
    Ptr<DJSimulatorSoundManager> _soundManager;
    Ptr<DJSimulatorCutinManager> _cutinManager;
    Ptr<DJSimulatorCharacterManager> _characterManager;
    Ptr<DJSimulatorStampView> _stampView;
    Ptr<DJSimulatorSetlistView> _setlistView;
    Ptr<Button> _closeDetailButton, _finishButton, _optionButton, _lockModeButton;
    std::vector<Ptr<GameObject>> _unlockModeHideObjects;
    Ptr<DJSimulatorLockModeView> _lockModeView;
    Ptr<GameObject> _musicSelectScrim; ///< covers the DJ's controls while a song is chosen

    std::unique_ptr<LiveClubItemManager> _clubItemManager; ///< null until the club is loaded
    bool _isFinished = false;                              ///< the set is being ended
    bool _isSetOver = false;                               ///< its last song is over
};

} // namespace Zav
