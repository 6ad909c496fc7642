#pragma once
#include "client/scenes/grades/GradeSceneBase.h"

namespace Shared {
struct GradeMusicListMaster;
}

namespace Zav {

class ChampionshipDeckSelector;
class ChartInfoView;
class NumberTextureView;
class PreLiveOptionView;
struct LiveDeckSelectSaveData;
struct LiveStartInfo;

/// The screen for choosing the deck for a grade and starting the run.
class GradeDeckSelectPresenter : public GradeSceneBase {
  public:
    using GradeSceneBase::InitializeAsync;
    Task<> InitializeAsync(int gradeId);
    Task<> CloseAsync() override;

    MORE_FIELDS(GradeSceneBase, _startButton, _deckSelector, _chartInfoView, _optionButton, _maxHP, _evaluationRate,
                _startButtonText, _preLiveOptionView)

  protected:
    BackgroundModule::Mode BackgroundMode() const override { return BackgroundModule::Mode::GradeSelect; }

  private:
    void ShowRules(const GradeMusicListMaster& grade);
    Task<> StartAsync();
    /// Returns to the grades if the season has ended, or a song has become unavailable.
    Task<bool> CheckTermAsync();
    Task<> PlayAsync();

    Ptr<Button> _startButton, _optionButton;
    Ptr<ChampionshipDeckSelector> _deckSelector;
    Ptr<ChartInfoView> _chartInfoView;
    Ptr<NumberTextureView> _maxHP;
    std::vector<Ptr<Label>> _evaluationRate; ///< the change of the life for each judgement
    Ptr<Label> _startButtonText;
    Ptr<PreLiveOptionView> _preLiveOptionView;

    std::shared_ptr<const LiveDeckSelectSaveData> _deck; ///< the chosen one
    std::shared_ptr<LiveStartInfo> _total;               ///< contains all charts of the grade
    bool _isStarting = false;
};

} // namespace Zav
