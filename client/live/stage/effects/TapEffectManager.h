#pragma once
#include "client/live/play/Lane.h"
#include "client/live/score/IEvaluated.h"
#include "client/live/stage/effects/TapEffectManagerBase.h"
#include "engine/animation/Animation.h"

namespace Zav {

/// Shows what touches do in a live: at notes that were hit, on lanes where none was, and on notes that are held.
class TapEffectManager : public TapEffectManagerBase, public IEvaluated {
  public:
    void OnEvaluated(Note& note, Evaluation evaluation) override;
    void PlayEmpty(const Lane& lane);
    /// The effect stays with the note.
    void StartHold(Note& note);
    void StopHold(Note& note);
    /// For playing again.
    void Reset();

    FIELDS(optional(_holdAnimations), optional(_screenShakeAnimation))

  private:
    TapEffect& PlayEffect(const Ptr<TapEffect>& baseEffect, const Lane& lane) {
        return TapEffectManagerBase::PlayEffect(baseEffect, lane.Position.From);
    }
    void ShowHoldAnimation(int laneId, bool isShown);

    std::vector<Ptr<GameObject>> _holdAnimations; ///< by lane: shown while a turntable is held; one may be empty
    Ptr<Animation> _screenShakeAnimation;
};

} // namespace Zav
