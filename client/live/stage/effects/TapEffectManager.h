#pragma once
#include "client/live/engine/play/Lane.h"
#include "client/live/engine/score/IEvaluated.h"
#include "engine/core/Component.h"

namespace Zav {

/// Shows what touches do: at notes that were hit, on lanes where none was, and on notes that are held.
class TapEffectManager : public Component, public IEvaluated {
  public:
    void OnEvaluated(Note& note, Evaluation evaluation) override;
    void PlayEmpty(const Lane& lane);
    void StartHold(Note& note);
    void StopHold(Note& note);
};

} // namespace Zav
