#pragma once
#include "client/live/modes/GradeSceneBase.h"
#include "client/live/prelive/deckselect/LiveDeckSelectSaveData.h"

namespace Shared {
struct GradeMusicListMaster;
}

namespace Zav {

class ChampionshipDeckSelector;
class ChartInfoView;
class NumberTextureView;
class PreLiveOptionView;
struct LiveStartInfo;

/// Where the player chooses the deck for a grade, and starts the run.
class GradeDeckSelectPresenter : public GradeSceneBase {
  public:
    using GradeSceneBase::InitializeAsync;
    Task<> InitializeAsync(int gradeId);
    Task<> CloseAsync() override;

    MORE_FIELDS(GradeSceneBase, _startButton, _deckSelector, _chartInfoView, optional(_currentDayLimitText),
                _optionButton, _maxHP, _evaluationRate, _startButtonText, _preLiveOptionView)

  protected:
    BackgroundModule::Mode BackgroundMode() const override { return BackgroundModule::Mode::GradeSelect; }

  private:
    void ShowRules(const GradeMusicListMaster& grade);
    void InitializeDecks();
    void ChangeDeck(int deckId);
    Task<> StartAsync();
    /// Leads back to the grades when a song has become unavailable.
    Task<bool> CheckTermAsync();
    Task<> PlayAsync();

    Ptr<Button> _startButton, _optionButton;
    Ptr<ChampionshipDeckSelector> _deckSelector;
    Ptr<ChartInfoView> _chartInfoView;
    Ptr<Label> _currentDayLimitText; ///< nothing limits the runs of a day
    Ptr<NumberTextureView> _maxHP;
    std::vector<Ptr<Label>> _evaluationRate; ///< how a judgement changes the life
    Ptr<Label> _startButtonText;
    Ptr<PreLiveOptionView> _preLiveOptionView;

    LiveDeckSelectSaveData _saveData;
    std::shared_ptr<LiveStartInfo> _total; ///< with all charts of the grade
    bool _isStarting = false;
};

} // namespace Zav
