#pragma once
#include "client/live/engine/score/IEvaluated.h"
#include "client/live/engine/score/LiveModel.h"
#include "engine/animation/Animation.h"
#include "engine/core/Stream.h"
#include "engine/ui/Label.h"
#include "framework/scene/IModule.h"

namespace Zav {

class FeverManager;
class HPView;
class InputManager;
struct LiveStartInfo;
class ScoreView;
class SkillManager;

/// The module at the centre of every live: it holds the live's parts together, and every judgement goes through it.
class LiveMainPresenter : public Zarodor::Scene::ModuleBase {
  public:
    /// The running state; null before the live is set up.
    std::shared_ptr<Zav::LiveModel> LiveModel;

    /// Takes the note engine's judgement: corrects it for the kind of note, scores it, and tells everybody.
    void EvaluateNote(Note& note, Evaluation evaluation);
    /// What was reached so far, after each judgement.
    const Stream<ScoreData>& OnStateChanged() const { return _onStateChanged; }
    /// Shows what was played without a miss. False when there is nothing to show.
    bool PlayPartialFullComboAnimations(NoteGroup mask);
    void UpdateHPView();
    /// What the server is told at the end.
    LiveFinishRequest CreateLiveFinishRequest() const;

    /// Hears of judgements after all others.
    void AddListener(Ptr<IEvaluated> listener) { _evaluatedList.push_back(listener); }

    bool IsMovieMode() const { return _isMovieMode; }
    bool IsGrade() const;
    bool IsTower() const;
    bool IsSimpleMode() const;

    const std::shared_ptr<const LiveStartInfo>& StartInfo() const { return _startInfo; }
    void SetStartInfo(std::shared_ptr<const LiveStartInfo> startInfo) { _startInfo = std::move(startInfo); }

    FIELDS(optional(_evaluatedList), link(_skillManager), link(_feverManager), link(_inputManager),
           optional(_scoreView), optional(_hpView), optional(_evaluationCountTexts), optional(_clearRankAnimations),
           optional(_partialFullComboAnimations))

  private:
    void Score(Note& note, Evaluation evaluation);
    void CheckFullCombo();

    Ptr<SkillManager> _skillManager;
    Ptr<FeverManager> _feverManager;
    Ptr<InputManager> _inputManager;
    Ptr<ScoreView> _scoreView;
    Ptr<HPView> _hpView;
    std::vector<Ptr<Label>> _evaluationCountTexts;            ///< by judgement
    std::vector<Ptr<GameObject>> _clearRankAnimations;        ///< by `ClearRank`; some are empty
    std::vector<Ptr<GameObject>> _partialFullComboAnimations; ///< by the note groups that they stand for; the same
    bool _isPartialFullComboShown = false;
    Subject<ScoreData> _onStateChanged;
    std::vector<Ptr<IEvaluated>> _evaluatedList; ///< in the order in which they hear of a judgement
    std::shared_ptr<const LiveStartInfo> _startInfo;
    bool _isMovieMode = false;
};

} // namespace Zav
