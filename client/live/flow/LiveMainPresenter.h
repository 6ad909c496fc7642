#pragma once
#include "client/app/ApplicationManager.h"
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
/// The screen of a live mode calls `InitializeAsync`, reports the start to the server, and then calls `PlayAsync`,
/// which continues to the results.
class LiveMainPresenter : public Zarodor::Scene::ModuleBase, public RunsInBackground {
  public:
    /// The running state; null before the live is set up.
    std::shared_ptr<Zav::LiveModel> LiveModel;

    // ---- set-up (LiveMainPresenterSetup.cpp)

    using ModuleBase::InitializeAsync;
    /// For a multiplayer live, before `InitializeAsync`. The canvas shows the other players until the live ends.
    /// Returns the view for their scores, and the fever's status stream.
    std::pair<Ptr<ScoreView>, const Stream<FeverStatus>&> InitializeMulti(Ptr<MultiConnectionHolderModule> holder,
                                                                          Canvas& canvas);
    /// `backgroundClothIds` and `skillModels` default to those of the live's deck.
    Task<> InitializeAsync(std::shared_ptr<LiveStartInfo> startInfo, std::shared_ptr<PauseManagerBase> pauseManager,
                           std::vector<int> backgroundClothIds = {}, LiveSkillModel::List skillModels = {});
    void OnDestroy() override;

    // ---- the run (LiveMainPresenterRun.cpp)

    /// Shows the song's name while the screen opens.
    Task<> PlayMusicInfoAnimationAsync();
    /// Plays the live to its end and opens the results. `liveLogId` is the play's id on the server, 0 for none. Throws
    /// `OperationCanceled` when the player has left or the next live has started.
    Task<> PlayAsync(int64_t liveLogId);
    /// Restarts from a time, either immediately or after rewinding the notes.
    Task<> ResetAsync(float time, bool isImmediate);
    /// Leaves immediately, bypassing the pause.
    Task<> ExitLive();
    /// Awaits a task that the live depends on. If it fails, the live is left and the error is rethrown.
    Task<> ExitOnFailureAsync(Task<> flow);
    /// Whether the player is leaving. The live then ends without a result.
    bool HasLeft() const;
    /// Whether to ask the server first if the chart may still be played.
    bool RequireVanticPlayableCheck(bool isResetImmediate) const;
    /// Shows the tip for five seconds; an empty `text` keeps the current one.
    void ShowOptionTips(std::string text = {});
    void Update() override;

    // ---- judgements

    /// Adjusts a raw judgement for the note's type, scores it and notifies the listeners. Returns the adjusted
    /// judgement.
    Evaluation EvaluateNote(Note& note, Evaluation evaluation);
    /// Publishes the score state after each judgement.
    const Stream<ScoreData>& OnStateChanged() const { return _onStateChanged; }
    /// Shows an animation for the note groups that were played without a miss. Returns false when there is none.
    bool PlayPartialFullComboAnimations(NoteGroup mask);
    void UpdateHPView();
    /// Updates the displayed count of each judgement from the model.
    void ResetEvaluationCount();
    /// Shows the score of the board game's opponent, if any.
    void UpdateEnemyScore();
    /// Sets a full score, to test the screens that follow.
    void SetFullScore() { LiveModel->SetFullScore(); }
    /// Builds the finish request.
    LiveFinishRequest CreateLiveFinishRequest() const;

    /// Appends a listener for judgements.
    void AddListener(Ptr<IEvaluated> listener) { _evaluatedList.push_back(listener); }

    bool IsMovieMode() const { return _isMovieMode; }
    /// True when the live was left by `ExitLive` instead of from the pause.
    bool IsForceExit() const { return _isForceExit; }

    // All return false before the set-up. What depends on the mode is a question to `LiveStartInfo::Mode`.
    bool IsSugorokuVSLive() const;
    bool IsLesson() const;
    bool IsSimpleMode() const;

    std::shared_ptr<const LiveStartInfo> StartInfo() const { return _startInfo; }
    /// The canvas above the lanes.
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
    /// The totals of the grade run over all its songs; null in other modes.
    std::shared_ptr<Zav::LiveModel> GradeTotal() const;
    void InitializeViews();
    void WirePause();
    void Pause();
    Task<> PauseInBackgroundAsync();
    void WireSkip();
    void WireMedley();
    void WireSoundOutput();
    void ApplySoundOutput(SoundOutputDeviceType device);
    void ShowModel();
    ChartSectionType GetSection() const;

    Task<bool> AskToResetAsync(bool isImmediate);
    Task<> ContinueAsync();
    bool IsInTerm() const;
    /// Plays the finish animation and reports the end to the server. Returns null for a live without a result.
    Task<std::shared_ptr<LiveResultData>> FinishAsync(LiveFinishAnimation::Type type, bool hasResult);
    Task<> PlayToTheEndAsync(int64_t liveLogId);
    Task<> ExitUnlessRedirectedAsync();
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
    Ptr<SugorokuVSLiveView> _sugorokuVSLiveView; ///< destroyed in all other modes
    Ptr<GameObject> _evaluationCountView;
    std::vector<Ptr<Label>> _evaluationCountTexts;            ///< by judgement
    std::vector<Ptr<GameObject>> _clearRankAnimations;        ///< by `ClearRank`; some entries are null
    std::vector<Ptr<GameObject>> _partialFullComboAnimations; ///< by note-group mask; some entries are null

    std::shared_ptr<LiveStartInfo> _startInfo;
    std::shared_ptr<PauseManagerBase> _pauseManager;
    Ptr<MultiConnectionHolderModule> _holder; ///< null outside multiplayer rooms
    Subject<ScoreData> _onStateChanged;
    bool _isMovieMode = false;
    bool _isForceExit = false;
    bool _isResultShown = false; ///< the result screens have taken over
    bool _isPartialFullComboShown = false;
    DateTime _lastVanticPlayableCheckedTime;
};

} // namespace Zav
