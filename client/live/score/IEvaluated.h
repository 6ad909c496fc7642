#pragma once
#include "client/Namespace.h"
#include "shared/live/Enums.h"

namespace Zav {

class Note;

/// A listener for scored judgements. The live's scene file lists the listeners in order.
class IEvaluated {
  public:
    virtual ~IEvaluated() = default;
    virtual void OnEvaluated(Note& note, Evaluation evaluation) = 0;
};

} // namespace Zav
