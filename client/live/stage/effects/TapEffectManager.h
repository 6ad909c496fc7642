#pragma once
#include "client/live/play/Lane.h"
#include "client/live/score/IEvaluated.h"
#include "client/live/stage/effects/TapEffectManagerBase.h"
#include "engine/animation/Animation.h"

namespace Zav {

/// Shows the effects of touches in a live: on notes that were hit, on lanes without a note, and on held notes.
class TapEffectManager : public TapEffectManagerBase, public IEvaluated {
  public:
    void OnEvaluated(Note& note, Evaluation evaluation) override;
    void PlayEmpty(const Lane& lane);
    /// The effect follows the note.
    void StartHold(Note& note);
    void StopHold(Note& note);
    /// Resets the effects for a restart.
    void Reset();

    FIELDS(optional(_holdAnimations), optional(_screenShakeAnimation))

  private:
    TapEffect& PlayEffect(const Ptr<TapEffect>& baseEffect, const Lane& lane) {
        return TapEffectManagerBase::PlayEffect(baseEffect, lane.Position.From);
    }
    void ShowHoldAnimation(int laneId, bool isShown);

    std::vector<Ptr<GameObject>> _holdAnimations; ///< by lane: shown while a turntable is held; entries may be null
    Ptr<Animation> _screenShakeAnimation;
};

} // namespace Zav
