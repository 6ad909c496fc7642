#pragma once
#include "client/live/multi/MultiModuleBase.h"
#include "client/live/prelive/PreLiveModule.h"
#include "shared/outgame/Vadozader.h"

namespace Zav {

class MedleyChartDifficultySelector;
class MultiDeadLineTimer;
class MultiMatchingUserView;
class MultiTicker;
class MultiUserStatus;

/// The last choice before the song of a room: each player's difficulty, options and voltage. When all have chosen, it
/// opens the live.
class MultiDifficultySelectPresenterBase : public MultiModuleBase, public Zarodor::Scene::IgnoreBackScene {
  public:
    MODULES(MultiModuleBase, ForceUnload(_preLiveModule))

    using Charts = std::vector<std::shared_ptr<ChartModel>>;

    using MultiModuleBase::InitializeAsync;
    /// In a medley the songs are those of the seats, with a 0 for a seat without one.
    virtual Task<> InitializeAsync(std::vector<int> musicIds, DateTime deadline);
    Task<> FinishOpenAsync() override;

    /// Puts the player's charts into the order of play. A song that is played twice takes the charts of it in turn.
    /// Without a chart, the difficulty is the one that the player has used last.
    static Charts CreateCharts(const std::vector<int>& sortedMusicIds, Charts chartModels);

    MORE_FIELDS(MultiModuleBase, _timer, _userStatus, _userViews, _selector, _awaitingTicker, _stampPlace, _timerPlace)

  protected:
    virtual bool IsMedley() const { return false; }

  private:
    std::shared_ptr<LiveStartInfo> CreateStartInfo(int voltageUseCount, Charts charts) const;
    Task<> ShowUsersAsync();
    void Listen();
    Task<> RecoverVoltageAsync();
    Task<> ConfirmAsync();
    /// The panel also shows a wish that an empty gauge cannot fulfil. The song is a rehearsal then.
    int GetVoltageToSpend() const;
    Task<bool> ShowOptionsAsync();
    /// Returns the voltage that the player agrees to spend; none if the player does not want to begin.
    Task<std::optional<int>> AskAsync();
    Task<> SendChoiceAsync(int voltage);
    Task<> StartLiveAsync(std::vector<int> sortedMusicIds);

    Ptr<PreLiveModule> _preLiveModule;
    Ptr<MultiDeadLineTimer> _timer;
    Ptr<MultiUserStatus> _userStatus;
    std::vector<Ptr<MultiMatchingUserView>> _userViews; ///< by seat
    Ptr<MedleyChartDifficultySelector> _selector;
    Ptr<MultiTicker> _awaitingTicker;
    Ptr<Transform> _stampPlace; ///< the panel lies where the button of the stamps usually is
    Ptr<Transform> _timerPlace; ///< while the options cover the screen

    Charts _chartModels;         ///< that were sent
    std::optional<int> _voltage; ///< of the same choice: more may come back while the others choose
    /// The player's choice, if there is one before the deadline.
    SoundOutputDeviceType _soundOutput = SoundOutputDeviceType::Auto;
    bool _isAsking = false;
};

class MultiDifficultySelectPresenter : public MultiDifficultySelectPresenterBase {};

/// In a medley room everybody's song is played. The screen also says who has left their song to chance.
class MultiMedleyDifficultySelectPresenter : public MultiDifficultySelectPresenterBase {
  public:
    using MultiDifficultySelectPresenterBase::InitializeAsync;
    Task<> InitializeAsync(std::vector<int> musicIds, DateTime deadline) override;

    MORE_FIELDS(MultiDifficultySelectPresenterBase, _isRandomLabels)

  protected:
    bool IsMedley() const override { return true; }

  private:
    std::vector<Ptr<Label>> _isRandomLabels; ///< by seat
};

} // namespace Zav
