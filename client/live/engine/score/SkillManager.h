#pragma once
#include "client/Namespace.h"
#include "engine/core/Component.h"

namespace Zav {

/// Lets the skills of the deck act at their times.
class SkillManager : public Component {
  public:
    /// `invokeTimes` are those that the song proposes.
    void Initialize(float startTime, float endTime, std::vector<float> invokeTimes);
    /// Once a frame, before the notes.
    void UpdateState();

    const std::vector<float>& InvokeTimes() const { return _invokeTimes; }

  private:
    std::vector<float> _invokeTimes;
};

} // namespace Zav
