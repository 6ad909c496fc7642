#pragma once
#include "client/ui/screens/StandardSceneBase.h"
#include "shared/live/Enums.h"
#include "shared/masters/MasterBase.h"

namespace Shared {
struct EventMaster;
struct RaidBossMaster;
} // namespace Shared

namespace Zav {

class ChartModel;
class MusicDetailWindowView;
class MusicSelectModule;
class RecordingMusicSelectModule;
class TutorialNavigator;
struct ADVLiveInfo;
struct LiveStartInfo;
struct LiveWayBack;

/// The screen for choosing the chart of a single-player live. Without an initializer, it offers all songs.
class SingleMusicSelectPresenter : public StandardSceneBase {
  public:
    std::vector<Zarodor::Scene::ModuleField> GetModuleFields() override;

    using StandardSceneBase::InitializeAsync;
    /// `filteredMusicIds` limits the choice to these songs, with `filteredDifficulty` selected at first. The screen
    /// updates `chosenChartId`, so that the choice among them is kept when the player comes back.
    Task<> InitializeAsync(std::optional<std::vector<int>> filteredMusicIds,
                           ChartDifficulty filteredDifficulty = ChartDifficulty::Easy,
                           RowOf<RaidBossMaster> raidBossMaster = nullptr,
                           std::shared_ptr<ADVLiveInfo> advLiveInfo = nullptr, bool recordMiniChampionship = false,
                           std::shared_ptr<int> chosenChartId = std::make_shared<int>());
    /// For the recording lives of a rave event.
    Task<> InitializeRecordingAsync(RowOf<EventMaster> eventMaster, int clubId, RowOf<RaidBossMaster> raidBossMaster,
                                    bool recordMiniChampionship);
    /// Opens the screen for all songs. The song list is prepared before the previous screen closes.
    static Task<> LoadFreeLiveAsync();
    /// Opens the screen for these songs only.
    static Task<> LoadSongsAsync(std::vector<int> musicIds, ChartDifficulty difficulty,
                                 std::shared_ptr<ADVLiveInfo> advLiveInfo = nullptr);

    Task<> OpenAsync() override;
    Task<> FinishOpenAsync() override;

    /// The way back from the live.
    static LiveWayBack GetBackSceneType(const RaidBossMaster* raidBossMaster);
    void DestoryTutorialNavigation();
    /// Whether there is a lesson for the highest difficulty that the player has not cleared.
    static bool NeedVanticLesson();

    MORE_FIELDS(StandardSceneBase, _detailWindow, _movieModeButtonCover, _movieModeButtonCoverTextObject,
                _liveSkipButton)

  protected:
    BackgroundModule::Mode BackgroundMode() const override { return _backgroundMode; }
    std::string BackgroundTexturePath() const override { return _backgroundTexture; }

  private:
    /// Runs one flow at a time; a tap during another one is ignored.
    Task<> RunAsync(std::function<Task<>()> flow);
    Task<> DecideAsync(std::shared_ptr<ChartModel> chart);
    Task<> StartLiveAsync(std::shared_ptr<ChartModel> chart);
    Task<bool> ConfirmVanticLesson();
    Task<> PurchaseVanticChart(std::shared_ptr<ChartModel> chart);
    Task<> UnlockAsync(int chartId);
    void RefreshChart(int chartId);

    Task<> StartRecordingAsync(std::shared_ptr<ChartModel> chart);
    /// What all lives that begin here have in common.
    std::shared_ptr<LiveStartInfo> CreateStartInfo(std::shared_ptr<ChartModel> chart) const;

    Ptr<MusicSelectModule> _musicSelectModule;
    Ptr<RecordingMusicSelectModule> _recordingSelectModule; ///< replaces the other list for recordings, else null
    Ptr<MusicDetailWindowView> _detailWindow;
    Ptr<GameObject> _movieModeButtonCover,
        _movieModeButtonCoverTextObject; ///< shown when the player cannot choose the video mode
    Ptr<Button> _liveSkipButton;

    Ptr<TutorialNavigator> _tutorialNavigator;

    BackgroundModule::Mode _backgroundMode = BackgroundModule::Mode::Live;
    std::string _backgroundTexture;
    RowOf<EventMaster> _eventMaster; ///< of the recordings
    RowOf<RaidBossMaster> _raidBossMaster;
    std::shared_ptr<ADVLiveInfo> _advLiveInfo;
    bool _isInitialized = false, _isMusicSpecified = false, _recordMiniChampionship = false, _isBusy = false;
};

} // namespace Zav
