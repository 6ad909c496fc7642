#pragma once
#include "client/Namespace.h"
#include "shared/live/Enums.h"

namespace Zav {

class Note;

/// Hears of every judgement, once it is scored. The live's scene file says who does, and in which order.
class IEvaluated {
  public:
    virtual ~IEvaluated() = default;
    virtual void OnEvaluated(Note& note, Evaluation evaluation) = 0;
};

} // namespace Zav
