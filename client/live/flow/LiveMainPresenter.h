#pragma once
#include "client/data/options/SoundOutputDeviceType.h"
#include "client/live/flow/LiveFinishAnimation.h"
#include "client/live/score/FeverManager.h"
#include "client/live/score/IEvaluated.h"
#include "client/live/score/LiveModel.h"
#include "client/live/score/LiveSkillModel.h"
#include "engine/core/Stream.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "framework/scene/IModule.h"
#include "shared/live/Enums.h"

namespace engine {
class Canvas;
}

namespace Zav {

class HPView;
class InputManager;
class LiveMovieManager;
class LiveMusicInfoAnimation;
class LiveStageDirector;
class MedleySongNameAnimation;
class MultiConnectionHolderModule;
class NoteManager;
class PauseManagerBase;
class ScoreView;
class SkillManager;
class SoundManager;
class SugorokuVSLiveView;
class TapEffectManager;
struct LiveResultData;
struct LiveStartInfo;

/// The central module of every live: it owns the live's parts, and every judgement passes through it.
///
/// The screen of a kind of live calls `InitializeAsync`, tells the server of the start, and then calls `PlayAsync`,
/// which leads on to the results.
class LiveMainPresenter : public Zarodor::Scene::ModuleBase {
  public:
    /// The running state; null before the live is set up.
    std::shared_ptr<Zav::LiveModel> LiveModel;

    // ---- set-up (LiveMainPresenterSetup.cpp)

    using ModuleBase::InitializeAsync;
    /// For a multiplayer live, before `InitializeAsync`. The canvas shows the other players until the live ends.
    /// Returns the view for their scores, and the fever's status stream.
    std::pair<Ptr<ScoreView>, const Stream<FeverStatus>&> InitializeMulti(Ptr<MultiConnectionHolderModule> holder,
                                                                          Canvas& canvas);
    /// Without clothes or skills, those of the live's deck are shown and act.
    Task<> InitializeAsync(std::shared_ptr<LiveStartInfo> startInfo, std::shared_ptr<PauseManagerBase> pauseManager,
                           std::vector<int> backgroundClothIds = {}, LiveSkillModel::List skillModels = {});
    void OnDestroy() override;

    // ---- the run (LiveMainPresenterRun.cpp)

    /// Names the song, while the screen opens.
    Task<> PlayMusicInfoAnimationAsync();
    /// Plays the live to its end and opens what follows. `liveLogId` is the play's id on the server, 0 for none. It is
    /// cancelled when the player has left or the next live has begun.
    Task<> PlayAsync(int64_t liveLogId);
    /// Restarts from a time, either immediately or after rewinding the notes.
    Task<> ResetAsync(float time, bool isImmediate);
    /// Leaves immediately, bypassing the pause.
    Task<> ExitLive();
    /// Awaits a flow without which the live cannot go on. If that fails, the live is left and the error is rethrown.
    Task<> ExitOnFailureAsync(Task<> flow);
    /// The player is on the way out. The live ends without a result.
    bool HasLeft() const;
    /// Whether the server must be asked first if the chart may still be played.
    bool RequireVanticPlayableCheck(bool isResetImmediate) const;
    /// Shows the tip for five seconds; an empty `text` keeps the current one.
    void ShowOptionTips(std::string text = {});
    void Update() override;

    // ---- judgements

    /// Takes a raw judgement, corrects it for the note's type, scores it and notifies the listeners.
    void EvaluateNote(Note& note, Evaluation evaluation);
    /// Publishes the score state after each judgement.
    const Stream<ScoreData>& OnStateChanged() const { return _onStateChanged; }
    /// Shows what was played without a miss. False when there is nothing to show.
    bool PlayPartialFullComboAnimations(NoteGroup mask);
    void UpdateHPView();
    /// Shows the model's count of each judgement.
    void ResetEvaluationCount();
    /// Shows the score of the board game's opponent, if there is one.
    void UpdateEnemyScore();
    /// Sets a good result, for testing the screens that follow.
    void SetFullScore() { LiveModel->SetFullScore(); }
    /// Builds the finish request.
    LiveFinishRequest CreateLiveFinishRequest() const;

    /// Appends a listener for judgements.
    void AddListener(Ptr<IEvaluated> listener) { _evaluatedList.push_back(listener); }

    bool IsMovieMode() const { return _isMovieMode; }
    void SetIsMovieMode(bool value) { _isMovieMode = value; }
    /// The live was left by `ExitLive`, not from the pause.
    bool IsForceExit() const { return _isForceExit; }
    void SetIsForceExit(bool value) { _isForceExit = value; }

    // The kind of live. All are false before the set-up.
    bool IsSugorokuLive() const;
    bool IsSugorokuVSLive() const;
    bool IsLesson() const;
    bool IsTower() const;
    bool IsChampionship() const;
    bool IsGrade() const;
    bool IsSimpleMode() const;
    bool IsGrowth() const;
    bool IsADVLive() const;
    bool IsRaidAllStar() const;

    std::shared_ptr<const LiveStartInfo> StartInfo() const { return _startInfo; }
    /// What lies over the lanes.
    Ptr<RectTransform> UiCanvas() const { return _uiCanvas; }
    void SetStartInfo(std::shared_ptr<LiveStartInfo> startInfo) { _startInfo = std::move(startInfo); }

    FIELDS(optional(_evaluatedList), link(_noteManager), link(_soundManager), link(_skillManager), link(_feverManager),
           link(_inputManager), link(_tapEffectManager), optional(_pauseButton), optional(_optionTips),
           link(_musicInfoAnimation), optional(_medleyBeforeAnimation), optional(_medleyAfterAnimation), link(_stage),
           link(_finishAnimation), optional(_uiCanvas), optional(_scoreView), optional(_hpView),
           optional(_evaluationCountView), optional(_evaluationCountTexts), optional(_clearRankAnimations),
           optional(_partialFullComboAnimations), optional(_skipButton), optional(_sugorokuVSLiveView),
           link(_movieManager))

  private:
    void CreateLiveModel(LiveSkillModel::List skillModels);
    /// What the grade run has reached with all of its songs; null in every other live.
    std::shared_ptr<Zav::LiveModel> GradeTotal() const;
    void InitializeViews();
    void WirePause();
    void WireSkip();
    void WireMedley();
    void WireSoundOutput();
    void ApplySoundOutput(SoundOutputDeviceType device);
    void ShowModel();
    ChartSectionType GetSection() const;

    /// One chart of the highest difficulty, which is open for a time only.
    bool IsVanticSingle() const;
    Task<bool> AskToResetAsync(bool isImmediate);
    bool IsInTerm() const;
    LiveFinishAnimation::Type GetFinishType() const;
    /// Ends the live on the stage and on the server. Null for a live that has no result.
    Task<std::shared_ptr<LiveResultData>> FinishAsync(LiveFinishAnimation::Type type, bool hasResult);
    Task<> PlayToTheEndAsync(int64_t liveLogId);
    Task<> ExitUnlessLedAwayAsync();
    Task<> ShowResultAsync(std::shared_ptr<LiveResultData> result);
    Task<> RepayVoltageAsync();
    Task<> RetireAutoLoopAsync();

    void Score(Note& note, Evaluation evaluation);
    void CheckFullCombo();
    void HideFullCombo();

    std::vector<Ptr<IEvaluated>> _evaluatedList; ///< in notification order
    Ptr<NoteManager> _noteManager;
    Ptr<SoundManager> _soundManager;
    Ptr<SkillManager> _skillManager;
    Ptr<FeverManager> _feverManager;
    Ptr<InputManager> _inputManager;
    Ptr<TapEffectManager> _tapEffectManager;
    Ptr<LiveMovieManager> _movieManager;
    Ptr<Button> _pauseButton, _skipButton;
    Ptr<Label> _optionTips;
    Ptr<LiveMusicInfoAnimation> _musicInfoAnimation;
    Ptr<MedleySongNameAnimation> _medleyBeforeAnimation, _medleyAfterAnimation;
    Ptr<LiveStageDirector> _stage;
    Ptr<LiveFinishAnimation> _finishAnimation;
    Ptr<RectTransform> _uiCanvas;
    Ptr<ScoreView> _scoreView;
    Ptr<HPView> _hpView;
    Ptr<SugorokuVSLiveView> _sugorokuVSLiveView; ///< gone in all other lives
    Ptr<GameObject> _evaluationCountView;
    std::vector<Ptr<Label>> _evaluationCountTexts;            ///< by judgement
    std::vector<Ptr<GameObject>> _clearRankAnimations;        ///< by `ClearRank`; some are empty
    std::vector<Ptr<GameObject>> _partialFullComboAnimations; ///< by note-group mask; some are empty

    std::shared_ptr<LiveStartInfo> _startInfo;
    std::shared_ptr<PauseManagerBase> _pauseManager;
    Ptr<MultiConnectionHolderModule> _holder; ///< only in a room
    Subject<ScoreData> _onStateChanged;
    bool _isMovieMode = false;
    bool _isForceExit = false;
    bool _isResultShown = false; ///< its screens have taken over
    bool _isPartialFullComboShown = false;
    DateTime _lastVanticPlayableCheckedTime;
};

} // namespace Zav
