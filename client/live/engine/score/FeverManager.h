#pragma once
#include "client/Namespace.h"
#include "engine/core/Component.h"

namespace Zav {

class PassiveSkillData;

/// The fever of a live: a time in which everything counts more. Only rooms of several players have one.
class FeverManager : public Component {
  public:
    /// The times of all notes, and from when on the gauge fills, when the fever begins and when it ends.
    void SetData(std::vector<float> noteTimes, float prepareTime, float beginTime, float endTime,
                 std::shared_ptr<const PassiveSkillData> passiveData);

  private:
    float _prepareTime = 0, _beginTime = 0, _endTime = 0;
};

} // namespace Zav
