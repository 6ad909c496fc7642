#pragma once
#include "client/live/engine/score/IEvaluated.h"
#include "client/live/engine/score/LiveModel.h"
#include "framework/scene/IModule.h"

namespace Zav {

struct LiveStartInfo;

/// The module at the centre of every live: it holds the live's parts together, and every judgement goes through it.
class LiveMainPresenter : public Zarodor::Scene::ModuleBase {
  public:
    /// The running state; null before the live is set up.
    std::shared_ptr<Zav::LiveModel> LiveModel;

    /// Takes the note engine's judgement: corrects it for the kind of note, scores it, and tells everybody.
    void EvaluateNote(Note& note, Evaluation evaluation);

    /// Hears of judgements after all others.
    void AddListener(Ptr<IEvaluated> listener) { _evaluatedList.push_back(listener); }

    bool IsMovieMode() const { return _isMovieMode; }
    bool IsGrade() const;
    bool IsTower() const;
    bool IsSimpleMode() const;

    const std::shared_ptr<const LiveStartInfo>& StartInfo() const { return _startInfo; }
    void SetStartInfo(std::shared_ptr<const LiveStartInfo> startInfo) { _startInfo = std::move(startInfo); }

    FIELDS(optional(_evaluatedList))

  private:
    std::vector<Ptr<IEvaluated>> _evaluatedList; ///< in the order in which they hear of a judgement
    std::shared_ptr<const LiveStartInfo> _startInfo;
    bool _isMovieMode = false;
};

} // namespace Zav
