#pragma once
#include "client/live/engine/score/IEvaluated.h"
#include "engine/core/Component.h"

namespace Zav {

class PassiveSkillData;

/// The fever of a live: a time in which everything counts more. Only rooms of several players have one.
class FeverManager : public Component, public IEvaluated {
  public:
    /// The times of all notes, and from when on the gauge fills, when the fever begins and when it ends.
    void SetData(std::vector<float> noteTimes, float prepareTime, float beginTime, float endTime,
                 std::shared_ptr<const PassiveSkillData> passiveData);

    /// Without a room there is nothing to fill.
    void OnEvaluated(Note&, Evaluation) override {}

  private:
    float _prepareTime = 0, _beginTime = 0, _endTime = 0;
};

} // namespace Zav
